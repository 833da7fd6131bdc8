/*
 * Puts the library's modal sheet behind two layers. The outer one settles size, look and backdrop;
 * the inner one ties the platform's sheet to the hooks that keep calls and events in step. A call
 * through the ref goes to the inner handle, then through useSheetOrders to the platform's sheet.
 * Its events come back through onAnimate, onChange and onDismiss, and move the phase on which the
 * next present or dismiss depends.
 */
import {
  BottomSheetModal as PlatformModal,
  type BottomSheetModalProps as PlatformProps,
} from '@gorhom/bottom-sheet';
import { type ReactNode, type Ref, useImperativeHandle, useRef } from 'react';
import { type LayoutChangeEvent, useWindowDimensions } from 'react-native';
import { AboveAll } from '../AboveAll';
import {
  Backdrop,
  type BottomSheetMethods,
  ContentWrapper,
  movesOf,
  type SnapPoint,
  useBottomSheetModalBackHandler,
  useBottomSheetModalMethods,
  useDynamicSnapPoints,
  useSheetLook,
  useSheetOrders,
} from './shared';

interface InternalProps extends Omit<PlatformProps, 'children' | 'ref'> {
  ref?: Ref<BottomSheetMethods>;
  children?: ReactNode;
  /**
   * Its presence also matters: ContentWrapper then lays the content out at its own height instead
   * of filling the sheet.
   */
  onContentLayout?: (event: LayoutChangeEvent) => void;
}

export const BottomSheetModalInternal = ({
  ref,
  children,
  onContentLayout,
  onAnimate,
  onDismiss,
  ...others
}: InternalProps) => {
  const platformSheet = useRef<PlatformModal>(null);
  // The handle whose present and dismiss go through useSheetOrders. The back handler gets this
  // one, so that a back press is recorded as a dismissal too.
  const sheet = useRef<BottomSheetMethods>(null);
  const { handleSheetPositionChange } = useBottomSheetModalBackHandler(sheet);
  const { present, dismiss, handleRise, handleChange, handleGone } = useSheetOrders({
    open: () => platformSheet.current?.present(),
    close: (animation) => platformSheet.current?.dismiss(animation),
    handleSheetPositionChange,
  });
  // The wrapper around dismiss drops any argument, so a press event can't arrive as an animation.
  useImperativeHandle(sheet, () => ({ ...movesOf(platformSheet), present, dismiss: () => dismiss() }));
  useBottomSheetModalMethods(ref, sheet);
  return (
    <PlatformModal
      {...others}
      ref={platformSheet}
      containerComponent={AboveAll}
      onChange={handleChange}
      onAnimate={(...change) => {
        // Must run at the first animation: if present and dismiss were called in a row, the phase
        // is still "called", and this repeats the dismissal that was held back.
        handleRise();
        onAnimate?.(...change);
      }}
      onDismiss={() => {
        // The caller hears of the dismissal first, because handleGone may present the sheet again
        // at once.
        onDismiss?.();
        handleGone();
      }}
    >
      <ContentWrapper isModal onContentLayout={onContentLayout}>
        {children}
      </ContentWrapper>
    </PlatformModal>
  );
};

export interface BottomSheetModalProps extends Omit<PlatformProps, 'children' | 'snapPoints' | 'ref'> {
  ref?: Ref<BottomSheetMethods>;
  children?: ReactNode;
  snapPoints?: readonly SnapPoint[];
  backdrop?: boolean;
}

/** In a wide window, a sheet over the full width would be hard to read. */
const MAX_WIDTH = 640;

/** A sheet that opens above the whole app, wherever in a screen it's rendered. */
export const BottomSheetModal = ({
  index = 1,
  snapPoints,
  backdrop = true,
  enableContentPanningGesture = true,
  ...others
}: BottomSheetModalProps) => {
  // A content height of 300.2 becomes a snap point of 301 + 24 = 325. With a single snap point,
  // the default index 1 is lowered to 0 below.
  const dynamic = useDynamicSnapPoints(snapPoints);
  // A window of 1000 gives margins of (1000 - 640) / 2 = 180; one of 400 would give -120, so 0 is
  // used.
  const { width } = useWindowDimensions();
  return (
    <BottomSheetModalInternal
      // Keeps the sheet below this one open. Otherwise that sheet would close, and the text typed in it would be lost.
      stackBehavior="push"
      {...others}
      {...useSheetLook()}
      style={{ marginHorizontal: Math.max(0, (width - MAX_WIDTH) / 2) }}
      backdropComponent={backdrop ? Backdrop : undefined}
      index={Math.min(index, dynamic.snapPoints.length - 1)}
      snapPoints={dynamic.snapPoints}
      onContentLayout={dynamic.usingDynamicSnapPoints ? dynamic.handleContentLayout : undefined}
      enableContentPanningGesture={enableContentPanningGesture}
    />
  );
};
