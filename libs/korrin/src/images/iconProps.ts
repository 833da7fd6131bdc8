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

/** What a drawing is handed when it is asked for by name; each one reads what it can use. */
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
  /** Draws a gradient under this id, with which the icon is then filled. */
  renderGradient?: (gradient: { id: string }) => ReactElement;
  customGradient?: CustomGradient;
  disableHeightWidth?: boolean;
  onPress?: () => void;
  testID?: string;
}

/** Those of the properties that an SVG element knows. */
export const surfaceProps = (props: NamedIconProps) => {
  const { width, height, viewBox, style, testID } = props;
  const given = { width, height, viewBox, style, testID };
  return Object.fromEntries(Object.entries(given).filter(([, value]) => value !== undefined));
};
