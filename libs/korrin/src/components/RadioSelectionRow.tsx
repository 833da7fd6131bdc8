import { SPACING } from '@korrin/domain/constants';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { KvoText } from './KvoText';
import { RadioSelectionList, type RadioSelectionListProps } from './RadioSelectionList';

export interface RadioSelectionRowProps<Value> extends Omit<RadioSelectionListProps<Value>, 'screenStyles'> {
  title?: string;
  /** Of the whole row. */
  screenStyles?: StyleProp<ViewStyle>;
}

/** Options under their name, on a page of rows. */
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
