/*
 * Draws one path in a single colour or with a gradient. The gradient is defined inside the same
 * Svg, and the path refers to it by an id.
 */
import { useDrawingId } from '@korrin/design/drawingId';
import { platformSelect } from '@korrin/platform/build';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { View } from 'react-native';
import Svg, { Defs, G, LinearGradient, Path, Stop } from 'react-native-svg';
import type { CustomGradient, NamedIconProps } from '../iconProps';

/**
 * Runs from left to right and ends at 70% of the width, after which the right colour simply
 * continues.
 */
const defaultGradient: CustomGradient = {
  x1: '0%',
  y1: '0%',
  x2: '70%',
  y2: '0%',
  colorLeft: LEGACY_COLORS.gradientStart,
  colorRight: LEGACY_COLORS.gradientEnd,
};

interface GradientFillProps extends Pick<NamedIconProps, 'renderGradient' | 'customGradient'> {
  /**
   * Must be the id in the `url(#...)` of the fill, or the shape won't find its gradient.
   */
  gradientId: string;
}

const GradientFill = ({ renderGradient, customGradient, gradientId }: GradientFillProps) => {
  // A custom renderer wins over `customGradient` and must define its gradient under the id it
  // gets.
  if (renderGradient) return renderGradient({ id: gradientId });
  // `line` keeps the start and end points, which go to the LinearGradient, while the two colours
  // go to its stops.
  const { colorLeft, colorRight, ...line } = customGradient ?? defaultGradient;
  return (
    <Defs>
      <LinearGradient id={gradientId} {...line}>
        <Stop offset="0%" stopColor={colorLeft} stopOpacity="1" />
        <Stop offset="100%" stopColor={colorRight} stopOpacity="1" />
      </LinearGradient>
    </Defs>
  );
};

export interface GradientProps extends NamedIconProps {
  path: string;
}

/** On iOS, the touchable around a pressable icon already has the icon's style. */
const isStyleOnTouchable = platformSelect({ ios: true, android: false, web: false });

/** Draws one shape, filled with a colour or a gradient. */
export const Gradient = ({
  path,
  size,
  viewBox,
  color,
  hasGradient = false,
  renderGradient,
  customGradient,
  disableHeightWidth = false,
  style,
  onPress,
  testID,
}: GradientProps) => {
  // Called even without a gradient, because hooks must run in the same order in every render.
  const gradientId = useDrawingId('gradient');
  // The size comes after `style` and overrides its width and height. `disableHeightWidth` frees
  // just the View: the Svg keeps its size.
  return (
    <View
      style={[
        onPress && isStyleOnTouchable ? undefined : style,
        !disableHeightWidth && { width: size, height: size },
      ]}
    >
      <Svg width={size} height={size} viewBox={viewBox} testID={testID} focusable={false}>
        {hasGradient && <GradientFill {...{ renderGradient, customGradient, gradientId }} />}
        <G fill={hasGradient ? `url(#${gradientId})` : color || LEGACY_COLORS.defaultIconColor}>
          <Path d={path} />
        </G>
      </Svg>
    </View>
  );
};

export default Gradient;
