import { BottomSheet, type BottomSheetMethods } from '@korrin/design/BottomSheet';
import { useBottomSheetModalMethods } from '@korrin/design/BottomSheet/shared';
import { I18n } from '@korrin/i18n/translator';
import { type ReactNode, type Ref, useRef } from 'react';

const contentHeight = ['CONTENT_HEIGHT'];

interface ContentSheetProps {
  ref?: Ref<BottomSheetMethods>;
  /** Called when the sheet has closed, in whichever way. */
  onDismiss?: () => void;
  children: ReactNode;
}

/** A sheet as high as its content. The content is mounted again each time the sheet opens. */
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

/** A sheet for an action on a device. It scrolls if its content is higher than the window. */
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
