/*
 * Wraps `KvoTextInput` in a container with an optional title and a border whose colour follows
 * local focus state. The value stays with the caller and passes through with the remaining props.
 * The focus and blur handlers update that state and then call the caller's own handlers.
 */
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { BOX_BORDER_RADIUS, SPACING } from '@korrin/domain/constants';
import { memo, type Ref, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { KvoText } from './KvoText';
import { KvoTextInput, type KvoTextInputHandle, type KvoTextInputProps } from './KvoTextInput';

/**
 * `onEndEditing` is accepted here but taken out of the remaining props, so it doesn't reach the
 * field.
 */
export interface FormTextInputProps extends KvoTextInputProps {
  title?: string;
  containerStyle?: StyleProp<ViewStyle>;
  /**
   * Travels with the remaining props, so the caller gets the handle of the inner field, not of the
   * container.
   */
  ref?: Ref<KvoTextInputHandle>;
}

/** A titled field in a frame that takes the theme's colour while it has the focus. */
export const FormTextInput = memo(
  ({
    title,
    containerStyle,
    screenStyles,
    onFocus,
    onBlur,
    onEndEditing: _,
    ...inputProps
  }: FormTextInputProps) => {
    const [isFocused, setIsFocused] = useState(false);
    const { navigation, border, text } = useThemeColors();
    // Applied after the fixed frame style but before the caller's `screenStyles`, which can
    // therefore override it.
    const borderColor = isFocused ? navigation.primary : border.borderColor;
    return (
      <View style={[styles.container, containerStyle]}>
        {title && (
          <KvoText textStyle="formTextInputTitle" screenStyles={styles.title}>
            {title}
          </KvoText>
        )}
        <KvoTextInput
          placeholderTextColor={text.placeholder.color}
          accessibilityLabel={title}
          {...inputProps}
          screenStyles={[styles.frame, { borderColor }, screenStyles]}
          onFocus={(event) => {
            setIsFocused(true);
            onFocus?.(event);
          }}
          onBlur={(event) => {
            setIsFocused(false);
            onBlur?.(event);
          }}
        />
      </View>
    );
  },
);

const styles = StyleSheet.create({
  container: { paddingTop: SPACING.small, paddingBottom: SPACING.default },
  title: { marginBottom: SPACING.tiny },
  frame: { padding: SPACING.default, borderWidth: 1, borderRadius: BOX_BORDER_RADIUS },
});

export default FormTextInput;
