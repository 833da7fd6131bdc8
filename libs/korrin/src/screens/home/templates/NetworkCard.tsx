/*
 * Draws the frame shared by both kinds of cards: a row that chooses the network and, beside it, a
 * chevron that opens the details. It keeps no state, so the card around it decides what each press
 * changes and passes the result back as props.
 */
import { CheckBox } from '@korrin/components/CheckBox';
import { KvoText } from '@korrin/components/KvoText';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { Touchable } from '@korrin/components/Touchable';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { NetworkKind } from './choice';

interface NetworkCardProps {
  name: string;
  type: NetworkKind;
  isSelected: boolean;
  /** Whether the children are shown. */
  dropDown: boolean;
  /**
   * Mounted only while the card is open. Anything that must survive closing has to be kept outside
   * the children.
   */
  children: ReactNode;
  /**
   * Separate from `onDropDownPress`, so the details can be opened without changing the choice.
   */
  onRowPress: () => void;
  onDropDownPress: () => void;
  /**
   * Also the stem for the IDs of the two touchable parts, as in `SSID_NETWORK_CARD.2.ROW`.
   */
  testID: string;
}

/**
 * Limits only the visible name. The chevron's accessibility label has the full one.
 */
const LONGEST_NAME = 20;

/** A Wi-Fi network or VLAN of the template, with what can be changed about it. */
export const NetworkCard = ({
  name,
  type,
  isSelected,
  dropDown,
  children,
  onRowPress,
  onDropDownPress,
  testID,
}: NetworkCardProps) => {
  const { text, navigation } = useThemeColors();
  return (
    <View testID={testID} style={[styles.card, { borderColor: text.disabled.color }]}>
      <View style={styles.header}>
        <View style={styles.choice}>
          <Touchable
            transparentBackground
            isChecked={isSelected}
            onPress={onRowPress}
            testID={`${testID}.ROW`}
          >
            <View style={styles.row}>
              <CheckBox selected={isSelected} />
              <KvoText screenStyles={styles.label}>
                <KvoText textStyle="defaultBold" truncation={LONGEST_NAME}>
                  {name}
                </KvoText>
                <KvoText textStyle="smallLight">{type === 'ssid' ? ' SSID' : ' Vlan'}</KvoText>
              </KvoText>
            </View>
          </Touchable>
        </View>
        <Touchable
          transparentBackground
          aria-expanded={dropDown}
          accessibilityLabel={name}
          onPress={onDropDownPress}
          testID={`${testID}.DROP_DOWN_CHEVRON`}
        >
          <View style={styles.chevron}>
            <TavrinIcon name={dropDown ? 'expand-less' : 'expand-more'} size="s" color={navigation.primary} />
          </View>
        </Touchable>
      </View>
      {dropDown && children}
    </View>
  );
};

/**
 * `choice` takes the width that the chevron leaves, and `label` may shrink within it, so a long
 * name doesn't push the chevron out.
 */
const styles = StyleSheet.create({
  card: {
    borderWidth: 1,
    borderRadius: 8,
    marginHorizontal: SPACING.default,
    marginTop: SPACING.default,
  },
  header: { flexDirection: 'row', alignItems: 'center' },
  choice: { flex: 1 },
  row: { flexDirection: 'row', alignItems: 'center', padding: SPACING.default },
  label: { flexShrink: 1, marginStart: SPACING.default },
  chevron: { padding: SPACING.default },
});
