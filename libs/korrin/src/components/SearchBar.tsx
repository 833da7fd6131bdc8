/*
 * Draws a search field that holds its own text. `defaultValue` only fills the first state, so a
 * later change of that prop doesn't alter the field. Typing and clearing both run through
 * `change`, which updates the field at once and restarts the timer that reports to the parent. The
 * parent therefore lags behind the field until the user pauses.
 */
import { useTheme } from '@korrin/design/legacyThemeHooks';
import { CHANGE_TEXT_TIME_SPACER, SPACING } from '@korrin/domain/constants';
import { I18n } from '@korrin/i18n/translator';
import { platformSelect } from '@korrin/platform/build';
import { BASE_PALETTE } from '@korrin/tokens/palettes';
import { useEffect, useMemo, useRef, useState } from 'react';
import { StyleSheet, TextInput, type TextInputProps, type TextStyle, View } from 'react-native';
import {
  BOTTOM_BORDER,
  CLEAR_ICON_PADDING,
  CLEAR_ICON_SIZE,
  SEARCH_BAR_ICON_SIZE,
  SearchBarTheme,
  searchBarColors,
} from './searchBarStyles';
import { TavrinIcon } from './TavrinIcon';
import { FONT_SIZES, FontFamily } from './typography';

/**
 * The omitted props are those that the component controls itself. The others go on to the
 * `TextInput`, where the ones set after the spread can't be overridden.
 */
export interface SearchBarProps extends Omit<TextInputProps, 'value' | 'onChangeText' | 'style'> {
  /** The initial text. */
  defaultValue?: string;
  /** Called with the initial text at once, and with each later text after a pause in typing. */
  onChangeText?: (text: string) => void;
  /**
   * Called at the press itself, before the empty text reaches `onChangeText`, which comes after
   * the usual pause.
   */
  onClear?: () => void;
  searchBarTheme?: SearchBarTheme;
  withSearchBarBorder?: boolean;
  /**
   * Comes last in both style lists, so it removes the fill of the outer box and of the field's
   * box.
   */
  transparentBackground?: boolean;
  /** Makes the field read-only. */
  disabled?: boolean;
}

/**
 * Each call of the returned function cancels the one still waiting, so only the last text is
 * reported. If "a" and then "ab" are typed within the pause, `report` gets just "ab". The timer
 * lives in the closure, so the same returned function must be kept between renders for this to
 * work.
 */
const reportAfterPause = (report: SearchBarProps['onChangeText']) => {
  let timer: ReturnType<typeof setTimeout>;
  return (text: string) => {
    clearTimeout(timer);
    timer = setTimeout(() => report?.(text), CHANGE_TEXT_TIME_SPACER);
  };
};

/** Shows what is typed at once, but passes it to `onChangeText` only when the user pauses. */
export const SearchBar = ({
  defaultValue = '',
  onChangeText,
  onClear,
  placeholder = I18n.t('SEARCH_BAR.DEFAULTS.SEARCH_PLACEHOLDER'),
  searchBarTheme = SearchBarTheme.light,
  withSearchBarBorder = false,
  transparentBackground = false,
  disabled = false,
  ...fieldProps
}: SearchBarProps) => {
  const [value, setValue] = useState(defaultValue);
  const field = useRef<TextInput>(null);
  const colors = searchBarColors(useTheme(), searchBarTheme);
  // Each handler has its own timer. A text that is waiting still goes to the handler for which it was typed.
  const reportLater = useMemo(() => reportAfterPause(onChangeText), [onChangeText]);

  // Holds the handler and text of the first render, so the effect can do without dependencies and
  // a new handler doesn't get the initial text again.
  const atStart = useRef(() => onChangeText?.(defaultValue));
  useEffect(() => {
    // Without the braces, React would call what the handler returns as a clean-up function.
    atStart.current();
  }, []);

  const change = (text: string) => {
    setValue(text);
    reportLater(text);
  };
  // Going through `change` also cancels a typed text that is still waiting, which would otherwise
  // be reported after the clearing. The focus is put back into the field because the pressed icon
  // vanishes as soon as the text is empty.
  const clear = () => {
    change('');
    onClear?.();
    field.current?.focus();
  };
  const background = transparentBackground && styles.transparent;
  return (
    <View
      style={[
        styles.container,
        withSearchBarBorder ? [BOTTOM_BORDER, colors.withBottomBorder] : colors.searchBarContainer,
        background,
      ]}
    >
      <View style={[styles.inputContainer, colors.searchBarInputContainer, background]}>
        <TavrinIcon name="search" size={SEARCH_BAR_ICON_SIZE} color={colors.searchIcon?.color} />
        <TextInput
          accessibilityLabel={placeholder}
          inputMode="search"
          returnKeyType="search"
          autoCapitalize="none"
          autoCorrect={false}
          underlineColorAndroid="transparent"
          {...fieldProps}
          ref={field}
          readOnly={disabled}
          placeholder={placeholder}
          placeholderTextColor={colors.placeholderText?.color}
          value={value}
          onChangeText={change}
          style={[styles.input, colors.searchBarInput]}
        />
        {value !== '' && (
          <TavrinIcon
            isInField
            name="close"
            size={CLEAR_ICON_SIZE}
            color={colors.searchBarClearIcon?.color}
            containerStyle={[styles.clear, { backgroundColor: colors.searchBarClearIcon?.backgroundColor }]}
            testID="search-bar-clear"
            onPress={clear}
            hitSlop={SPACING.small}
            accessibilityLabel={I18n.t('RESET')}
          />
        )}
      </View>
    </View>
  );
};

/**
 * `minWidth: 0` lets the input shrink in the browser, so that the icons keep their place in a
 * narrow row. The browser's own focus outline is turned off there.
 */
const styles = StyleSheet.create({
  container: { padding: SPACING.small },
  inputContainer: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 40,
    paddingHorizontal: SPACING.small,
    gap: SPACING.small,
    borderRadius: SPACING.small,
  },
  input: {
    flex: 1,
    minWidth: 0,
    paddingVertical: 0,
    fontFamily: FontFamily.default,
    fontSize: FONT_SIZES.default,
    ...platformSelect<TextStyle>({ web: { outlineWidth: 0 }, mobile: {} }),
  },
  clear: { borderRadius: 10, overflow: 'hidden', padding: CLEAR_ICON_PADDING },
  transparent: { backgroundColor: BASE_PALETTE.transparent },
});

export default SearchBar;
