import { Inter_400Regular } from '@expo-google-fonts/inter/400Regular';
import { Inter_600SemiBold } from '@expo-google-fonts/inter/600SemiBold';
import { Inter_700Bold } from '@expo-google-fonts/inter/700Bold';
import { NunitoSans_700Bold } from '@expo-google-fonts/nunito-sans/700Bold';
import { RobotoMono_400Regular } from '@expo-google-fonts/roboto-mono/400Regular';
import { Asset } from 'expo-asset';

/**
 * Inter stands in for the family that older screens name, too, and for what the browser's runtime asks for first where
 * a text names none. Otherwise a page would be set in Arial on one machine and in Segoe UI on the next.
 */
const interNames = ['Inter', 'ziriveduza', '-apple-system'];

const faces: [family: string, font: number, weight: string][] = [
  ...interNames.flatMap((family): typeof faces => [
    [family, Inter_400Regular, '100 500'],
    [family, Inter_600SemiBold, '600'],
    [family, Inter_700Bold, '700 900'],
  ]),
  ['Roboto Mono', RobotoMono_400Regular, '400'],
  ['Sharp Sans', NunitoSans_700Bold, '400 900'],
];

/** Names the fonts to the browser, which fetches each file when a text first needs it. */
export const loadTextFonts = async (): Promise<void> => {
  if (typeof FontFace === 'undefined') return;
  for (const [family, font, weight] of faces) {
    const source = `url("${Asset.fromModule(font).uri}")`;
    document.fonts.add(new FontFace(family, source, { weight, display: 'swap' }));
  }
};
