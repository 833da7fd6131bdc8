/*
 * Draws the top of the home screen: a row that names the company and the site, and a switcher
 * between Wi-Fi networks. Both read what they show from the store. The row leaves its press to the
 * caller, while the switcher dispatches the new choice itself, which makes `HomeScreen` load the
 * figures again.
 */
import { DisclosureRow } from '@korrin/components/DisclosureRow';
import { KvoText } from '@korrin/components/KvoText';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { I18n } from '@korrin/i18n/translator';
import { isWeb } from '@korrin/platform/build';
import { useAppDispatch, useAppSelector } from '@korrin/store/hooks';
import { currentOrganization, getArrivedNetwork } from '@korrin/store/selectors/organizations';
import { setHomeSSID } from '@korrin/store/session';
import { StyleSheet, View } from 'react-native';
import { hasOfferedSlot, stepHomeSSID, useHomeNetwork } from './homeNetwork';

/** Says which company and site the screen is about. */
export const LocationRow = ({ onPress }: { onPress: () => void }) => {
  const { primary } = useThemeColors().navigation;
  const { name } = useAppSelector(currentOrganization);
  // The selector hook among the props is not behind a condition, so it runs at every render, as
  // React requires. Without an arrived network or a name for it, the row gets no subtitle.
  return (
    <DisclosureRow
      icon={<TavrinIcon name="global" size="s" color={primary} />}
      subtitle2={useAppSelector(getArrivedNetwork)?.name || undefined}
      renderAccessory={!isWeb()}
      onPress={onPress}
      testID="LOCATION_PICKER"
    >
      {name}
    </DisclosureRow>
  );
};

/** Chooses whether the home screen shows the figures of one Wi-Fi network or of all. */
export const NetworkFilter = () => {
  const dispatch = useAppDispatch();
  const { primary } = useThemeColors().navigation;
  const { homeSSID, showingAllNetworks, slots, slot } = useHomeNetwork();
  // The sign of `direction` picks the icon, the label and the test ID, and the same value is the
  // step. If `hasOfferedSlot` finds nothing to step to, this gives `false` and neither arrow is
  // drawn.
  const arrow = (direction: -1 | 1) =>
    hasOfferedSlot(slots) && (
      <TavrinIcon
        name={direction < 0 ? 'chevron-left' : 'chevron-right'}
        size="m"
        color={primary}
        hitSlop={SPACING.default}
        accessibilityLabel={I18n.t(direction < 0 ? 'PREVIOUS' : 'NEXT')}
        testID={direction < 0 ? 'PREVIOUS_NETWORK' : 'NEXT_NETWORK'}
        onPress={() => dispatch(setHomeSSID(stepHomeSSID(homeSSID, direction, slots)))}
      />
    );
  // The boxes for the arrows have a fixed width and stay even without an arrow, which keeps the
  // title centred. `aria-live` lets screen readers announce the new network after a press. If the
  // chosen slot is missing, the title is blank until `HomeScreen` goes back to all networks.
  return (
    <View style={styles.filter}>
      <View style={styles.arrow}>{arrow(-1)}</View>
      <KvoText textStyle="subheading" numberOfLines={1} screenStyles={styles.title} aria-live="polite">
        {showingAllNetworks ? I18n.t('HOME.ALL_NETWORKS') : (slot?.name ?? '')}
      </KvoText>
      <View style={styles.arrow}>{arrow(1)}</View>
    </View>
  );
};

const styles = StyleSheet.create({
  filter: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: SPACING.default,
    paddingTop: SPACING.default,
  },
  arrow: { width: SPACING.extraLarge, alignItems: 'center' },
  title: { flex: 1, textAlign: 'center' },
});
