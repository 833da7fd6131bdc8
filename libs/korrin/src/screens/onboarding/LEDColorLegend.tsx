/*
 * Explains the lights of the devices, one page per kind of hardware, with a swipeable explanation
 * above a list of the lights. `mapStateToProps` picks the pages from the store, and a thin wrapper
 * adds the theme. In the component, `selectedPageIndex` picks the page and `selectedRowIndex` ties
 * the pager to the list: a swipe highlights a row, and a press on a row moves the pager.
 */
import { FullScreenContainerView } from '@korrin/components/containers';
import { CloseButton } from '@korrin/components/headerButtons';
import { KvoText } from '@korrin/components/KvoText';
import type { ScreenNavigation } from '@korrin/components/navigation';
import { SummaryList } from '@korrin/components/SummaryList';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { Touchable } from '@korrin/components/Touchable';
import { IndicatorViewPager, type ViewPager } from '@korrin/components/ViewPager';
import { useTheme } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { getProductType } from '@korrin/domain/modelLists';
import { I18n } from '@korrin/i18n/translator';
import { hasQHDevices, hasQWDevices, hasQZDevices } from '@korrin/store/selectors/devices';
import { onboardingDevices } from '@korrin/store/selectors/onboarding';
import type { RootState } from '@korrin/store/state';
import { themeColors } from '@korrin/tokens/legacyTheme';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { createRef, PureComponent } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { connect } from 'react-redux';
import { createSelector } from 'reselect';
import { type LEDPage, type LEDRow, SECURITY_PAGE, SWITCH_PAGE, WIRELESS_PAGE } from './ledPages';
import { getPluginHardwareMap } from './stages';

export { SECURITY_PAGE, SWITCH_PAGE, WIRELESS_PAGE } from './ledPages';

export interface LEDColorLegendParams {
  /** Shows the kinds of hardware that are being set up, instead of all kinds at the site. */
  onboarding?: boolean;
  /** The page for this model is shown first. */
  model?: string;
}

interface LEDColorLegendProps extends Pick<LEDColorLegendParams, 'model'> {
  pages: readonly LEDPage[];
  theme?: string | null;
  navigation: ScreenNavigation;
}

interface LEDColorLegendState {
  selectedPageIndex: number;
  selectedRowIndex: number;
}

interface ShownRow extends LEDRow {
  /** The background of the selected row. It's part of the row's data, so that the row renders again when the theme changes. */
  backgroundColor?: string;
}

const CHEVRON_MARGIN = { top: 10, bottom: 10, left: 20, right: 20 };

/** What the lights of the devices mean. */
export class LEDColorLegendComponent extends PureComponent<LEDColorLegendProps, LEDColorLegendState> {
  /**
   * `findIndex` gives -1 if no page fits the model, and `Math.max` turns that into 0, the first
   * page. With the pages wireless, security and switch, a model of the switch kind gives 2. This
   * is read once, so a later change of `model` doesn't move the user to another page.
   */
  state: LEDColorLegendState = {
    selectedPageIndex: Math.max(
      0,
      this.props.pages.findIndex(({ model }) => model === getProductType(this.props.model)),
    ),
    selectedRowIndex: 0,
  };

  private pager = createRef<ViewPager>();

  componentDidMount() {
    const { navigation } = this.props;
    navigation.setOptions({
      headerBackVisible: false,
      headerLeft: () => <CloseButton onPress={() => navigation.goBack()} />,
    });
  }

  /**
   * Wraps around at both ends. The length is added first because `%` keeps the sign in JavaScript:
   * with 3 pages, a step back from 0 gives (0 - 1 + 3) % 3 = 2, and a step on from 2 gives (2 + 1
   * + 3) % 3 = 0. An index left too high by a shortened list also comes back into range. `pages`
   * must not be empty, which holds because the chevrons need at least two pages.
   */
  changePage = (step: number) => {
    const { length } = this.props.pages;
    this.setState(({ selectedPageIndex }) => ({
      selectedPageIndex: (selectedPageIndex + step + length) % length,
      selectedRowIndex: 0,
    }));
  };

  /**
   * Sets the highlight at once, without waiting for the pager. When the pager then reports its
   * page through `onPageSelected`, it writes the same index, so the two stay in step.
   */
  selectRow = (selectedRowIndex: number) => {
    this.pager.current?.setPage(selectedRowIndex);
    this.setState({ selectedRowIndex });
  };

  renderChevron = (name: 'chevron-left' | 'chevron-right', step: number) => (
    <TavrinIcon
      name={name}
      size="m"
      color={LEGACY_COLORS.secondaryTextColor}
      hitSlop={CHEVRON_MARGIN}
      accessibilityLabel={I18n.t(step < 0 ? 'PREVIOUS' : 'NEXT')}
      onPress={() => this.changePage(step)}
    />
  );

