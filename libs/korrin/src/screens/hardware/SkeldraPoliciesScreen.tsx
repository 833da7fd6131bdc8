/*
 * Lists the policies that the opener passes in and reports the one the user picks. Each row shows
 * a policy's title and message, and the current policy is marked. The screen has no state and
 * makes no request of its own; the choice becomes part of the opener's draft and is saved from
 * there.
 */
import type { SkeldraPolicy } from '@korrin/api/resources/dnsSecurity';
import { FullScreenContainerView } from '@korrin/components/containers';
import { KvoText } from '@korrin/components/KvoText';
import { type NestedRowState, NestedTableModalRow } from '@korrin/components/NestedTableModalRow';
import { NoDataFooter } from '@korrin/components/placeholders';
import { NESTED_TABLE_MODAL_ROWTYPE } from '@korrin/components/rowConstants';
import { useCloseButton } from '@korrin/components/useCloseButton';
import { I18n } from '@korrin/i18n/translator';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { policyMessage, policyTitle } from './skeldraPolicies';

export interface SkeldraPoliciesParams {
  /**
   * Absent if the site's policy isn't among the offered ones. No row is marked then, since
   * `undefined` equals no policy's id.
   */
  selectedPolicy?: SkeldraPolicy;
  skeldraPolicies: readonly SkeldraPolicy[];
  updateSelectedPolicy: (policy: SkeldraPolicy) => void;
}

/** The row would cut a plain text to one line, and on a phone the names of the policies would look alike. */
const PolicyTitle = ({ policy, rowIsSelected }: NestedRowState & { policy: SkeldraPolicy }) => (
  <KvoText screenStyles={rowIsSelected && { color: LEGACY_COLORS.lumoPurple }}>{policyTitle(policy)}</KvoText>
);

/** Chooses how much the protection blocks. */
const SkeldraPoliciesScreen = ({
  selectedPolicy,
  skeldraPolicies,
  updateSelectedPolicy,
}: SkeldraPoliciesParams) => {
  const navigation = useCloseButton({ side: 'headerLeft' });
  // A single press is enough: the choice is reported first, and then the screen goes back.
  // Pressing the policy that is already selected does the same.
  const choose = (policy: SkeldraPolicy) => {
    updateSelectedPolicy(policy);
    navigation.goBack();
  };
  return (
    <FullScreenContainerView withScroll>
      {skeldraPolicies.map((policy) => (
        <NestedTableModalRow
          key={policy.id}
          subtitle={policyMessage(policy)}
          rowType={policy.id === selectedPolicy?.id ? NESTED_TABLE_MODAL_ROWTYPE.isSelected : undefined}
          onPress={() => choose(policy)}
        >
          <PolicyTitle policy={policy} />
        </NestedTableModalRow>
      ))}
      <NoDataFooter data={skeldraPolicies} noDataString={I18n.t('SKELDRA.POLICY.NO_POLICY')} />
    </FullScreenContainerView>
  );
};

export default SkeldraPoliciesScreen;
