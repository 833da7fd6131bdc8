import {
  BottomSheetBackdrop,
  type BottomSheetBackdropProps,
  type BottomSheetBackgroundProps,
  useBottomSheet,
  useBottomSheetInternal,
} from '@gorhom/bottom-sheet';
import { askToSave } from '@korrin/domain/dialogs';
import { askOnWayBack, noteExitQuestion } from '@korrin/domain/exitQuestions';
import { I18n } from '@korrin/i18n/translator';
import {
  createContext,
  type ReactNode,
  type Ref,
  type RefObject,
  useEffect,
  useEffectEvent,
  useId,
  useImperativeHandle,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
} from 'react';
import { type LayoutChangeEvent, Pressable, StyleSheet, useWindowDimensions, View } from 'react-native';
import {
  ReduceMotion,
  useReducedMotion,
  type WithSpringConfig,
  type WithTimingConfig,
} from 'react-native-reanimated';
import { SheetKeyboardContext } from '../sheetKeyboard';
import { useTheme } from '../theme';
import { holdFocus } from '../windowFocus';
import { onCloseRequest } from './closeRequests';

type AnimationConfig = WithSpringConfig | WithTimingConfig;

/** The methods that move a sheet which is open. */
export interface SheetMoves {
  snapToIndex: (index: number, animation?: AnimationConfig) => void;
  snapToPosition: (position: number | string, animation?: AnimationConfig) => void;
  expand: (animation?: AnimationConfig) => void;
  collapse: (animation?: AnimationConfig) => void;
  close: (animation?: AnimationConfig) => void;
  forceClose: (animation?: AnimationConfig) => void;
}

export interface BottomSheetMethods extends SheetMoves {
  present: () => void;
  dismiss: () => void;
}

export type SnapPoint = string | number;

const CONTENT_HEIGHT = 'CONTENT_HEIGHT';
export const HANDLE_HEIGHT = 24;
/** What stays visible of the app above the highest sheet. */
const HEADROOM = 48;
const defaultSnapPoints: readonly SnapPoint[] = ['25%', '50%'];

/** Replaces "CONTENT_HEIGHT" by the height that the content has, for as long as the sheet is open. */
export const useDynamicSnapPoints = (snapPoints = defaultSnapPoints) => {
  const [contentHeight, setContentHeight] = useState(0);
  // The sheet moves whenever it is handed another list, so the list stays the same one while its entries do.
  const measured = useMemo(
    () => snapPoints.map((point) => (point === CONTENT_HEIGHT ? contentHeight + HANDLE_HEIGHT : point)),
    [snapPoints.join(), contentHeight],
  );
  return {
    snapPoints: measured,
    usingDynamicSnapPoints: snapPoints.includes(CONTENT_HEIGHT),
    handleContentLayout: ({ nativeEvent }: LayoutChangeEvent) =>
      setContentHeight(Math.ceil(nativeEvent.layout.height)),
  };
};

/** What the parts of a sheet know of it. */
export const SheetContext = createContext<{
  /** As high as its content: what scrolls there has to say how high it would be. */
  isContentSized: boolean;
  /** The heading with this id gives the sheet its name. */
  titleId?: string;
}>({ isContentSized: false });

interface ContentWrapperProps {
  onContentLayout?: (event: LayoutChangeEvent) => void;
  /** The app behind can't be used while the sheet is open. */
  isModal?: boolean;
  children?: ReactNode;
}

export const ContentWrapper = ({ onContentLayout, isModal = false, children }: ContentWrapperProps) => {
  const sheet = useRef<View>(null);
  const titleId = useId();
  const { height } = useWindowDimensions();
  const keyboard = useBottomSheetInternal(true)?.animatedKeyboardState;
  const turnKeyboard = (isOn: boolean) => keyboard?.set({ ...keyboard.get(), target: isOn ? 1 : undefined });
  useEffect(() => (isModal ? holdFocus(sheet.current) : undefined), [isModal]);
  return (
    <View
      ref={sheet}
      role={isModal ? 'dialog' : undefined}
      aria-modal={isModal}
      aria-labelledby={titleId}
      tabIndex={-1}
      onLayout={onContentLayout}
      style={
        onContentLayout
          ? { position: 'absolute', top: 0, left: 0, right: 0, maxHeight: height - HANDLE_HEIGHT - HEADROOM }
          : { flex: 1 }
      }
    >
      <SheetContext value={{ isContentSized: Boolean(onContentLayout), titleId }}>
        <SheetKeyboardContext value={turnKeyboard}>{children}</SheetKeyboardContext>
      </SheetContext>
    </View>
  );
};

