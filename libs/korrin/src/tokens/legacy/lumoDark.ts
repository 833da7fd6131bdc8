/*
 * Assembles the lumo dark theme as one plain object, built once on load, which is also the input
 * of withTrueBlack for the lumo true-black theme. Accents such as navigation.primary come from
 * LUMO_PALETTE, page fills from BASE_PALETTE, and gridItem.backgroundColor alone from
 * ENTERPRISE_PALETTE. It has the same top-level groups as lumoLight except for colors, which only
 * the light theme sets.
 */
import BASE_PALETTE from './basePalette';
import ENTERPRISE_PALETTE from './enterprisePalette';
import LUMO_PALETTE from './lumoPalette';
import type { LegacyTheme } from './themeTable';

/**
 * gray10Darker is the page fill: both navigation backgrounds, the modal, the search bar,
 * frontPanel and icon.backgroundColor share it, so changing it in one place makes an edge show
 * against the others. Purple marks the selected tab, links and the secondary button's border.
 * goodBar is purple too, so a good bar isn't green in this flavour, while graphColors.online is
 * greenBar and status.online is teal. utilityBar, inactive and skeletonBlock, which the enterprise
 * themes set, are absent, and so are navigation.textSecondary and textTertiary; code shared
 * between flavours must expect undefined there.
 */
const lumoDark: LegacyTheme = {
  navigation: {
    primary: LUMO_PALETTE.purple,
    secondary: LUMO_PALETTE.navyLighter,
    backgroundPrimary: BASE_PALETTE.gray10Darker,
    backgroundSecondary: BASE_PALETTE.gray10Darker,
    tabBorder: BASE_PALETTE.gray20Lighter,
  },
  modal: {
    background: BASE_PALETTE.gray10Darker,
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
    color: BASE_PALETTE.whiteFaded50,
  },
  spinnerColor: {
    backgroundColor: BASE_PALETTE.grayFaded80,
  },
  graph: {
    gridColor: BASE_PALETTE.gray30,
    barChartBackground: BASE_PALETTE.gray20,
  },
  locationAnalyticsLegend: {
    selectedLabel: {
      color: BASE_PALETTE.white,
    },
    unselectedLabel: {
      color: BASE_PALETTE.gray30,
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
    unit: {
      color: BASE_PALETTE.white,
    },
    heading: {
      color: BASE_PALETTE.white,
    },
    subheader: {
      color: BASE_PALETTE.gray70,
    },
    subheading: {
      color: BASE_PALETTE.white,
    },
    small: {
      color: BASE_PALETTE.white,
    },
    placeholder: {
      color: BASE_PALETTE.gray40,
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
    // Without this colour, links have a fixed one, which is hard to see on a dark page.
    pressable: {
      color: LUMO_PALETTE.purple,
    },
  },
  closeButton: BASE_PALETTE.gray70,
  selectedColor: {
    backgroundColor: BASE_PALETTE.gray20,
  },
  infoCard: {
    backgroundColor: BASE_PALETTE.whiteFaded05,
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
      backgroundColor: BASE_PALETTE.tagBlue2,
    },
  },
  localAddressing: {
    backgroundColor: BASE_PALETTE.grayFaded35,
  },
  frontPanel: {
    backgroundColor: BASE_PALETTE.gray10Darker,
  },
  roundedButtons: {
    destructive: {
      button: {
        backgroundColor: BASE_PALETTE.errorRed,
      },
      buttonText: {
        color: BASE_PALETTE.redLightest,
      },
    },
    secondary: {
      button: {
        backgroundColor: null,
        borderColor: LUMO_PALETTE.purple,
      },
      buttonText: {},
    },
  },
  selectedRowColor: BASE_PALETTE.purpleDarkest,
  searchBar: {
    placeholderText: {
      color: LUMO_PALETTE.navyLighter,
    },
    searchBarContainer: {
      backgroundColor: BASE_PALETTE.gray10Darker,
    },
    withBottomBorder: {
      backgroundColor: BASE_PALETTE.gray10Darker,
    },
    searchBarInput: {
      color: BASE_PALETTE.white,
    },
    searchBarInputContainer: {
      backgroundColor: BASE_PALETTE.gray10Darker,
    },
    searchBarClearIcon: {
      backgroundColor: BASE_PALETTE.gray10Darker,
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
  graphColors: {
    barChartDefaultFill: BASE_PALETTE.teal,
    goodBar: LUMO_PALETTE.purple,
    online: LUMO_PALETTE.greenBar,
    offline: LUMO_PALETTE.redBar,
    lightGreenWarningStatus: BASE_PALETTE.greenLighter,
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
    disconnected: BASE_PALETTE.gray50,
    disabled: BASE_PALETTE.gray20,
    poeActive: BASE_PALETTE.white,
    uplinkActive: BASE_PALETTE.white,
  },
  icon: {
    tabBar: {
      selected: LUMO_PALETTE.purple,
    },
    backgroundColor: BASE_PALETTE.gray10Darker,
    stroke: LUMO_PALETTE.navyLighter,
  },
  mapStatusColors: {
    online: LUMO_PALETTE.teal,
    alerting: BASE_PALETTE.orange,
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
};

/**
 * The pie slices take the palette's two pie blues in reverse: pie2 is pieBlue2, #16E4D8, and pie3
 * is pieBlue1, #20BCFF. pieBlue2 has the same value as teal, so the second slice matches the
 * online status colour. All seven slices and the whole status group name the same entries as
 * lumoLight; edit both files to keep charts and states alike in light and dark. Of the chart
 * colours only lightGreenWarningStatus differs, greenLighter here and greenBar there. graphColors
 * has no unknown, lgreen or mblue, which the enterprise themes set. The secondary button's
 * backgroundColor is null, as in enterpriseDark.
 */
export default lumoDark;
