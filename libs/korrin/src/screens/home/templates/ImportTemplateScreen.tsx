/*
 * Shows a template's Wi-Fi networks and VLANs as cards and imports the chosen ones into the
 * current site. Queries supply what the site has, while local state holds the choice, the slot
 * given to each Wi-Fi network and the edited ids and subnets. The cards report changes through
 * callbacks, and the functions of `importRules` derive errors, suggestions and readiness from both
 * sources at each render. The button passes the adapted networks to `useTemplateImport`, whose
 * record of earlier attempts flows back into the rules, so that a retry accepts what is already
 * done.
 */
import { useL3FirewallRules } from '@korrin/api/resources/applianceFirewall';
import { useSsids } from '@korrin/api/resources/ssids';
import type { ExportTemplateResponse } from '@korrin/api/resources/templates';
import { useVlans } from '@korrin/api/resources/vlans';
import { FullScreenContainerView } from '@korrin/components/containers';
import { CancelButton } from '@korrin/components/headerButtons';
import { LoadingSpinner } from '@korrin/components/LoadingSpinner';
import { useScreenNavigation } from '@korrin/components/navigation';
import { RoundedButton } from '@korrin/components/RoundedButton';
import { useOfferRetry } from '@korrin/components/useOfferRetry';
import { MAX_SSIDS, SPACING } from '@korrin/domain/constants';
import { isFirstReading } from '@korrin/domain/readings';
import { getNumberAvailableSSIDs } from '@korrin/domain/ssidHelpers';
import { getNamedRanges } from '@korrin/domain/subnets';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useAppSelector } from '@korrin/store/hooks';
import { getOrgNetworks } from '@korrin/store/selectors/organizations';
import { useCurrentNetworkId } from '@korrin/store/session';
import { useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSharedSubnets } from '../../network/sharedSubnets';
import { type NetworkKind, toggled } from './choice';
import {
  canImport,
  freeSlots,
  getModifiedSsids,
  getModifiedVlans,
  getVlanErrors,
  importFormatSsidId,
  importFormatVlanId,
  inTheirVlans,
  isBrought,
  keepUnchangedSlots,
  losesAddresses,
  overwriteSlots,
  type StagedVlan,
  stageVlans,
  suggestId,
  suggestSubnet,
} from './importRules';
import { SsidNetworkCard } from './SsidNetworkCard';
import { useTemplateImport } from './useTemplateImport';
import { VlanNetworkCard } from './VlanNetworkCard';

const t = makeTranslator({ scope: 'IMPORT_EXPORT_NETWORKS.IMPORT' });

