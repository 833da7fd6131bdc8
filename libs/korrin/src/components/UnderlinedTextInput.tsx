/*
 * Wraps a text input in a form item and draws a line below it whose colour follows the state of
 * the field. The component keeps only the focus itself; the text belongs to the caller and passes
 * through the remaining input props. Losing the focus and ending the editing share one handler,
 * which clears the focus and then informs the caller.
 */
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { platformSelect } from '@korrin/platform/build';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { memo, type ReactNode, useState } from 'react';
import {
  type BlurEvent,
  type StyleProp,
  StyleSheet,
  type TextInputEndEditingEvent,
  View,
  type ViewStyle,
} from 'react-native';
import { FormItem } from './FormItem';
import { KvoTextInput, type KvoTextInputProps } from './KvoTextInput';

/**
 * Lets one `onChangeText` handler serve several fields and tell them apart.
 */
type FieldName = string | number;

export interface UnderlinedTextInputProps
  extends Omit<KvoTextInputProps, 'onChangeText' | 'onBlur' | 'onEndEditing' | 'screenStyles'> {
  /** Passed to `onChangeText` with every change. */
  name?: FieldName;
  onChangeText?(text: string, name?: FieldName): void;
  /** Called when the field loses the focus, and on phones a second time, when its editing ends. */
  onEndEditing?: (event: BlurEvent | TextInputEndEditingEvent) => void;
  isError?: boolean;
  title?: string;
  /**
   * Goes to the form item together with the title, so it's drawn outside the underlined box.
   */
  footer?: string;
  rightAccessory?: ReactNode;
  /**
   * Applies to the input itself, not to the box that has the line.
   */
  style?: StyleProp<ViewStyle>;
}

/** A field with a line below it. The line's colour shows the focus and errors. */
export const UnderlinedTextInput = memo(
  ({
    name,
    onChangeText,
    isError,
    title,
    footer,
    rightAccessory,
    style,
    editable = true,
    onFocus,
    onEndEditing,
    ...inputProps
  }: UnderlinedTextInputProps) => {
    const [isFocused, setIsFocused] = useState(false);
    const { text } = useThemeColors();
    // May run twice for one edit. Clearing the focus again is harmless, but the caller's handler
    // must cope with a second call and with either type of event.
    const endEditing = (event: BlurEvent | TextInputEndEditingEvent) => {
      setIsFocused(false);
      onEndEditing?.(event);
    };

    // Later assignments win: an error hides the focus colour, and the focus hides the normal one.
    // A field that isn't editable has a line of width 0, so none of the colours show.
    let lineColor = text.subheader.color;
    if (isFocused) lineColor = LEGACY_COLORS.activeInputUnderline;
    if (isError) lineColor = LEGACY_COLORS.errorTextColor;

    return (
      <FormItem title={title} footer={footer}>
        <View style={[styles.line, { borderBottomColor: lineColor, borderBottomWidth: editable ? 1 : 0 }]}>
          <KvoTextInput
            accessibilityLabel={title}
            underlineColorAndroid="transparent"
            {...inputProps}
            editable={editable}
            screenStyles={[styles.input, style]}
            onChangeText={(value) => onChangeText?.(value, name)}
            onFocus={(event) => {
              // The caller's `onFocus` is taken out of the input props and called from here, so
              // that the line can follow the focus too.
              setIsFocused(true);
              onFocus?.(event);
            }}
            onBlur={endEditing}
            onEndEditing={endEditing}
          />
          {rightAccessory}
        </View>
      </FormItem>
    );
  },
);

const styles = StyleSheet.create({
  line: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    alignItems: 'center',
    paddingVertical: platformSelect({ ios: SPACING.small, android: 0, web: SPACING.meager }),
  },
  input: { flexGrow: 1 },
});

export default UnderlinedTextInput;
