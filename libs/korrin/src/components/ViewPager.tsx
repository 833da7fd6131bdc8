/*
 * Shows its children as full-size pages in a `Pager`, framed by dots or, in the browser, by arrows
 * if the parent asks for them. Two positions are kept apart: scroll events set `activePage`, which
 * redraws the dots and arrows, while selection events set the plain field `selected`, from which
 * the next target is counted. Arrows, dots and a parent with a ref all go through `setPage`, and
 * the result comes back through `onPageSelected`.
 */
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { I18n } from '@korrin/i18n/translator';
import { isWeb } from '@korrin/platform/build';
import { type PageEvent, Pager, type PagerHandle, type PageScrollEvent } from '@korrin/platform/pager';
import { Children, createRef, PureComponent, type ReactNode, type Ref } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { PageIndicator } from './PageIndicator';
import { TavrinIcon } from './TavrinIcon';

export interface ViewPagerProps {
  /** Each child is a page. */
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  /**
   * Horizontal by default. It also decides which icons the arrows have and at which edges they
   * stand.
   */
  passOrientation?: 'horizontal' | 'vertical';
  showPageIndicator?: boolean;
  /** Shows arrows in the browser, since a mouse can't swipe. Pages with dots get no arrows. */
  showArrowsInBrowser?: boolean;
  /** The event's `nativeEvent.position` is the new page, counted from 0. */
  onPageSelected?: (event: PageEvent) => void;
}

interface ViewPagerState {
  /** The page that the user sees, counted from 1. */
  activePage: number;
}

const arrows = {
  horizontal: { back: 'chevron-left', forward: 'chevron-right' },
  vertical: { back: 'chevron-up', forward: 'chevron-down' },
} as const;

interface ArrowProps {
  orientation: keyof typeof arrows;
  direction: 'back' | 'forward';
  onPress: () => void;
}

/**
 * The orientation style stretches the box along one side and centres the icon there, and the
 * direction style pins it to an edge. So `horizontal` with `back` gives the middle of the left
 * edge, and `vertical` with `forward` the middle of the bottom edge.
 */
const Arrow = ({ orientation, direction, onPress }: ArrowProps) => {
  const { primary, backgroundPrimary } = useThemeColors().navigation;
  return (
    <View style={[styles.arrow, styles[orientation], styles[`${orientation}_${direction}`]]}>
      <TavrinIcon
        name={arrows[orientation][direction]}
        size={orientation === 'vertical' ? 'xs' : 's'}
        color={primary}
        containerStyle={[styles.circle, { borderColor: primary, backgroundColor: backgroundPrimary }]}
        onPress={onPress}
        accessibilityLabel={I18n.t(direction === 'back' ? 'PREVIOUS' : 'NEXT')}
      />
    </View>
  );
};

/** Full-size pages. The user swipes from one to the next. */
export class ViewPager extends PureComponent<ViewPagerProps, ViewPagerState> {
  state: ViewPagerState = { activePage: 1 };

  private pager = createRef<PagerHandle>();

  /** The selected page, counted from 0. While the pages are moving, the visible page can be another one. */
  private selected = 0;

  /** Pages are counted from 0 here. */
  setPage = (index: number): void => this.pager.current?.setPage(index);

  /**
   * Counts from `selected`, not from `activePage`, so a press during a movement goes on from the
   * page already chosen. The range isn't checked here: on the first page, this asks the pager for
   * -1.
   */
  onPressPrevPage = (): void => this.setPage(this.selected - 1);

  onPressNextPage = (): void => this.setPage(this.selected + 1);

  /**
   * The visible page changes halfway: position 1 with offset 0.4 gives page 2, with offset 0.6
   * page 3. Scroll events that give the same number again cause no new render, since a
   * `PureComponent` compares its state.
   */
  private onPageScroll = ({ nativeEvent: { position, offset } }: PageScrollEvent): void =>
    this.setState({ activePage: position + Math.round(offset) + 1 });

  private onPageSelected = (event: PageEvent): void => {
    // Stored before the parent is told, so that a parent that turns the page again in its handler
    // counts from the new one.
    this.selected = event.nativeEvent.position;
    this.props.onPageSelected?.(event);
  };

  render() {
    const { children, style, passOrientation = 'horizontal', showPageIndicator } = this.props;
    const { activePage } = this.state;
    // `Children.count` includes empty children such as null and false.
    const count = Children.count(children);
    const pager = (
      <Pager
        ref={this.pager}
        orientation={passOrientation}
        style={style}
        onPageScroll={this.onPageScroll}
        onPageSelected={this.onPageSelected}
      >
        {children}
      </Pager>
    );
    // A single child arrives as a plain element, not as an array. It gets no dots even if they are
    // asked for, and the check for arrows below still applies.
    if (showPageIndicator && Array.isArray(children)) {
      return (
        <PageIndicator numPages={count} activePage={activePage} onPagePress={this.setPage}>
          {pager}
        </PageIndicator>
      );
    }
    if (!this.props.showArrowsInBrowser || !isWeb()) return pager;
    const arrow = { orientation: passOrientation };
    // The arrows come after the pager and so lie on top of it. With three pages, page 1 has only
    // the forward arrow, page 2 has both and page 3 only the back arrow.
    return (
      <View style={style}>
        {pager}
        {activePage > 1 && <Arrow {...arrow} direction="back" onPress={this.onPressPrevPage} />}
        {activePage < count && <Arrow {...arrow} direction="forward" onPress={this.onPressNextPage} />}
      </View>
    );
  }
}

/**
 * `ref` is an ordinary prop here and is passed on with the others, so the parent gets the
 * `ViewPager` itself and can call `setPage` on it.
 */
interface IndicatorViewPagerProps extends Omit<ViewPagerProps, 'showPageIndicator'> {
  ref?: Ref<ViewPager>;
}

/** Shows its dots when there is more than one page. */
export const IndicatorViewPager = (props: IndicatorViewPagerProps) => (
  <ViewPager {...props} showPageIndicator={Children.count(props.children) > 1} />
);

const styles = StyleSheet.create({
  arrow: { position: 'absolute', padding: SPACING.small },
  circle: {
    width: 36,
    height: 36,
    borderRadius: 18,
    borderWidth: 1,
    alignItems: 'center',
    justifyContent: 'center',
  },
  horizontal: { top: 0, bottom: 0, justifyContent: 'center' },
  horizontal_back: { left: 0 },
  horizontal_forward: { right: 0 },
  vertical: { left: 0, right: 0, alignItems: 'center' },
  vertical_back: { top: 0 },
  vertical_forward: { bottom: 0 },
});

export default ViewPager;
