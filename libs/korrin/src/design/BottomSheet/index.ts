export { BottomSheet, type BottomSheetProps } from './BottomSheet';
export { BottomSheetModal, type BottomSheetModalProps } from './BottomSheetModal';
export { BottomSheetProvider } from './BottomSheetProvider';
export { type BottomSheetMethods, useKeepSheet } from './shared';
