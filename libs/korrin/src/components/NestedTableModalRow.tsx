/*
 * Draws one row of a nested choice: a checkmark or an equally wide gap, the content with an
 * optional subtitle, and on the right an accessory and an arrow. `rowType` decides both whether
 * the row counts as selected and whether it leads to a further level; the two are independent, so
 * a row can be both. The finished row is wrapped in a `Touchable` unless it is disabled.
 */
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { CHECKMARK_SIZE, SPACING } from '@korrin/domain/constants';
import { isString } from '@korrin/domain/guards';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { cloneElement, isValidElement, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { KvoText } from './KvoText';
import { EllipsizeMode, NESTED_TABLE_MODAL_ROWTYPE, type NestedRowType } from './rowConstants';
import { TavrinIcon } from './TavrinIcon';
import { Touchable } from './Touchable';

/** The state of the row. If the row's content is an element, it gets these props. */
export interface NestedRowState {
  /**
   * Both props are optional, because the element is written without them and receives them only
   * when the row clones it.
   */
  rowIsSelected?: boolean;
  rowIsDisabled?: boolean;
}

export interface NestedTableModalRowProps {
  children: ReactNode;
  subtitle?: ReactNode;
  /**
   * Without a type the row is a plain choice: not selected, and with no arrow.
   */
  rowType?: NestedRowType | null;
  disabled?: boolean;
  onPress?: () => void;
  accessory?: ReactNode;
  rowStyles?: StyleProp<ViewStyle>;
  testID?: string;
}

const { isParent, isSelected, isSelectedParent } = NESTED_TABLE_MODAL_ROWTYPE;

/**
 * Selection wins over the disabled state, so a selected row that is disabled keeps the selected
 * colour. If neither holds, the result is `false`, which a style list ignores, and the text keeps
 * its default colour.
 */
const contentColor = (rowIsSelected: boolean, rowIsDisabled: boolean) => {
  if (rowIsSelected) return { color: LEGACY_COLORS.lumoPurple };
  return rowIsDisabled && { color: LEGACY_COLORS.secondaryTextColor };
};

/** A choice that may lead to a further level of choices. */
export const NestedTableModalRow = ({
  children,
  subtitle,
  rowType,
  disabled = false,
  onPress,
  accessory,
  rowStyles,
  testID,
}: NestedTableModalRowProps) => {
  const { navigation } = useThemeColors();
  // `isSelectedParent` appears in both tests: such a row gets the checkmark and the arrow.
  const rowIsSelected = rowType === isSelected || rowType === isSelectedParent;
  const leadsOn = rowType === isParent || rowType === isSelectedParent;

  // Text is cut in the middle to stay on one line. It gets the shrinking style itself only without
  // a subtitle; with one, the column around both texts shrinks instead.
  const drawContent = () => {
    if (isString(children)) {
      return (
        <KvoText
          numberOfLines={1}
          ellipsizeMode={EllipsizeMode.middle}
          screenStyles={[!subtitle && styles.shrinking, contentColor(rowIsSelected, disabled)]}
        >
          {children}
        </KvoText>
      );
    }
    // An element can't be coloured from here, so it is told the state and draws itself
    // accordingly. Other content, such as a list of nodes, is drawn unchanged and learns nothing
    // of the state.
    return isValidElement<NestedRowState>(children)
      ? cloneElement(children, { rowIsSelected, rowIsDisabled: disabled })
      : children;
  };

  // An accessory appears only in a row that leads on or is selected; in any other row it isn't
  // drawn. When one is given, the left part takes just the width of its content, so the accessory
  // follows directly instead of being pushed to the far edge.
  const row = (
    <View style={[styles.row, { backgroundColor: navigation.backgroundPrimary }, rowStyles]}>
      <View style={[styles.left, accessory ? styles.besideAccessory : styles.growing]}>
        {rowIsSelected ? (
          <TavrinIcon
            name="done"
            size={CHECKMARK_SIZE}
            color={navigation.primary}
            containerStyle={styles.mark}
            testID={testID && `${testID}.SELECTED`}
          />
        ) : (
          <View style={[styles.mark, styles.noMark]} />
        )}
        {subtitle ? (
          <View style={styles.shrinking}>
            {drawContent()}
            {isString(subtitle) ? (
              <KvoText textStyle="smallSecondary" screenStyles={styles.subtitle}>
                {subtitle}
              </KvoText>
            ) : (
              subtitle
            )}
          </View>
        ) : (
          drawContent()
        )}
      </View>
      {(leadsOn || (rowIsSelected && accessory)) && (
        <View style={styles.right}>
          {accessory}
          {leadsOn && (
            <TavrinIcon name="chevron-forward" size={22} color={LEGACY_COLORS.disclosureArrowColor} />
          )}
        </View>
      )}
    </View>
  );
  // Without the `Touchable`, a disabled row also lacks `testID` and `aria-selected`.
  if (disabled) return row;
  return (
    <Touchable onPress={onPress} testID={testID} aria-selected={rowIsSelected}>
      {row}
    </Touchable>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'flex-start', padding: SPACING.default },
  left: { flexDirection: 'row', alignItems: 'center' },
  growing: { flex: 1 },
  besideAccessory: { flexGrow: 0, flexShrink: 1 },
  mark: { alignSelf: 'flex-start', marginRight: SPACING.small },
  noMark: { width: CHECKMARK_SIZE, height: CHECKMARK_SIZE },
  shrinking: { flexShrink: 1 },
  subtitle: { marginTop: SPACING.tiny },
  right: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    marginLeft: SPACING.default,
  },
});

export default NestedTableModalRow;
