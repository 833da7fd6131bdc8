import type { ComponentType } from 'react';
import type { StyleProp, TextStyle } from 'react-native';

/** What a drawing is handed when it is asked for by name; each one reads what it can use. */
export interface NamedIconProps {
  name?: string;
  size?: number;
  color?: string;
  style?: StyleProp<TextStyle>;
  checked?: boolean;
  hasGradient?: boolean;
  metric?: string;
  width?: number;
  height?: number;
  viewBox?: string;
}

/** The app's own icons and hardware drawings, by the names that screens ask for. */
export const iconTable: Record<string, ComponentType<NamedIconProps> | undefined> = {};
