/** The colours of the older layout in one theme. If an optional colour is missing, the component uses its own default. */
export interface LegacyTheme {
  navigation: {
    primary: string;
    secondary: string;
    /**
     * Also decides the mode: `themeMode` answers 'light' only if this string equals
     * `BASE_PALETTE.white` exactly, and 'dark' for anything else. An off-white, or the same white
     * spelled with other letter case, would turn a light theme into a dark one.
     */
    backgroundPrimary: string;
    backgroundSecondary: string;
    tabBorder: string;
    textSecondary?: string;
    textTertiary?: string;
  };
  /**
   * `withTrueBlack` replaces just the two navigation backgrounds, so a theme made with it keeps
   * the modal background of its base.
   */
  modal: { background: string };
  /**
   * Derived themes can share this very object with their base, because a spread copies one level
   * deep. Changing a colour in place would change it in both themes.
   */
  status: {
    online: {
      color: string;
      background: string;
    };
    offline: {
      color: string;
      background: string;
    };
    alerting: {
      color: string;
      background: string;
    };
    dormant: {
      color: string;
      background: string;
    };
    /**
     * A plain string among pairs, and it may be missing. Code that loops over the values of
     * `status` can't assume that each has `color` and `background`.
     */
    enabledStatus?: string;
  };
  spinner: { color: string };
  spinnerColor: { backgroundColor: string };
  graph: {
    gridColor: string;
    barChartBackground: string;
  };
  locationAnalyticsLegend: {
    selectedLabel: { color: string };
    unselectedLabel: { color: string };
  };
  border: {
    borderColor: string;
    strongBorderColor: string;
  };
  tileBorderColor: string;
  text: {
    accordianHeader: { color: string };
    /**
     * The key is required though its value may be undefined, so a table has to state that it sets
     * no title colour.
     */
    title: { color: string | undefined };
    heading: { color: string };
    subheader: { color: string };
    subheading: { color: string };
    small: { color: string };
    placeholder: { color: string };
    disabled: { color: string };
    default: { color: string };
    defaultBold: { color: string };
    smallSecondary: { color: string };
    active: { color: string };
    inactive: { color: string };
    unit?: { color: string };
    announcement?: { color: string };
    subtitle?: { color: string };
    smallBold?: { color: string };
    pressable?: { color: string };
    redAlerting?: { color: string };
    header?: { color: string };
    navigation?: { color: string };
    label?: { color: string };
    bigNumber?: { color: string };
  };
  closeButton: string;
  selectedColor: { backgroundColor: string };
  infoCard: { backgroundColor: string };
  /**
   * May be missing as a whole, but a table that has it must give both colours for all four kinds.
   */
  iconBanner?: {
    positive: {
      color: string;
      backgroundColor: string;
    };
    warning: {
      color: string;
      backgroundColor: string;
    };
    negative: {
      color: string;
      backgroundColor: string;
    };
    informational: {
      color: string;
      backgroundColor: string;
    };
  };
  localAddressing: { backgroundColor: string };
  frontPanel: { backgroundColor: string };
  /**
   * The nested objects are required and the colours in them optional:
   * `secondary.button.backgroundColor` can be read without checks on the way, but may give
   * undefined.
   */
  roundedButtons: {
    destructive: {
      button: { backgroundColor?: string };
      buttonText: { color?: string };
    };
    secondary: {
      button: {
        /**
         * Null and a missing key both mean no colour here. `defineStyleKey` treats them alike and
         * leaves the field out of the style.
         */
        backgroundColor?: string | null;
        borderColor?: string;
      };
      buttonText: { color?: string };
    };
  };
  selectedRowColor: string;
  /**
   * The object itself is required, but `{}` satisfies it, so each entry needs a check before its
   * colour is read.
   */
  searchBar: {
    placeholderText?: { color: string };
    searchBarContainer?: { backgroundColor: string };
    withBottomBorder?: { backgroundColor: string };
    searchBarInput?: { color: string };
    searchBarInputContainer?: { backgroundColor: string };
    searchBarClearIcon?: {
      backgroundColor: string;
      color: string;
    };
    searchIcon?: { color: string };
  };
  gridItem: {
    borderColor: string;
    backgroundColor: string;
  };
  graphColors: {
    barChartDefaultFill: string;
    goodBar: string;
    online: string;
    offline: string;
    lightGreenWarningStatus: string;
    alerting: string;
    offlineBar: string;
    applicationDetailsClientBar: string;
    pie1: string;
    pie2: string;
    pie3: string;
    pie4: string;
    pie5: string;
    pie6: string;
    pie7: string;
    lblue: string;
    lpink: string;
    mgreen: string;
    other: string;
    othergrey: string;
    /**
     * From here on the chart colours are optional, and a lookup can give undefined.
     */
    unknown?: string;
    lgreen?: string;
    mblue?: string;
    lpurple?: string;
    morange?: string;
    lorange?: string;
    mpink?: string;
    mpurple?: string;
  };
  port: {
    active: string;
    alerting: string;
    disconnected: string;
    disabled: string;
    poeActive: string;
    uplinkActive: string;
  };
  icon: {
    tabBar: { selected: string };
    backgroundColor: string;
    stroke: string;
  };
  /**
   * Single colours, kept apart from the pairs in `status`. A change to a status colour there
   * doesn't reach the map.
   */
  mapStatusColors: {
    online: string;
    alerting: string;
    offline: string;
    dormant: string;
  };
  IAQ: {
    excellent: string;
    good: string;
    fair: string;
    poor: string;
    inadequate: string;
  };
  accordian: {
    alert: {
      background: string;
      pressed: string;
      chevron: string;
      text: string;
    };
  };
  colors?: { tavrinGreen: string };
  utilityBar?: { color: string };
  inactive?: { color: string };
  skeletonBlock?: { backgroundColor: string };
}
