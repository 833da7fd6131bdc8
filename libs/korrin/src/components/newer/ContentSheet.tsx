import { BottomSheet, type BottomSheetMethods } from '@korrin/design/BottomSheet';
import { useBottomSheetModalMethods } from '@korrin/design/BottomSheet/shared';
import { I18n } from '@korrin/i18n/translator';
import { type ReactNode, type Ref, useRef } from 'react';

const contentHeight = ['CONTENT_HEIGHT'];

interface ContentSheetProps {
  ref?: Ref<BottomSheetMethods>;
  /** However it was closed. */
  onDismiss?: () => void;
  children: ReactNode;
}

/** A sheet as high as its content, which begins anew whenever the sheet opens. */
export const ContentSheet = ({ children, ...sheet }: ContentSheetProps) => (
  <BottomSheet.Modal {...sheet} index={0} snapPoints={contentHeight}>
    {children}
  </BottomSheet.Modal>
);

interface ActionSheetProps {
  ref?: Ref<BottomSheetMethods>;
  title: string;
  children: (close: () => void) => ReactNode;
}

/** One that does something with the device. What has no room in the window scrolls. */
export const ActionSheet = ({ ref, title, children }: ActionSheetProps) => {
  const sheet = useRef<BottomSheetMethods>(null);
  useBottomSheetModalMethods(ref, sheet);
  const close = () => sheet.current?.dismiss();
  return (
    <ContentSheet ref={sheet}>
      <BottomSheet.Header title={title} cancelLabel={I18n.t('CLOSE')} onCancelPress={close} />
      <BottomSheet.ScrollView addDefaultPadding>{children(close)}</BottomSheet.ScrollView>
    </ContentSheet>
  );
};