/** Imports Wi-Fi networks and VLANs from a template into the current site. */
const ImportTemplateScreen = ({ importedNetworks }: { importedNetworks: ExportTemplateResponse }) => {
  // A template may contain only one kind of network, so a missing list counts as empty.
  const { ssids = [], vlans = [] } = importedNetworks;
  const navigation = useScreenNavigation();
  const networkId = useCurrentNetworkId();
  const ssidQuery = useSsids({ networkId });
  const vlanQuery = useVlans({ networkId });
  const firewall = useL3FirewallRules({ networkId });
  // The import could overwrite what the site already has, so all of that has to be read first.
  useOfferRetry(vlans.length > 0 ? [ssidQuery, vlanQuery, firewall] : ssidQuery);
  const shared = useSharedSubnets(useAppSelector(getOrgNetworks) ?? []);
  // Cuts the list to the slots that can be used. While it is loading the list is empty, which is
  // why `isRead` looks at the query itself.
  const existingSsids = ssidQuery.data?.slice(0, MAX_SSIDS) ?? [];
  // `left` gives subnets by VLAN id and `created` lists VLAN ids. Together with `sent` they
  // describe what earlier attempts did, and without them a retry would collide with its own
  // results.
  const { isImporting, importNetworks, left, created, sent } = useTemplateImport();
  // A failed attempt may already have moved or created a VLAN. For a retry, its new subnet must not count as taken.
  const existingVlans = (vlanQuery.data ?? []).map(({ id, subnet }) => ({
    id,
    subnet: created.includes(id) || left[id]?.some((one) => one !== subnet) ? '' : subnet,
  }));
  // Holds the keys made by `importFormatSsidId` and `importFormatVlanId`, not positions in the
  // lists.
  const [selected, setSelected] = useState<Record<NetworkKind, string[]>>({ ssid: [], vlan: [] });
  // The index is the number of a slot at the site. The value is the key of the template network
  // that takes it, or an empty string while nobody does.
  const [slots, setSlots] = useState(freeSlots);
  // Keyed by the id in the template, which stays the same when the user types another id. It is
  // filled once, so a later render doesn't undo edits.
  const [staged, setStaged] = useState(() => stageVlans(vlans));
  const [seen, setSeen] = useState(ssidQuery.data);
  // Adjusts the slots during rendering, so no card is shown with a slot that is no longer valid.
  // Storing the new reading first is what ends the repetition. The first reading has no
  // predecessor to compare with, so it leaves the slots alone. If a later one shows that a
  // colleague has filled slot 3, the network that held it loses it and its card asks for another.
  if (ssidQuery.data !== seen) {
    setSeen(ssidQuery.data);
    if (seen) setSlots((last) => keepUnchangedSlots(last, seen, existingSsids, sent));
  }

  // Runs before painting and again whenever an import starts or ends. "Cancel" replaces the back
  // button and is disabled during an import, so the header offers no way out halfway.
  useLayoutEffect(() => {
    navigation.setOptions({
      headerBackVisible: false,
      headerLeft: () => null,
      headerRight: () => <CancelButton disabled={isImporting} onPress={() => navigation.goBack()} />,
    });
  }, [navigation, isImporting]);

  const tap = (kind: NetworkKind, key: string) =>
    setSelected((last) => ({ ...last, [kind]: toggled(last[kind], key) }));
  // Merges into the latest state, so changing the subnet keeps the typed id and the other VLANs.
  const stage = (templateId: number, change: Partial<StagedVlan>) =>
    setStaged((last) => ({ ...last, [templateId]: { ...last[templateId], ...change } }));
  const suggestIp = (templateId: number) => {
    const named = getNamedRanges(firewall.data?.rules ?? []);
    stage(templateId, { subnet: suggestSubnet(templateId, existingVlans, staged, shared.settings, named) });
  };
  // An empty list of rules is a valid answer, but `undefined` means that they aren't known yet. A
  // suggestion made then could pick a range that a rule already names.
  const canSuggestIp = firewall.data !== undefined && !isFirstReading(shared.readings);
  // These need no free slot.
  const brought = slots.filter((holder, slot) => holder && isBrought(sent, existingSsids, slot));
  // The site's VLANs matter only if a VLAN is chosen, so a choice of Wi-Fi networks alone can be
  // imported without them.
  const isRead = ssidQuery.data && (selected.vlan.length === 0 || vlanQuery.data);
  const isReady = canImport({
    vlans,
    selectedSsids: selected.ssid,
    selectedVlans: selected.vlan,
    slots,
    staged,
    existingVlans,
  });

  // Networks that an earlier attempt brought are subtracted before counting slots. With no slot
  // free, one chosen and one brought, 0 < 1 - 1 is false, so no warning appears. On import,
  // `inTheirVlans` runs before the chosen networks are picked, so a network tagged with VLAN 20
  // follows when that VLAN is staged as 2.
  return (
    <View style={styles.fill}>
      <FullScreenContainerView withScroll contentContainerStyle={styles.content}>
        <View testID="SSID_LIST.TABLE">
          {ssids.map((ssid, index) => (
            <SsidNetworkCard
              key={index}
              ssid={ssid}
              overMaxSsids={getNumberAvailableSSIDs(existingSsids) < selected.ssid.length - brought.length}
              existingSsids={existingSsids}
              selectedExistingSsids={slots}
              onSsidOverwrite={(key, given) => setSlots((last) => overwriteSlots(last, key, given))}
              isSelected={selected.ssid.includes(importFormatSsidId(ssid))}
              tapHandler={tap}
            />
          ))}
        </View>
        <View testID="VLAN_LIST.TABLE">
          {vlans.map((vlan, index) => (
            <VlanNetworkCard
              key={index}
              vlan={vlan}
              staged={staged[vlan.id]}
              stagedVlanUpdater={(change) => stage(vlan.id, change)}
              errors={getVlanErrors(vlan.id, existingVlans, staged)}
              losesAddresses={losesAddresses(vlan, staged[vlan.id])}
              suggestIp={canSuggestIp ? () => suggestIp(vlan.id) : undefined}
              suggestId={() => stage(vlan.id, { idText: String(suggestId(vlan.id, existingVlans, staged)) })}
              isSelected={selected.vlan.includes(importFormatVlanId(vlan))}
              tapHandler={tap}
            />
          ))}
        </View>
        <RoundedButton
          testID="IMPORT_TEMPLATE_BUTTON"
          containerStyles={styles.button}
          disabled={!isRead || !isReady || isImporting}
          onPress={() =>
            importNetworks({
              ssids: getModifiedSsids(
                inTheirVlans(ssids, vlans, selected.vlan, staged),
                selected.ssid,
                slots,
              ),
              vlans: getModifiedVlans(vlans, selected.vlan, staged),
              existingSsids,
              existingVlans,
            })
          }
        >
          {t('BUTTON')}
        </RoundedButton>
      </FullScreenContainerView>
      <LoadingSpinner visible={isImporting || ssidQuery.isFetching || vlanQuery.isFetching} />
    </View>
  );
};

const styles = StyleSheet.create({
  fill: { flex: 1 },
  content: { paddingBottom: SPACING.large },
  button: { margin: SPACING.default },
});

export default ImportTemplateScreen;
