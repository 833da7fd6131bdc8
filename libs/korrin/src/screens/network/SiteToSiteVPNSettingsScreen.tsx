/*
 * Edits whether the site takes part in the site-to-site VPN and which of its subnets it shares.
 * The wrapper reads the two settings and mounts the editor once both have data; `useSharing` then
 * reads the VLANs and the settings of the other sites. From these come the subnet rows, and from
 * the rows the stored draft, a toggle and a sorted list. Saving doesn't send the draft as it is:
 * it works out what the user changed and applies that to the settings held at that time.
 */
import { useVlans } from '@korrin/api/resources/vlans';
import {
  type IpSecVPN,
  type SiteToSiteVPN,
  useChangeSiteToSiteVPN,
  useIpSecVPN,
  useSiteToSiteVPNSettings,
} from '@korrin/api/resources/vpn';
import { CheckBox } from '@korrin/components/CheckBox';
import { EditorScreen } from '@korrin/components/EditorScreen';
import { useEditorHeader } from '@korrin/components/editorHeader';
import { CancelButton } from '@korrin/components/headerButtons';
import { KvoText } from '@korrin/components/KvoText';
import { ListRow } from '@korrin/components/ListRow';
import { SwitchRow } from '@korrin/components/switchRows';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { useCancelablePromise } from '@korrin/components/useCancelablePromise';
import { useEditor } from '@korrin/components/useEditor';
import { useReading } from '@korrin/components/useReading';
import { SPACING } from '@korrin/domain/constants';
import { showFailure } from '@korrin/domain/dialogs';
import type { Reading } from '@korrin/domain/readings';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { getOrgNetworks } from '@korrin/store/selectors/organizations';
import { getSiteToSiteSettingsByNetworkId } from '@korrin/store/selectors/root';
import { useCurrentNetworkId } from '@korrin/store/session';
import { useQueryClient } from '@tanstack/react-query';
import { StyleSheet } from 'react-native';
import { getSharedRanges, isTakenElsewhere, type LocalSubnet, listLocalSubnets, partIn } from './siteToSite';
import { UnreadSettings } from './UnreadSettings';

const t = makeTranslator({ scope: 'SITE_TO_SITE_VPN' });

/**
 * Reads the site's VLANs and the subnets that the company's other sites share. A failure is shown, but doesn't prevent saving:
 * the cloud refuses the request for VLANs if the site has none, and such a site can still share its other subnets.
 */
const useSharing = () => {
  const networkId = useCurrentNetworkId() ?? '';
  const client = useQueryClient();
  const { fetchAllSiteToSiteVPNSettings } = useActions();
  const { cancelablePromise } = useCancelablePromise();
  // Uses the query key and function of `useVlans`, so the result lands in the cache entry that the
  // `useVlans` call below reads from.
  const readVlans = () =>
    client.fetchQuery({
      queryKey: useVlans.queryKey({ networkId }),
      queryFn: useVlans.queryFn({ networkId }),
    });
  // The results themselves are dropped: the VLANs are taken from the query cache and the settings
  // from the store. Since `catch` turns a failure into a normal end, the reading completes either
  // way. If one of the two requests fails, the other still runs on and can deliver its data.
  const reading = useReading(
    () =>
      cancelablePromise(Promise.all([readVlans(), fetchAllSiteToSiteVPNSettings()])).catch(
        (reason) => void showFailure(reason),
      ),
    networkId,
  );
  const { data: vlans = [] } = useVlans({ networkId });
  const networks = useAppSelector(getOrgNetworks) ?? [];
  const settings = useAppSelector(getSiteToSiteSettingsByNetworkId);
  // The current site must be left out, or its own shared subnets would count as taken and fail the
  // overlap check. The entry is undefined for a site whose settings aren't in the store.
  const others = networks.filter(({ id }) => id !== networkId).map(({ id }) => settings[id]);
  return { reading, vlans, takenRanges: getSharedRanges(others) };
};

interface SubnetRowProps extends LocalSubnet {
  index: number;
  onPress: () => void;
}

/**
 * `useVpn` is the state in the draft here, not the stored one: the screen spreads the row first
 * and then overrides this prop.
 */
const SubnetRow = ({ subnet, isClientVpn, useVpn, index, onPress }: SubnetRowProps) => (
  <ListRow
    icon={<TavrinIcon name={isClientVpn ? 'vpn-lock' : 'sitemap'} size="m" />}
    subtitle1={t(isClientVpn ? 'SUBNET.CLIENT_VPN' : 'SUBNET.VLAN')}
    isChecked={useVpn}
    accessory={<CheckBox selected={useVpn} testID={`SITE_TO_SITE_VPN.SUBNET_ROW_${index}`} />}
    onPress={onPress}
    rowStyles={styles.row}
    leftStyle={styles.withIcon}
  >
    {subnet}
  </ListRow>
);

interface Draft {
  isOn: boolean;
  /** The subnets that the other sites can reach, sorted. */
  shared: readonly string[];
}

