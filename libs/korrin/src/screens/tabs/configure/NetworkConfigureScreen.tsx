/*
 * Draws the settings of one site: its Wi-Fi networks and VLANs as rows that unfold, then the
 * settings for the whole site, the deletion and the menu for creating. Each query result goes
 * through `useFoldedRows`, which turns it into a header with a count, the rows beneath it, or an
 * error with a retry. Pulling down refreshes the queries of this screen together with those behind
 * the counts in `NetworkWideSettings`.
 */
import { refresh } from '@korrin/api/mutations';
import { queryClient } from '@korrin/api/queries';
import {
  useApplianceL7FirewallRules,
  useApplianceTrafficShapingRules,
  useL3FirewallRules,
  usePortForwardingRules,
} from '@korrin/api/resources/applianceFirewall';
import { usePoliciesByClient } from '@korrin/api/resources/clients';
import { useSsidL7FirewallRules } from '@korrin/api/resources/ssidPolicies';
import { useConfiguredLumoSsids, useSsids } from '@korrin/api/resources/ssids';
import { useSwitchQoSRules } from '@korrin/api/resources/switchQosRules';
import { useVlans } from '@korrin/api/resources/vlans';
import { useNewerNavigation } from '@korrin/components/navigation';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { Icon, type IconName } from '@korrin/design/Icon';
import { List } from '@korrin/design/List';
import { RefreshControl } from '@korrin/design/RefreshControl';
import { Screen } from '@korrin/design/Screen';
import { failedOf, type Reading, readAgain } from '@korrin/domain/readings';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useCurrentNetworkId } from '@korrin/store/session';
import { useState } from 'react';
import { CreateMenu } from './CreateMenu';
import { DeleteNetworkButton } from './DeleteNetworkButton';
import { InternalAlphaFeatures } from './InternalAlphaFeatures';
import { NetworkWideSettings } from './NetworkWideSettings';
import { useHasProduct } from './useHasProduct';

const t = makeTranslator({ scope: 'CONFIGURE' });

/**
 * Also the width of the empty box before unfolded rows, so that their titles line up with the
 * title of the header.
 */
const ICON_SIZE = 22;

interface LocalNetwork {
  /**
   * Needs to be unique only within its own list.
   */
  id: string | number;
  title: string;
  description?: string;
  open: () => void;
}

interface FoldedRowsOptions {
  title: string;
  icon: IconName;
  /** The singular word after the number of rows, such as "VLAN". */
  unit: string;
  /**
   * Empty while the query has no data, so emptiness alone doesn't mean that the site has none.
   */
  rows: readonly LocalNetwork[];
  /** The query that loads the rows. */
  reading: Reading;
  /**
   * Shown beneath the header if it is opened without rows. If left out, opening an empty list
   * shows nothing more.
   */
  emptyTitle?: string;
}

/** Returns a row that shows the number of `rows`. Pressing it shows them below. */
const useFoldedRows = ({ title, icon, unit, rows, reading, emptyTitle }: FoldedRowsOptions) => {
  // Stays above the early return, because React needs the same hooks in each render, whether the
  // query failed or not. The list also remembers through a failure and a retry whether it was
  // open.
  const [isOpen, setIsOpen] = useState(false);
  const indent = <Box width={ICON_SIZE} />;
  // Checked before anything is counted: after a failure `rows` may be empty, and the header would
  // claim "0 VLANs".
  if (failedOf(reading).length > 0) {
    return [
      <List.Item
        key={title}
        title={title}
        description={I18n.t('NETWORK_ERROR')}
        leftAccessory={<Icon name={icon} size={ICON_SIZE} />}
        rightAccessory={<Button kind="tertiary" text={I18n.t('RETRY')} onPress={() => readAgain(reading)} />}
      />,
    ];
  }
  // The count takes an "s" unless it is exactly one: "0 VLANs", "1 VLAN", "3 VLANs".
  const header = (
    <List.Item
      key={title}
      title={title}
      description={`${rows.length} ${unit}${rows.length === 1 ? '' : 's'}`}
      hidePressable
      onPress={() => setIsOpen(!isOpen)}
      leftAccessory={<Icon name={icon} size={ICON_SIZE} />}
      rightAccessory={<Icon name={isOpen ? 'CaretUp' : 'CaretDown'} size={ICON_SIZE} />}
    />
  );
  if (!isOpen) return [header];
  // `open` is taken out of the spread because it becomes `onPress`. The keys begin with the title
  // and go on with an id or "empty", which keeps them apart from the key of the header, the bare
  // title.
  return [
    header,
    ...rows.map(({ id, open, ...row }) => (
      <List.Item key={`${title} ${id}`} {...row} onPress={open} leftAccessory={indent} />
    )),
    rows.length === 0 && emptyTitle && (
      <List.Item key={`${title} empty`} title={emptyTitle} leftAccessory={indent} />
    ),
  ];
};

