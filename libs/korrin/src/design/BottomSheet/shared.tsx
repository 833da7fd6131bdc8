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
/** At least this much of the app stays visible above a sheet that is as high as its content. */
const HEADROOM = 48;
const defaultSnapPoints: readonly SnapPoint[] = ['25%', '50%'];

/** Replaces the snap point "CONTENT_HEIGHT" by the height of the content, and follows its changes. */
export const useDynamicSnapPoints = (snapPoints = defaultSnapPoints) => {
  const [contentHeight, setContentHeight] = useState(0);
  // The sheet moves whenever it gets a new array, so the array stays the same while its values do.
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

/** What the components inside a sheet can find out about it. */
export const SheetContext = createContext<{
  /** The sheet is as high as its content, so a list inside has to set its own height. */
  isContentSized: boolean;
  /** The id of the heading that screen readers use as the sheet's name. */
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

/** The sheets with unsaved input, by their `animatedIndex`. A press on the backdrop doesn't close them. */
const keptSheets = new WeakSet<object>();

/**
 * Protects the unsaved input of a sheet. While `isKept`, a press beside the sheet doesn't close it, and the phone's back button,
 * the Escape key or a change to another site first asks whether to save. `save` does what the sheet's own button does, and
 * returns whether it succeeded.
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
  // While the sheet is still opening, a press is the second half of a double click on the button that opened it.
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

/** Replaces the library's own background, which screen readers announce as a slider. */
const Background = ({ style }: BottomSheetBackgroundProps) => (
  <View style={[style, { pointerEvents: 'none' }]} />
);

/**
 * For users who have turned animations off. Without any animation, a sheet sometimes doesn't notice that it has closed, and never
 * opens again. This animation is too short to be seen.
 */
const stillSheet = { animationConfigs: { duration: 1 }, overrideReduceMotion: ReduceMotion.Never };

/** The props that `BottomSheet` and `BottomSheet.Modal` have in common. */
export const useSheetLook = () => {
  const theme = useTheme();
  const isStill = useReducedMotion();
  return {
    ...(isStill && stillSheet),
    backgroundStyle: {
      backgroundColor: theme.color.default.bg.base,
      borderRadius: 16,
      // On a dark page, the shadow alone doesn't show where the sheet begins.
      borderWidth: 1,
      borderColor: theme.color.control.border.weak.base,
      boxShadow: '0px -4px 12px rgba(0, 0, 0, 0.12)',
    },
    backgroundComponent: Background,
    handleComponent: Handle,
    keyboardBlurBehavior: 'restore',
    enableDynamicSizing: false,
    // With the library's own values, screen readers would treat the whole sheet as a single element.
    accessible: false,
    accessibilityRole: null,
    accessibilityLabel: null,
  } as const;
};

/** Listens for the back button or the Escape key while the sheet is open. Call the returned function when the sheet has moved. */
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
 * A sheet ignores `dismiss` before it starts to open, and `present` while it closes. This hook remembers such a call, and repeats
 * it as soon as the sheet can follow.
 */
export const useSheetOrders = ({ open, close, handleSheetPositionChange }: SheetOrders) => {
  const phase = useRef<'gone' | 'called' | 'up' | 'leaving'>('gone');
  const isWanted = useRef(false);
  useLayoutEffect(
    () => () => {
      isWanted.current = false;
      // A sheet that hasn't started to open doesn't notice that its screen has unmounted, and would open all the same.
      if (phase.current === 'called') close();
    },
    [],
  );
  const present = () => {
    isWanted.current = true;
    if (phase.current === 'leaving') return;
    if (phase.current === 'gone') phase.current = 'called';
    // Lets the user close the sheet with the back button while it is still opening.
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
      // Without animations, this is the first sign that the sheet is open.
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
