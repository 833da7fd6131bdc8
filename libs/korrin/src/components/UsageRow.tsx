import { SPACING } from '@korrin/domain/constants';
import { formatAndParseKibibytes } from '@korrin/domain/traffic';
import { I18n } from '@korrin/i18n/translator';
import { isWeb } from '@korrin/platform/build';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { memo } from 'react';
import { StyleSheet } from 'react-native';
import { type GraphColor, LegacySingleBarGraph } from './LegacySingleBarGraph';
import { ListRow, type ListRowProps } from './ListRow';
import { EllipsizeMode } from './rowConstants';

/** Names of applications often differ only at the end, which is what a browser cuts off. So they get two lines in the browser. */
export const NAME_LINES = isWeb() ? 2 : 1;

export interface UsageRowProps extends Pick<ListRowProps, 'onPress' | 'testID' | 'numberOfLines'> {
  /** The name of what was used. */
  children?: string | null;
  /** In kibibytes. */
  usage: number;
  /** Shown instead of the unit. */
  usageSuffix?: string;
  /** Share of the whole, from 0 to 1. */
  percent?: number;
  color?: GraphColor;
  renderSeparators?: boolean;
}

const graphStyles = { width: 120 };

export const UsageRow = memo(
  ({
    children,
    usage,
    usageSuffix,
    percent,
    color,
    onPress,
    testID,
    renderSeparators = false,
    numberOfLines = NAME_LINES,
  }: UsageRowProps) => {
    const { value, unit } = formatAndParseKibibytes(usage);
    return (
      <ListRow
        subtitle1={`${value} ${usageSuffix || unit}`}
        numberOfLines={numberOfLines}
        ellipsizeMode={EllipsizeMode.middle}
        rowStyles={[styles.row, renderSeparators && styles.separator]}
        leftStyle={styles.left}
        rightStyle={styles.right}
        accessory={
          <LegacySingleBarGraph
            roundCorners
            graphStyles={graphStyles}
            data={[{ percentage: percent, color }]}
          />
        }
        onPress={onPress}
        testID={testID}
      >
        {children || I18n.t('APPLICATION_USAGE.UNKNOWN')}
      </ListRow>
    );
  },
);

const styles = StyleSheet.create({
  row: { paddingHorizontal: SPACING.default },
  separator: { borderTopWidth: 1, borderTopColor: LEGACY_COLORS.borderColor },
  left: { flex: 1, width: 'auto' },
  // The bar keeps its width beside a long name.
  right: { width: 'auto', flexGrow: 0, flexShrink: 0 },
});

export default UsageRow;
