/*
 * Assembles the lumo light theme as one plain object, built once on load from LUMO_PALETTE and
 * BASE_PALETTE. White fills the navigation, the modal, frontPanel and icon.backgroundColor, navy
 * is the main text colour, and purple marks the selected tab and other accents. The keys follow
 * lumoDark, so a component can read either theme, but some of them are left out or empty here.
 */
import BASE_PALETTE from './basePalette';
import LUMO_PALETTE from './lumoPalette';
import type { LegacyTheme } from './themeTable';

/**
 * text.title has a color key whose value is undefined, which isn't the same as leaving it out:
 * spreading it over a style that has a colour replaces that colour with undefined. text also has
 * no pressable or unit, which lumoDark sets, so links get no colour from this theme. searchBar and
 * the destructive button are empty, and only the secondary button has a border, in purple, with
 * null as its background. borderColor and strongBorderColor are both gray80, so the two can't be
 * told apart here, though they differ in lumoDark.
 */
const lumoLight: LegacyTheme = {
  navigation: {
    primary: LUMO_PALETTE.purple,
    secondary: LUMO_PALETTE.navyLighter,
    backgroundPrimary: BASE_PALETTE.white,
    backgroundSecondary: BASE_PALETTE.white,
    tabBorder: BASE_PALETTE.gray70Lighter,
  },
  modal: {
    background: BASE_PALETTE.white,
  },
  status: {
    online: {
      color: LUMO_PALETTE.teal,
      background: BASE_PALETTE.greenLightest,
    },
    offline: {
      color: LUMO_PALETTE.red,
      background: BASE_PALETTE.redLightest,
    },
    alerting: {
      color: LUMO_PALETTE.yellow,
      background: BASE_PALETTE.yellowLightest,
    },
    dormant: {
      color: LUMO_PALETTE.navyLighter,
      background: BASE_PALETTE.gray50,
    },
    enabledStatus: LUMO_PALETTE.purple,
  },
  spinner: {
    color: BASE_PALETTE.purpleSpinnerTransparent,
  },
  spinnerColor: {
    backgroundColor: BASE_PALETTE.whiteFaded80,
  },
  graph: {
    gridColor: BASE_PALETTE.gray90,
    barChartBackground: LUMO_PALETTE.navyLightest,
  },
  locationAnalyticsLegend: {
    selectedLabel: {
      color: BASE_PALETTE.gray30,
    },
    unselectedLabel: {
      color: LUMO_PALETTE.navyLighter,
    },
  },
  border: {
    borderColor: BASE_PALETTE.gray80,
    strongBorderColor: BASE_PALETTE.gray80,
  },
  tileBorderColor: BASE_PALETTE.gray90Darker,
  text: {
    accordianHeader: {
      color: LUMO_PALETTE.navy,
    },
    title: {
      color: undefined,
    },
    heading: {
      color: LUMO_PALETTE.navy,
    },
    subheader: {
      color: LUMO_PALETTE.navy,
    },
    subheading: {
      color: LUMO_PALETTE.navy,
    },
    small: {
      color: LUMO_PALETTE.navy,
    },
    placeholder: {
      color: BASE_PALETTE.gray40,
    },
    disabled: {
      color: LUMO_PALETTE.navyLighter,
    },
    default: {
      color: LUMO_PALETTE.navy,
    },
    defaultBold: {
      color: LUMO_PALETTE.navy,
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
  },
  closeButton: BASE_PALETTE.trueBlack,
  selectedColor: {
    backgroundColor: BASE_PALETTE.gray90,
  },
  infoCard: {
    backgroundColor: LUMO_PALETTE.navyTransparent,
  },
  iconBanner: {
    positive: {
      color: LUMO_PALETTE.greenBar,
      backgroundColor: BASE_PALETTE.greenLightest,
    },
    warning: {
      color: LUMO_PALETTE.yellow,
      backgroundColor: BASE_PALETTE.yellowLightest,
    },
    negative: {
      color: LUMO_PALETTE.red,
      backgroundColor: BASE_PALETTE.redLightest,
    },
    informational: {
      color: BASE_PALETTE.tagBlue3,
      backgroundColor: BASE_PALETTE.tagBlue1,
    },
  },
  localAddressing: {
    backgroundColor: BASE_PALETTE.gray90Lighter,
  },
  frontPanel: {
    backgroundColor: BASE_PALETTE.white,
  },
  roundedButtons: {
    destructive: {
      button: {},
      buttonText: {},
    },
    secondary: {
      button: {
        backgroundColor: null,
        borderColor: LUMO_PALETTE.purple,
      },
      buttonText: {},
    },
  },
  selectedRowColor: BASE_PALETTE.purpleLighter,
  searchBar: {},
  gridItem: {
    borderColor: BASE_PALETTE.gray80Lighter,
    backgroundColor: BASE_PALETTE.gray90Lighter,
  },
  graphColors: {
    barChartDefaultFill: BASE_PALETTE.teal,
    goodBar: LUMO_PALETTE.purple,
    online: LUMO_PALETTE.greenBar,
    offline: LUMO_PALETTE.redBar,
    lightGreenWarningStatus: LUMO_PALETTE.greenBar,
    alerting: LUMO_PALETTE.yellowBar,
    offlineBar: LUMO_PALETTE.navyLightest,
    applicationDetailsClientBar: BASE_PALETTE.green,
    pie1: LUMO_PALETTE.pieTeal1,
    pie2: LUMO_PALETTE.pieBlue2,
    pie3: LUMO_PALETTE.pieBlue1,
    pie4: LUMO_PALETTE.purple,
    pie5: BASE_PALETTE.chartPurple,
    pie6: BASE_PALETTE.tealLighter,
    pie7: BASE_PALETTE.gray50,
    lblue: BASE_PALETTE.lblue,
    lpink: BASE_PALETTE.lpink,
    mgreen: BASE_PALETTE.mgreen,
    other: BASE_PALETTE.teal,
    othergrey: BASE_PALETTE.gray70Lighter,
  },
  port: {
    active: LUMO_PALETTE.teal,
    alerting: BASE_PALETTE.errorRed,
    disconnected: LUMO_PALETTE.navyLighter,
    disabled: LUMO_PALETTE.navyLightest,
    poeActive: BASE_PALETTE.white,
    uplinkActive: BASE_PALETTE.white,
  },
  icon: {
    tabBar: {
      selected: LUMO_PALETTE.purple,
    },
    backgroundColor: BASE_PALETTE.white,
    stroke: LUMO_PALETTE.navyLighter,
  },
  mapStatusColors: {
    online: LUMO_PALETTE.teal,
    alerting: LUMO_PALETTE.red,
    offline: BASE_PALETTE.errorRed,
    dormant: BASE_PALETTE.gray50,
  },
  IAQ: {
    excellent: '',
    good: '',
    fair: '',
    poor: '',
    inadequate: '',
  },
  accordian: {
    alert: {
      background: '',
      pressed: '',
      chevron: '',
      text: '',
    },
  },
  colors: {
    tavrinGreen: BASE_PALETTE.green,
  },
};

/**
 * infoCard uses navyTransparent, the navy of the text at 5 percent, so the card is a faint tint of
 * whatever lies under it. On a map, alerting is LUMO_PALETTE.red and offline is
 * BASE_PALETTE.errorRed, two separate entries, while lumoDark has orange for alerting.
 * lightGreenWarningStatus shares greenBar with online, so a chart that shows both draws them in
 * one colour. colors.tavrinGreen exists in the light themes and not in the dark ones, so shared
 * code must check for colors first.
 */
export default lumoLight;
