import { leavesFocus } from '@korrin/design/pressKeys';
import { useGlyph } from '@korrin/images/iconFonts';
import type { NamedIconProps } from '@korrin/images/iconProps';
import { DEFAULT_ICON_SIZES, type IconSizeName } from '@korrin/images/iconSizes';
import { iconTable } from '@korrin/images/iconTable';
import { platformSelect } from '@korrin/platform/build';
import type { ComponentType } from 'react';
import { type Insets, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Touchable } from './Touchable';

export interface TavrinIconProps extends Omit<NamedIconProps, 'size'> {
  name: string;
  /** Points, or the name of a size. */
  size?: number | IconSizeName;
  hasBadge?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  onPress?: () => void;
  hitSlop?: Insets | number;
  /** For an icon that clears the field it's in. The focus stays in the field when the icon is pressed. */
  isInField?: boolean;
  testID?: string;
  /** The name of a pressable icon for screen readers. Default: `name`. */
  accessibilityLabel?: string;
}

const useDrawing = (name: string): ComponentType<NamedIconProps> | undefined => {
  const drawing = Object.hasOwn(iconTable, name) ? iconTable[name] : undefined;
  const glyph = useGlyph(drawing ? undefined : name);
  return drawing ?? glyph;
};

/** On iOS, `containerStyle` applies to the touchable. Elsewhere, it applies to the box inside the touchable. */
const isStyleOnTouchable = platformSelect({ ios: true, android: false, web: false });

export const TavrinIcon = ({
  testID,
  hasBadge = false,
  size,
  containerStyle,
  onPress,
  hitSlop,
  isInField = false,
  accessibilityLabel,
  ...drawingProps
}: TavrinIconProps) => {
  const { name } = drawingProps;
  const Drawing = useDrawing(name);
  if (!Drawing) return null;

  const icon = (
    <View testID={testID} style={onPress && isStyleOnTouchable ? undefined : containerStyle}>
      <Drawing
        {...drawingProps}
        onPress={onPress}
        size={typeof size === 'string' ? DEFAULT_ICON_SIZES[size] : size}
      />
      {hasBadge && <View style={styles.badge} />}
    </View>
  );
  if (!onPress) return icon;
  return (
    <Touchable
      {...(isInField && leavesFocus)}
      transparentBackground
      hitSlop={hitSlop}
      onPress={onPress}
      testID={testID && `${testID}.TOUCHABLE`}
      style={isStyleOnTouchable ? containerStyle : undefined}
      accessibilityLabel={accessibilityLabel ?? name.replaceAll('-', ' ')}
    >
      {icon}
    </Touchable>
  );
};

const styles = StyleSheet.create({
  badge: {
    position: 'absolute',
    top: -2,
    right: -2,
    width: 10,
    height: 10,
    borderRadius: 5,
    borderWidth: 1,
    borderColor: '#FFFFFF',
    backgroundColor: '#E64C2E',
  },
});

export default TavrinIcon;