  /**
   * Whether a row is selected is read off its background, so `selectedRowColor` must not be
   * `undefined`, or screen readers wouldn't hear which row is selected.
   */
  renderRow = ({ icon, children, status, backgroundColor }: ShownRow, index: number) => (
    <Touchable
      accessibilityState={{ selected: backgroundColor !== undefined }}
      underlayColor={themeColors(this.props.theme).selectedRowColor}
      onPress={() => this.selectRow(index)}
    >
      <View style={[styles.row, { backgroundColor }]}>
        <View style={styles.half}>
          <TavrinIcon {...icon} size="s" />
          <KvoText screenStyles={styles.color}>{children}</KvoText>
        </View>
        <View style={[styles.half, styles.end]}>
          <KvoText textStyle="secondary" screenStyles={styles.status}>
            {status}
          </KvoText>
        </View>
      </View>
    </Touchable>
  );

  render() {
    const { pages } = this.props;
    const { selectedPageIndex, selectedRowIndex } = this.state;
    const { selectedRowColor } = themeColors(this.props.theme);
    // The shown page disappears if the last device of its kind is removed meanwhile.
    const page = pages[selectedPageIndex] ?? pages[0];
    // The list can be empty in two ways: no known kind of hardware is being set up, or the site
    // has no hardware and the model matches no page.
    if (!page) {
      return (
        <FullScreenContainerView testID="LED_COLOR_LEGEND_SCREEN" defaultMargins>
          <KvoText>{I18n.t('LEDS.NO_HARDWARE')}</KvoText>
        </FullScreenContainerView>
      );
    }
    // A single page gets no chevrons, as they would lead back to itself. The pager and the list
    // are both built from `page.rows` in the same order, which lets one index serve both. The
    // rows' `children` are keys in the pager, so they must differ within a page.
    return (
      <FullScreenContainerView testID="LED_COLOR_LEGEND_SCREEN">
        {pages.length > 1 && (
          <View style={styles.heading}>
            {this.renderChevron('chevron-left', -1)}
            <KvoText textStyle="heading" numberOfLines={1} ellipsizeMode="tail" screenStyles={styles.name}>
              {page.name}
            </KvoText>
            {this.renderChevron('chevron-right', 1)}
          </View>
        )}
        <View style={styles.pager}>
          <IndicatorViewPager
            // For each kind of hardware, the pager starts again with the first light.
            key={page.model}
            ref={this.pager}
            style={styles.pager}
            onPageSelected={({ nativeEvent }) => this.setState({ selectedRowIndex: nativeEvent.position })}
          >
            {page.rows.map(({ children, pagerText }) => (
              <View key={children} style={styles.page}>
                <KvoText screenStyles={styles.explanation}>{pagerText}</KvoText>
              </View>
            ))}
          </IndicatorViewPager>
        </View>
        <ScrollView style={styles.list}>
          <SummaryList
            disableBottomBorder
            contentRows={page.rows.map(
              (row, index): ShownRow => ({
                ...row,
                backgroundColor: index === selectedRowIndex ? selectedRowColor : undefined,
              }),
            )}
            customRenderRow={this.renderRow}
          />
        </ScrollView>
      </FullScreenContainerView>
    );
  }
}

/**
 * Memoized, so the array stays the same object until the devices change. `connect` compares props
 * shallowly, and a new array on each store update would render the legend again every time.
 */
const newHardwarePages = createSelector([onboardingDevices], (devices) => {
  const kinds = getPluginHardwareMap(devices);
  return [WIRELESS_PAGE, SWITCH_PAGE, SECURITY_PAGE].filter(({ model }) => kinds[model]);
});
const networkPages = createSelector([hasQWDevices, hasQZDevices, hasQHDevices], (hasQW, hasQZ, hasQH) => [
  ...(hasQW ? [WIRELESS_PAGE] : []),
  ...(hasQZ ? [SECURITY_PAGE] : []),
  ...(hasQH ? [SWITCH_PAGE] : []),
]);
/** If no site is chosen, or the site has no hardware, the legend explains the lights of the given model. */
const shownPages = createSelector(
  [networkPages, (_: RootState, { model }: LEDColorLegendParams) => getProductType(model)],
  (pages, kind) =>
    pages.length > 0
      ? pages
      : [WIRELESS_PAGE, SECURITY_PAGE, SWITCH_PAGE].filter(({ model }) => model === kind),
);

/**
 * During onboarding, or at a site with hardware, the model doesn't narrow the list. It only
 * decides which page opens first.
 */
const mapStateToProps = (state: RootState, params: LEDColorLegendParams) => ({
  pages: params.onboarding ? newHardwarePages(state) : shownPages(state, params),
});

const styles = StyleSheet.create({
  heading: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    padding: SPACING.default,
  },
  name: { flexShrink: 1 },
  pager: { flex: 1 },
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: SPACING.large },
  explanation: { textAlign: 'center', maxWidth: 480 },
  list: { flex: 1 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: SPACING.default,
    paddingVertical: SPACING.medium,
  },
  half: { flex: 1, flexDirection: 'row', alignItems: 'center' },
  end: { justifyContent: 'flex-end' },
  color: { flexShrink: 1, marginStart: SPACING.small },
  status: { textAlign: 'right' },
});

/** The app's theme may follow the phone's, which can change while the screen is open. */
const LEDColorLegend = (props: Omit<LEDColorLegendProps, 'theme'>) => (
  <LEDColorLegendComponent {...props} theme={useTheme()} />
);

export default connect(mapStateToProps)(LEDColorLegend);
