/*
 * Draws a switch, with a help button before it when `context` is given. The Lumo build takes its
 * track colours from the legacy palette and other builds take them from the theme, while the thumb
 * follows the platform in both.
 */
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SwitchControl } from '@korrin/design/SwitchControl';
import { SPACING } from '@korrin/domain/constants';
import { __TAVRIN_LUMO__, isWeb, platformSelect } from '@korrin/platform/build';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { StyleSheet, View } from 'react-native';
import { ContextHelp } from './ContextHelp';
import type { Features } from './contextHelpTopics';

export interface KvoSwitchProps {
  /**
   * The switch keeps no state of its own, so the parent must pass the new value back after
   * `onValueChange`. Absent counts as off.
   */
  value?: boolean;
  onValueChange?: (value: boolean) => void;
  disabled?: boolean;
  context?: Features;
  accessibilityLabel?: string;
  testID?: string;
}

/**
 * True on iOS, where the thumb's colour is left to the system.
 */
const hasOwnThumb = platformSelect({ ios: true, android: false, web: false });

/** An empty text in `LEGACY_COLORS` leaves the colour to the system. */
const known = (color: string) => color || undefined;

/**
 * On iOS only the colour for "on" is set, whether disabled or not. Elsewhere, the disabled state
 * selects other palette entries through the name's ending.
 */
const lumoTrack = (disabled: boolean) => {
  if (hasOwnThumb) return { true: LEGACY_COLORS.iosSwitchBackgroundActive };
  const ending = disabled ? 'Disabled' : '';
  return {
    true: LEGACY_COLORS[`androidSwitchBackgroundActive${ending}`],
    false: LEGACY_COLORS[`androidSwitchBackgroundInactive${ending}`],
  };
};

/**
 * Builds the palette key from both states: off and disabled gives
 * `androidSwitchToggleInactiveDisabled`. `as const` keeps the exact names in the type, so that a
 * renamed palette entry fails to compile.
 */
const thumb = (value: boolean, disabled: boolean) => {
  if (hasOwnThumb) return {};
  const state = `${value ? 'Active' : 'Inactive'}${disabled ? 'Disabled' : ''}` as const;
  return { thumbColor: known(LEGACY_COLORS[`androidSwitchToggle${state}`]) };
};

export const KvoSwitch = ({
  value = false,
  onValueChange,
  disabled = false,
  context,
  accessibilityLabel,
  testID,
}: KvoSwitchProps) => {
  const { navigation } = useThemeColors();
  const track = __TAVRIN_LUMO__
    ? lumoTrack(disabled)
    : { true: navigation.primary, false: navigation.backgroundSecondary };
  return (
    <View style={styles.row}>
      {context && <ContextHelp context={context} />}
      <SwitchControl
        value={value}
        disabled={disabled}
        onValueChange={onValueChange}
        testID={testID}
        accessibilityLabel={accessibilityLabel}
        trackColor={track}
        style={context && isWeb() ? styles.besideHelp : undefined}
        {...thumb(value, disabled)}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  besideHelp: { marginLeft: SPACING.small },
});

export default KvoSwitch;
