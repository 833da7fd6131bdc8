/*
 * Shows a dialog in the middle of a dimmed screen, with an optional title and a row of buttons.
 * The component holds no state of its own: each way out only calls a handler, and the dialog stays
 * open until the owner sets `visible` to false.
 */
import { I18n } from '@korrin/i18n/translator';
import { type ReactNode, useEffect } from 'react';
import { KeyboardAvoidingView, Modal as PlatformModal, StyleSheet, View } from 'react-native';
import { coverSheets } from './BottomSheet/closeRequests';
import { Box } from './Box';
import { Button, type ButtonProps } from './Button';
import { withAlpha } from './colors';
import { PressSurface } from './PressSurface';
import { Heading } from './Text';
import { useTheme } from './theme';

export interface ModalProps {
  visible?: boolean;
  title?: string;
  children?: ReactNode;
  onClose?: () => void;
  /**
   * If false, a press beside the dialog does nothing, and neither does the platform's own request
   * to close, such as Android's back button. Both go through `close`.
   */
  dismissOnOverlayPress?: boolean;
  onCancel?: () => void;
  cancelText?: string;
  onOk?: () => void;
  /**
   * The OK button needs this text as well as `onOk`, while the cancel button has a translated
   * default.
   */
  okText?: string;
  okButtonProps?: ButtonProps;
}

export const Modal = ({
  visible = false,
  title,
  children,
  onClose,
  dismissOnOverlayPress = true,
  onCancel,
  cancelText,
  onOk,
  okText,
  okButtonProps,
}: ModalProps) => {
  const theme = useTheme();
  // The result of `coverSheets` is handed to React as the cleanup of the effect, which is due when
  // `visible` turns false or the modal unmounts.
  useEffect(() => (visible ? coverSheets() : undefined), [visible]);
  const close = () => {
    if (dismissOnOverlayPress) onClose?.();
  };
  // The view that avoids the keyboard fills the screen and lies above the press surface. Its
  // `box-none` lets presses beside the card fall through to that surface, while the card still
  // gets its own.
  return (
    <PlatformModal
      aria-label={title}
      visible={visible}
      transparent
      animationType="fade"
      onRequestClose={close}
    >
      <View style={{ flex: 1, backgroundColor: withAlpha(theme.color.default.bg.strong.base, 0.8) }}>
        {/* This surface isn't the dialog's parent, or a mouse pressed in the dialog and released outside would close it. */}
        <PressSurface onPress={close} style={StyleSheet.absoluteFill} />
        <KeyboardAvoidingView
          behavior="padding"
          pointerEvents="box-none"
          style={{ flex: 1, alignItems: 'center', justifyContent: 'center' }}
        >
          <View
            style={{
              width: '90%',
              maxWidth: 520,
              gap: theme.SizeSm,
              paddingHorizontal: theme.SizeMd,
              paddingVertical: theme.SizeSm,
              borderRadius: theme.SizeRadiusBorderMd,
              backgroundColor: theme.color.default.bg.weak.base,
              boxShadow: '2px 2px 8px rgba(0, 0, 0, 0.2)',
            }}
          >
            {title ? <Heading size="h2">{title}</Heading> : null}
            {children}
            {(onCancel || onOk) && (
              <Box flexDirection="row" justifyContent="flex-end" alignItems="center" gap="sm">
                {onCancel && (
                  <Button kind="tertiary" text={cancelText ?? I18n.t('CANCEL')} onPress={() => onCancel()} />
                )}
                {onOk && okText ? <Button {...okButtonProps} text={okText} onPress={() => onOk()} /> : null}
              </Box>
            )}
          </View>
        </KeyboardAvoidingView>
      </View>
    </PlatformModal>
  );
};
