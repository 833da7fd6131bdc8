/*
 * Renders a text field for texts or numbers, with a label, helper text, error mark and clear
 * button. Input tracks the focus and hands it to InputInternal, which draws the field. Typed text
 * is remembered first and then reported to the parent, converted if the value is a number. On the
 * next render the new value decides whether the remembered text or the value itself is shown.
 */
import { TEXT_FONTS } from '@korrin/tokens/fonts';
import type { QuellonTheme } from '@korrin/tokens/themes';
import { type ReactNode, type Ref, useId, useState } from 'react';
import { TextInput, type TextInputProps, View } from 'react-native';
import { ClearButton } from './ClearButton';
import { withAlpha } from './colors';
import { useFieldFocus, useFieldText } from './fieldFocus';
import { Alert } from './Status';
import { Text } from './Text';
import { useTheme } from './theme';

type InputValue = string | number;

interface InputLook
  extends Omit<TextInputProps, 'value' | 'defaultValue' | 'onChangeText' | 'editable' | 'style'> {
  /** The id of the element that shows the field's error. */
  errorId?: string;
  ref?: Ref<TextInput>;
  label?: string;
  helperText?: string;
  errored?: boolean;
  disabled?: boolean;
  height?: number;
  maxHeight?: number;
  rightAccessory?: ReactNode;
  showClear?: boolean;
}

/**
 * Value ties the type of the value to that of the handler, so a field with a number value has a
 * handler that takes numbers.
 */
export interface InputProps<Value extends InputValue> extends InputLook {
  value?: Value | null;
  defaultValue?: Value;
  onChangeText?: (value: Value) => void;
}

interface InputInternalProps extends InputLook {
  focused: boolean;
  value?: InputValue | null;
  defaultValue?: InputValue;
  // Declared as a method, so that TypeScript accepts handlers for texts as well as for numbers.
  onChangeText?(value: InputValue): void;
}

/**
 * Null and undefined both become undefined, while 0 becomes "0".
 */
const asText = (value: InputValue | null | undefined) => value?.toString();

/**
 * Returns the text that a field shows. A number is shown as it was typed while its value is the same: "1." on the way to "1.5".
 */
const useShownText = (value: InputValue | null | undefined) => {
  const [typed, setTyped] = useState<string>();
  const [lastValue, setLastValue] = useState(value);
  // Object.is makes NaN equal to itself, so a lone "-" stays visible while the value is NaN. An
  // emptied number field stays empty too, because Number('') is 0 and matches the reported 0.
  const isTyped = typed !== undefined && Object.is(Number(typed), value);
  // Setting state during rendering makes React render again at once. Storing the new value ends
  // the repetition, as the comparison then succeeds. Object.is is needed here too, since NaN !==
  // NaN would repeat without end.
  if (!Object.is(value, lastValue)) {
    setLastValue(value);
    // If the value was changed from outside, forget the typed text. It must not come back when the value later returns to that
    // number.
    if (!isTyped) setTyped(undefined);
  }
  // Text values are shown as the parent gives them, and the remembered text is not used.
  if (typeof value !== 'number') return { text: asText(value), setTyped };
  if (isTyped) return { text: typed, setTyped };
  // Reached when the number did not come from typing. If the text was "1." and the parent sets 7,
  // "7" is shown. NaN gives an empty field.
  return { text: Number.isNaN(value) ? '' : asText(value), setTyped };
};

/**
 * Colour of the soft outer ring. Disabled comes before errored, and errored before focused. The
 * ring's width is fixed, so turning transparent does not move the field.
 */
const ringColor = (theme: QuellonTheme, { disabled, errored, focused }: Partial<InputInternalProps>) => {
  const { control, negative, transparent } = theme.color;
  if (disabled) return transparent;
  if (errored) return withAlpha(negative.border.base, 0.25);
  return focused ? withAlpha(control.bg.strong.base, 0.25) : transparent;
};

/**
 * Colour of the inner frame, decided in the same order as the ring, so that both show the same
 * state.
 */
const frameColor = (theme: QuellonTheme, { disabled, errored, focused }: Partial<InputInternalProps>) => {
  const { control, negative } = theme.color;
  if (disabled) return control.border.disabled;
  if (errored) return negative.border.base;
  return focused ? control.border.active : control.border.base;
};

