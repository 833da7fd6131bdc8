/*
 * Draws a pill-shaped label whose fill, border, padding and extra glyphs depend on its type. Two
 * tables translate a status or a category into colour token names, which are looked up in the
 * current theme at each render. The pill is built first as a plain view and is wrapped in a
 * pressable only if a handler was passed, so both forms look the same. Whether the tag is selected
 * isn't stored here: the caller passes it in and changes it.
 */
import type { ColorTokenName } from '@korrin/tokens/semanticColors';
import type { ReactNode } from 'react';
import { Pressable, View, type ViewStyle } from 'react-native';
import { Box } from './Box';
import { Icon } from './Icon';
import { pressedBySpace } from './pressKeys';
import { Alert, type AlertStatus, type DotStatus, Status } from './Status';
import { Text } from './Text';
import { getColorFromTokenName, useTheme } from './theme';

interface StatusLook {
  background: ColorTokenName;
  dot: DotStatus;
  /**
   * Optional because `inactive` and `disabled` have none. An alert tag with one of these passes
   * undefined on to `Alert`.
   */
  alert?: AlertStatus;
}

/**
 * `satisfies` checks each entry but keeps the exact keys, and the `status` prop takes its allowed
 * values from them. A new entry is therefore accepted as a prop at once.
 */
const statuses = {
  positive: { background: 'positive.bg.medium.base', dot: 'positive', alert: 'positive' },
  warning: { background: 'warning.bg.medium.base', dot: 'warning', alert: 'warning' },
  negative: { background: 'negative.bg.medium.base', dot: 'negative', alert: 'negative' },
  inactive: { background: 'control.bg.medium.disabled', dot: 'neutral' },
  disabled: { background: 'control.bg.medium.disabled', dot: 'disabled' },
} satisfies Record<string, StatusLook>;

const categories = {
  accentA: 'accent.a.weak',
  accentB: 'accent.b.weak',
  accentC: 'accent.c.weak',
  accentD: 'accent.d.weak',
  accentE: 'accent.e.weak',
  accentF: 'accent.f.weak',
  accentG: 'accent.g.weak',
  accentH: 'accent.h.weak',
  accentI: 'accent.i.weak',
  accentJ: 'accent.j.weak',
  accentK: 'accent.k.weak',
} as const;

export interface TagProps {
  children?: ReactNode;
  type?: 'default' | 'status' | 'alert' | 'categorial' | 'selectable' | 'removable';
  /**
   * Only has an effect for the types `status` and `alert`.
   */
  status?: keyof typeof statuses;
  /**
   * Only has an effect for the type `categorial`.
   */
  color?: keyof typeof categories;
  selected?: boolean;
  /**
   * Its presence makes the whole tag pressable. On a removable tag, the X has no handler of its
   * own, so a press anywhere on the pill counts.
   */
  onSelected?: () => void;
  testID?: string;
}

const pill: ViewStyle = {
  flexDirection: 'row',
  alignSelf: 'flex-start',
  alignItems: 'center',
  borderRadius: 17,
  paddingLeft: 12,
  paddingRight: 12,
  paddingVertical: 4,
  borderWidth: 0,
  borderColor: 'transparent',
};

const glyphCell: ViewStyle = { marginRight: 5 };

export const Tag = ({
  children,
  type = 'default',
  status,
  color,
  selected = false,
  onSelected,
  testID,
}: TagProps) => {
  const theme = useTheme();
  const { medium } = theme.color.control.bg;
  const { medium: border } = theme.color.control.border;
  // The wider type allows `look.alert` to be read below, although two of the entries don't have
  // that key.
  const look: StatusLook | undefined = status && statuses[status];
  const statusFill = status && { backgroundColor: getColorFromTokenName(look?.background, theme) };

  // Only the entry of the current type is applied. `default` and `removable` have no entry, and a
  // style array ignores the undefined that results. An alert tag is tighter than the others: its
  // paddings of 4 and 8 replace the 12 on each side.
  const styles: Partial<Record<NonNullable<TagProps['type']>, ViewStyle>> = {
    status: statusFill || {},
    alert: status ? { ...statusFill, paddingVertical: 1, paddingLeft: 4, paddingRight: 8 } : {},
    categorial: color ? { backgroundColor: getColorFromTokenName(categories[color], theme) } : {},
    selectable: {
      borderWidth: 2,
      backgroundColor: selected ? medium.active : medium.disabled,
      borderColor: selected ? border.active : border.disabled,
    },
  };

  // Later styles win, so the type's entry goes last. A status tag without a status gets an empty
  // entry and keeps the neutral fill.
  const content = (
    <View testID={testID} style={[pill, { backgroundColor: medium.disabled }, styles[type]]}>
      {type === 'status' && look && (
        <View style={glyphCell}>
          <Status status={look.dot} />
        </View>
      )}
      {type === 'alert' && look && (
        <View style={glyphCell}>
          <Alert status={look.alert} size={13} />
        </View>
      )}
      {type === 'alert' ? (
        <Text size="p3" weight="semiBold" color="default.text.base">
          {children}
        </Text>
      ) : (
        <Text size="p2" color="default.text.base">
          {children}
        </Text>
      )}
      {type === 'removable' && (
        <Box marginLeft="2xs">
          <Icon name="X" size={18} color="interact.icon.weak.base" />
        </Box>
      )}
    </View>
  );

  if (!onSelected) return content;
  // Only a selectable tag has a state to announce, so it alone becomes a checkbox with
  // `aria-checked`. For other types, the spread of `false` adds no props.
  const isChoice = type === 'selectable';
  return (
    <Pressable
      {...(isChoice && pressedBySpace(onSelected))}
      accessibilityRole={isChoice ? 'checkbox' : 'button'}
      aria-checked={isChoice ? selected : undefined}
      onPress={onSelected}
      style={({ pressed }) => ({ alignSelf: 'flex-start', borderRadius: 17, opacity: pressed ? 0.6 : 1 })}
    >
      {content}
    </Pressable>
  );
};
