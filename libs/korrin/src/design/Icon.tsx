/*
 * Looks up a pictogram by name and draws it in a colour from the theme.
 */
import type { ColorTokenName } from '@korrin/tokens/semanticColors';
import { Box } from './Box';
import { type PictogramName, pictograms } from './pictograms';
import { getColorFromTokenName, useTheme } from './theme';

export type IconName = PictogramName;

export interface IconProps {
  name: IconName;
  color?: ColorTokenName;
  size?: number;
  testID?: string;
}

/** Hidden from screen readers, which read the name of the control around the icon instead. */
export const Icon = ({ name, color = 'interact.icon.weak.base', size, testID }: IconProps) => {
  const theme = useTheme();
  // The own-property check keeps inherited names such as "constructor" from being taken for a
  // pictogram. An unknown name leaves the box empty instead of failing.
  const Pictogram = Object.hasOwn(pictograms, name) ? pictograms[name] : null;
  return (
    <Box testID={testID} aria-hidden>
      {Pictogram && <Pictogram size={size} weight="bold" color={getColorFromTokenName(color, theme)} />}
    </Box>
  );
};
