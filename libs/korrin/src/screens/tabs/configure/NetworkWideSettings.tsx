/*
 * Draws the rows for settings that apply to the whole site, in three lists. `AccessSettings` and
 * `TrafficSettings` run their own queries and show a count in each row; the last list only
 * navigates and loads nothing. Each count is wrapped in `Known`, so that a failed query shows an
 * error and isn't mistaken for an empty setting. One failure affects only its own row, and the row
 * can still be pressed.
 */
import {
  useApplianceTrafficShapingRules,
  useL3FirewallRules,
  usePortForwardingRules,
} from '@korrin/api/resources/applianceFirewall';
import { useSwitchQoSRules } from '@korrin/api/resources/switchQosRules';
import { openOlder, useNewerNavigation } from '@korrin/components/navigation';
import { Icon, type IconName } from '@korrin/design/Icon';
import { List } from '@korrin/design/List';
import { Text } from '@korrin/design/Text';
import { failedOf, type Readings } from '@korrin/domain/readings';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { ALL_SSIDS, useCurrentNetworkId } from '@korrin/store/session';
import type { ReactNode } from 'react';
import { NumberOfRules } from '../../devices/ports/NumberOfRules';
import { filterDefaultRules } from '../../hardware/firewallRules';
import { useClientPolicies } from '../clients/useClientAccess';
import type { RuleList } from './blockedWebsites';
import { useHasProduct } from './useHasProduct';
import { useRuleLists } from './useRuleLists';

const t = makeTranslator({ scope: 'CONFIGURE.NETWORK' });

const Count = ({ children }: { children: string }) => (
  <Text size="p1" color="interact.text.base">
    {children}
  </Text>
);

const None = () => <Text color="light">{I18n.t('NONE')}</Text>;

/** If loading has failed, shows an error instead of `children`, which would say "None". */
const Known = ({ reading, children }: { reading: Readings; children: ReactNode }) =>
  failedOf(reading).length > 0 ? <Text color="light">{I18n.t('NETWORK_ERROR')}</Text> : children;

/**
 * What `Setting` doesn't use itself is passed on to `List.Item` unchanged.
 */
interface SettingProps {
  title: string;
  icon: IconName;
  last?: boolean;
  /** How many entries the setting has, such as rules. */
  children?: ReactNode;
  onPress?: () => void;
}

/**
 * The children end up at the right edge of the row, not beneath the title.
 */
const Setting = ({ icon, children, ...row }: SettingProps) => (
  <List.Item {...row} leftAccessory={<Icon name={icon} size={22} />} rightAccessory={children} />
);

/** A website counts once for all Wi-Fi networks, and once more for the gateway. */
const countBlocked = (lists: readonly RuleList[]): number => {
  // Undefined if the gateway has no list. Then no list is left out of `others`, and the gateway
  // adds 0.
  const gateway = lists.find(({ ssidNumber }) => ssidNumber === ALL_SSIDS);
  const others = lists.filter((list) => list !== gateway).flatMap(({ rules = [] }) => rules);
  const hosts = gateway?.rules?.filter(({ type }) => type === 'host') ?? [];
  // If the gateway blocks a.example and b.example, and two Wi-Fi networks both block a.example,
  // this gives 2 + 1 = 3. The set removes repeats among the Wi-Fi networks, but not between them
  // and the gateway.
  return hosts.length + new Set(others.map(({ value }) => value)).size;
};

const AccessSettings = () => {
  const { navigate } = useNewerNavigation();
  const blocking = useRuleLists();
  const policies = useClientPolicies(useCurrentNetworkId());
  // Counts the entries in `assigned`, not the policies: two policies with 2 and 1 of them give 3.
  // While there is no data the number is 0.
  const numberOfPolicies = policies.data?.flatMap(({ assigned }) => assigned).length ?? 0;
  // `isFetching` is also true when data is read again, so the list goes back to its loading state
  // on a refresh instead of showing the former counts. The error or "None" of a row thus appears
  // only once both readings have ended.
  return (
    <List label={t('TITLE')} loading={(blocking.isFetching || policies.isFetching) && { numberOfRows: 2 }}>
      <Setting title={t('WEB_BLOCKING')} icon="Prohibit" onPress={() => navigate('WebBlocking', {})}>
        <Known reading={blocking.reading}>
          <NumberOfRules numberOfRules={countBlocked(blocking.lists)} />
        </Known>
      </Setting>
      <Setting
        title={t('CLIENT_POLICY')}
        icon="EyeSlash"
        onPress={() => navigate('LimitedBlockedClients', {})}
      >
        <Known reading={policies}>
          {policies.data?.length ? (
            <Count>{t(numberOfPolicies > 1 ? 'POLICIES' : 'POLICY', { numberOfPolicies })}</Count>
          ) : (
            <None />
          )}
        </Known>
      </Setting>
    </List>
  );
};

