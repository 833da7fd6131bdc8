/*
 * Draws a text field in a row, with an optional icon before it and small buttons after it that
 * depend on whether there is text. The text shown is the caller's `value`, or the typed text while
 * `value` is null or undefined. Typing and the clear button both go through the handler that
 * `useFieldText` returns, which is built on `change`. Parents reach the field through a small
 * handle instead of the native input itself.
 */
import { withCaret } from '@korrin/design/caret';
import { useFieldText } from '@korrin/design/fieldFocus';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { appSelect, isWeb, platformSelect } from '@korrin/platform/build';
import { normalizedFontSize } from '@korrin/tokens/legacyTheme';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { memo, type ReactNode, type Ref, useImperativeHandle, useRef, useState } from 'react';
import {
  type StyleProp,
  StyleSheet,
  TextInput,
  type TextInputProps,
  type TextStyle,
  TouchableWithoutFeedback,
  View,
  type ViewStyle,
} from 'react-native';
import { BioAuthButton, ClearInputButton, DropDownButton, RevealPasswordButton } from './inputButtons';
import { FontFamily, FontWeight } from './typography';

export interface KvoTextInputHandle {
  focus: () => void;
  isFocused: () => boolean;
}

/**
 * `style` is left out because it is split in two: `screenStyles` goes to the row and `textStyle`
 * to the input. `value` is declared again so that it may be null.
 */
export interface KvoTextInputProps extends Omit<TextInputProps, 'style' | 'value'> {
  /** Controls the text while it is given; otherwise the field keeps what is typed. */
  value?: string | null;
  /** With `secureTextEntry`: offers to show the text. */
  revealable?: boolean;
  /**
   * The button appears only while there is text to clear.
   */
  showClearButton?: boolean;
  clearTestID?: string;
  clearButtonColor?: string;
  /**
   * The button appears only while the field is empty, so it never stands beside the clear or
   * reveal button.
   */
  enableBioAuth?: boolean;
  onBioAuthPress?: () => void;
  showDropDown?: boolean;
  /**
   * Also called when the text input itself is pressed.
   */
  onDropDownPress?: () => void;
  icon?: ReactNode;
  screenStyles?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  /** Has no effect. */
  error?: unknown;
  ref?: Ref<KvoTextInputHandle>;
}

export const KvoTextInput = memo(
  ({
    value,
    onChangeText,
    secureTextEntry,
    revealable,
    showClearButton = false,
    clearTestID,
    clearButtonColor,
    enableBioAuth,
    onBioAuthPress,
    showDropDown,
    onDropDownPress,
    icon,
    screenStyles,
    textStyle,
    multiline = false,
    // On phones, this number is also the limit, so a field of several lines leaves it out.
    numberOfLines = multiline && !isWeb() ? undefined : 1,
    error: _,
    ref,
    ...inputProps
  }: KvoTextInputProps) => {
    const input = useRef<TextInput>(null);
    const [typed, setTyped] = useState('');
    const [isRevealed, setIsRevealed] = useState(false);
    const { text: themeText } = useThemeColors();

    // An empty string counts as a given value and empties the field; only null and undefined fall
    // back to the typed text.
    const shown = value ?? typed;
    // Setting state while rendering makes React render again at once, and the condition ends that
    // after one round, when both are equal. The copy means that a `value` going from 'abc' to
    // undefined leaves 'abc' in the field.
    if (shown !== typed) setTyped(shown);
    // When the field becomes empty, hide the text again, so that the next password isn't shown.
    if (!shown && isRevealed) setIsRevealed(false);

    // The methods look up the input at the moment they are called, so a handle used while nothing
    // is mounted does nothing and reports false.
    useImperativeHandle(ref, () => ({
      focus: () => input.current?.focus(),
      isFocused: () => input.current?.isFocused() ?? false,
    }));

    // If the caller keeps its old `value` after being told, the next render sets `typed` back to
    // that value.
    const change = (text: string) => {
      onChangeText?.(text);
      setTyped(text);
    };
    const field = useFieldText(shown, change);
    // Empties through the handler of `field`, not through `change` directly, so that clearing
    // takes the same path as typing.
    const clear = () => {
      input.current?.focus();
      field.onChangeText('');
    };

    // The order of the props matters: a caller can replace the placeholder colour, but not what
    // `field` sets. In the style list the theme's colour follows the fixed one and so replaces it,
    // and `textStyle` wins over both.
    const row = (
      <View style={[styles.row, screenStyles]}>
        {icon}
        <TextInput
          placeholderTextColor={themeText.placeholder.color}
          {...inputProps}
          multiline={multiline}
          numberOfLines={numberOfLines}
          ref={input}
          style={[styles.input, themeText.default, textStyle]}
          secureTextEntry={secureTextEntry && !isRevealed}
          {...field}
          onPressIn={onDropDownPress}
        />
        <View style={styles.accessories}>
          {shown !== '' && secureTextEntry && revealable && (
            <RevealPasswordButton
              passwordVisible={isRevealed}
              buttonStyles={styles.bare}
              onPress={() => withCaret(() => setIsRevealed(!isRevealed))}
            />
          )}
          {showClearButton && shown !== '' && (
            <ClearInputButton
              onClear={clear}
              clearTestID={clearTestID}
              clearButtonColor={clearButtonColor}
              buttonStyles={styles.flat}
            />
          )}
          {enableBioAuth && shown === '' && <BioAuthButton onPress={onBioAuthPress} />}
          {showDropDown && <DropDownButton onPress={onDropDownPress} testID="drop-down" />}
        </View>
      </View>
    );
    // The wrapper makes the icon and the gaps in the row open the drop-down as well, not just the
    // button and the input.
    return showDropDown ? (
      <TouchableWithoutFeedback onPress={onDropDownPress}>{row}</TouchableWithoutFeedback>
    ) : (
      row
    );
  },
);

// `outlineStyle` removes the browser's frame, since the line or frame around the field already shows the focus. `fieldSizing`
// lets a field of several lines grow with its text.
const inBrowser = { outlineStyle: 'none', minWidth: 0, fieldSizing: 'content' } as const;

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    flexGrow: platformSelect({ mobile: 0, web: 1 }),
  },
  input: {
    flex: 1,
    fontFamily: FontFamily.default,
    fontSize: appSelect({ lumo: normalizedFontSize(16), enterprise: 16 }),
    fontStyle: 'normal',
    fontWeight: FontWeight.W_400,
    color: LEGACY_COLORS.textColor,
    paddingTop: SPACING.meager,
    ...platformSelect<object>({ web: inBrowser, mobile: {} }),
  },
  accessories: { flexDirection: 'row', justifyContent: 'flex-end', alignItems: 'center' },
  bare: { paddingVertical: 0, paddingHorizontal: 0 },
  flat: { paddingVertical: 0 },
});

export default KvoTextInput;
