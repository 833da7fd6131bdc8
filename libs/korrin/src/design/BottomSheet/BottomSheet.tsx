/*
 * Shows a sheet inside a screen and mounts the platform's sheet only while it's open. Orders to
 * open or close arrive through the ref and pass through `useSheetOrders`, which calls back to
 * mount the sheet or to start its closing. The sheet is unmounted when the platform reports that
 * it has closed, not when closing is ordered. The export adds the parts and the modal variant to
 * the component.
 */
import PlatformSheet, { type BottomSheetProps as PlatformProps } from '@gorhom/bottom-sheet';
import { type ReactNode, type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { BottomSheetModal } from './BottomSheetModal';
import { Content, Header, SheetFlashList, SheetScrollView } from './parts';
import {
  Backdrop,
  type BottomSheetMethods,
  ContentWrapper,
  movesOf,
  type SheetMoves,
  type SnapPoint,
  useBottomSheetBackHandler,
  useBottomSheetMethods,
  useDynamicSnapPoints,
  useSheetLook,
  useSheetOrders,
} from './shared';

export interface BottomSheetProps extends Omit<PlatformProps, 'children' | 'snapPoints' | 'ref'> {
  ref?: Ref<BottomSheetMethods>;
  children?: ReactNode;
  snapPoints?: readonly SnapPoint[];
  backdrop?: boolean;
}

/** A sheet inside a screen, which is only rendered while it's open. */
const InlineSheet = ({
  ref,
  children,
  index = 1,
  snapPoints,
  backdrop = false,
  onAnimate,
  ...others
}: BottomSheetProps) => {
  // Stays true while the closing animation runs, since `onClose` is what resets it.
  const [isPresented, setPresented] = useState(false);
  // The platform's own methods; the ref is empty while the sheet isn't rendered.
  const platformSheet = useRef<SheetMoves>(null);
  // What the back handler and the caller's ref work with: the same moves, but with `close` going
  // through `dismiss`.
  const sheet = useRef<SheetMoves>(null);
  // The start index is limited by the length of this list: with a single snap point, the default
  // of 1 becomes 0.
  const dynamic = useDynamicSnapPoints(snapPoints);
  const look = useSheetLook();
  const { handleSheetPositionChange } = useBottomSheetBackHandler(sheet);
  const { present, dismiss, handleRise, handleChange, handleGone } = useSheetOrders({
    open: () => setPresented(true),
    close: (animation) => platformSheet.current?.close(animation),
    handleSheetPositionChange,
  });
  // `close` must come after the spread, or the platform's own method would replace `dismiss`.
  // Without a dependency list, the handle is renewed after every render and so uses the current
  // `dismiss`.
  useImperativeHandle(sheet, () => ({ ...movesOf(platformSheet), close: dismiss }));
  useBottomSheetMethods(ref, sheet, present);
  // If `present` was called while the sheet was closing, `handleGone` opens it again.
  useEffect(() => {
    if (!isPresented) handleGone();
  }, [isPresented]);
  if (!isPresented) return null;
  return (
    <PlatformSheet
      {...others}
      {...look}
      ref={platformSheet}
      backdropComponent={backdrop ? Backdrop : undefined}
      index={Math.min(index, dynamic.snapPoints.length - 1)}
      snapPoints={dynamic.snapPoints}
      enablePanDownToClose
      onChange={handleChange}
      onAnimate={(...change) => {
        // Taking over `onAnimate` would cut off the caller's handler, so it's called here as well,
        // with the same arguments.
        handleRise();
        onAnimate?.(...change);
      }}
      onClose={() => setPresented(false)}
    >
      <ContentWrapper
        onContentLayout={dynamic.usingDynamicSnapPoints ? dynamic.handleContentLayout : undefined}
      >
        {children}
      </ContentWrapper>
    </PlatformSheet>
  );
};

export const BottomSheet = Object.assign(InlineSheet, {
  Header,
  Content,
  ScrollView: SheetScrollView,
  FlashList: SheetFlashList,
  Modal: BottomSheetModal,
});
