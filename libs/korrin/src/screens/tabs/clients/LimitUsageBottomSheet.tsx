import { useEditor } from '@korrin/components/useEditor';
import { LimitUsageCard } from '@korrin/design/shared/LimitUsageCard';
import { SSIDRowList } from '@korrin/design/shared/SSIDRowList';
import { makeTranslator } from '@korrin/i18n/scoped';
import { firstWithStep, stepOf, useUsageLimits } from '../../guest/usageLimits';
import { limitedBy, limitedOn } from './access';
import type { AccessSheetProps } from './BlockBottomSheet';
import { ClientForm, ClientSheet } from './ClientSheet';
import { useClientAccess } from './useClientAccess';

const t = makeTranslator({ scope: 'THROTTLE_CLIENT' });

const LimitForm = ({ client, networkId, bottomSheetRef }: AccessSheetProps) => {
  const { held, reading, shownOf, confirm, change } = useClientAccess(client, networkId);
  const { policies, idFor } = useUsageLimits(networkId);
  const before = (held && limitedOn(held)) ?? [];
  const current = held?.[before[0]]?.groupPolicyId;
  const limit = policies.data?.find(({ groupPolicyId }) => groupPolicyId === current);
  const editor = useEditor({
    // Without a step the slider shows the first one, which can then be chosen in place of a limit that isn't on it.
    stored: held && policies.data && { limitIndex: stepOf(limit), ssidNumbers: before },
    reading: [...reading, policies],
    save: async ({ limitIndex, ssidNumbers }) => {
      const chosen = shownOf(ssidNumbers);
      const policy = limitedBy(chosen.length > 0 ? await idFor(limitIndex ?? 0, firstWithStep) : '');
      await change({ policy, chosen, before });
    },
  });
  const chosen = shownOf(editor.draft?.ssidNumbers ?? []);
  return (
    <ClientForm
      title={t('HEADING')}
      editor={editor}
      isComplete={chosen.length > 0 || before.length > 0}
      confirm={() => confirm('Group Policy', chosen)}
      onClose={() => bottomSheetRef.current?.dismiss()}
    >
      <LimitUsageCard title={t('SUBTITLE')} />
      <SSIDRowList networkId={networkId} />
    </ClientForm>
  );
};

/** Says how much a client may use, and on which SSIDs. */
export const LimitUsageBottomSheet = (props: AccessSheetProps) => (
  <ClientSheet bottomSheetRef={props.bottomSheetRef}>
    <LimitForm {...props} />
  </ClientSheet>
);