/** Sheets with something typed in them. The content notes it here, and the backdrop looks here before it closes the sheet. */
const keptSheets = new WeakSet<object>();

/**
 * For the content of a sheet: while something would be lost, a press beside it doesn't close it, and the phone's back button
 * asks first, as does a move to another site. `save` does what the sheet's own button does, and gives whether it was saved.
 */
export const useKeepSheet = (isKept: boolean, save: () => Promise<boolean>): void => {
  const { animatedIndex, close } = useBottomSheet();
  const ask = useEffectEvent(async (go?: () => void) => {
    const answer = await askToSave();
    if (answer === 'negative') close();
    if (answer === 'negative' || (answer === 'positive' && (await save()))) go?.();
  });
  useEffect(() => {
    if (!isKept) return;
    keptSheets.add(animatedIndex);
    const stopListening = onCloseRequest(() => void askOnWayBack(ask));
    const forgetQuestion = noteExitQuestion((go) => ask(go));
    return () => {
      keptSheets.delete(animatedIndex);
      stopListening();
      forgetQuestion();
    };
  }, [isKept, animatedIndex]);
};

export const Backdrop = (props: BottomSheetBackdropProps) => {
  const { close } = useBottomSheet();
  // While the sheet rises, a press is the second half of a double one on the button that called it.
  const isUp = () => props.animatedIndex.get() > -0.05;
  return (
    <BottomSheetBackdrop
      {...props}
      opacity={0.5}
      appearsOnIndex={0}
      disappearsOnIndex={-1}
      pressBehavior="none"
      accessibilityRole="none"
      accessibilityLabel={I18n.t('CLOSE')}
      accessibilityHint={I18n.t('CLOSE')}
    >
      <Pressable
        accessible={false}
        tabIndex={-1}
        onPress={() => isUp() && !keptSheets.has(props.animatedIndex) && close()}
        style={[StyleSheet.absoluteFill, { cursor: 'auto' }]}
      />
    </BottomSheetBackdrop>
  );
};

export const Handle = () => (
  <View
    aria-hidden
    style={{ height: HANDLE_HEIGHT, alignItems: 'center', justifyContent: 'center', cursor: 'pointer' }}
  >
    <View
      style={{
        width: 36,
        height: 4,
        borderRadius: 2,
        backgroundColor: useTheme().color.default.text.strong.base,
      }}
    />
  </View>
);

/** The background that the sheet brings along is read out as a slider. */
const Background = ({ style }: BottomSheetBackgroundProps) => (
  <View style={[style, { pointerEvents: 'none' }]} />
);

/**
 * A sheet that doesn't move at all sometimes misses that it has closed, and never opens again. For people who want no
 * motion it moves too fast to be seen.
 */
const stillSheet = { animationConfigs: { duration: 1 }, overrideReduceMotion: ReduceMotion.Never };

/** Looks and manners of both kinds of sheet. */
export const useSheetLook = () => {
  const theme = useTheme();
  const isStill = useReducedMotion();
  return {
    ...(isStill && stillSheet),
    backgroundStyle: {
      backgroundColor: theme.color.default.bg.base,
      borderRadius: 16,
      // On a dark page the shadow alone shows no edge.
      borderWidth: 1,
      borderColor: theme.color.control.border.weak.base,
      boxShadow: '0px -4px 12px rgba(0, 0, 0, 0.12)',
    },
    backgroundComponent: Background,
    handleComponent: Handle,
    keyboardBlurBehavior: 'restore',
    enableDynamicSizing: false,
    // Otherwise the sheet would be read out as one single thing.
    accessible: false,
    accessibilityRole: null,
    accessibilityLabel: null,
  } as const;
};

