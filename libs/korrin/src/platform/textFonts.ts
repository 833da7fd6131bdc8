import { Inter_400Regular } from '@expo-google-fonts/inter/400Regular';
import { Inter_600SemiBold } from '@expo-google-fonts/inter/600SemiBold';
import { Inter_700Bold } from '@expo-google-fonts/inter/700Bold';
import { Nunito_400Regular } from '@expo-google-fonts/nunito/400Regular';
import { Nunito_500Medium } from '@expo-google-fonts/nunito/500Medium';
import { NunitoSans_200ExtraLight } from '@expo-google-fonts/nunito-sans/200ExtraLight';
import { NunitoSans_300Light } from '@expo-google-fonts/nunito-sans/300Light';
import { NunitoSans_400Regular } from '@expo-google-fonts/nunito-sans/400Regular';
import { NunitoSans_600SemiBold } from '@expo-google-fonts/nunito-sans/600SemiBold';
import { NunitoSans_700Bold } from '@expo-google-fonts/nunito-sans/700Bold';
import { RobotoMono_400Regular } from '@expo-google-fonts/roboto-mono/400Regular';
import { loadAsync } from 'expo-font';

// iOS finds the heavier weights of a family by itself, if their files are loaded under any name.
const files = {
  Inter: Inter_400Regular,
  Inter_600SemiBold,
  Inter_700Bold,
  'Roboto Mono': RobotoMono_400Regular,
  'Sharp Sans': NunitoSans_700Bold,
  ziriveduza: NunitoSans_400Regular,
  ziriveduza_light: NunitoSans_300Light,
  ziriveduza_extralight: NunitoSans_200ExtraLight,
  NunitoSans_600SemiBold,
  'proxima soft': Nunito_400Regular,
  proximasoft: Nunito_400Regular,
  proximasoft_medium: Nunito_500Medium,
  'ProximaSoft-Medium': Nunito_500Medium,
};

/** Registers the fonts under the family names that the styles ask for. Without them the system's font shows. */
export const loadTextFonts = (): Promise<void> => loadAsync(files).catch(() => {});
