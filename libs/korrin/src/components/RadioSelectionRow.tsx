import { SPACING } from '@korrin/domain/constants';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { KvoText } from './KvoText';
import { RadioSelectionList, type RadioSelectionListProps } from './RadioSelectionList';

export interface RadioSelectionRowProps<Value> extends Omit<RadioSelectionListProps<Value>, 'screenStyles'> {
  title?: string;
  /** The style of the whole row. */
  screenStyles?: StyleProp<ViewStyle>;
}

/** A `RadioSelectionList` with a title, and with the margins of a row. */
export const RadioSelectionRow = <Value,>({
  title,
  screenStyles,
  ...list
}: RadioSelectionRowProps<Value>) => (
  <View style={[styles.row, screenStyles]}>
    {title && <KvoText textStyle="small">{title}</KvoText>}
    <RadioSelectionList {...list} />
  </View>
);

const styles = StyleSheet.create({
  row: { marginHorizontal: SPACING.default, marginTop: SPACING.small },
});
