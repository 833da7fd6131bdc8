import { withQuellonReplacementAdapter } from '@korrin/design/adapter';
import { __TAVRIN_LUMO__ } from '@korrin/platform/build';
import { SwitchPortEditScreen as NewerSwitchPortEditScreen } from './newer/SwitchPortEditScreen';
import { SwitchPortEditScreen } from './SwitchPortEditScreen';
import { SwitchPortSettingsScreen } from './SwitchPortSettingsScreen';

export interface SwitchPortSettingsParams {
  serialNumber: string;
  /** The numbers of the ports, or the ids that the store knows them by. */
  portIds: readonly (string | number)[];
  /** Called after a save, so that the opener reads its own data again. */
  onDismiss?: () => void;
}

/** Edits ports of a switch, in the way of the flavour and of the design. */
export const SwitchPortEditWrapper = withQuellonReplacementAdapter<SwitchPortSettingsParams>(
  __TAVRIN_LUMO__ ? SwitchPortSettingsScreen : SwitchPortEditScreen,
  NewerSwitchPortEditScreen,
);

export default SwitchPortEditWrapper;
