/*
 * Presets the look of a disclosure row, with a pen, a 40/60 split and one truncated line, and
 * leaves the value and the press handler to the caller.
 */
import { DisclosureRow, type DisclosureRowProps } from '@korrin/components/DisclosureRow';
import { EllipsizeMode } from '@korrin/components/rowConstants';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { StyleSheet } from 'react-native';

/**
 * `children` is left out because `label` takes its place. Other row props are spread after the
 * presets, so a caller that passes `accessory` or `numberOfLines`, for example, replaces the
 * preset.
 */
interface LiveEditInputRowProps extends Omit<DisclosureRowProps, 'children'> {
  label: string;
}

const pen = <TavrinIcon name="edit" size="s" color={LEGACY_COLORS.secondaryButton} />;

/** Shows a value that the user can change in a prompt. */
export const LiveEditInputRow = ({ label, ...props }: LiveEditInputRowProps) => (
  <DisclosureRow
    accessory={pen}
    leftStyle={styles.left}
    rightStyle={styles.right}
    rowStyle={styles.label}
    numberOfLines={1}
    ellipsizeMode={EllipsizeMode.tail}
    {...props}
  >
    {label}
  </DisclosureRow>
);

const styles = StyleSheet.create({
  left: { width: '40%' },
  right: { width: '60%', justifyContent: 'flex-end' },
  label: { color: LEGACY_COLORS.secondaryTextColor },
});
