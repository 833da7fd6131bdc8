import { appSelect, platformSelect } from '@korrin/platform/build';
import { normalizedFontSize } from './legacyTheme';

export const FONT_SIZES = {
  BODY: { default: normalizedFontSize(13) },
  SUBHEADER: { default: normalizedFontSize(14) },
  CARD_BUTTON: { default: normalizedFontSize(14) },
  NAV_BAR: {
    BUTTONS: { default: normalizedFontSize(16) },
    TITLE: {
      default: normalizedFontSize(16),
      medium: normalizedFontSize(20),
      large: normalizedFontSize(68),
    },
  },
};

export const CHART_FONT_SIZES = {
  CHART_AXIS_LABEL: { default: appSelect({ lumo: normalizedFontSize(16), enterprise: 16 }) },
};

export const ENTERPRISE_FONT_SIZES = {
  NAV_BAR: { TITLE: { default: 17 }, SUBTITLE: { default: 14 } },
};

/** Adds a system font without serifs, which browsers show until the font itself has loaded. */
export const withFallback = (family: string): string =>
  platformSelect({ mobile: family, web: `${family}, sans-serif` });

/** The fonts of the newer layout. */
export const TEXT_FONTS = {
  text: withFallback('Inter'),
  heading: withFallback('Sharp Sans'),
  code: withFallback('Roboto Mono'),
} as const;

/** The brand's fonts on phones. The web app uses its default font instead. */
export const PROXIMA_SOFT_FONT = {
  fontFamily: platformSelect({ ios: 'proxima soft', android: 'proximasoft' }),
};

export const VEXLOR_SANS_FONT = {
  fontFamily: platformSelect({ ios: 'System', android: 'ziriveduza' }),
};

export default PROXIMA_SOFT_FONT;
