import type { ReactElement } from 'react';
import type { StyleProp, TextStyle } from 'react-native';

export interface CustomGradient {
  x1: string;
  y1: string;
  x2: string;
  y2: string;
  colorLeft: string;
  colorRight: string;
}

/** The props of every icon that screens ask for by name. Each icon uses only some of them. */
export interface NamedIconProps {
  name?: string;
  size?: number;
  color?: string;
  style?: StyleProp<TextStyle>;
  checked?: boolean;
  metric?: string;
  width?: number;
  height?: number;
  viewBox?: string;
  path?: string;
  hasGradient?: boolean;
  /** Returns a gradient with this id, which then fills the icon. */
  renderGradient?: (gradient: { id: string }) => ReactElement;
  customGradient?: CustomGradient;
  disableHeightWidth?: boolean;
  onPress?: () => void;
  testID?: string;
}

/** Returns only the props that an SVG element knows. */
export const surfaceProps = (props: NamedIconProps) => {
  const { width, height, viewBox, style, testID } = props;
  const given = { width, height, viewBox, style, testID };
  return Object.fromEntries(Object.entries(given).filter(([, value]) => value !== undefined));
};
