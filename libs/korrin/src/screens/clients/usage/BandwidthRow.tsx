import { EditableRow } from '@korrin/components/EditableRow';
import { ListRow } from '@korrin/components/ListRow';
import { SPACING } from '@korrin/domain/constants';
import { StyleSheet } from 'react-native';

interface BandwidthRowProps {
  title: string;
  subtitle: string;
  /** `undefined` for a limit that this app can't edit. */
  onPress?: () => void;
  /** True while rows can be deleted. */
  isEditing: boolean;
  onDelete: () => void;
}

/** One limit: what it is for, and how high it is. */
export const BandwidthRow = ({ title, subtitle, onPress, ...editing }: BandwidthRowProps) => (
  <EditableRow {...editing}>
    <ListRow subtitle1={subtitle} onPress={onPress} leftStyle={styles.left} rowStyles={styles.row}>
      {title}
    </ListRow>
  </EditableRow>
);

const styles = StyleSheet.create({
  left: { width: '100%' },
  row: { paddingHorizontal: SPACING.default },
});
