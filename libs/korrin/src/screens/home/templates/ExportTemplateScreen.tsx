/*
 * Lets the user choose Wi-Fi networks and VLANs, a file name and two options, and hands the choice
 * to `ExportTemplateButton`, which fetches and saves the template. The raw choice lives in
 * `picked`. At each render it is cut down to what the site still has, and that result, `selected`,
 * feeds the ticks, the names and the ids for the request. The file name follows the name of the
 * site until the user types before it has loaded.
 */
import { useNetwork } from '@korrin/api/resources/organizations';
import { useSsids } from '@korrin/api/resources/ssids';
import { useExportTemplate } from '@korrin/api/resources/templates';
import { useVlans } from '@korrin/api/resources/vlans';
import { FullScreenContainerView } from '@korrin/components/containers';
import { InputRow } from '@korrin/components/InputRow';
import { useCloseButton } from '@korrin/components/useCloseButton';
import { useOfferRetry } from '@korrin/components/useOfferRetry';
import { MAX_SSIDS, SPACING } from '@korrin/domain/constants';
import { toList } from '@korrin/domain/formatters';
import { isUnconfiguredSSID } from '@korrin/domain/ssidHelpers';
import { validFilename } from '@korrin/domain/strings';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useCurrentNetworkId } from '@korrin/store/session';
import { useQueryClient } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { chosenIds, defaultFilename, type NetworkKind, toggled } from './choice';
import { CheckBoxRow, SelectAllHeader, SsidExportRow, VlanExportRow } from './ExportRows';
import { ExportTemplateButton } from './ExportTemplateButton';

const t = makeTranslator({ scope: 'IMPORT_EXPORT_NETWORKS.EXPORT' });

/** Proposes a file name with the site's name, and a new one whenever the site's name changes. */
const useFilename = (networkName: string | undefined) => {
  const [filename, setFilename] = useState('');
  // The site's name that was last seen. Undefined means that none has been loaded yet, which tells
  // typed text from an earlier proposal.
  const [namedAfter, setNamedAfter] = useState<string>();
  // State is set during the render, so React renders again at once and the old name never appears.
  // The comparison with `namedAfter` ends this after one round, and without it the render would
  // repeat forever.
  if (networkName !== undefined && networkName !== namedAfter) {
    setNamedAfter(networkName);
    // Keep what the user has typed before the site's name was loaded.
    if (namedAfter !== undefined || filename === '') setFilename(defaultFilename(networkName));
  }
  const type = (text: string) => {
    // Empty text is let through so that the field can be cleared, though the export button is
    // disabled until a name is there. Any other text that isn't a valid file name is ignored, and
    // the field keeps its last value.
    if (text === '' || validFilename(text)) setFilename(text);
  };
  return [filename, type] as const;
};

/**
 * Gives "vlan" also when nothing is chosen at all. The button is disabled then, because the list
 * of names is empty.
 */
const typeOf = (hasSsids: boolean, hasVlans: boolean) => {
  if (!hasSsids) return 'vlan';
  return hasVlans ? 'all' : 'ssid';
};

