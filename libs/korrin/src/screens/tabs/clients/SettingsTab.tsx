import { useGroupPolicies } from '@korrin/api/resources/groupPolicies';
import { Icon } from '@korrin/design/Icon';
import { List } from '@korrin/design/List';
import { Screen } from '@korrin/design/Screen';
import { TRAFFIC_SHAPING_MEBIBITS_INTEGERED } from '@korrin/domain/shaping';
import { formatTransferBitsPerSecond } from '@korrin/domain/traffic';
import { makeTranslator } from '@korrin/i18n/scoped';
import { blockedSsids, limitedSsids, ssidPoliciesOf } from './access';
import { useClientDetails } from './clientDetailsContext';

const limit = makeTranslator({ scope: 'THROTTLE_CLIENT' });
const block = makeTranslator({ scope: 'BLOCK_CLIENT.VARAz3' });

const lock = <Icon name="Lock" size={22} />;

/** How far the client is held back. */
export const SettingsTab = () => {
  const { client, networkId, clientPolicies, openBlockBottomSheet, openLimitBottomSheet } =
    useClientDetails();
  const { data: groupPolicies } = useGroupPolicies({ networkId });
  if (!client) return null;

  const held = ssidPoliciesOf(clientPolicies);
  const limits = limitedSsids(held).map((number) => held[number].groupPolicyId);
  const policy = groupPolicies?.find(({ groupPolicyId }) => limits.includes(groupPolicyId));
  const rate = TRAFFIC_SHAPING_MEBIBITS_INTEGERED[policy?.bandwidth?.bandwidthLimits.limitDown ?? 0];
  return (
    <Screen addDefaultPadding>
      <List>
        <List.Item
          title={limit('TITLE')}
          leftAccessory={lock}
          value={rate ? formatTransferBitsPerSecond(rate) : limit('NO_LIMIT')}
          onPress={openLimitBottomSheet}
          testID="LIMIT_CLIENT_ROW"
        />
        <List.Item
          title={block('HEADER')}
          leftAccessory={lock}
          value={block('BLOCK_COUNT', { blockedSsids: blockedSsids(held).length })}
          onPress={openBlockBottomSheet}
          testID="BLOCK_CLIENT_ROW"
        />
      </List>
    </Screen>
  );
};
