/*
 * Shows how a VLAN's addresses are divided into reserved, used and free ones, and leads to the
 * screens that change this. The VLAN record and the IPv6 prefixes come from queries, whereas the
 * address counts are fetched by an action and then read from the store. The counts are optional:
 * if they fail, the rest stays visible with a retry. The header's Edit button opens a sheet of
 * choices, from which the VLAN can also be deleted after a confirmation.
 */
import { FullScreenContainerView } from '@korrin/components/containers';
import { EditableNameHeader } from '@korrin/components/EditableNameHeader';
import { EditButton } from '@korrin/components/headerButtons';
import { KvoText } from '@korrin/components/KvoText';
import { ListRow } from '@korrin/components/ListRow';
import { LoadingSpinner } from '@korrin/components/LoadingSpinner';
import { useScreenNavigation } from '@korrin/components/navigation';
import { RefreshControlScrollView } from '@korrin/components/refresh';
import { TouchableText } from '@korrin/components/TouchableText';
import { useDeletion } from '@korrin/components/useDeletion';
import { useReading } from '@korrin/components/useReading';
import { Waiting } from '@korrin/components/Waiting';
import { centredContent } from '@korrin/design/centred';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { DEFAULT_VLAN, SPACING } from '@korrin/domain/constants';
import { showActionSheet } from '@korrin/domain/dialogs';
import { allRead } from '@korrin/domain/readings';
import { getTotalReservedIps } from '@korrin/domain/subnets';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { getQZSerial } from '@korrin/store/selectors/devices';
import {
  DHCPHandling,
  getNumberOfFreeIps,
  getNumberOfUsedIPs,
} from '@korrin/store/selectors/networkSettings';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { useEffectEvent, useLayoutEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { CircleView } from './CircleView';
import { useApplianceDelegatedPrefixVlanAssignments } from './delegatedPrefixes';
import { useRemoveSelectedVlan, useSelectedVlan } from './vlanChanges';

const t = makeTranslator({ scope: 'LOCAL_ADDRESSING' });

/** How the addresses of one wired network are given out. */
const LocalAddressingScreen = () => {
  const navigation = useScreenNavigation();
  const { getDHCPSubnets } = useActions();
  const removeVlan = useRemoveSelectedVlan();
  const { border, text } = useThemeColors();

  const query = useSelectedVlan();
  const vlan = query.data;
  const serial = useAppSelector(getQZSerial);
  const assignments = useApplianceDelegatedPrefixVlanAssignments(serial);
  // Stays `undefined` while the assignments are loading and if no prefix is assigned to this VLAN;
  // the IPv6 rows are then left out.
  const ipv6Subnet = assignments.data?.find((assignment) => assignment.vlan.id === vlan?.id)?.ipv6.prefix;
  // The numbers of used and free addresses are read again when the VLAN gets another id, subnet or DHCP server.
  const counted = vlan && serial && [serial, vlan.id, vlan.subnet, vlan.dhcpHandling].join();
  // `counting` serves for progress, error and repetition; the numbers themselves are taken from
  // the store by the two selectors below.
  const counting = useReading(() => getDHCPSubnets(serial ?? ''), counted);
  // Both numbers are `undefined` as long as they aren't known, which differs from 0. The size of
  // the network is their sum: 13 used and 240 free addresses are shown as 253.
  const used = useAppSelector(getNumberOfUsedIPs);
  const free = useAppSelector(getNumberOfFreeIps);

  // `vlan` is tested again here and in the confirmation, because the sheet is answered later than
  // it is opened and the record may be absent in between.
  const { isDeleting, remove } = useDeletion(async () => vlan && removeVlan(vlan));
  const askToDelete = () =>
    showActionSheet([t('DELETE_VLAN.DELETE_NETWORK')], () => vlan && remove(), {
      title: t('DELETE_VLAN.DELETE_CONFIRMATION'),
      destructiveButtonIndex: 0,
    });

  // An effect event sees the values of the latest render. The header button is set once per
  // `navigation` object, so a plain closure would keep the `vlan`, `ipv6Subnet` and `isDeleting`
  // of the first render.
  const edit = useEffectEvent(() => {
    // The header's Edit button can still be pressed while a deletion is in progress.
    if (isDeleting) return;
    // Titles and actions are kept in pairs, so the index that the sheet returns finds the right
    // action even if the last choice is missing.
    const choices: [string, () => unknown][] = [
      [t('EDIT_CHOOSE.CONFIGURE_VLAN'), () => navigation.navigate('ConfigureVlan', { vlan, ipv6Subnet })],
      [t('EDIT_CHOOSE.CHANGE_DHCP'), () => navigation.navigate('DHCPServer')],
      [t('EDIT_CHOOSE.CHANGE_DNS'), () => navigation.navigate('DNSServers')],
    ];
    // The default VLAN can't be deleted, so the choice isn't offered for it.
    const canDelete = vlan?.id !== DEFAULT_VLAN;
    if (canDelete) choices.push([t('EDIT_CHOOSE.DELETE_NETWORK'), askToDelete]);
    // Deletion has to be the last choice, since the destructive index is computed from the length:
    // four choices give index 3. For the default VLAN there are three choices and no destructive
    // index at all.
    showActionSheet(
      choices.map(([title]) => title),
      (index) => choices[index][1](),
      { title: t('EDIT_CHOOSE.TITLE'), ...(canDelete && { destructiveButtonIndex: choices.length - 1 }) },
    );
  });
  // A layout effect runs before the screen is painted, so the button doesn't appear a moment after
  // the header. `navigation` is the sole dependency, as effect events don't belong in the list.
  useLayoutEffect(() => {
    navigation.setOptions({ headerRight: () => <EditButton onPress={() => edit()} /> });
  }, [navigation]);

  // Placed after all hooks, so their order doesn't change once the VLAN is loaded.
  if (!vlan) return <Waiting reading={query} />;
  const hasDhcp = vlan.dhcpHandling === DHCPHandling.on;
  // Hides the page just for the first count. When numbers are already known, a later count leaves
  // them visible and the spinner at the end of the page is laid over them. Without DHCP the page
  // doesn't wait.
  if (hasDhcp && used === undefined && counting.isFetching) return <LoadingSpinner visible />;

  // Starts the three readings at once and gives the scroll view one result to wait for.
  const refresh = () => allRead(query.refetch(), assignments.refetch(), counting.refetch());
  // Splits "2001:db8:0:1::/64" into the prefix "2001:db8:0:1::" and the length "64". Without a
  // subnet the array is empty and `prefix` is `undefined`, but then the rows aren't rendered.
  const [prefix, ...length] = ipv6Subnet?.split('/') ?? [];
  const line = { borderColor: border.strongBorderColor || LEGACY_COLORS.borderColor };
  return (
    <FullScreenContainerView fullWidth>
      <RefreshControlScrollView contentContainerStyle={centredContent} onRefresh={refresh}>
        <EditableNameHeader title={vlan.name} containerStyles={styles.name} />
        <View style={styles.texts}>
          <KvoText textStyle="secondary">{t('VLAN_ID', { vlan_id: vlan.id })}</KvoText>
          {used !== undefined && free !== undefined && (
            <KvoText screenStyles={styles.paragraph}>
              {`${t('YOUR_NETWORK_PREFIX')} ${used + free} ${t('YOUR_NETWORK_SUFFIX')}`}
            </KvoText>
          )}
          <KvoText textStyle="heading">{vlan.subnet}</KvoText>
          <KvoText screenStyles={styles.paragraph}>{t('HERES_HOW')}</KvoText>
        </View>
        <View style={[styles.box, line]}>
          <KvoText
            textStyle="heading"
            accessibilityRole="header"
            screenStyles={!hasDhcp && [{ color: LEGACY_COLORS.disabledHeadingColor }, text.disabled]}
          >
            {t('DHCP_SERVER')}
          </KvoText>
          <KvoText>{I18n.t(hasDhcp ? 'ENABLED' : 'DISABLED')}</KvoText>
          <KvoText textStyle="small">
            {t('DHCP_OPTIONS', { numOfOptions: vlan.dhcpOptions?.length ?? 0 })}
          </KvoText>
        </View>
        {hasDhcp && (
          <View style={styles.diagram}>
            <View style={styles.branch}>
              <View style={[styles.connection, line]} />
              <CircleView
                topText={String(getTotalReservedIps(vlan))}
                bottomText={t('RESERVED_IP_ADDRESSES')}
                onPress={() => navigation.navigate('ReservedAddresses')}
              />
            </View>
            {free !== undefined && (
              <View style={styles.branch}>
                <View style={[styles.connection, line]} />
                <CircleView topText={String(free)} bottomText={t('DYNAMIC_IP_ADDRESSES')} />
              </View>
            )}
          </View>
        )}
        {Boolean(counting.error) && (
          <View style={styles.retry}>
            <KvoText textStyle="secondary">{I18n.t('NETWORK_ERROR')}</KvoText>
            <TouchableText textStyle="heading" text={I18n.t('RETRY')} onPress={() => counting.refetch()} />
          </View>
        )}
        {ipv6Subnet && (
          <View style={styles.ipv6}>
            <ListRow value={prefix}>{t('IPV6.PREFIX')}</ListRow>
            <ListRow value={length.join('/')}>{t('IPV6.SUBNET')}</ListRow>
          </View>
        )}
      </RefreshControlScrollView>
      <LoadingSpinner visible={isDeleting || counting.isFetching} />
    </FullScreenContainerView>
  );
};

/**
 * `connection` has a height and a left border but no width, so it appears as the vertical line
 * that joins the DHCP box to a circle.
 */
const styles = StyleSheet.create({
  name: { paddingBottom: SPACING.tiny },
  texts: { marginHorizontal: SPACING.default },
  paragraph: { marginTop: SPACING.default },
  box: {
    marginTop: SPACING.default,
    marginHorizontal: SPACING.default,
    padding: SPACING.default,
    borderWidth: 1,
    borderRadius: SPACING.small,
    alignItems: 'center',
  },
  diagram: { flexDirection: 'row', justifyContent: 'space-evenly', marginHorizontal: SPACING.default },
  branch: { alignItems: 'center' },
  connection: { height: SPACING.large, borderLeftWidth: 1 },
  retry: { alignItems: 'center', gap: SPACING.small, margin: SPACING.default },
  ipv6: { margin: SPACING.default },
});

export default LocalAddressingScreen;