export const InputInternal = ({
  focused,
  label,
  helperText,
  errored = false,
  disabled = false,
  height,
  maxHeight,
  rightAccessory,
  multiline = false,
  showClear = true,
  value,
  defaultValue,
  onChangeText,
  errorId,
  ...others
}: InputInternalProps) => {
  const theme = useTheme();
  const helperId = useId();
  const { text, setTyped } = useShownText(value);
  const ring = ringColor(theme, { disabled, errored, focused });
  // Number values get no clear button. The value is compared with '' instead of being used as a
  // condition itself, because an empty string would end up as a bare text child of the View.
  const canClear =
    showClear &&
    typeof value === 'string' &&
    value !== '' &&
    onChangeText &&
    !multiline &&
    focused &&
    !disabled;
  // The text must be remembered along with the report: without it, typing "1." would report 1 and
  // the field would drop the point.
  const change = (next: string) => {
    setTyped(next);
    // The type of the current value decides. Typing 4 after 3 reports the number 34 for a numeric
    // value and the text "34" otherwise.
    onChangeText?.(typeof value === 'number' ? Number(next) : next);
  };
  // The clear button calls the handler of this result with an empty text, so clearing takes the
  // same path as typing.
  const field = useFieldText(text, change);
  // The caller's props come after aria-label and the hint and can replace them, but not the
  // field's text, editable or style. The description joins the ids of the error and the helper
  // text, and is undefined when there is neither, so no empty attribute is set.
  return (
    <View style={{ width: '100%' }}>
      {label ? (
        <View style={{ marginBottom: 2, marginLeft: 6 }}>
          <Text size="p3" weight="semiBold">
            {label}
          </Text>
        </View>
      ) : null}
      <View
        style={{
          borderWidth: theme.SizeInputBorderStroke,
          borderRadius: 8,
          borderColor: ring,
          backgroundColor: ring,
        }}
      >
        <View
          style={{
            flexDirection: 'row',
            alignItems: 'center',
            borderWidth: theme.SizeInputBorderStroke,
            borderRadius: theme.SizeInputBorderRadius,
            borderColor: frameColor(theme, { disabled, errored, focused }),
            backgroundColor: disabled
              ? theme.color.control.bg.weak.disabled
              : theme.color.control.bg.weak.base,
          }}
        >
          <TextInput
            aria-label={label}
            accessibilityHint={helperText}
            {...others}
            multiline={multiline}
            {...field}
            {...(errored && { 'aria-invalid': true })}
            {...{
              'aria-describedby': [errorId, helperText && helperId].filter(Boolean).join(' ') || undefined,
            }}
            defaultValue={asText(defaultValue)}
            editable={!disabled}
            placeholderTextColor={theme.color.default.text.weak.base}
            style={[
              fieldStyle(theme),
              { height, maxHeight: maxHeight ?? 250, paddingHorizontal: theme.SizeInputPaddingHorizMd },
              multiline && { paddingTop: 12, textAlignVertical: 'top' },
            ]}
          />
          {canClear && (
            <View style={accessoryCell}>
              <ClearButton onPress={() => field.onChangeText('')} />
            </View>
          )}
          {rightAccessory ? <View style={accessoryCell}>{rightAccessory}</View> : null}
          {errored && (
            <View style={accessoryCell}>
              <Alert status="negative" size={15} />
            </View>
          )}
        </View>
      </View>
      {helperText ? (
        <View id={helperId} style={{ marginTop: 2, marginLeft: 6 }}>
          <Text color="light">{helperText}</Text>
        </View>
      ) : null}
    </View>
  );
};

/**
 * Declared below the component that uses it, which works because it is read during rendering,
 * after the module has loaded.
 */
const accessoryCell = { marginRight: 5 };

/** The frame around a field shows the focus, so the browser's own outline is left out. */
export const fieldStyle = (theme: QuellonTheme) =>
  ({
    flex: 1,
    minWidth: 0,
    minHeight: 42,
    fontFamily: TEXT_FONTS.text,
    fontSize: theme.SizeFontXs,
    color: theme.color.default.text.base,
    outlineStyle: 'solid',
    outlineWidth: 0,
  }) as const;

/**
 * The focus result is spread last, so its props take precedence over those from the caller.
 */
export const Input = <Value extends InputValue = string>({
  onFocus,
  onBlur,
  ...others
}: InputProps<Value>) => <InputInternal {...others} {...useFieldFocus({ onFocus, onBlur })} />;
