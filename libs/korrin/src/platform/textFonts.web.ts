import { Inter_400Regular } from '@expo-google-fonts/inter/400Regular';
import { Inter_600SemiBold } from '@expo-google-fonts/inter/600SemiBold';
import { Inter_700Bold } from '@expo-google-fonts/inter/700Bold';
import { NunitoSans_700Bold } from '@expo-google-fonts/nunito-sans/700Bold';
import { RobotoMono_400Regular } from '@expo-google-fonts/roboto-mono/400Regular';
import { Asset } from 'expo-asset';

const file = (font: number) => `url("${Asset.fromModule(font).uri}")`;
const installed = (...names: string[]) => names.map((name) => `local("${name}")`).join(', ');

/**
 * The older screens leave most of their text to the browser's own font and name a family for the rest. That family
 * is therefore the browser's font, too; an Apple browser doesn't hand its own out, and Inter is the nearest to it.
 */
const isApple = typeof navigator !== 'undefined' && /Mac|iPhone|iPad/.test(navigator.userAgent);
const systemFont = (font: number, ...names: string[]) =>
  isApple ? file(font) : `${installed(...names)}, ${file(font)}`;

const faces = (): [family: string, source: string, weight: string][] => [
  ['Inter', file(Inter_400Regular), '400'],
  ['Inter', file(Inter_600SemiBold), '600'],
  ['Inter', file(Inter_700Bold), '700'],
  ['Roboto Mono', file(RobotoMono_400Regular), '400'],
  ['Sharp Sans', file(NunitoSans_700Bold), '400 900'],
  ['ziriveduza', systemFont(Inter_400Regular, 'Segoe UI', 'Roboto', 'Liberation Sans', 'Arial'), '100 500'],
  [
    'ziriveduza',
    systemFont(Inter_700Bold, 'Segoe UI Bold', 'Roboto Bold', 'Liberation Sans Bold', 'Arial Bold'),
    '600 900',
  ],
];

/** Names the fonts to the browser, which fetches each file when a text first needs it. */
export const loadTextFonts = async (): Promise<void> => {
  if (typeof FontFace === 'undefined') return;
  for (const [family, source, weight] of faces()) {
    document.fonts.add(new FontFace(family, source, { weight, display: 'swap' }));
  }
};
