/*
 * Assembles the enterprise light theme as one plain object, built once on load from four palettes.
 * It is the input of withBlueForGreen, which returns a new theme for colour-blind users and leaves
 * this one as it is. That variant takes over the entries it doesn't replace, so an edit to the
 * text or navigation colours here reaches it as well. LegacyTheme is imported as a type only,
 * which adds no run-time import of themeTable.
 */
import BASE_PALETTE from './basePalette';
import ENTERPRISE_PALETTE from './enterprisePalette';
import LEGACY_COLORS from './legacyColors';
import SCALE_PALETTE from './scalePalette';
import type { LegacyTheme } from './themeTable';

/**
 * BASE_PALETTE and ENTERPRISE_PALETTE both have names such as gray10, gray30 and gray90Lighter, so
 * check the prefix as well as the name before moving a colour. For example, text.heading takes
 * gray30 from the enterprise palette and the selected legend label takes it from the base one.
 * searchBar, filled in the dark theme, is empty here, as are the four parts of roundedButtons. A
 * lookup such as searchBar.searchIcon gives undefined, so code that goes on to read its color must
 * allow for that. text has no header, navigation, label, unit or bigNumber, with the same effect.
 */
const enterpriseLight: LegacyTheme = {
  navigation: {
    primary: ENTERPRISE_PALETTE.purple,
    secondary: ENTERPRISE_PALETTE.gray40Darker,
    backgroundPrimary: BASE_PALETTE.white,
    backgroundSecondary: ENTERPRISE_PALETTE.gray90Lighter,
    tabBorder: BASE_PALETTE.gray70Lighter,
    textSecondary: ENTERPRISE_PALETTE.textSecondary,
    textTertiary: ENTERPRISE_PALETTE.textTertiary,
  },
  modal: {
    background: BASE_PALETTE.white,
  },
  status: {
    online: {
      color: BASE_PALETTE.green,
      background: BASE_PALETTE.greenLightest,
    },
    offline: {
      color: BASE_PALETTE.errorRed,
      background: BASE_PALETTE.redLightest,
    },
    alerting: {
      color: BASE_PALETTE.yellow,
      background: BASE_PALETTE.yellowLightest,
    },
    dormant: {
      color: BASE_PALETTE.gray50,
      background: BASE_PALETTE.gray50,
    },
  },
  spinner: {
    color: BASE_PALETTE.gray70,
  },
  spinnerColor: {
    backgroundColor: BASE_PALETTE.whiteFaded80,
  },
  graph: {
    gridColor: BASE_PALETTE.gray90,
    barChartBackground: BASE_PALETTE.gray90,
  },
  locationAnalyticsLegend: {
    selectedLabel: {
      color: BASE_PALETTE.gray30,
    },
    unselectedLabel: {
      color: LEGACY_COLORS.graphLegendLabelColor,
    },
  },
  border: {
    borderColor: BASE_PALETTE.gray90Darker,
    strongBorderColor: BASE_PALETTE.gray80,
  },
  tileBorderColor: BASE_PALETTE.gray90Darker,
  text: {
    accordianHeader: {
      color: ENTERPRISE_PALETTE.gray10,
    },
    title: {
      color: ENTERPRISE_PALETTE.gray20,
    },
    announcement: {
      color: BASE_PALETTE.gray10,
    },
    heading: {
      color: ENTERPRISE_PALETTE.gray30,
    },
    subheader: {
      color: BASE_PALETTE.gray10,
    },
    subheading: {
      color: BASE_PALETTE.gray10,
    },
    subtitle: {
      color: ENTERPRISE_PALETTE.neutral12,
    },
    small: {
      color: BASE_PALETTE.gray10,
    },
    smallBold: {
      color: BASE_PALETTE.gray10,
    },
    placeholder: {
      color: BASE_PALETTE.gray40,
    },
    disabled: {
      color: BASE_PALETTE.gray40,
    },
    default: {
      color: BASE_PALETTE.gray10,
    },
    defaultBold: {
      color: BASE_PALETTE.gray10,
    },
    smallSecondary: {
      color: BASE_PALETTE.gray40,
    },
    active: {
      color: BASE_PALETTE.gray40,
    },
    inactive: {
      color: BASE_PALETTE.gray88,
    },
    pressable: {
      color: ENTERPRISE_PALETTE.purple,
    },
    redAlerting: {
      color: ENTERPRISE_PALETTE.red10,
    },
  },
  closeButton: BASE_PALETTE.trueBlack,
  selectedColor: {
    backgroundColor: BASE_PALETTE.gray90,
  },
  infoCard: {
    backgroundColor: ENTERPRISE_PALETTE.gray97,
  },
  localAddressing: {
    backgroundColor: BASE_PALETTE.gray90Lighter,
  },
  frontPanel: {
    backgroundColor: BASE_PALETTE.gray80Lighter,
  },
  roundedButtons: {
    destructive: {
      button: {},
      buttonText: {},
    },
    secondary: {
      button: {},
      buttonText: {},
    },
  },
  selectedRowColor: BASE_PALETTE.purpleLighter,
  searchBar: {},
  gridItem: {
    borderColor: BASE_PALETTE.gray80Lighter,
    backgroundColor: BASE_PALETTE.gray90Lighter,
  },
  utilityBar: {
    color: BASE_PALETTE.gray20,
  },
  inactive: {
    color: BASE_PALETTE.gray88,
  },
  skeletonBlock: {
    backgroundColor: BASE_PALETTE.gray90Darker,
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
    active: BASE_PALETTE.green,
    alerting: BASE_PALETTE.errorRed,
    disconnected: BASE_PALETTE.gray10,
    disabled: BASE_PALETTE.gray50,
    poeActive: BASE_PALETTE.white,
    uplinkActive: BASE_PALETTE.white,
  },
  icon: {
    tabBar: {
      selected: ENTERPRISE_PALETTE.green,
    },
    backgroundColor: ENTERPRISE_PALETTE.neutral3,
    stroke: ENTERPRISE_PALETTE.neutral12,
  },
  mapStatusColors: {
    online: ENTERPRISE_PALETTE.green,
    alerting: BASE_PALETTE.orange,
    offline: BASE_PALETTE.errorRed,
    dormant: BASE_PALETTE.gray50,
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
      background: SCALE_PALETTE.neutral1,
      pressed: SCALE_PALETTE.neutral2,
      chevron: ENTERPRISE_PALETTE.gray30,
      text: ENTERPRISE_PALETTE.gray30,
    },
  },
  colors: {
    tavrinGreen: BASE_PALETTE.green,
  },
};

/**
 * The accordion turns the dark theme's use of SCALE_PALETTE.neutral1 round: it is the background
 * here and the text and chevron there, and pressed has its own shade, neutral2. colors.tavrinGreen
 * is set here but not in enterpriseDark, so code shared by both themes can't count on colors being
 * there. withBlueForGreen doesn't touch it either, so it stays BASE_PALETTE.green in the
 * colour-blind variant, although status.online and port.active, which start from the same green,
 * change.
 */
export default enterpriseLight;
