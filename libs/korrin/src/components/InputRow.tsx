/*
 * Draws a labelled field with a line below it that changes colour with the focus. The component
 * fills in defaults and handles the label, spacing and focus itself, and the other props,
 * including `value`, go to `KvoTextInput` unchanged. The caller holds the value, and local state
 * only knows whether the field has the focus. `loginStyle` and `editable` each adjust several
 * parts of the row at once.
 */
import { useThemeMode } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { isString } from '@korrin/domain/guards';
import { platformSelect } from '@korrin/platform/build';
import { sizeSelect } from '@korrin/tokens/legacyTheme';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { memo, type ReactNode, type Ref, useState } from 'react';
import { type StyleProp, StyleSheet, type TextInputProps, View, type ViewStyle } from 'react-native';
import { ContextHelp } from './ContextHelp';
import type { Features } from './contextHelpTopics';
import { KvoText } from './KvoText';
import { KvoTextInput, type KvoTextInputHandle } from './KvoTextInput';

export interface InputRowProps
  extends Pick<
    TextInputProps,
    | 'onChangeText'
    | 'placeholder'
    | 'secureTextEntry'
    | 'multiline'
    | 'keyboardType'
    | 'autoCapitalize'
    | 'autoCorrect'
    | 'autoComplete'
    | 'textContentType'
    | 'maxLength'
    | 'returnKeyType'
    | 'enablesReturnKeyAutomatically'
    | 'onSubmitEditing'
    | 'submitBehavior'
    | 'editable'
    | 'testID'
  > {
  /** The label: a text, or an element that is drawn as it is. */
  children?: ReactNode;
  description?: string;
  /**
   * Puts a `ContextHelp` for this topic on the same line as the label.
   */
  context?: keyof typeof Features;
  value?: string | null;
  revealable?: boolean;
  /**
   * Has an effect only with `multiline`. Longer text then scrolls inside the field.
   */
  multilineMaxHeight?: number;
  /**
   * This and `onBioAuthPress` aren't used by the row itself. They reach `KvoTextInput` with the
   * remaining props.
   */
  enableBioAuth?: boolean;
  onBioAuthPress?: () => void;
  /** For the sign-in screens: not indented, and closer together on a small phone. */
  loginStyle?: boolean;
  /**
   * Called without the event, unlike the handler of the same name in React Native. That's why
   * neither it nor `onBlur` is among the props picked from `TextInputProps`.
   */
  onFocus?: () => void;
  onBlur?: () => void;
  clearTestID?: string;
  containerStyles?: StyleProp<ViewStyle>;
  /**
   * Goes straight to the inner field, so the caller gets its handle and can focus it.
   */
  ref?: Ref<KvoTextInputHandle>;
}

/** A field with a label above it and a line below it. */
export const InputRow = memo(
  ({
    children,
    description,
    context,
    placeholder = '',
    multiline = false,
    multilineMaxHeight = 200,
    secureTextEntry = false,
    revealable = false,
    keyboardType = 'default',
    autoCapitalize = 'none',
    autoCorrect = false,
    enablesReturnKeyAutomatically = false,
    editable = true,
    loginStyle = false,
    onFocus,
    onBlur,
    containerStyles,
    ref,
    ...inputProps
  }: InputRowProps) => {
    const [isFocused, setIsFocused] = useState(false);
    const isDark = useThemeMode() === 'dark';
    // Shared by a text label, the description and the input area, so that their left edges line
    // up. A label passed as an element has to bring its own margin.
    const indentation = loginStyle ? 0 : SPACING.default;
    const indented = { marginHorizontal: indentation };
    // `containerStyles` comes after this margin and can replace it.
    const marginTop = loginStyle
      ? sizeSelect({ small: SPACING.small, default: SPACING.large })
      : SPACING.large;

    // A text label also becomes the field's accessibility label. An element can't serve as one, so
    // the field then has none from here. Without `children`, no label is drawn.
    const label = isString(children) ? (
      <KvoText textStyle="small" screenStyles={[!isDark && styles.label, indented]}>
        {children}
      </KvoText>
    ) : (
      children
    );
    // `inputProps` is spread first, so the values set after it win. A field that isn't `editable`
    // is dimmed and loses its clear button, since its text mustn't change.
    return (
      <View style={[{ marginTop }, containerStyles]}>
        <View style={styles.labelBlock}>
          {context ? (
            <View style={styles.labelWithHelp}>
              {label}
              <ContextHelp context={context} />
            </View>
          ) : (
            label
          )}
          {description && (
            <KvoText textStyle="smallSecondary" screenStyles={indented}>
              {description}
            </KvoText>
          )}
        </View>
        <View style={[styles.inputArea, indented, isFocused && styles.focused]}>
          <KvoTextInput
            {...inputProps}
            ref={ref}
            accessibilityLabel={isString(children) ? children : undefined}
            placeholder={placeholder}
            multiline={multiline}
            secureTextEntry={secureTextEntry}
            revealable={revealable}
            keyboardType={keyboardType}
            autoCapitalize={autoCapitalize}
            autoCorrect={autoCorrect}
            enablesReturnKeyAutomatically={enablesReturnKeyAutomatically}
            editable={editable}
            showClearButton={editable}
            underlineColorAndroid="transparent"
            textStyle={[
              styles.input,
              !editable && styles.notEditable,
              multiline && { maxHeight: multilineMaxHeight },
            ]}
            screenStyles={styles.growing}
            onFocus={() => {
              // The row's own state changes first, then the caller is told. Both handlers are
              // needed, or the line would keep the colour of the wrong state.
              setIsFocused(true);
              onFocus?.();
            }}
            onBlur={() => {
              setIsFocused(false);
              onBlur?.();
            }}
          />
        </View>
      </View>
    );
  },
);

/**
 * The line belongs to the wrapper, not to the input, so it runs below the whole field. On iOS, the
 * negative vertical margin offsets height that the help would add to the label's line. The input
 * has no padding of its own except above and below on the web.
 */
const styles = StyleSheet.create({
  labelBlock: { marginTop: SPACING.small, marginBottom: SPACING.tiny },
  // Only for light themes: this colour is too faint on a dark page.
  label: { color: LEGACY_COLORS.formFieldLabel },
  labelWithHelp: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    alignItems: 'center',
    ...platformSelect<ViewStyle>({
      ios: { marginRight: SPACING.small, marginVertical: -SPACING.small },
      android: { marginRight: SPACING.default },
      web: { marginRight: SPACING.default },
    }),
  },
  inputArea: {
    flexDirection: 'row',
    borderBottomWidth: 1,
    borderBottomColor: LEGACY_COLORS.inactiveInputUnderline,
  },
  focused: { borderBottomColor: LEGACY_COLORS.activeInputUnderline },
  growing: { flex: 1 },
  input: {
    padding: 0,
    ...platformSelect<ViewStyle>({ web: { paddingVertical: SPACING.meager }, mobile: {} }),
  },
  notEditable: { opacity: 0.5 },
});

export default InputRow;