/**
 * Shows the rules of the gateway and of the switches. A query runs only if the site has the
 * product it belongs to; the rows are drawn in either case, and one without data passes
 * `undefined` as its number.
 */
const TrafficSettings = () => {
  const { navigate } = useNewerNavigation();
  const networkId = useCurrentNetworkId();
  const { network, hasProduct } = useHasProduct();
  // Shared by the three queries about the appliance, so that they are switched on and off
  // together.
  const ofGateway = { enabled: hasProduct('appliance') };
  const firewall = useL3FirewallRules({ networkId }, ofGateway);
  const shaping = useApplianceTrafficShapingRules({ networkId }, ofGateway);
  const forwarding = usePortForwardingRules({ networkId }, ofGateway);
  const qos = useSwitchQoSRules({ networkId }, { enabled: hasProduct('switch') });
  // `network` has to be included: until the products are known, the four queries may be disabled
  // and therefore not fetching, and the list would look finished too early.
  const isLoading =
    network.isLoading || [firewall, shaping, forwarding, qos].some(({ isFetching }) => isFetching);
  // The firewall count leaves out the default rules, so it covers what `filterDefaultRules` lets
  // through. With `data &&` it stays undefined before the rules have arrived, where a 0 would
  // claim that there are none. Traffic shaping shows "Default" in place of a number while its
  // default rules are enabled, whatever `rules` contains.
  return (
    <List loading={isLoading && { numberOfRows: 4 }}>
      <Setting title={t('L3_FIREWALL_RULES')} icon="Lock" onPress={() => openOlder('L3FirewallRulesList')}>
        <Known reading={firewall}>
          <NumberOfRules numberOfRules={firewall.data && filterDefaultRules(firewall.data.rules).length} />
        </Known>
      </Setting>
      <Setting
        title={I18n.t('NETWORK_CONFIGURE.NETWORK.TRAFFIC_SHAPING')}
        icon="ArrowsLeftRight"
        onPress={() => navigate('TrafficShapingRules', { applianceOrSSID: 'appliance' })}
      >
        <Known reading={shaping}>
          {shaping.data?.defaultRulesEnabled ? (
            <Count>{I18n.t('DEFAULT')}</Count>
          ) : (
            <NumberOfRules numberOfRules={shaping.data?.rules.length} />
          )}
        </Known>
      </Setting>
      <Setting title={t('PORT_FORWARDING')} icon="ArrowSquareIn" onPress={() => openOlder('PortForwarding')}>
        <Known reading={forwarding}>
          <NumberOfRules numberOfRules={forwarding.data?.rules.length} />
        </Known>
      </Setting>
      <Setting title={t('QUALITY_OF_SERVICE')} icon="ArrowsDownUp" onPress={() => navigate('SwitchQoSRules')}>
        <Known reading={qos}>
          <NumberOfRules numberOfRules={qos.data?.length} />
        </Known>
      </Setting>
    </List>
  );
};

/** The settings that apply to a whole site. Most rows show how many entries the setting has. */
export const NetworkWideSettings = () => {
  // The rows below need no query and therefore have no count.
  const { navigate } = useNewerNavigation();
  return (
    <>
      <AccessSettings />
      <TrafficSettings />
      <List>
        <Setting
          title={t('TRAFFIC_ANALYSIS')}
          icon="MagnifyingGlass"
          onPress={() => navigate('ApplicationUsageList')}
        />
        <Setting
          title={t('WIRELESS_SETTINGS')}
          icon="WifiHigh"
          onPress={() => navigate('WirelessSettings')}
        />
        <Setting
          title={t('SITE_TO_SITE_VPN_SETTINGS')}
          icon="TreeStructure"
          onPress={() => navigate('SiteToSiteVPN')}
        />
      </List>
    </>
  );
};
