import {
  BottomSheetModal as PlatformModal,
  type BottomSheetModalProps as PlatformProps,
} from '@gorhom/bottom-sheet';
import { type ReactNode, type Ref, useRef } from 'react';
import { type LayoutChangeEvent, useWindowDimensions } from 'react-native';
import {
  Backdrop,
  type BottomSheetMethods,
  ContentWrapper,
  type SnapPoint,
  useBottomSheetModalBackHandler,
  useBottomSheetModalMethods,
  useDynamicSnapPoints,
  useSheetLook,
} from './shared';

interface InternalProps extends Omit<PlatformProps, 'children' | 'ref'> {
  ref?: Ref<BottomSheetMethods>;
  children?: ReactNode;
  onContentLayout?: (event: LayoutChangeEvent) => void;
}

export const BottomSheetModalInternal = ({ ref, children, onContentLayout, ...others }: InternalProps) => {
  const sheet = useRef<PlatformModal>(null);
  const { handleSheetPositionChange } = useBottomSheetModalBackHandler(sheet);
  useBottomSheetModalMethods(ref, sheet);
  return (
    <PlatformModal {...others} ref={sheet} onChange={handleSheetPositionChange}>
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

/** On a desk the sheet keeps the width of a page that is good to read. */
const MAX_WIDTH = 640;

/** Lies above the whole app, wherever in a screen it stands. */
export const BottomSheetModal = ({
  index = 1,
  snapPoints,
  backdrop = true,
  enableContentPanningGesture = true,
  ...others
}: BottomSheetModalProps) => {
  const dynamic = useDynamicSnapPoints(snapPoints);
  const { width } = useWindowDimensions();
  return (
    <BottomSheetModalInternal
      // A sheet that opens another one stays below it. It would close otherwise, and what was typed in it would be lost.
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
