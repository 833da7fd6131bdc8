/*
 * Shows the common settings of the SSID that the surrounding context provides. Three switches
 * write their change at once through one shared task, so all of them are disabled while a write
 * runs. Six other rows show a current value and open a screen of their own, and they ignore
 * presses until the SSID is known. The values for traffic shaping, blocked websites and client
 * policies come from hooks that each turn their queries into one short text.
 */
import {
  useApplianceL7FirewallRules,
  useApplianceTrafficShapingRules,
} from '@korrin/api/resources/applianceFirewall';
import { type PolicyByClient, usePoliciesByClient } from '@korrin/api/resources/clients';
import { useSsidL7FirewallRules, useSsidTrafficShapingRules } from '@korrin/api/resources/ssidPolicies';
import { type Ssid, useChangeSsid, useSSIDSchedules } from '@korrin/api/resources/ssids';
import { openOlder, useNewerNavigation } from '@korrin/components/navigation';
import { useTask } from '@korrin/components/useTask';
import { Icon } from '@korrin/design/Icon';
import { List } from '@korrin/design/List';
import { Screen } from '@korrin/design/Screen';
import { Status } from '@korrin/design/Status';
import { Toggle } from '@korrin/design/Toggle';
import { guestNetworkChanges } from '@korrin/domain/ssidHelpers';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { ALL_SSIDS, useCurrentNetworkId, useGlobalTimespan } from '@korrin/store/session';
import { mergeRuleLists } from '../../tabs/configure/blockedWebsites';
import { LearnMoreRow } from './LearnMoreRow';
import { useSSIDContext } from './ssidContext';

const t = makeTranslator({ scope: 'SSID_SCREEN.TABS.PREFERENCES' });

/**
 * Only the number 1 takes the singular text: 0 and 2 both use `RULES`, 1 uses `RULE`.
 */
const countRules = (scope: 'TRAFFIC_SHAPING' | 'WEB_BLOCKING', numberOfRules: number) =>
  t(`${scope}.${numberOfRules === 1 ? 'RULE' : 'RULES'}`, { numberOfRules });

/** The texts below are `undefined` while loading, because the user would believe an early "None". */
const useShapingText = (ssidNumber?: number) => {
  const networkId = useCurrentNetworkId();
  const { data: network } = useApplianceTrafficShapingRules({ networkId });
  const { data: ssid } = useSsidTrafficShapingRules({ networkId, ssidNumber });
  // Default rules of the network take precedence over the count for the SSID, so this text does
  // not have to wait for the second query.
  if (network?.defaultRulesEnabled) return t('TRAFFIC_SHAPING.DEFAULT');
  // An SSID with an empty rule list still gets a text, with the number 0. Only missing data gives
  // `undefined`.
  return ssid && countRules('TRAFFIC_SHAPING', ssid.rules.length);
};

/** Returns how many websites are blocked. The list that the row opens has the same number. */
const useBlockingText = (ssidNumber?: number) => {
  const networkId = useCurrentNetworkId();
  const { data: network, isLoading } = useApplianceL7FirewallRules({ networkId });
  const { data: ssid } = useSsidL7FirewallRules({ networkId, ssidNumber });
  // The two queries are treated differently. The rules of the SSID are required, while those of
  // the network only have to stop loading: if that query ends without data, the count goes on with
  // `rules` undefined for the network.
  if (!ssid || isLoading) return undefined;
  // Each list carries the number of the SSID it applies to, with `ALL_SSIDS` for the rules of the
  // network.
  const lists = [
    { ssidNumber: ALL_SSIDS, rules: network?.rules },
    { ssidNumber: ssidNumber ?? ALL_SSIDS, rules: ssid.rules },
  ];
  // Counts the merged list instead of adding up the two lengths, so the number follows whatever
  // `mergeRuleLists` returns.
  return countRules('WEB_BLOCKING', mergeRuleLists(lists).length);
};

/**
 * Counts clients, not policies: a client with two policies on this SSID adds 1, because `some`
 * only asks whether there is a match.
 */
