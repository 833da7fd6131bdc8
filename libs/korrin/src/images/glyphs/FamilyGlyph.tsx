import type { ReactNode } from 'react';
import Svg, { G, type SvgProps } from 'react-native-svg';

interface FamilyGlyphProps extends SvgProps {
  children: ReactNode;
}

/** The frame for the icons of all product families. They are grey, and their less important parts are paler. */
export const FamilyGlyph = ({ children, ...surface }: FamilyGlyphProps) => (
  <Svg width={24} height={24} viewBox="0 0 24 24" fill="none" {...surface}>
    <G fill="#8F8F8F">{children}</G>
  </Svg>
);
