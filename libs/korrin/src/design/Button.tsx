/*
 * Draws the app's text, icon and navigation buttons. Each is made of a frame, which handles
 * presses, logging and accessibility, and a face, which only draws. The public components split
 * their props between the two and give disabled and loading to both. The frame's Pressable reports
 * whether it is pressed and calls the face with that, so the colours follow the finger without any
 * state here. The faces are exported too, for places that need the look without a second pressable
 * element.
 */
import type { ColorTokenName } from '@korrin/tokens/semanticColors';
import type { QuellonTheme } from '@korrin/tokens/themes';
import { ActivityIndicator, Pressable, type PressableProps, View, type ViewStyle } from 'react-native';
import { Box } from './Box';
import { withAlpha } from './colors';
import { Icon, type IconName } from './Icon';
import { Loader } from './Loader';
import { Text } from './Text';
import { getColorFromTokenName, useTheme } from './theme';
import { type AnalyticsConfig, useAnalytics } from './useAnalytics';

/**
 * Style and children are left out because the face decides them.
 */
interface PressProps extends Omit<PressableProps, 'style' | 'children' | 'disabled'> {
  disabled?: boolean;
  /**
   * Blocks presses as disabled does, and also shows a spinner in the place of the leading icon or
   * the icon.
   */
  loading?: boolean;
  analytics?: AnalyticsConfig;
}

interface FaceState {
  disabled?: boolean;
  loading?: boolean;
  pressed?: boolean;
}

/**
 * Shared by the icons and the activity indicators, so a button with a leading icon keeps its size
 * when loading starts.
 */
const ICON_SIZE = 20;

interface ButtonFrameProps extends PressProps {
  /**
   * Called again whenever the pressed state changes, so it should only draw.
   */
  face: (pressed: boolean) => PressableProps['children'];
}

/**
 * The caller's other props are spread first, so they can't replace the role, the busy state or the
 * combined disabled state. A press is logged before the caller's handler runs, so it is logged
 * even if that handler throws.
 */
const ButtonFrame = ({ face, disabled, loading, onPress, analytics, ...others }: ButtonFrameProps) => {
  const log = useAnalytics(analytics);
  const { SizeInteractRadiusBorder: borderRadius } = useTheme();
  return (
    <Pressable
      {...others}
      style={{ borderRadius }}
      accessibilityRole="button"
      aria-busy={loading}
      disabled={disabled || loading}
      onPress={(event) => {
        log('onPress');
        onPress?.(event);
      }}
    >
      {({ pressed }) => <>{face(pressed)}</>}
    </Pressable>
  );
};

/** Colours by state: at rest and pressed. */
type Pair = readonly [ColorTokenName, ColorTokenName];
/**
 * Holds token names, which are resolved against the theme only when a face is drawn.
 */
interface KindColors {
  background: Pair;
  border: Pair;
  text: Pair;
  /** Makes the background half transparent while the button is pressed. */
  isTinted?: boolean;
}

/**
 * The satisfies check keeps the exact keys, from which ButtonKind is derived, so a new entry is at
 * once a valid kind. Each kind has a border, if only a transparent one or one in the background's
 * colour, so that the stroke takes the same room in all of them.
 */
const kinds = {
  primary: {
    background: ['interact.bg.base', 'interact.bg.hover'],
    border: ['interact.bg.base', 'interact.bg.hover'],
    text: ['interact.textIn.base', 'interact.textIn.hover'],
  },
  primaryDestructive: {
    background: ['negative.bg.base', 'negative.bg.hover'],
    border: ['negative.bg.base', 'negative.bg.hover'],
    text: ['negative.textIn.base', 'negative.textIn.hover'],
  },
  secondary: {
    background: ['interact.bg.weak.base', 'interact.bg.weak.hover'],
    border: ['interact.border.base', 'interact.border.hover'],
    text: ['interact.text.base', 'interact.text.hover'],
    isTinted: true,
  },
  secondaryDestructive: {
    background: ['negative.bg.weak.base', 'negative.bg.weak.hover'],
    border: ['negative.border.base', 'negative.border.hover'],
    text: ['negative.text.base', 'negative.text.hover'],
    isTinted: true,
  },
  tertiary: {
    background: ['transparent', 'interact.bg.weak.hover'],
    border: ['transparent', 'transparent'],
    text: ['interact.text.base', 'interact.text.hover'],
  },
} satisfies Record<string, KindColors>;

export type ButtonKind = keyof typeof kinds;

/**
 * The opacity applies to the whole face, spinner included. Disabled and loading together still
 * give 0.4, not a product of the two.
 */
const faceStyle = (theme: QuellonTheme, { disabled, loading }: FaceState): ViewStyle => ({
  flexDirection: 'row',
  alignItems: 'center',
  justifyContent: 'center',
  gap: 5,
  borderWidth: theme.SizeInteractStroke,
  borderRadius: theme.SizeInteractRadiusBorder,
  opacity: disabled || loading ? 0.4 : 1,
});

interface ButtonFaceProps {
  /**
   * Left undefined by TextButton if the caller gives none; the face then falls back to primary.
   */
  kind?: ButtonKind;
  text?: string;
  leadingIcon?: IconName;
  trailingIcon?: IconName;
}

