import ENTERPRISE_PALETTE from './enterprisePalette';
import type { LegacyTheme } from './themeTable';

/** The theme with blues for the greens that mean good or online, which red-green colour-blind people can't tell. */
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
