import { SPACING } from '@korrin/domain/constants';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { DeleteButton } from './DeleteButton';

interface EditableRowProps {
  isEditing: boolean;
  onDelete: () => void;
  children: ReactNode;
}

/** A list row with a delete button in edit mode. The button is beside the row, because the row can be a button itself. */
export const EditableRow = ({ isEditing, onDelete, children }: EditableRowProps) => (
  <View style={styles.row}>
    {isEditing && (
      <View style={styles.button}>
        <DeleteButton show onPress={onDelete} />
      </View>
    )}
    <View style={styles.content}>{children}</View>
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  button: { marginLeft: SPACING.default, marginRight: -SPACING.default },
  content: { flex: 1 },
});
