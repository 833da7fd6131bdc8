import { useOrgNetworks } from '@korrin/api/resources/organizations';
import { List } from '@korrin/design/List';
import { Screen } from '@korrin/design/Screen';
import { useCurrentOrganizationId } from '@korrin/store/session';

interface NetworkPickerProps {
  label: string;
  emptyTitle: string;
  onSelect: (networkId: string) => void;
}

/** A screen that chooses one of the organisation's networks, and leaves the current one as it is. */
export const NetworkPicker = ({ label, emptyTitle, onSelect }: NetworkPickerProps) => {
  const { data, isLoading } = useOrgNetworks({ organizationId: useCurrentOrganizationId() });
  return (
    <Screen.View>
      <List.FlashList
        label={label}
        data={data}
        loading={isLoading}
        getItemData={({ id, name }) => ({ title: name, onPress: () => onSelect(id) })}
        emptyState={{ title: emptyTitle }}
      />
    </Screen.View>
  );
};
