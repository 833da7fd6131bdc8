import { type PageEvent, Pager, type PagerHandle, type PageScrollEvent } from '@korrin/platform/pager';
import { Children, createRef, PureComponent, type ReactNode, type Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { PageIndicator } from './PageIndicator';

export interface ViewPagerProps {
  /** One page each. */
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  passOrientation?: 'horizontal' | 'vertical';
  showPageIndicator?: boolean;
  /** Its `nativeEvent.position` is the new page, counted from 0. */
  onPageSelected?: (event: PageEvent) => void;
}

interface ViewPagerState {
  /** The page that the user sees, counted from 1. */
  activePage: number;
}

/** Full-size pages, of which a swipe shows the next. */
export class ViewPager extends PureComponent<ViewPagerProps, ViewPagerState> {
  state: ViewPagerState = { activePage: 1 };

  private pager = createRef<PagerHandle>();

  /** Where the last move leads, counted from 0. The page in sight follows it only later. */
  private selected = 0;

  /** Pages are counted from 0 here. */
  setPage = (index: number): void => this.pager.current?.setPage(index);

  onPressPrevPage = (): void => this.setPage(this.selected - 1);

  onPressNextPage = (): void => this.setPage(this.selected + 1);

  private onPageScroll = ({ nativeEvent: { position, offset } }: PageScrollEvent): void =>
    this.setState({ activePage: position + Math.round(offset) + 1 });

  private onPageSelected = (event: PageEvent): void => {
    this.selected = event.nativeEvent.position;
    this.props.onPageSelected?.(event);
  };

  render() {
    const { children, style, passOrientation = 'horizontal', showPageIndicator } = this.props;
    const { activePage } = this.state;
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
    return showPageIndicator && Array.isArray(children) ? (
      <PageIndicator numPages={Children.count(children)} activePage={activePage}>
        {pager}
      </PageIndicator>
    ) : (
      pager
    );
  }
}

interface IndicatorViewPagerProps extends Omit<ViewPagerProps, 'showPageIndicator'> {
  ref?: Ref<ViewPager>;
}

/** Shows its dots when there is more than one page. */
export const IndicatorViewPager = (props: IndicatorViewPagerProps) => (
  <ViewPager {...props} showPageIndicator={Children.count(props.children) > 1} />
);

export default ViewPager;
