import { SPACING } from '@korrin/domain/constants';
import { StyleSheet } from 'react-native';

/** What the screens that ask for a code have in common. */
export const codeScreenStyles = StyleSheet.create({
  content: { flexGrow: 1, width: '100%', maxWidth: 560, alignSelf: 'center' },
  description: { margin: SPACING.default },
  footer: {
    width: '100%',
    maxWidth: 560,
    alignSelf: 'center',
    paddingHorizontal: SPACING.default,
    paddingVertical: SPACING.small,
  },
  centered: { textAlign: 'center' },
  buttons: { marginHorizontal: SPACING.default, marginTop: SPACING.default },
});