interface SiteToSiteVPNSettingsScreenProps {
  settings: SiteToSiteVPN;
  clientVpn: IpSecVPN;
  /**
   * The wrapper's two queries. The editor gets them along with the reading from `useSharing`, so
   * it knows of all that the screen depends on.
   */
  readings: readonly Reading[];
}

const SiteToSiteVPNSettingsScreen = ({ settings, clientVpn, readings }: SiteToSiteVPNSettingsScreenProps) => {
  const networkId = useCurrentNetworkId() ?? '';
  const { reading, vlans, takenRanges } = useSharing();
  const { mutateAsync: changeSettings } = useChangeSiteToSiteVPN();

  // Takes the settings as a parameter because it runs twice: on the settings on display, for the
  // rows, and on the held ones while saving. The VLANs and the client VPN are those of the current
  // render in both cases.
  const list = (newest: SiteToSiteVPN) => listLocalSubnets({ vlans, clientVpn, settings: newest });
  const rows = list(settings);
  // The shared subnets are sorted here and again in `toggle`. Clearing a subnet and ticking it
  // again therefore gives back the same list as the stored one, not one in another order.
  const editor = useEditor<Draft>({
    stored: {
      isOn: settings.mode === 'hub',
      shared: rows.flatMap(({ subnet, useVpn }) => (useVpn ? [subnet] : [])).sort(),
    },
    reading: [...readings, reading],
    check: ({ shared }) => (isTakenElsewhere(shared, takenRanges) ? t('SUBNET_OVERLAP_ERROR') : undefined),
    save: ({ isOn, shared }, changes) => {
      const isChosen = (subnet: string) => shared.includes(subnet);
      // The subnets whose tick differs from the stored state. With A on and B and C off, ticking B
      // makes this just B.
      const chosen = rows
        .filter(({ subnet, useVpn }) => isChosen(subnet) !== useVpn)
        .map(({ subnet }) => subnet);
      // Only the subnets in `chosen` take their value from the draft; the rest keep the one in
      // `held`. If the user ticked B while C was turned on elsewhere, the result has both on.
      // Sending the whole draft would turn C off again.
      const change = (held: SiteToSiteVPN) => {
        const subnets = list(held).map(({ subnet, useVpn }) => ({
          localSubnet: subnet,
          useVpn: chosen.includes(subnet) ? isChosen(subnet) : useVpn,
        }));
        // The toggle is on for the mode "hub" alone. A spoke stays a spoke unless the user changes the toggle.
        const mode = changes.isOn === undefined ? held.mode : isOn ? 'hub' : 'none';
        // `subnets` comes after the spread so that the new list wins over one that `partIn` may
        // return.
        return { ...partIn(mode, held), subnets };
      };
      return changeSettings({ networkId, change });
    },
  });
  useEditorHeader(editor, { LeaveButton: CancelButton });
  const { draft, edit } = editor;
  // This return has to stay below the hooks, since React needs the same hooks to run in each
  // render.
  if (!draft) return null;

  const { isOn, shared } = draft;
  const toggle = (subnet: string) =>
    edit({
      shared: shared.includes(subnet) ? shared.filter((one) => one !== subnet) : [...shared, subnet].sort(),
    });
  return (
    <EditorScreen editor={editor}>
      <SwitchRow
        value={isOn}
        onValueChange={(isWanted) => edit({ isOn: isWanted })}
        testID={`SITE_TO_SITE_VPN.${isOn ? 'ENABLED' : 'DISABLED'}`}
      >
        {t('ENABLED')}
      </SwitchRow>
      <KvoText textStyle="subheading" screenStyles={styles.header}>
        {t('SUBNET.HEADER')}
      </KvoText>
      {rows.map((row, index) => (
        <SubnetRow
          key={row.subnet}
          {...row}
          useVpn={shared.includes(row.subnet)}
          index={index}
          onPress={() => toggle(row.subnet)}
        />
      ))}
    </EditorScreen>
  );
};

/** Connects the site to the company's other sites, and chooses which subnets they can reach. */
const SiteToSiteVPNSettingsScreenWrapper = () => {
  const networkId = useCurrentNetworkId();
  const clientVpn = useIpSecVPN({ networkId });
  const siteToSite = useSiteToSiteVPNSettings({ networkId });
  const readings = [clientVpn, siteToSite];
  // Tests for data, not for the state of the queries, so the editor stays mounted during a later
  // refresh that keeps the old data. Unmounting it would lose the user's draft.
  if (!clientVpn.data || !siteToSite.data) return <UnreadSettings reading={readings} />;
  return (
    <SiteToSiteVPNSettingsScreen clientVpn={clientVpn.data} settings={siteToSite.data} readings={readings} />
  );
};

export default SiteToSiteVPNSettingsScreenWrapper;

const styles = StyleSheet.create({
  header: { marginHorizontal: SPACING.default, marginTop: SPACING.default },
  row: { paddingHorizontal: SPACING.default },
  withIcon: { columnGap: SPACING.small },
});
