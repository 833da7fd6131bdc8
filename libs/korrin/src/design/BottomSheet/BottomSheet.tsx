import PlatformSheet, { type BottomSheetProps as PlatformProps } from '@gorhom/bottom-sheet';
import { type ReactNode, type Ref, useRef, useState } from 'react';
import { BottomSheetModal } from './BottomSheetModal';
import { Content, Header, SheetFlashList, SheetScrollView } from './parts';
import {
  Backdrop,
  type BottomSheetMethods,
  ContentWrapper,
  type SheetMoves,
  type SnapPoint,
  useBottomSheetBackHandler,
  useBottomSheetMethods,
  useDynamicSnapPoints,
  useSheetLook,
} from './shared';

export interface BottomSheetProps extends Omit<PlatformProps, 'children' | 'snapPoints' | 'ref'> {
  ref?: Ref<BottomSheetMethods>;
  children?: ReactNode;
  snapPoints?: readonly SnapPoint[];
  backdrop?: boolean;
}

/** Lives in the screen's own tree, and only while it is presented. */
const InlineSheet = ({
  ref,
  children,
  index = 1,
  snapPoints,
  backdrop = false,
  ...others
}: BottomSheetProps) => {
  const [isPresented, setPresented] = useState(false);
  const sheet = useRef<SheetMoves>(null);
  const dynamic = useDynamicSnapPoints(snapPoints);
  const look = useSheetLook();
  const { handleSheetPositionChange } = useBottomSheetBackHandler(sheet);
  useBottomSheetMethods(ref, sheet, setPresented);
  if (!isPresented) return null;
  return (
    <PlatformSheet
      {...others}
      {...look}
      ref={sheet}
      backdropComponent={backdrop ? Backdrop : undefined}
      index={Math.min(index, dynamic.snapPoints.length - 1)}
      snapPoints={dynamic.snapPoints}
      enablePanDownToClose
      onChange={handleSheetPositionChange}
      onClose={() => {
        handleSheetPositionChange(-1);
        setPresented(false);
      }}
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
