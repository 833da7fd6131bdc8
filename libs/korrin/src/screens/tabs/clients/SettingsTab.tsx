/*
 * Shows two rows, one for the client's usage limit and one for the places where it is blocked.
 * Both are worked out from `access` in the details context, and pressing a row opens the sheet
 * that changes it.
 */
import { useGroupPolicies } from '@korrin/api/resources/groupPolicies';
import { Icon } from '@korrin/design/Icon';
import { List } from '@korrin/design/List';
import { Screen } from '@korrin/design/Screen';
import { TRAFFIC_SHAPING_MEBIBITS_INTEGERED } from '@korrin/domain/shaping';
import { formatTransferBitsPerSecond } from '@korrin/domain/traffic';
import { toList } from '@korrin/domain/units';
import { makeTranslator } from '@korrin/i18n/scoped';
import { blockedOn, CABLE, limitedOn } from './access';
import { useClientDetails } from './clientDetailsContext';
import { useGatewayName } from './useClientAccess';

const limit = makeTranslator({ scope: 'THROTTLE_CLIENT' });
const block = makeTranslator({ scope: 'BLOCK_CLIENT.VARAz3' });

const lock = <Icon name="Lock" size={22} />;

/** Shows the client's usage limit, and where it is blocked. */
export const SettingsTab = () => {
  const { client, networkId, access, openBlockBottomSheet, openLimitBottomSheet } = useClientDetails();
  const { data: gatewayName = '' } = useGatewayName(networkId);
  const { data: groupPolicies } = useGroupPolicies({ networkId });
  if (!client) return null;

  // `limitedOn` returns the numbers that have a group policy, so these entries carry a
  // `groupPolicyId`. If there are several, the row shows the first match in the order of the
  // site's group policies.
  const limits = limitedOn(access).map((number) => access[number].groupPolicyId);
  const policy = groupPolicies?.find(({ groupPolicyId }) => limits.includes(groupPolicyId));
  // `limitDown` is a key into the table and not the rate to show. Without a policy or a bandwidth
  // the key is 0, and a rate that is missing or 0 is shown as "no limit".
  const rate = TRAFFIC_SHAPING_MEBIBITS_INTEGERED[policy?.bandwidth?.bandwidthLimits.limitDown ?? 0];
  const blocked = blockedOn(access);
  const isCableBlocked = blocked.includes(CABLE);
  // `CABLE` is in the list but isn't an SSID. `[0, 5, -1]` gives a count of 2 after the gateway's
  // name, `[-1]` gives the name alone, and an empty list gives a count of 0.
  const ssidCount = blocked.length - (isCableBlocked ? 1 : 0);
  const places = [
    ...(isCableBlocked ? [gatewayName] : []),
    ...(ssidCount > 0 || !isCableBlocked ? [block('BLOCK_COUNT', { blockedSsids: ssidCount })] : []),
  ];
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
          value={toList(places)}
          onPress={openBlockBottomSheet}
          testID="BLOCK_CLIENT_ROW"
        />
      </List>
    </Screen>
  );
};
