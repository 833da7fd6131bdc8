/*
 * Draws a row of joined options, highlights at most one of them and reports the one that is
 * pressed. The switcher brings the mixed list into one shape, finds the selected option by its
 * value and tells each option where it stands in the row. The option's style uses that to decide
 * which edges to draw. A press goes to the analytics log and then to the caller, and the highlight
 * moves only when the caller passes a new `value`.
 */
import type { QuellonTheme } from '@korrin/tokens/themes';
import { Pressable, View, type ViewProps, type ViewStyle } from 'react-native';
import { Box } from './Box';
import { withAlpha } from './colors';
import { Icon, type IconName } from './Icon';
import { pressedBySpace } from './pressKeys';
import { Text } from './Text';
import { useTheme } from './theme';
import { type AnalyticsConfig, useAnalytics } from './useAnalytics';

interface ViewOption<Value extends string> {
  /**
   * Has to be unique within the list, since it is also the React key. It is the default source of
   * the test ID and the spoken name of an option without a label.
   */
  value: Value;
  label?: string;
  icon?: IconName;
  testID?: string;
}

interface OptionProps<Value extends string> extends ViewOption<Value> {
  selected: boolean;
  onChange: (value: Value) => void;
  /**
   * If true, the options share the full width equally. If false, each is as wide as its content
   * plus a padding of 8 on both sides.
   */
  addFlexToOptions: boolean;
  positionMeta: { first: boolean; last: boolean; rightOfSelected: boolean };
}

const RADIUS = 6;
const BORDER = 2;

/** Neighbouring options share the line between them. The selected option has a border of its own. */
const optionStyle = (
  theme: QuellonTheme,
  { selected, addFlexToOptions, positionMeta: { first, last, rightOfSelected } }: OptionProps<string>,
): ViewStyle => {
  const { control, transparent } = theme.color;
  // The order of the spreads matters, as later ones win. With the middle one of three selected,
  // the first draws no right edge, the middle draws all four in the active colour, and the last
  // drops its left edge, so each seam is a single line. The selected part comes last because it
  // has to restore the right edge.
  return {
    alignItems: 'center',
    justifyContent: 'center',
    flexDirection: 'row',
    paddingVertical: 6,
    backgroundColor: selected ? withAlpha(control.bg.medium.active, 0.3) : transparent,
    borderColor: control.border.weak.base,
    borderWidth: BORDER,
    borderRightWidth: 0,
    ...(addFlexToOptions ? { flex: 1 } : { paddingHorizontal: 8 }),
    ...(first && { borderTopLeftRadius: RADIUS, borderBottomLeftRadius: RADIUS }),
    ...(last && { borderTopRightRadius: RADIUS, borderBottomRightRadius: RADIUS, borderRightWidth: BORDER }),
    ...(rightOfSelected && { borderLeftWidth: 0 }),
    ...(selected && {
      borderColor: control.border.active,
      borderTopLeftRadius: RADIUS,
      borderBottomLeftRadius: RADIUS,
      borderTopRightRadius: RADIUS,
      borderBottomRightRadius: RADIUS,
      borderRightWidth: BORDER,
    }),
  };
};

export const Option = <Value extends string>(props: OptionProps<Value>) => {
  const { value, label, icon, testID, selected, onChange } = props;
  const theme = useTheme();
  // Binds the option's value, so that a press and the Space key report the same thing instead of
  // an event.
  const choose = () => onChange(value);
  // `optionStyle` expects a handler for any string, which one that accepts only `Value` doesn't
  // satisfy. `choose` takes no argument and fits; the style never calls it.
  return (
    <Pressable
      {...pressedBySpace(choose)}
      testID={testID}
      accessibilityRole="menuitem"
      aria-selected={selected}
      aria-label={label || value}
      onPress={choose}
      style={({ pressed }) => [
        optionStyle(theme, { ...props, onChange: choose }),
        pressed && { opacity: 0.6 },
      ]}
    >
      {label ? (
        <Text
          size="p2"
          color={selected ? 'interact.text.weak.active' : 'default.text.medium.base'}
          selectable={false}
        >
          {label}
        </Text>
      ) : null}
      {icon && (
        <Box paddingHorizontal="2xs">
          <Icon name={icon} color={selected ? 'interact.icon.active' : undefined} />
        </Box>
      )}
    </Pressable>
  );
};

export interface ViewSwitcherProps<Value extends string> extends Omit<ViewProps, 'style' | 'children'> {
  /**
   * If it is missing or matches no option, nothing is highlighted.
   */
  value?: Value;
  options: readonly (Value | ViewOption<Value>)[];
  onChange?: (value: Value) => void;
  analytics?: AnalyticsConfig;
  addFlexToOptions?: boolean;
}

export const ViewSwitcher = <Value extends string>({
  value,
  options,
  onChange,
  analytics,
  addFlexToOptions = true,
  ...others
}: ViewSwitcherProps<Value>) => {
  const { color } = useTheme();
  const log = useAnalytics(analytics);
  // Has to stay below the hooks, so that their number is the same when the list becomes empty or
  // is filled later.
  if (!options.length) return null;
  const shown = options.map(
    (option): ViewOption<Value> => (typeof option === 'string' ? { value: option, label: option } : option),
  );
  // This is -1 if nothing matches. Then `selectedAt + 1` is 0, and without the check for `>= 0`
  // below, the first option would lose its left edge.
  const selectedAt = shown.findIndex((option) => option.value === value);
  // The absolute view draws the outer frame. It comes first, so that the options, including the
  // border of the selected one, are painted over it.
  return (
    <View
      {...others}
      style={{ flexDirection: 'row', alignSelf: addFlexToOptions ? undefined : 'flex-start' }}
    >
      <View
        style={{
          position: 'absolute',
          top: 0,
          right: 0,
          bottom: 0,
          left: 0,
          borderRadius: RADIUS,
          borderWidth: BORDER,
          borderColor: color.control.border.weak.base,
        }}
      />
      {shown.map((option, index) => (
        <Option
          key={option.value}
          {...option}
          testID={option.testID ?? `${option.value}_view`}
          selected={index === selectedAt}
          addFlexToOptions={addFlexToOptions}
          positionMeta={{
            first: index === 0,
            last: index === shown.length - 1,
            rightOfSelected: selectedAt >= 0 && index === selectedAt + 1,
          }}
          onChange={(chosen) => {
            // Logged even if there is no `onChange`, and also when the option that is already
            // selected is pressed.
            log('onChange', { view: chosen });
            onChange?.(chosen);
          }}
        />
      ))}
    </View>
  );
};
