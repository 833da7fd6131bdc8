/*
 * A numeric input for one-time codes that refuses a change which would make the code too long. The
 * owner holds the text, so a refused change leaves the field at its previous value.
 */
import { KvoTextInput } from '@korrin/components/KvoTextInput';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { KEYBOARD_TYPE, SPACING } from '@korrin/domain/constants';
import { removeSpaces } from '@korrin/domain/units';
import { StyleSheet } from 'react-native';

/**
 * Counted without spaces, so "123 456" fits although it has seven characters.
 */
const CODE_LENGTH = 6;

/** Spaces don't count, because authenticator apps show their codes as "123 456". */
export const fitsCode = (text: string): boolean => removeSpaces(text).length <= CODE_LENGTH;

interface CodeFieldProps {
  value: string;
  /**
   * Receives the text as typed, spaces included, so the owner has to remove them before using the
   * code.
   */
  onChangeText: (text: string) => void;
  placeholder: string;
  onSubmitEditing?: () => void;
}

/** A centred field for a six-digit code. It ignores longer texts. */
export const CodeField = ({ value, onChangeText, placeholder, onSubmitEditing }: CodeFieldProps) => {
  const { border } = useThemeColors();
  return (
    <KvoTextInput
      value={value}
      onChangeText={(text) => {
        // A text that is too long is dropped whole and not cut: after "123 456", typing a 7
        // changes nothing. Only the length is checked, so letters get through.
        if (fitsCode(text)) onChangeText(text);
      }}
      placeholder={placeholder}
      accessibilityLabel={placeholder}
      keyboardType={KEYBOARD_TYPE.numeric}
      autoComplete="one-time-code"
      autoFocus
      onSubmitEditing={onSubmitEditing}
      screenStyles={[styles.field, { borderColor: border.borderColor }]}
      textStyle={styles.text}
      testID="CODE_FIELD"
    />
  );
};

const styles = StyleSheet.create({
  field: {
    alignSelf: 'center',
    width: 240,
    flexGrow: 0,
    marginTop: SPACING.default,
    paddingVertical: SPACING.small,
    borderBottomWidth: 1,
  },
  text: { textAlign: 'center' },
});
