import { useEditor } from '@korrin/components/useEditor';
import { LimitUsageCard } from '@korrin/design/shared/LimitUsageCard';
import { SSIDRowList } from '@korrin/design/shared/SSIDRowList';
import { makeTranslator } from '@korrin/i18n/scoped';
import { firstWithStep, isLimit, stepOf, useUsageLimits } from '../../guest/usageLimits';
import { limitedBy, limitedOn } from './access';
import type { AccessSheetProps } from './BlockBottomSheet';
import { ClientForm, ClientSheet } from './ClientSheet';
import { useClientAccess } from './useClientAccess';

const t = makeTranslator({ scope: 'THROTTLE_CLIENT' });

const LimitForm = ({ client, networkId, bottomSheetRef }: AccessSheetProps) => {
  const { held, reading, shownOf, confirm, change } = useClientAccess(client, networkId);
  const { policies, idFor } = useUsageLimits(networkId);
  const before = (held && limitedOn(held)) ?? [];
  const policyOn = (ssidNumber: number) =>
    policies.data?.find(({ groupPolicyId }) => groupPolicyId === held?.[ssidNumber]?.groupPolicyId);
  const groups = before.map(policyOn);
  const heldStep = stepOf(groups.find(isLimit) ?? groups.find((policy) => stepOf(policy) !== undefined));
  /**
   * Returns the ticked SSIDs that get the limit. An SSID with another kind of group policy keeps that policy, unless no SSID
   * would get the limit and the user has moved the slider.
   */
  const limitedAmong = (ticked: readonly number[], limitIndex?: number): readonly number[] => {
    const limited = ticked.filter((number) => !before.includes(number) || isLimit(policyOn(number)));
    return limited.length === 0 && limitIndex !== heldStep ? ticked : limited;
  };
  const editor = useEditor({
    // `heldStep` is `undefined` if there is no limit, or if the limit isn't on the slider. Choosing the first step then counts as
    // a change.
    stored: held && policies.data && { limitIndex: heldStep, ssidNumbers: before },
    reading: [...reading, policies],
    save: async ({ limitIndex, ssidNumbers }) => {
      const ticked = shownOf(ssidNumbers);
      const limited = limitedAmong(ticked, limitIndex);
      const policy = limitedBy(limited.length > 0 ? await idFor(limitIndex ?? 0, firstWithStep) : '');
      await change({ policy, chosen: limited, before: before.filter((number) => !ticked.includes(number)) });
    },
  });
  const chosen = shownOf(editor.draft?.ssidNumbers ?? []);
  const askFirst = () => {
    const limited = limitedAmong(chosen, editor.draft?.limitIndex);
    const kept = chosen.filter((number) => !limited.includes(number));
    return confirm('Group Policy', limited, kept);
  };
  return (
    <ClientForm
      title={t('HEADING')}
      editor={editor}
      isComplete={chosen.length > 0 || before.length > 0}
      confirm={askFirst}
      onClose={() => bottomSheetRef.current?.dismiss()}
    >
      <LimitUsageCard title={t('SUBTITLE')} />
      <SSIDRowList networkId={networkId} />
    </ClientForm>
  );
};

/** Limits the speed of a client on the chosen SSIDs. */
export const LimitUsageBottomSheet = (props: AccessSheetProps) => (
  <ClientSheet bottomSheetRef={props.bottomSheetRef}>
    <LimitForm {...props} />
  </ClientSheet>
);
