import type { SwitchPort } from '@korrin/api/resources/switchPorts';
import { STP_GUARD_OPTIONS } from '@korrin/domain/portHelpers';
import { I18n } from '@korrin/i18n/translator';
import type { SwitchPortDraft } from './switchPortQueries';
import type { SelectionParams } from './useSelection';

type Edit = (changes: Partial<SwitchPortDraft>) => void;

/** The params with which the selection screen lets the user choose the speed of a port. */
export const linkNegotiationChoice = (
  { linkNegotiationCapabilities }: SwitchPort,
  { linkNegotiation }: SwitchPortDraft,
  edit: Edit,
): SelectionParams => ({
  title: I18n.t('LINK_NEGOTIATION_SELECTION.TITLE'),
  description: I18n.t('LINK_NEGOTIATION_SELECTION.DESCRIPTION'),
  initialValue: linkNegotiation,
  options: linkNegotiationCapabilities.map((speed) => ({ label: speed, value: speed })),
  onSelect: (speed) => edit({ linkNegotiation: String(speed) }),
});

/** The params for choosing how a port protects the network from loops. */
export const stpGuardChoice = ({ stpGuard }: SwitchPortDraft, edit: Edit): SelectionParams => ({
  title: I18n.t('STP_GUARD_SELECTION.TITLE'),
  description: I18n.t('STP_GUARD_SELECTION.DESCRIPTION'),
  initialValue: stpGuard,
  options: STP_GUARD_OPTIONS,
  onSelect: (guard) => edit({ stpGuard: String(guard) }),
});

export const stpGuardLabel = (guard: string | undefined): string | undefined =>
  STP_GUARD_OPTIONS.find(({ value }) => value === guard)?.label;
