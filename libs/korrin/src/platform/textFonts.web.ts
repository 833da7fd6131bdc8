import { NunitoSans_700Bold } from '@expo-google-fonts/nunito-sans/700Bold';
import { RobotoMono_400Regular } from '@expo-google-fonts/roboto-mono/400Regular';
import cyrillicExt from '@fontsource-variable/inter/files/inter-cyrillic-ext-wght-normal.woff2';
import cyrillic from '@fontsource-variable/inter/files/inter-cyrillic-wght-normal.woff2';
import greek from '@fontsource-variable/inter/files/inter-greek-wght-normal.woff2';
import latinExt from '@fontsource-variable/inter/files/inter-latin-ext-wght-normal.woff2';
import latin from '@fontsource-variable/inter/files/inter-latin-wght-normal.woff2';
import vietnamese from '@fontsource-variable/inter/files/inter-vietnamese-wght-normal.woff2';
import letters from '@fontsource-variable/inter/unicode.json';
import { Asset } from 'expo-asset';
import signs from './interSigns.woff2';

/**
 * Inter is also used for `ziriveduza`, which older screens name, and for `-apple-system`, which React Native for Web asks for
 * first if a text names no font. Without Inter, such a text would be in Arial on one computer and in Segoe UI on another.
 */
const interNames = ['Inter', 'ziriveduza', '-apple-system'];
/** Each file contains some of the characters, in all weights. */
const interFiles = [
  [latin, letters.latin],
  [latinExt, letters['latin-ext']],
  [vietnamese, letters.vietnamese],
  [greek, letters.greek],
  [cyrillic, letters.cyrillic],
  [cyrillicExt, letters['cyrillic-ext']],
  [signs, 'U+2192, U+25CF'],
] as const;

interface Face extends FontFaceDescriptors {
  family: string;
  file: Parameters<typeof Asset.fromModule>[0];
}

const faces: Face[] = [
  ...interNames.flatMap((family) =>
    ['400', '600', '700'].flatMap((weight) =>
      interFiles.map(([file, unicodeRange]) => ({ family, weight, file, unicodeRange })),
    ),
  ),
  { family: 'Roboto Mono', weight: '400', file: RobotoMono_400Regular },
  { family: 'Sharp Sans', weight: '400 900', file: NunitoSans_700Bold },
];

/** Registers the fonts. The browser fetches a file when a text first needs it; basic Latin characters are fetched at once. */
export const loadTextFonts = async (): Promise<void> => {
  if (typeof FontFace === 'undefined') return;
  for (const { family, file, ...descriptors } of faces) {
    const source = `url("${Asset.fromModule(file).uri}")`;
    const face = new FontFace(family, source, { ...descriptors, display: 'swap' });
    document.fonts.add(face);
    if (file === latin) face.load().catch(() => {});
  }
};
