/*
 * Puts a title and a description above the fields of one part of a form; the header's horizontal
 * margin is zero because the forms that use it set a margin of their own.
 */
import { DefaultHeader } from '@korrin/components/DefaultHeader';
import { SPACING } from '@korrin/domain/constants';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

interface FormSectionProps {
  title: string;
  description: string;
  children?: ReactNode;
}

export const FormSection = ({ title, description, children }: FormSectionProps) => (
  <View style={styles.section}>
    <DefaultHeader title={title} description={description} style={styles.header} />
    {children}
  </View>
);

const styles = StyleSheet.create({
  section: { marginBottom: SPACING.default },
  header: { marginHorizontal: 0 },
});
