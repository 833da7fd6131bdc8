/*
 * Shows a pager with a picture of each kind of device above a list of the same kinds, and keeps
 * the two in step. Both are built from one table in the same order, so a single index stands for a
 * page and for its row. A tap on a row moves the pager and the highlight; a swipe reports the new
 * page, which moves the highlight only.
 */
import { FullScreenContainerView } from '@korrin/components/containers';
import ProductIcon from '@korrin/components/deviceRows/ProductIcon';
import { KvoText } from '@korrin/components/KvoText';
import { SummaryList } from '@korrin/components/SummaryList';
import { Touchable } from '@korrin/components/Touchable';
import { useCloseButton } from '@korrin/components/useCloseButton';
import { IndicatorViewPager, type ViewPager } from '@korrin/components/ViewPager';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { LumoStatus } from '@korrin/domain/enums';
import { makeTranslator } from '@korrin/i18n/scoped';
import { type DeviceBack, QrLocation } from '@korrin/images/guides/QrLocation';
import { useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

const t = makeTranslator({ scope: 'ONBOARDING_FULLSTACK.QR_CODE.DEVICES' });

/**
 * Rows and pages are matched by their position here, so a new entry shows up in both. Names are
 * the keys of the pages and must differ. The picture selects the drawing in the pager, while the
 * model is used just for the icon in the row.
 */
const DEVICES: readonly { name: string; location: string; picture: DeviceBack; model: string }[] = [
  { name: t('QZ.NAME'), location: t('QZ.LOCATION'), picture: 'gateway', model: 'QZ25' },
  { name: t('QH.NAME'), location: t('QH.LOCATION'), picture: 'switch', model: 'QH115-8' },
  { name: t('QW_INDOOR.NAME'), location: t('QW_INDOOR.LOCATION'), picture: 'indoor', model: 'QW15' },
  { name: t('QW_OUTDOOR.NAME'), location: t('QW_OUTDOOR.LOCATION'), picture: 'outdoor', model: 'QW65' },
];

/** Shows for each kind of device where its code is. */
const QRLocationScreen = () => {
  useCloseButton({ side: 'headerLeft' });
  const { selectedRowColor } = useThemeColors();
  // Needed because the pager is moved by a call, not by a prop. It's null until the pager is
  // mounted, hence the optional call in `select`.
  const pager = useRef<ViewPager>(null);
  const [selectedRowIndex, setSelectedRowIndex] = useState(0);
  // Sets the index itself, so the highlight doesn't wait for the pager. A tap on the third row
  // calls `setPage(2)` and colours row 2; if the pager then reports position 2, the state is
  // already equal and nothing changes.
  const select = (index: number) => {
    pager.current?.setPage(index);
    setSelectedRowIndex(index);
  };
  // The colour is part of the row's data, so that the row renders again when the theme changes.
  const rows = DEVICES.map((device, index) => ({
    ...device,
    backgroundColor: index === selectedRowIndex ? selectedRowColor : undefined,
  }));
  // The background colour also tells screen readers which row is selected: any value other than
  // undefined counts as selected. A row that gets a colour for another reason would be announced
  // wrongly.
  return (
    <FullScreenContainerView>
      <View style={styles.pager}>
        <IndicatorViewPager
          ref={pager}
          style={styles.pager}
          onPageSelected={({ nativeEvent }) => setSelectedRowIndex(nativeEvent.position)}
        >
          {DEVICES.map(({ name, location, picture }) => (
            <View key={name} style={styles.page}>
              <View style={styles.picture}>
                <QrLocation device={picture} />
              </View>
              <KvoText textStyle="smallSecondary" screenStyles={styles.location}>
                {location}
              </KvoText>
            </View>
          ))}
        </IndicatorViewPager>
      </View>
      <ScrollView style={styles.list}>
        <SummaryList
          disableBottomBorder
          contentRows={rows}
          customRenderRow={({ name, model, backgroundColor }, index) => (
            <Touchable
              accessibilityState={{ selected: backgroundColor !== undefined }}
              underlayColor={selectedRowColor}
              onPress={() => select(index)}
            >
              <View style={[styles.row, { backgroundColor }]}>
                <ProductIcon model={model} status={LumoStatus.good} />
                <KvoText>{name}</KvoText>
              </View>
            </Touchable>
          )}
        />
      </ScrollView>
    </FullScreenContainerView>
  );
};

/**
 * The pager and the list have the same flex, so they ask for equal shares of the height. The
 * picture stops growing at 220, which leaves the rest of a tall page empty around it.
 */
const styles = StyleSheet.create({
  pager: { flex: 1 },
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: SPACING.default },
  picture: { flex: 1, alignSelf: 'stretch', maxHeight: 220 },
  location: { textAlign: 'center', maxWidth: 420, marginTop: SPACING.default },
  list: { flex: 1 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING.default,
    paddingHorizontal: SPACING.default,
  },
});

export default QRLocationScreen;
