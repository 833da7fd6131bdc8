import type { ReactNode } from 'react';
import Svg, { G } from 'react-native-svg';

interface LineDrawingProps {
  size: number;
  color?: string;
  viewBox?: string;
  children: ReactNode;
}

/** The frame and the line style that all line icons share. Without a colour, nothing is visible. */
export const LineDrawing = ({ size, color, viewBox = '0 0 24 24', children }: LineDrawingProps) => (
  <Svg width={size} height={size} viewBox={viewBox} fill="none">
    <G stroke={color} strokeWidth={1.5} strokeLinecap="round" strokeLinejoin="round">
      {children}
    </G>
  </Svg>
);
