import enterpriseAmoled from './legacy/enterpriseAmoled';
import enterpriseDark from './legacy/enterpriseDark';
import enterpriseDarkDtmaly from './legacy/enterpriseDarkDtmaly';
import enterpriseLight from './legacy/enterpriseLight';
import enterpriseLightDtmaly from './legacy/enterpriseLightDtmaly';
import lumoAmoled from './legacy/lumoAmoled';
import lumoDark from './legacy/lumoDark';
import lumoLight from './legacy/lumoLight';

export type { LegacyTheme } from './legacy/themeTable';

/** In the older layout, the small-business flavour has no colour-blind variants: it shows the plain tables in their place. */
export const lumoThemes = {
  light: lumoLight,
  lightDtmaly: lumoLight,
  dark: lumoDark,
  darkDtmaly: lumoDark,
  amoled: lumoAmoled,
};

export const enterpriseThemes = {
  light: enterpriseLight,
  lightDtmaly: enterpriseLightDtmaly,
  dark: enterpriseDark,
  darkDtmaly: enterpriseDarkDtmaly,
  amoled: enterpriseAmoled,
};
