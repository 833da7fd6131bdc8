/*
 * Draws a thin horizontal rule in the theme's border colour, split in two around a text if one is
 * given.
 */
import { KvoText } from '@korrin/components/KvoText';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { StyleSheet, View } from 'react-native';

interface HorizontalDividerProps {
  /** Shown in the middle of the line. */
  text?: string;
  withHorizontalPadding?: boolean;
}

const HorizontalDivider = ({ text, withHorizontalPadding = false }: HorizontalDividerProps) => {
  const { borderColor } = useThemeColors().border;
  // One element, placed once or twice. Each copy has `flex: 1`, so with a text both take half of
  // the width that is left, while a single one fills the row.
  const line = <View style={[styles.line, { backgroundColor: borderColor }]} />;
  return (
    <View style={[styles.row, withHorizontalPadding && styles.padded]}>
      {line}
      {text && (
        <>
          <KvoText textStyle="small">{text}</KvoText>
          {line}
        </>
      )}
    </View>
  );
};

const styles = StyleSheet.create({
  row: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING.default,
    marginVertical: SPACING.default,
  },
  padded: { paddingHorizontal: SPACING.default },
  line: { flex: 1, height: 1 },
});

export default HorizontalDivider;
