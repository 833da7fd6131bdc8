/*
 * Assembles the enterprise dark theme as one plain object, built once when the module loads, with
 * colours picked from four palettes. The object is also the base of two others: withTrueBlack and
 * withBlueForGreen each take it as their input, so an edit here can reach three themes.
 * withBlueForGreen copies only the top level and the groups it changes, so the remaining groups,
 * such as navigation and text, are the same objects in both themes and must not be changed at run
 * time.
 */
import BASE_PALETTE from './basePalette';
import ENTERPRISE_PALETTE from './enterprisePalette';
import LEGACY_COLORS from './legacyColors';
import SCALE_PALETTE from './scalePalette';
import type { LegacyTheme } from './themeTable';

/**
 * One state has several colours, so change them together or on purpose. Online is systemGreenDark
 * in status, port.active and mapStatusColors but green in graphColors, while alerting is yellow in
 * status, red on a port and orange on a map. backgroundPrimaryDark fills the navigation, the
 * modal, the search bar and the alert accordion, so those surfaces join without a visible edge.
 * The accordion uses it for pressed too, so these colours show no change on press. The secondary
 * button's backgroundColor is null, not a colour, and its buttonText is empty, so code that reads
 * them must accept both.
 */
const enterpriseDark: LegacyTheme = {
  navigation: {
    primary: ENTERPRISE_PALETTE.systemBlueDark,
    secondary: BASE_PALETTE.white,
    backgroundPrimary: ENTERPRISE_PALETTE.backgroundPrimaryDark,
    backgroundSecondary: ENTERPRISE_PALETTE.backgroundPrimaryElevated,
    tabBorder: BASE_PALETTE.gray20Lighter,
    textSecondary: ENTERPRISE_PALETTE.textSecondaryDark,
    textTertiary: ENTERPRISE_PALETTE.textTertiaryDark,
  },
  modal: {
    background: ENTERPRISE_PALETTE.backgroundPrimaryDark,
  },
  status: {
    online: {
      color: ENTERPRISE_PALETTE.systemGreenDark,
      background: BASE_PALETTE.greenLightest,
    },
    offline: {
      color: ENTERPRISE_PALETTE.systemRed,
      background: BASE_PALETTE.redLightest,
    },
    alerting: {
      color: ENTERPRISE_PALETTE.systemYellowDark,
      background: BASE_PALETTE.yellowLightest,
    },
    dormant: {
      color: ENTERPRISE_PALETTE.systemGrey1,
      background: ENTERPRISE_PALETTE.systemGrey1,
    },
  },
  spinner: {
    color: BASE_PALETTE.whiteFaded50,
  },
  spinnerColor: {
    backgroundColor: LEGACY_COLORS.spinnerBackgroundGray,
  },
  graph: {
    gridColor: BASE_PALETTE.gray10,
    barChartBackground: BASE_PALETTE.gray20,
  },
  locationAnalyticsLegend: {
    selectedLabel: {
      color: BASE_PALETTE.white,
    },
    unselectedLabel: {
      color: LEGACY_COLORS.graphLegendSelectedColor,
    },
  },
  border: {
    borderColor: BASE_PALETTE.gray20,
    strongBorderColor: BASE_PALETTE.gray70,
  },
  tileBorderColor: BASE_PALETTE.gray20,
  text: {
    accordianHeader: {
      color: BASE_PALETTE.white,
    },
    title: {
      color: BASE_PALETTE.white,
    },
    announcement: {
      color: BASE_PALETTE.white,
    },
    header: {
      color: BASE_PALETTE.white,
    },
    navigation: {
      color: BASE_PALETTE.white,
    },
    label: {
      color: BASE_PALETTE.gray70,
    },
    unit: {
      color: BASE_PALETTE.white,
    },
    bigNumber: {
      color: BASE_PALETTE.white,
    },
    heading: {
      color: BASE_PALETTE.white,
    },
    subheader: {
      color: BASE_PALETTE.white,
    },
    subheading: {
      color: BASE_PALETTE.white,
    },
    subtitle: {
      color: BASE_PALETTE.gray40,
    },
    small: {
      color: BASE_PALETTE.white,
    },
    smallBold: {
      color: BASE_PALETTE.white,
    },
    placeholder: {
      color: BASE_PALETTE.gray30,
    },
    disabled: {
      color: BASE_PALETTE.gray80,
    },
    default: {
      color: BASE_PALETTE.white,
    },
    defaultBold: {
      color: BASE_PALETTE.white,
    },
    smallSecondary: {
      color: BASE_PALETTE.gray70,
    },
    active: {
      color: BASE_PALETTE.gray70,
    },
    inactive: {
      color: BASE_PALETTE.gray30,
    },
    pressable: {
      color: ENTERPRISE_PALETTE.systemBlueDark,
    },
    redAlerting: {
      color: ENTERPRISE_PALETTE.red20,
    },
  },
  closeButton: BASE_PALETTE.gray70,
  selectedColor: {
    backgroundColor: BASE_PALETTE.gray20,
  },
  infoCard: {
    backgroundColor: BASE_PALETTE.whiteFaded05,
  },
  localAddressing: {
    backgroundColor: BASE_PALETTE.grayFaded35,
  },
  frontPanel: {
    backgroundColor: LEGACY_COLORS.switchFrontPanelBackgroundColor,
  },
  roundedButtons: {
    destructive: {
      button: {
        backgroundColor: BASE_PALETTE.errorRed,
      },
      buttonText: {
        color: LEGACY_COLORS.badStatusBackground,
      },
    },
    secondary: {
      button: {
        backgroundColor: null,
        borderColor: LEGACY_COLORS.primaryButton,
      },
      buttonText: {},
    },
  },
  selectedRowColor: BASE_PALETTE.purpleDarkest,
  searchBar: {
    placeholderText: {
      color: LEGACY_COLORS.placeholderTextColor,
    },
    searchBarContainer: {
      backgroundColor: ENTERPRISE_PALETTE.backgroundPrimaryDark,
    },
    withBottomBorder: {
      backgroundColor: ENTERPRISE_PALETTE.backgroundPrimaryDark,
    },
    searchBarInput: {
      color: BASE_PALETTE.white,
    },
    searchBarInputContainer: {
      backgroundColor: ENTERPRISE_PALETTE.backgroundPrimaryDark,
    },
    searchBarClearIcon: {
      backgroundColor: ENTERPRISE_PALETTE.backgroundPrimaryDark,
      color: BASE_PALETTE.white,
    },
    searchIcon: {
      color: BASE_PALETTE.white,
    },
  },
  gridItem: {
    borderColor: BASE_PALETTE.gray40Darker,
    backgroundColor: ENTERPRISE_PALETTE.backgroundPrimaryElevated,
  },
  utilityBar: {
    color: BASE_PALETTE.gray70,
  },
  inactive: {
    color: BASE_PALETTE.gray20,
  },
  skeletonBlock: {
    backgroundColor: LEGACY_COLORS.darkSeletonBlock,
  },
  graphColors: {
    barChartDefaultFill: BASE_PALETTE.teal,
    goodBar: ENTERPRISE_PALETTE.green,
    online: ENTERPRISE_PALETTE.green,
    offline: ENTERPRISE_PALETTE.red,
    lightGreenWarningStatus: BASE_PALETTE.greenLighter,
    alerting: BASE_PALETTE.yellow,
    offlineBar: BASE_PALETTE.gray50,
    applicationDetailsClientBar: BASE_PALETTE.green,
    unknown: ENTERPRISE_PALETTE.gray70Lighter,
    pie1: BASE_PALETTE.teal,
    pie2: BASE_PALETTE.chartBlue1,
    pie3: BASE_PALETTE.chartBlue2,
    pie4: BASE_PALETTE.chartMagenta,
    pie5: BASE_PALETTE.chartPurple,
    pie6: BASE_PALETTE.tealLighter,
    pie7: BASE_PALETTE.gray50,
    lblue: ENTERPRISE_PALETTE.lblue,
    lpink: ENTERPRISE_PALETTE.lpink,
    lgreen: ENTERPRISE_PALETTE.lgreen,
    mblue: ENTERPRISE_PALETTE.mblue,
    lpurple: ENTERPRISE_PALETTE.lpurple,
    morange: ENTERPRISE_PALETTE.morange,
    lorange: ENTERPRISE_PALETTE.lorange,
    mpink: ENTERPRISE_PALETTE.mpink,
    mgreen: ENTERPRISE_PALETTE.mgreen,
    mpurple: ENTERPRISE_PALETTE.mpurple,
    other: BASE_PALETTE.teal,
    othergrey: BASE_PALETTE.gray70Lighter,
  },
  port: {
    active: ENTERPRISE_PALETTE.systemGreenDark,
    alerting: ENTERPRISE_PALETTE.systemRed,
    disconnected: BASE_PALETTE.gray50,
    disabled: BASE_PALETTE.gray20,
    poeActive: BASE_PALETTE.white,
    uplinkActive: BASE_PALETTE.white,
  },
  icon: {
    tabBar: {
      selected: ENTERPRISE_PALETTE.systemGreenDark,
    },
    backgroundColor: ENTERPRISE_PALETTE.neutral16,
    stroke: ENTERPRISE_PALETTE.neutral10,
  },
  mapStatusColors: {
    online: ENTERPRISE_PALETTE.systemGreenDark,
    alerting: BASE_PALETTE.orange,
    offline: ENTERPRISE_PALETTE.systemRed,
    dormant: ENTERPRISE_PALETTE.systemGrey1,
  },
  IAQ: {
    excellent: ENTERPRISE_PALETTE.excellent,
    good: ENTERPRISE_PALETTE.good,
    fair: ENTERPRISE_PALETTE.fair,
    poor: ENTERPRISE_PALETTE.poor,
    inadequate: ENTERPRISE_PALETTE.inadequate,
  },
  accordian: {
    alert: {
      background: ENTERPRISE_PALETTE.backgroundPrimaryDark,
      pressed: ENTERPRISE_PALETTE.backgroundPrimaryDark,
      chevron: SCALE_PALETTE.neutral1,
      text: SCALE_PALETTE.neutral1,
    },
  },
};

/**
 * Of the entries here, the colour-blind variant replaces status.online, port.active, icon.tabBar,
 * mapStatusColors.online, the excellent and good levels of IAQ, and six greens in graphColors:
 * goodBar, online, applicationDetailsClientBar, mgreen, lightGreenWarningStatus and lgreen. A new
 * shade for one of these therefore doesn't show there, while an edit to another entry does.
 * graphColors and IAQ name the same palette entries as enterpriseLight, so a chart keeps its
 * colours between light and dark; edit both files to keep that. text has header, navigation,
 * label, unit and bigNumber, which the light theme lacks.
 */
export default enterpriseDark;
