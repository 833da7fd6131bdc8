/*
 * Stacks an optional title, a control and an optional footer in one column. Both texts go through
 * one small helper, so they share their style and spacing.
 */
import { SPACING } from '@korrin/domain/constants';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { KvoText } from './KvoText';

interface FormItemProps {
  title?: string;
  footer?: string;
  children?: ReactNode;
  testID?: string;
}

/**
 * An absent or empty text draws nothing, so its top margin takes up no space either.
 */
const Line = ({ text }: { text?: string }) =>
  text ? (
    <KvoText textStyle="smallSecondary" screenStyles={styles.line}>
      {text}
    </KvoText>
  ) : null;

/** A control with its title above it and a footer text below it. */
export const FormItem = ({ title, footer, children, testID }: FormItemProps) => (
  <View style={styles.column} testID={testID}>
    <Line text={title} />
    {children}
    <Line text={footer} />
  </View>
);

const styles = StyleSheet.create({
  column: { marginVertical: SPACING.small },
  line: { marginTop: SPACING.small },
});

export default FormItem;
