/*
 * Shows a search field with a magnifying glass, a focus ring and a button that empties it.
 * `SearchBar` tracks the focus through `useFieldFocus` and hands it to `SearchBarInternal`, which
 * does the drawing and takes `focused` as a plain prop. Typing and the clear button both go
 * through the handler from `useFieldText`.
 */
import type { Ref } from 'react';
import { TextInput, type TextInputProps, View } from 'react-native';
import { ClearButton } from './ClearButton';
import { withAlpha } from './colors';
import { useFieldFocus, useFieldText } from './fieldFocus';
import { Icon } from './Icon';
import { fieldStyle } from './Input';
import { useTheme } from './theme';

export interface SearchBarProps extends Omit<TextInputProps, 'editable' | 'style'> {
  ref?: Ref<TextInput>;
  showClear?: boolean;
  disabled?: boolean;
}

/**
 * The clear button needs a non-empty `value` and an `onChangeText` from the caller, so a field
 * without a controlled value doesn't show it. It also disappears when the field loses the focus.
 */
export const SearchBarInternal = ({
  focused,
  placeholder = 'Search',
  value,
  onChangeText,
  showClear = true,
  disabled = false,
  ...others
}: SearchBarProps & { focused: boolean }) => {
  const theme = useTheme();
  const { control, transparent } = theme.color;
  // Spread after the caller's props on the input, so that what it returns wins over them.
  const field = useFieldText(value, onChangeText);
  // The ring is a border whose width stays the same and whose colour turns transparent, so the
  // layout doesn't jump when the focus changes.
  const ring = focused && !disabled ? withAlpha(control.bg.strong.base, 0.25) : transparent;
  // Without focus, the inner border takes this colour, too, and so blends into the background.
  const fill = disabled ? control.bg.disabled : control.bg.focus;
  return (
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
          gap: 5,
          paddingHorizontal: 5,
          borderWidth: theme.SizeInputBorderStroke,
          borderRadius: theme.SizeInputBorderRadius,
          borderColor: focused && !disabled ? control.border.active : fill,
          backgroundColor: fill,
          // Adds a visible edge, because the background is nearly the same as that of the page.
          ...(!focused && { boxShadow: `0 0 0 1px ${theme.color.default.border.medium.base}` }),
        }}
      >
        <Icon name="MagnifyingGlass" color="control.icon.weak.base" />
        <TextInput
          aria-label={placeholder}
          {...others}
          role="searchbox"
          placeholder={placeholder}
          {...field}
          editable={!disabled}
          placeholderTextColor={theme.color.default.text.weak.base}
          style={fieldStyle(theme)}
        />
        {showClear && value && onChangeText && focused && !disabled ? (
          <ClearButton onPress={() => field.onChangeText('')} />
        ) : null}
      </View>
    </View>
  );
};

/**
 * Takes out the caller's focus handlers and passes them to the hook, instead of letting them go
 * straight to the input.
 */
export const SearchBar = ({ onFocus, onBlur, ...others }: SearchBarProps) => (
  <SearchBarInternal {...others} {...useFieldFocus({ onFocus, onBlur })} />
);