export const ButtonInternal = ({
  kind = 'primary',
  text,
  leadingIcon,
  trailingIcon,
  pressed = false,
  ...state
}: ButtonFaceProps & FaceState) => {
  const theme = useTheme();
  // The type is widened because only some kinds have isTinted; on the exact type, reading it below
  // wouldn't compile.
  const colors: KindColors = kinds[kind];
  // Picks from each pair: a pressed secondary button takes entry 1, interact.bg.weak.hover, and
  // its fill is then made half transparent. The spinner keeps entry 0, since a loading button
  // can't be pressed.
  const at = pressed ? 1 : 0;
  const fill = getColorFromTokenName(colors.background[at], theme);
  // Stays a token name, because Text and Icon take names, while the View's style needs the
  // resolved colour in fill.
  const color = colors.text[at];
  return (
    <View
      style={{
        ...faceStyle(theme, state),
        backgroundColor: fill && pressed && colors.isTinted ? withAlpha(fill, 0.5) : fill,
        borderColor: getColorFromTokenName(colors.border[at], theme),
        ...(kind !== 'tertiary' && {
          paddingHorizontal: theme.SizeInteractPaddingHorizMd,
          paddingVertical: theme.SizeInteractPaddingVertMd,
        }),
      }}
    >
      {state.loading ? (
        <ActivityIndicator size={ICON_SIZE} color={getColorFromTokenName(colors.text[0], theme)} />
      ) : (
        leadingIcon && <Icon name={leadingIcon} size={ICON_SIZE} color={color} />
      )}
      {text ? (
        <Text size="p1" weight="regular" color={color} selectable={false}>
          {text}
        </Text>
      ) : null}
      {trailingIcon && <Icon name={trailingIcon} size={ICON_SIZE} color={color} />}
    </View>
  );
};

export interface ButtonProps extends ButtonFaceProps, PressProps {}

/**
 * A tertiary face has no padding, so its touch area is extended by 8 on each side instead. The
 * caller's props come after that and can set another hitSlop.
 */
const TextButton = ({ kind, text, leadingIcon, trailingIcon, ...press }: ButtonProps) => {
  // Read without being removed from press, because the frame needs them to block presses and the
  // face needs them to fade.
  const { disabled, loading } = press;
  return (
    <ButtonFrame
      hitSlop={kind === 'tertiary' ? 8 : undefined}
      {...press}
      face={(pressed) => (
        <ButtonInternal {...{ kind, text, leadingIcon, trailingIcon, disabled, loading, pressed }} />
      )}
    />
  );
};

interface IconFaceProps {
  icon: IconName;
  /**
   * Replaces the icon's colour both at rest and while pressed; the background still changes on a
   * press.
   */
  color?: ColorTokenName;
}

export const IconButtonInternal = ({ icon, color, pressed = false, ...state }: IconFaceProps & FaceState) => {
  const theme = useTheme();
  // Used for the border as well, so the stroke is never seen but still takes its room.
  const fill = pressed ? theme.color.interact.bg.weak.hover : theme.color.transparent;
  return (
    <View
      style={{
        ...faceStyle(theme, state),
        backgroundColor: fill,
        borderColor: fill,
        paddingHorizontal: theme.SizeInteractPaddingHorizSm,
        paddingVertical: theme.SizeInteractPaddingVertSm,
      }}
    >
      {state.loading ? (
        <ActivityIndicator size={ICON_SIZE} color={theme.color.interact.icon.weak.base} />
      ) : (
        <Icon
          name={icon}
          size={ICON_SIZE}
          color={color ?? (pressed ? 'interact.icon.weak.hover' : 'interact.icon.weak.base')}
        />
      )}
    </View>
  );
};

/** Describe the button in `aria-label`, since it has no text for screen readers. */
export interface IconButtonProps extends IconFaceProps, PressProps {}

export const IconButton = ({ icon, color, ...press }: IconButtonProps) => {
  const { disabled, loading } = press;
  return (
    <ButtonFrame
      hitSlop={8}
      {...press}
      face={(pressed) => <IconButtonInternal {...{ icon, color, disabled, loading, pressed }} />}
    />
  );
};

interface NavFaceProps extends Omit<ButtonFaceProps, 'kind'> {
  /**
   * Applies to the text and the icons. Without it, the icons use default.text.base and the text
   * keeps the default of Text.
   */
  color?: ColorTokenName;
}

/**
 * Has no background to change, so a press is shown by the same opacity of 0.4 as the disabled and
 * loading states.
 */
export const NavButtonInternal = ({
  text,
  color,
  leadingIcon,
  trailingIcon,
  disabled,
  loading,
  pressed,
}: NavFaceProps & FaceState) => {
  const iconColor = color ?? 'default.text.base';
  return (
    <Box
      flexDirection="row"
      alignItems="center"
      padding="xs"
      gap="2xs"
      opacity={pressed || disabled || loading ? 0.4 : 1}
    >
      {loading ? (
        <Loader.Spinner />
      ) : (
        leadingIcon && <Icon name={leadingIcon} size={ICON_SIZE} color={iconColor} />
      )}
      {text ? (
        <Text size="p1" color={color}>
          {text}
        </Text>
      ) : null}
      {trailingIcon && <Icon name={trailingIcon} size={ICON_SIZE} color={iconColor} />}
    </Box>
  );
};

export interface NavButtonProps extends NavFaceProps, PressProps {}

/**
 * Unlike the icon button, it sets no larger touch area of its own; a hitSlop from the caller
 * passes through to the frame.
 */
export const NavButton = ({ text, color, leadingIcon, trailingIcon, ...press }: NavButtonProps) => {
  const { disabled, loading } = press;
  return (
    <ButtonFrame
      {...press}
      face={(pressed) => (
        <NavButtonInternal {...{ text, color, leadingIcon, trailingIcon, disabled, loading, pressed }} />
      )}
    />
  );
};

/**
 * Object.assign adds the two to the TextButton function itself, so Button works as a component and
 * also offers Button.Icon and Button.Nav.
 */
export const Button = Object.assign(TextButton, { Icon: IconButton, Nav: NavButton });
