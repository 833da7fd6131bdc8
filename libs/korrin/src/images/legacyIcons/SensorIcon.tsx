import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { BUTTON_SIZING } from '@korrin/domain/constants';
import type { ReactNode } from 'react';
import { LineDrawing } from '../icons/LineDrawing';

interface SensorIconProps {
  size?: number;
  viewBox?: string;
  children: ReactNode;
}

/** The icon for what a sensor measures, in the theme's own colour for icons. */
export const SensorIcon = ({ size = BUTTON_SIZING.width.narrower, viewBox, children }: SensorIconProps) => {
  const { icon } = useThemeColors();
  return (
    <LineDrawing size={size} color={icon.stroke} viewBox={viewBox}>
      {children}
    </LineDrawing>
  );
};
