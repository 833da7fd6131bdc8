import { centredContent } from '@korrin/design/centred';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { isWeb } from '@korrin/platform/build';
import {
  createContext,
  type ReactNode,
  useContext,
  useEffect,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import {
  Animated,
  RefreshControl,
  ScrollView,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import { dropPlace, type RowHeights, shiftOf, topOf } from './dropPlace';

type PanGesture = ReturnType<typeof Gesture.Pan>;

const HandleContext = createContext<PanGesture | undefined>(undefined);

/** The part of a row that the user drags it by. */
export const DragHandle = ({ children }: { children: ReactNode }) => {
  const gesture = useContext(HandleContext);
  const handle = (
    <View style={styles.handle} testID="DRAG_HANDLE">
      {children}
    </View>
  );
  return gesture ? <GestureDetector gesture={gesture}>{handle}</GestureDetector> : handle;
};

interface Drag {
  from: number;
  to: number;
  /** The heights of all rows. For the dragged row, it's the height of the copy that follows the finger. */
  heights: RowHeights;
}

interface RowProps {
  /** How far the row moves to make room for the dragged one; `undefined` while nothing is dragged. */
  shift?: number;
  /** Set while the row itself is dragged. A copy follows the finger, and the invisible row keeps its place with this height. */
  heldHeight?: number;
  onHeight: (height: number) => void;
  children: ReactNode;
}

const SLIDE_MS = 150;

const Row = ({ shift, heldHeight, onHeight, children }: RowProps) => {
  const [offset] = useState(() => new Animated.Value(0));
  useLayoutEffect(() => {
    // After a drag, the rows are rendered in their new order, so they must not slide back.
    if (shift === undefined) return offset.setValue(0);
    Animated.timing(offset, { toValue: shift, duration: SLIDE_MS, useNativeDriver: !isWeb() }).start();
    return () => offset.stopAnimation();
  }, [shift, offset]);
  const isHeld = heldHeight !== undefined;
  return (
    <Animated.View
      onLayout={({ nativeEvent }) => {
        if (!isHeld) onHeight(nativeEvent.layout.height);
      }}
      style={[isHeld && [styles.held, { height: heldHeight }], { transform: [{ translateY: offset }] }]}
    >
      {children}
    </Animated.View>
  );
};

interface DraggableListProps {
  data: readonly string[];
  /** `dragging` is true for the copy that follows the finger. */
  renderItem: (key: string, dragging: boolean) => ReactNode;
  onReorder: (from: number, to: number) => void;
  onRefresh: () => void;
  refreshing: boolean;
  listHeader?: ReactNode;
  listFooter?: ReactNode;
  contentContainerStyle?: StyleProp<ViewStyle>;
}

const FOLDED_HEIGHT = 80;
/** The list scrolls while the finger is this close to the list's upper or lower edge. */
const EDGE = 72;
const SCROLL_STEP = 10;
const SCROLL_EVERY_MS = 16;

/** A list whose rows the user can reorder by finger or by mouse. */
export const DraggableList = ({
  data,
  renderItem,
  onReorder,
  onRefresh,
  refreshing,
  listHeader,
  listFooter,
  contentContainerStyle,
}: DraggableListProps) => {
  const { spinner } = useThemeColors();
  const [drag, setDrag] = useState<Drag>();
  const [top] = useState(() => new Animated.Value(0));
  const list = useRef<ScrollView>(null);
  const measured = useRef<Record<string, number>>({});
  const scrolled = useRef(0);
  const frame = useRef({ top: 0, bottom: 0 });
  const moving = useRef({ start: 0, scrolledAtStart: 0, pointer: 0 });
  // Where the finger touched the row. A quick finger is already far from there when the gesture is recognised.
  const pressedAt = useRef(0);
  const isDropping = useRef(false);

  const topNow = () => {
    const { start: at, scrolledAtStart, pointer } = moving.current;
    return at + pointer - pressedAt.current + scrolled.current - scrolledAtStart;
  };
  const place = () => {
    if (isDropping.current) return;
    const now = topNow();
    top.setValue(now);
    setDrag((current) => {
      if (!current) return current;
      const to = dropPlace(current.heights, current.from, now);
      return to === current.to ? current : { ...current, to };
    });
  };

  const isDragging = drag !== undefined;
  useEffect(() => {
    if (!isDragging) return;
    const timer = setInterval(() => {
      const { pointer } = moving.current;
      const isNearTop = pointer < frame.current.top + EDGE;
      if (!isNearTop && pointer < frame.current.bottom - EDGE) return;
      const y = Math.max(scrolled.current + (isNearTop ? -SCROLL_STEP : SCROLL_STEP), 0);
      list.current?.scrollTo({ y, animated: false });
    }, SCROLL_EVERY_MS);
    return () => clearInterval(timer);
  }, [isDragging]);

  const start = (from: number, pointer: number) => {
    if (isDragging) return;
    const heights = data.map((key, index) => (index === from ? FOLDED_HEIGHT : (measured.current[key] ?? 0)));
    moving.current = { start: topOf(heights, from), scrolledAtStart: scrolled.current, pointer };
    top.setValue(topNow());
    setDrag({ from, to: dropPlace(heights, from, topNow()), heights });
  };
  const drop = () => {
    // While the dropped row slides into its place, a touch of another row must not drop it again.
    if (!drag || isDropping.current) return;
    isDropping.current = true;
    const { from, heights } = drag;
    const to = dropPlace(heights, from, topNow());
    const gap = topOf(heights, to) + (to > from ? heights[to] - heights[from] : 0);
    Animated.timing(top, { toValue: gap, duration: SLIDE_MS, useNativeDriver: false }).start(() => {
      isDropping.current = false;
      setDrag(undefined);
      if (to !== from) onReorder(from, to);
    });
  };

  const gestureOf = (index: number) =>
    Gesture.Pan()
      .runOnJS(true)
      // Starts the drag before the list takes the movement for scrolling.
      .minDistance(1)
      .onBegin(({ absoluteY }) => {
        pressedAt.current = absoluteY;
      })
      .onStart(({ absoluteY }) => start(index, absoluteY))
      .onUpdate(({ absoluteY }) => {
        moving.current.pointer = absoluteY;
        place();
      })
      .onFinalize(drop);

  return (
    <ScrollView
      ref={list}
      testID="HOME_CARDS"
      style={styles.list}
      contentContainerStyle={[centredContent, contentContainerStyle]}
      scrollEventThrottle={16}
      onScroll={({ nativeEvent }) => {
        scrolled.current = nativeEvent.contentOffset.y;
        if (isDragging) place();
      }}
      onLayout={() =>
        list.current?.getNativeScrollRef()?.measureInWindow((_x, y, _width, height) => {
          frame.current = { top: y, bottom: y + height };
        })
      }
      refreshControl={
        isWeb() ? undefined : (
          <RefreshControl refreshing={refreshing} onRefresh={onRefresh} tintColor={spinner.color} />
        )
      }
    >
      {listHeader}
      <View>
        {data.map((key, index) => (
          <HandleContext key={key} value={gestureOf(index)}>
            <Row
              shift={drag && shiftOf(drag.heights, drag.from, drag.to, index)}
              heldHeight={drag?.from === index ? drag.heights[index] : undefined}
              onHeight={(height) => {
                measured.current[key] = height;
              }}
            >
              {renderItem(key, false)}
            </Row>
          </HandleContext>
        ))}
        {drag && (
          <Animated.View
            style={[styles.dragged, { transform: [{ translateY: top }] }]}
            onLayout={({ nativeEvent: { layout } }) =>
              setDrag(
                (current) =>
                  current && {
                    ...current,
                    heights: current.heights.map((height, index) =>
                      index === current.from ? layout.height : height,
                    ),
                  },
              )
            }
          >
            {renderItem(data[drag.from], true)}
          </Animated.View>
        )}
      </View>
      {listFooter}
    </ScrollView>
  );
};

const styles = StyleSheet.create({
  list: { flex: 1 },
  handle: {
    alignSelf: 'stretch',
    justifyContent: 'center',
    paddingHorizontal: SPACING.small,
    cursor: 'grab' as ViewStyle['cursor'],
    userSelect: 'none',
  },
  held: { overflow: 'hidden', opacity: 0 },
  dragged: {
    position: 'absolute',
    left: 0,
    right: 0,
    zIndex: 1,
    pointerEvents: 'none',
  },
});