/** Keeps one listener for as long as the sheet is open, and none that outlives it. */
const useCloseRequests = (close: () => void) => {
  const stop = useRef<(() => void) | null>(null);
  const stopListening = () => {
    stop.current?.();
    stop.current = null;
  };
  useEffect(() => stopListening, []);
  return (index: number) => {
    if (index < 0) stopListening();
    else stop.current ??= onCloseRequest(close);
  };
};

export const useBottomSheetBackHandler = (sheet: RefObject<SheetMoves | null>) => ({
  handleSheetPositionChange: useCloseRequests(() => sheet.current?.close()),
});

export const useBottomSheetModalBackHandler = (
  sheet: RefObject<Pick<BottomSheetMethods, 'dismiss'> | null>,
) => ({
  handleSheetPositionChange: useCloseRequests(() => sheet.current?.dismiss()),
});

interface SheetOrders {
  open: () => void;
  close: SheetMoves['close'];
  handleSheetPositionChange: (index: number) => void;
}

/**
 * A sheet that is about to rise can't be sent away yet, and one that goes down can't be called back. It forgets such an
 * order, so it is kept here until the sheet can follow it.
 */
export const useSheetOrders = ({ open, close, handleSheetPositionChange }: SheetOrders) => {
  const phase = useRef<'gone' | 'called' | 'up' | 'leaving'>('gone');
  const isWanted = useRef(false);
  useLayoutEffect(
    () => () => {
      isWanted.current = false;
      // Before it rises it would not notice that its screen has gone, and stay behind.
      if (phase.current === 'called') close();
    },
    [],
  );
  const present = () => {
    isWanted.current = true;
    if (phase.current === 'leaving') return;
    if (phase.current === 'gone') phase.current = 'called';
    // Whoever changes their mind need not wait until it is up.
    handleSheetPositionChange(0);
    open();
  };
  const dismiss: SheetMoves['close'] = (animation) => {
    isWanted.current = false;
    if (phase.current === 'gone' || phase.current === 'called') return;
    phase.current = 'leaving';
    close(animation);
  };
  const handleRise = () => {
    if (phase.current !== 'called') return;
    phase.current = 'up';
    if (!isWanted.current) dismiss();
  };
  return {
    present,
    dismiss,
    handleRise,
    handleChange: (index: number) => {
      handleSheetPositionChange(index);
      // Without animations nothing else tells that it is up.
      if (index >= 0) handleRise();
    },
    handleGone: () => {
      handleSheetPositionChange(-1);
      if (phase.current === 'called') return;
      const isCalledBack = phase.current === 'leaving' && isWanted.current;
      phase.current = 'gone';
      if (isCalledBack) present();
    },
  };
};

export const movesOf = (sheet: RefObject<SheetMoves | null>): SheetMoves => ({
  snapToIndex: (...args) => sheet.current?.snapToIndex(...args),
  snapToPosition: (...args) => sheet.current?.snapToPosition(...args),
  expand: (...args) => sheet.current?.expand(...args),
  collapse: (...args) => sheet.current?.collapse(...args),
  close: (...args) => sheet.current?.close(...args),
  forceClose: (...args) => sheet.current?.forceClose(...args),
});

export const useBottomSheetMethods = (
  ref: Ref<BottomSheetMethods> | undefined,
  sheet: RefObject<SheetMoves | null>,
  setPresented: (isPresented: boolean) => void,
) =>
  useImperativeHandle(ref, () => ({
    ...movesOf(sheet),
    present: () => setPresented(true),
    dismiss: () => sheet.current?.close(),
  }));

export const useBottomSheetModalMethods = (
  ref: Ref<BottomSheetMethods> | undefined,
  sheet: RefObject<BottomSheetMethods | null>,
) =>
  useImperativeHandle(ref, () => ({
    ...movesOf(sheet),
    present: () => sheet.current?.present(),
    dismiss: () => sheet.current?.dismiss(),
  }));

export const useSafeSafeAreaInsets = () => ({ top: 0, bottom: 0, left: 0, right: 0 });
