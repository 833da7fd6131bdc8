import { Children, type ReactNode, useState } from 'react';
import { type DimensionValue, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

interface WrappingRowProps {
  children?: ReactNode;
  elementsPerRow?: number;
  /** Replaces the row's own style. */
  screenStyles?: StyleProp<ViewStyle>;
}

/** Rounded down to a tenth: six sixths rounded to 16.7 % would not fit into one line. */
const shareOfRow = (elementsPerRow: number): DimensionValue => `${Math.floor(1000 / elementsPerRow) / 10}%`;

/** A row that goes on in the next line when it is full. */
export const WrappingRow = ({ children, elementsPerRow, screenStyles }: WrappingRowProps) => {
  const [flexBasis] = useState(() => (elementsPerRow ? shareOfRow(elementsPerRow) : undefined));
  const shown = Children.toArray(children).filter(Boolean);
  return (
    <View style={screenStyles ?? styles.row}>
      {flexBasis === undefined
        ? shown
        : shown.map((child, index) => (
            <View key={index} style={{ flexBasis }}>
              {child}
            </View>
          ))}
    </View>
  );
};

const isEmpty = (children: ReactNode) =>
  !children || children === true || (Array.isArray(children) && children.length === 0);

/** The buttons at the foot of a card. */
export const WrappingButtonRow = ({ children }: { children?: ReactNode }) =>
  isEmpty(children) ? null : <WrappingRow screenStyles={styles.buttons}>{children}</WrappingRow>;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap' },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
});

export default WrappingRow;
