import { IconBanner } from '@korrin/components/IconBanner';
import { KvoText } from '@korrin/components/KvoText';
import { PickerModalRow } from '@korrin/components/PickerModal';
import { SPACING } from '@korrin/domain/constants';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { NetworkKind } from './choice';
import { getNextAvailableSsid, importFormatSsidId, type Slots, type TemplateSsid } from './importRules';
import { NetworkCard } from './NetworkCard';

const t = makeTranslator({ scope: 'IMPORT_EXPORT_NETWORKS.IMPORT.CARD' });

interface SsidNetworkCardProps {
  ssid: TemplateSsid;
  /** True if more Wi-Fi networks are chosen than the site has free slots. */
  overMaxSsids: boolean;
  /** The site's own Wi-Fi networks, including the free slots. The user can replace any of them. */
  existingSsids: readonly { number: number; name: string }[];
  selectedExistingSsids: Slots;
  /** Gives the SSID each of the `slots` that is free, and frees each that is taken. */
  onSsidOverwrite: (key: string, slots: number[]) => void;
  isSelected: boolean;
  tapHandler: (kind: NetworkKind, key: string) => void;
}

/** A Wi-Fi network of the template, and the network whose place it takes. */
export const SsidNetworkCard = ({
  ssid,
  overMaxSsids,
  existingSsids,
  selectedExistingSsids,
  onSsidOverwrite,
  isSelected,
  tapHandler,
}: SsidNetworkCardProps) => {
  const [isOpen, setIsOpen] = useState(false);
  const [isPicking, setIsPicking] = useState(false);
  const key = importFormatSsidId(ssid);
  const taken = selectedExistingSsids.indexOf(key);
  const slot = taken < 0 ? undefined : taken;

  const press = () => {
    tapHandler('ssid', key);
    const next = slot ?? getNextAvailableSsid(existingSsids, selectedExistingSsids);
    // Deselecting the network frees its slot. Selecting it takes the next free slot, unless the user has already chosen one.
    const changed = isSelected === (slot !== undefined) ? next : undefined;
    if (changed !== undefined) onSsidOverwrite(key, [changed]);
    setIsOpen(!isOpen);
  };
  const hideModalAndSsidOverwrite = (value: string | number | null | undefined) => {
    setIsPicking(false);
    if (value === undefined || value === null || value === '') return;
    const chosen = Number(value);
    if (chosen !== slot) onSsidOverwrite(key, slot === undefined ? [chosen] : [slot, chosen]);
  };

  return (
    <NetworkCard
      name={ssid.name}
      type="ssid"
      isSelected={isSelected}
      dropDown={isOpen}
      onRowPress={press}
      onDropDownPress={() => setIsOpen(!isOpen)}
      testID={`SSID_NETWORK_CARD.${ssid.number}`}
    >
      <View testID={`SSID_NETWORK_CARD.DROP_DOWN.${ssid.number}`} style={styles.body}>
        <KvoText textStyle="small" screenStyles={styles.inset}>
          {t('SSID_REPLACE_TEXT')}
        </KvoText>
        <PickerModalRow
          label={existingSsids.find(({ number }) => number === slot)?.name ?? t('SSID_REPLACE_PLACEHOLDER')}
          items={existingSsids
            .filter(({ number }) => selectedExistingSsids[number] === '' || number === slot)
            .map(({ number, name }) => ({ label: name, testID: `SSID_${number}.OPTION`, value: number }))}
          selectedValue={slot}
          visible={isPicking}
          onPress={() => setIsPicking(true)}
          onExit={() => setIsPicking(false)}
          onValueSelect={hideModalAndSsidOverwrite}
          disableBottomBorder
        />
        {overMaxSsids && (
          <IconBanner
            bannerType="warning"
            alertText={t('SSID_REPLACE_WARNING')}
            textStyle="small"
            screenStyles={styles.inset}
            testID="SSID_OVERWRITE_WARNING_BANNER"
          />
        )}
      </View>
    </NetworkCard>
  );
};

const styles = StyleSheet.create({
  body: { paddingBottom: SPACING.default },
  inset: { marginHorizontal: SPACING.default },
});
