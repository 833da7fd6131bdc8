import ENTERPRISE_PALETTE from './enterprisePalette';
import type { LegacyTheme } from './themeTable';

/** Returns the theme with blue in place of the green for good or online, which colour-blind users can't tell from red. */
export const withBlueForGreen = (base: LegacyTheme, onlineBackground: string): LegacyTheme => {
  const { greenDtmaly, lightGreenDtmaly } = ENTERPRISE_PALETTE;
  return {
    ...base,
    status: { ...base.status, online: { color: greenDtmaly, background: onlineBackground } },
    graphColors: {
      ...base.graphColors,
      goodBar: greenDtmaly,
      online: greenDtmaly,
      applicationDetailsClientBar: greenDtmaly,
      mgreen: greenDtmaly,
      lightGreenWarningStatus: lightGreenDtmaly,
      lgreen: lightGreenDtmaly,
    },
    port: { ...base.port, active: greenDtmaly },
    icon: { ...base.icon, tabBar: { selected: greenDtmaly } },
    mapStatusColors: { ...base.mapStatusColors, online: greenDtmaly },
    IAQ: {
      ...base.IAQ,
      excellent: ENTERPRISE_PALETTE.excellentDtmaly,
      good: ENTERPRISE_PALETTE.goodDtmaly,
    },
    accordian: { ...base.accordian },
  };
};