/** The settings of the current site. */
export const NetworkConfigureScreen = () => {
  const { navigate } = useNewerNavigation();
  const networkId = useCurrentNetworkId();
  const { network, hasProduct } = useHasProduct();
  const ssids = useConfiguredLumoSsids({ networkId });
  // Without an appliance the VLANs aren't requested. As long as there is no data, the row then
  // counts 0 and unfolds to the empty title.
  const vlans = useVlans({ networkId }, { enabled: hasProduct('appliance') });
  const ssidRows = useFoldedRows({
    title: t('LOCAL.SSIDS'),
    icon: 'WifiHigh',
    unit: 'wireless network',
    reading: ssids,
    rows: (ssids.data ?? []).map(({ number, name, encryptionMode }) => ({
      id: number,
      title: name,
      description: encryptionMode,
      open: () => navigate('Ssid', { ssidNumber: number }),
    })),
  });
  const vlanRows = useFoldedRows({
    title: t('LOCAL.VLANS'),
    icon: 'TreeStructure',
    unit: 'VLAN',
    reading: vlans,
    rows: (vlans.data ?? []).map(({ id, name, subnet }) => ({
      id,
      title: name,
      description: subnet,
      open: () => navigate('Vlan', { vlanId: id }),
    })),
    emptyTitle: I18n.t('CLIENT_USAGE.EMPTY'),
  });
  // The firewall, shaping, forwarding and QoS queries are used by `NetworkWideSettings`, not here.
  // A query that feeds a count there has to be named here too, or pulling down would leave the
  // count as it was.
  const refreshAll = () =>
    refresh(queryClient, [
      useSsids,
      useVlans,
      useApplianceL7FirewallRules,
      useSsidL7FirewallRules,
      usePoliciesByClient,
      useL3FirewallRules,
      useApplianceTrafficShapingRules,
      usePortForwardingRules,
      useSwitchQoSRules,
    ]);

  // True only for a first load; a later one is shown by the refresh control instead, and the rows
  // stay visible. `network` counts as well, because `hasProduct`, which enables the VLAN query,
  // comes from the same hook.
  const isLoading = [network, ssids, vlans].some((query) => query.isLoading);
  return (
    <Screen
      addDefaultPadding
      refreshControl={
        <RefreshControl
          refreshing={ssids.isRefetching || vlans.isRefetching}
          onRefresh={() => void refreshAll()}
        />
      }
    >
      <List label={t('LOCAL.TITLE')} loading={isLoading && { numberOfRows: 2 }}>
        {ssidRows}
        {vlanRows}
      </List>
      <InternalAlphaFeatures />
      <NetworkWideSettings />
      <DeleteNetworkButton networkName={network.data?.name} />
      <CreateMenu
        choices={[
          { title: t('CREATE.SSID.TITLE'), onPress: () => navigate('AddSsid') },
          { title: t('CREATE.VLAN.TITLE'), onPress: () => navigate('AddVlan') },
        ]}
      />
    </Screen>
  );
};
