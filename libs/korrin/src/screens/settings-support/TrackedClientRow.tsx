/*
 * Draws a followed client with a status icon, or with a delete button in its place while the list
 * is being edited.
 */
import { DeleteButton } from '@korrin/components/DeleteButton';
import { SimpleDisclosureRow } from '@korrin/components/SimpleDisclosureRow';
import { StatusIcon } from '@korrin/components/StatusIcon';
import { LumoStatus } from '@korrin/domain/enums';

interface TrackedClientRowProps {
  name?: string;
  subtitle: string;
  isOnline: boolean;
  /** Stops following the client. */
  onPress: () => void;
  isEditMode: boolean;
}

export const TrackedClientRow = ({
  name,
  subtitle,
  isOnline,
  onPress,
  isEditMode,
}: TrackedClientRowProps) => {
  // A client without a name, or with an empty one, gets no row at all, so it can't be removed by
  // hand either.
  if (!name) return null;
  return (
    <SimpleDisclosureRow
      subtitle={subtitle}
      icon={!isEditMode && <StatusIcon status={isOnline ? LumoStatus.good : LumoStatus.offline} />}
      deleteIcon={isEditMode && <DeleteButton show onPress={onPress} />}
    >
      {name}
    </SimpleDisclosureRow>
  );
};
