import {
  useApplianceL7FirewallRules,
  useApplianceTrafficShapingRules,
} from '@korrin/api/resources/applianceFirewall';
import { type PolicyByClient, usePoliciesByClient } from '@korrin/api/resources/clients';
import { useSsidL7FirewallRules, useSsidTrafficShapingRules } from '@korrin/api/resources/ssidPolicies';
import { type Ssid, useSSIDSchedules, useUpdateSsid } from '@korrin/api/resources/ssids';
import { useNewerNavigation } from '@korrin/components/navigation';
import { Icon } from '@korrin/design/Icon';
import { List } from '@korrin/design/List';
import { Screen } from '@korrin/design/Screen';
import { Status } from '@korrin/design/Status';
import { Toggle } from '@korrin/design/Toggle';
import { guestNetworkChanges, IP_ASSIGNMENT } from '@korrin/domain/ssidHelpers';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useCurrentNetworkId, useGlobalTimespan } from '@korrin/store/session';
import { LearnMoreRow } from './LearnMoreRow';
import { useSSIDContext } from './ssidContext';

const t = makeTranslator({ scope: 'SSID_SCREEN.TABS.PREFERENCES' });

const countRules = (scope: 'TRAFFIC_SHAPING' | 'WEB_BLOCKING', numberOfRules: number) =>
  t(`${scope}.${numberOfRules === 1 ? 'RULE' : 'RULES'}`, { numberOfRules });

const useShapingText = (ssidNumber?: number) => {
  const networkId = useCurrentNetworkId();
  const { data: network } = useApplianceTrafficShapingRules({ networkId });
  const { data: ssid } = useSsidTrafficShapingRules({ networkId, ssidNumber });
  return network?.defaultRulesEnabled
    ? t('TRAFFIC_SHAPING.DEFAULT')
    : countRules('TRAFFIC_SHAPING', ssid?.rules.length ?? 0);
};

const useBlockingText = (ssidNumber?: number) => {
  const networkId = useCurrentNetworkId();
  const { data: network } = useApplianceL7FirewallRules({ networkId });
  const { data: ssid } = useSsidL7FirewallRules({ networkId, ssidNumber });
  return countRules('WEB_BLOCKING', (network?.rules.length ?? 0) + (ssid?.rules.length ?? 0));
};

const useClientPolicyText = (ssidNumber?: number) => {
  const { data: clients = [] } = usePoliciesByClient({
    networkId: useCurrentNetworkId(),
    timespan: useGlobalTimespan(),
  });
  const isOnSsid = ({ assigned }: PolicyByClient) =>
    assigned.some((policy) => policy.type === 'ssid' && policy.ssid.number === ssidNumber);
  const numberOfPolicies = clients.filter(isOnSsid).length;
  if (numberOfPolicies === 0) return I18n.t('NONE');
  return t(numberOfPolicies === 1 ? 'CLIENT_POLICY.POLICY' : 'CLIENT_POLICY.POLICIES', { numberOfPolicies });
};

/** Guests of a network in the shop's own one are moved out of it. */
const changesForGuests = (ssid: Ssid): Partial<Ssid> => {
  if (ssid.isGuestNetwork) return { isGuestNetwork: false };
  return ssid.ipAssignmentMode === IP_ASSIGNMENT.NAT ? { isGuestNetwork: true } : guestNetworkChanges(ssid);
};

/** What the owner of a Wi-Fi network changes most. */
export const PreferencesTab = () => {
  const { ssid, isLoading } = useSSIDContext();
  const ssidNumber = ssid?.number;
  const networkId = useCurrentNetworkId();
  const { navigate } = useNewerNavigation();
  const { data: schedules } = useSSIDSchedules({ networkId, ssidNumber });
  const { mutate, isPending } = useUpdateSsid();
  const shaping = useShapingText(ssidNumber);
  const blocking = useBlockingText(ssidNumber);
  const clientPolicies = useClientPolicyText(ssidNumber);

  const toggle = (checked: boolean | undefined, changes: (ssid: Ssid) => Partial<Ssid>) => (
    <Toggle
      checked={checked}
      disabled={isLoading || isPending}
      onValueChange={() => ssid && mutate({ networkId, ssidNumber, body: changes(ssid) })}
    />
  );
  return (
    <Screen addDefaultPadding>
      <List>
        <List.Item
          title={t('ENABLE.TITLE')}
          leftAccessory={<Status status={ssid?.enabled ? 'positive' : 'disabled'} size={22} />}
          rightAccessory={toggle(ssid?.enabled, ({ enabled }) => ({ enabled: !enabled }))}
        />
        <List.Item
          title={t('GUEST_MODE.TITLE')}
          leftAccessory={<Icon name="Gear" size={22} />}
          rightAccessory={toggle(ssid?.isGuestNetwork, changesForGuests)}
        />
      </List>
      <List>
        <List.Item
          title={t('PASSWORD.TITLE')}
          value={ssid?.authMode}
          leftAccessory={<Icon name="Key" size={22} />}
          onPress={() => ssid && navigate('PasswordSettings', { ssidNumber: ssid.number })}
        />
      </List>
      <List>
        <List.Item
          title={t('TRAFFIC_SHAPING.TITLE')}
          value={shaping}
          leftAccessory={<Icon name="ArrowsLeftRight" size={22} />}
          onPress={() => ssid && navigate('TrafficShapingRules', { applianceOrSSID: 'ssid', ssidNumber })}
        />
        <List.Item
          title={t('WEB_BLOCKING.TITLE')}
          value={blocking}
          leftAccessory={<Icon name="Prohibit" size={22} />}
          onPress={() => ssid && navigate('WebBlocking', { ssid })}
        />
        <List.Item
          title={t('CLIENT_POLICY.TITLE')}
          value={clientPolicies}
          leftAccessory={<Icon name="EyeSlash" size={22} />}
          onPress={() => ssid && navigate('LimitedBlockedClients', { ssidNumber })}
        />
      </List>
      <List>
        <List.Item
          title={t('LANDING_PAGE.TITLE')}
          value={ssid?.splashPage}
          leftAccessory={<Icon name="Cards" size={22} />}
          onPress={() => ssid && navigate('LandingPage', { ssidNumber: ssid.number })}
        />
        <List.Item
          title={t('SCHEDULES.TITLE')}
          value={t(schedules?.enabled ? 'SCHEDULES.ENABLED' : 'SCHEDULES.DISABLED')}
          leftAccessory={<Icon name="Clock" size={22} />}
        />
      </List>
      <List>
        <List.Item
          title={t('DISCOVERABLE.TITLE')}
          description={t('DISCOVERABLE.DESCRIPTION')}
          leftAccessory={<Icon name="Bell" size={22} />}
          rightAccessory={toggle(ssid?.visible, ({ visible }) => ({ visible: !visible }))}
        />
        <LearnMoreRow />
      </List>
    </Screen>
  );
};