/** Saves the settings of some Wi-Fi networks and VLANs to a file, from which another site can take them. */
const ExportTemplateScreen = () => {
  useCloseButton();
  const networkId = useCurrentNetworkId();
  const ssidQuery = useSsids({ networkId });
  const vlanQuery = useVlans({ networkId });
  // Covers the two lists alone. If the name of the site can't be loaded, the user can still type a
  // file name and export.
  useOfferRetry([ssidQuery, vlanQuery]);
  const { data: allSsids = [] } = ssidQuery;
  const { data: vlans = [] } = vlanQuery;
  const { data: network } = useNetwork({ networkId });
  const [filename, typeFilename] = useFilename(network?.name);
  // May hold keys that have since vanished from the site, so read `selected` below instead.
  const [picked, setPicked] = useState<Record<NetworkKind, number[]>>({ ssid: [], vlan: [] });
  const [cleanNames, setCleanNames] = useState(false);
  const [keepDhcp, setKeepDhcp] = useState(false);

  // The cached template is removed, because a password may change before the next export.
  const client = useQueryClient();
  // Runs when the screen goes away. The root key matches the templates of every choice made here,
  // not just the last one.
  useEffect(() => () => client.removeQueries({ queryKey: useExportTemplate.queryKeyRoot }), [client]);

  // The cut comes before the filter, so it limits the positions in the list and not the number of
  // configured networks.
  const ssids = allSsids.slice(0, MAX_SSIDS).filter((ssid) => !isUnconfiguredSSID(ssid));
  const shown = { ssid: ssids.map(({ number }) => number), vlan: vlans.map(({ id }) => id) };
  // A network that disappears after a refetch loses its tick here, without a change to the state.
  // Everything below can rely on `selected` being part of `shown`.
  const selected = {
    ssid: picked.ssid.filter((number) => shown.ssid.includes(number)),
    vlan: picked.vlan.filter((id) => shown.vlan.includes(id)),
  };
  // The flag is the state before the press: true clears the kind, false picks every shown key of
  // it. The other kind is carried over from `selected`, which also drops vanished keys from the
  // state.
  const selectAll = (kind: NetworkKind, isAllSelected: boolean) =>
    setPicked({ ...selected, [kind]: isAllSelected ? [] : [...shown[kind]].sort() });
  const toggle = (kind: NetworkKind, key: number) =>
    setPicked({ ...selected, [kind]: toggled(selected[kind], key) });
  // Comparing the lengths is enough, because `selected` holds nothing that isn't shown.
  const isAllSelected = (kind: NetworkKind) => selected[kind].length === shown[kind].length;

  // Wi-Fi networks come first and then VLANs, in the order of the screen and not in that of the
  // presses. The names appear in the message after the export, and an empty list disables the
  // button.
  const names = [
    ...ssids.filter(({ number }) => selected.ssid.includes(number)),
    ...vlans.filter(({ id }) => selected.vlan.includes(id)),
  ].map(({ name }) => name);

  // The table of Wi-Fi networks is left out when none is configured, while that of the VLANs is
  // always drawn with its header.
  return (
    <FullScreenContainerView withScroll contentContainerStyle={styles.content}>
      {ssids.length > 0 && (
        <View testID="SSID_LIST.TABLE">
          <SelectAllHeader
            type="ssid"
            isAllSelected={isAllSelected('ssid')}
            selectAllTapHandler={selectAll}
          />
          {ssids.map((ssid) => (
            <SsidExportRow
              key={ssid.number}
              ssid={ssid}
              isSelected={selected.ssid.includes(ssid.number)}
              tapHandler={toggle}
            />
          ))}
        </View>
      )}
      <View testID="VLAN_LIST.TABLE">
        <SelectAllHeader type="vlan" isAllSelected={isAllSelected('vlan')} selectAllTapHandler={selectAll} />
        {vlans.map((vlan) => (
          <VlanExportRow
            key={vlan.id}
            vlan={vlan}
            isSelected={selected.vlan.includes(vlan.id)}
            tapHandler={toggle}
          />
        ))}
      </View>
      <InputRow
        value={filename}
        onChangeText={typeFilename}
        description="Will be exported as a JSON file"
        testID="EXPORT_FILENAME"
        clearTestID="CLEAR_FILENAME"
      >
        {t('FILENAME')}
      </InputRow>
      <CheckBoxRow
        selected={cleanNames}
        onPress={() => setCleanNames(!cleanNames)}
        subtitle={t('GENERIC_NAMES.SUBTITLE')}
        screenStyles={styles.option}
        testID="GENERIC_NAMES_CHECKBOX_ROW"
      >
        {t('GENERIC_NAMES.TITLE')}
      </CheckBoxRow>
      <CheckBoxRow
        selected={keepDhcp}
        onPress={() => setKeepDhcp(!keepDhcp)}
        subtitle={t('KEEP_DHCP.SUBTITLE')}
        testID="KEEP_DHCP_CHECKBOX_ROW"
      >
        {t('KEEP_DHCP.TITLE')}
      </CheckBoxRow>
      <View style={styles.button}>
        <ExportTemplateButton
          networkId={networkId ?? undefined}
          type={typeOf(selected.ssid.length > 0, selected.vlan.length > 0)}
          cleanNames={cleanNames}
          ssidId={chosenIds(selected.ssid, shown.ssid)}
          vlanId={chosenIds(selected.vlan, shown.vlan)}
          keepDhcp={keepDhcp}
          disabled={names.length === 0}
          filename={filename}
          combinedNetworksList={toList(names)}
        />
      </View>
    </FullScreenContainerView>
  );
};

const styles = StyleSheet.create({
  content: { paddingBottom: SPACING.large },
  option: { marginTop: SPACING.default },
  button: { margin: SPACING.default },
});

export default ExportTemplateScreen;
