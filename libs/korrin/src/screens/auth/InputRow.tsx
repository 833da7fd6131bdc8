/*
 * Lays out a label and a text input side by side in a list row. A label given as a string is
 * wrapped in `KvoText` and also names the input for screen readers, while any other content is
 * drawn as it is and gives no such name. Autocapitalization and autocorrection are off unless the
 * caller asks for them.
 */
import { KvoText } from '@korrin/components/KvoText';
import { KvoTextInput } from '@korrin/components/KvoTextInput';
import { ListRow } from '@korrin/components/ListRow';
import { SPACING } from '@korrin/domain/constants';
import { isString } from '@korrin/domain/guards';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextInputProps, View, type ViewStyle } from 'react-native';

/**
 * Only the input props listed here are accepted. Those without a default in the component are
 * passed on to the input unchanged.
 */
interface InputRowProps
  extends Pick<
    TextInputProps,
    | 'onChangeText'
    | 'placeholder'
    | 'keyboardType'
    | 'autoCapitalize'
    | 'autoCorrect'
    | 'autoComplete'
    | 'autoFocus'
    | 'textContentType'
    | 'returnKeyType'
    | 'onSubmitEditing'
    | 'multiline'
    | 'secureTextEntry'
    | 'onFocus'
    | 'testID'
  > {
  /** The label. */
  children?: ReactNode;
  value?: string;
  subtitle?: string;
  /**
   * Applied after the row's own style, so it can replace the width of 30%. The other side should
   * then change too, for example to 60% beside 40%.
   */
  leftStyle?: StyleProp<ViewStyle>;
  rightStyle?: StyleProp<ViewStyle>;
}

/** A row with its label on the left and the field on the right. */
export const InputRow = ({
  children,
  subtitle,
  placeholder = '',
  autoCapitalize = 'none',
  autoCorrect = false,
  leftStyle,
  rightStyle,
  ...inputProps
}: InputRowProps) => (
  <ListRow
    rowStyles={styles.row}
    leftStyle={[styles.left, leftStyle]}
    rightStyle={[styles.right, rightStyle]}
    subtitle1={subtitle}
    accessory={
      <View style={styles.field}>
        <KvoTextInput
          {...inputProps}
          accessibilityLabel={isString(children) ? children : undefined}
          placeholder={placeholder}
          autoCapitalize={autoCapitalize}
          autoCorrect={autoCorrect}
        />
      </View>
    }
  >
    {isString(children) ? <KvoText>{children}</KvoText> : children}
  </ListRow>
);

/**
 * The two widths add up to the full row, which is why the right side sets its left margin to 0.
 */
const styles = StyleSheet.create({
  row: { paddingVertical: SPACING.small, paddingHorizontal: SPACING.default },
  // Aligns the label with the text in the field, which is a little lower.
  left: { width: '30%', flexGrow: 0, paddingTop: SPACING.meager },
  right: { width: '70%', marginLeft: 0 },
  field: { flex: 1 },
});

export default InputRow;