const useClientPolicyText = (ssidNumber?: number) => {
  const { data: clients } = usePoliciesByClient({
    networkId: useCurrentNetworkId(),
    timespan: useGlobalTimespan(),
  });
  // The type is tested first, so `policy.ssid` is read only on policies of type 'ssid'.
  const isOnSsid = ({ assigned }: PolicyByClient) =>
    assigned.some((policy) => policy.type === 'ssid' && policy.ssid.number === ssidNumber);
  if (!clients) return undefined;
  const numberOfPolicies = clients.filter(isOnSsid).length;
  // Zero has a word of its own here, unlike in `countRules`: 0 gives `NONE`, 1 gives `POLICY` and
  // 2 gives `POLICIES`.
  if (numberOfPolicies === 0) return I18n.t('NONE');
  return t(numberOfPolicies === 1 ? 'CLIENT_POLICY.POLICY' : 'CLIENT_POLICY.POLICIES', { numberOfPolicies });
};

/** A guest network also gives its clients IP addresses outside the shop's own network. */
const changesForGuests = (isGuestNetwork: boolean, held: Ssid): Partial<Ssid> =>
  isGuestNetwork ? guestNetworkChanges(held) : { isGuestNetwork };

/** The settings that the owner of a Wi-Fi network changes most often. */
export const PreferencesTab = () => {
  const { ssid, isLoading } = useSSIDContext();
  // Undefined until the SSID is known. The hooks below are called with it all the same, since
  // React needs the same hooks in the same order at each render.
  const ssidNumber = ssid?.number;
  const networkId = useCurrentNetworkId();
  const { navigate } = useNewerNavigation();
  const { data: schedules } = useSSIDSchedules({ networkId, ssidNumber });
  const { mutateAsync } = useChangeSsid();
  // Takes a function of the held SSID instead of finished values, because guest mode works out its
  // changes from the SSID as it is when the write is made. The promise is returned so that the
  // task stays pending until the write has settled.
  const switching = useTask((change: (held: Ssid) => Partial<Ssid>) =>
    mutateAsync({ networkId, ssidNumber, change }),
  );
  const shaping = useShapingText(ssidNumber);
  const blocking = useBlockingText(ssidNumber);
  const clientPolicies = useClientPolicyText(ssidNumber);

  // `checked` follows the SSID from the context, so a refused write leaves the switch where it
  // was. The handler passes on the opposite of `isOn`: with `enabled` true, a press calls
  // `changes(false, held)`, which gives `{ enabled: false }`. Before the SSID is loaded, `isOn`
  // falls back to false and a press does nothing.
  const toggle = (isOn = false, changes: (isOn: boolean, held: Ssid) => Partial<Ssid>) => (
    <Toggle
      checked={isOn}
      disabled={isLoading || switching.isPending}
      onValueChange={() => ssid && void switching.run((held) => changes(!isOn, held))}
    />
  );
  // A row whose value is still undefined shows its title alone, as the schedules row does until
  // `schedules` arrives. That row is also the one that opens through `openOlder`; the others with
  // a press handler here use `navigate`.
  return (
    <Screen addDefaultPadding>
      <List>
        <List.Item
          title={t('ENABLE.TITLE')}
          leftAccessory={<Status status={ssid?.enabled ? 'positive' : 'disabled'} size={22} />}
          rightAccessory={toggle(ssid?.enabled, (enabled) => ({ enabled }))}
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
          value={schedules && t(schedules.enabled ? 'SCHEDULES.ENABLED' : 'SCHEDULES.DISABLED')}
          leftAccessory={<Icon name="Clock" size={22} />}
          onPress={() => ssid && openOlder('SSIDSchedules', { ssidNumber: ssid.number })}
        />
      </List>
      <List>
        <List.Item
          title={t('DISCOVERABLE.TITLE')}
          description={t('DISCOVERABLE.DESCRIPTION')}
          leftAccessory={<Icon name="Bell" size={22} />}
          rightAccessory={toggle(ssid?.visible, (visible) => ({ visible }))}
        />
        <LearnMoreRow topic="hiddenNetworks" />
      </List>
    </Screen>
  );
};
