/*
 * Lists the VLANs of the current network and leads from a pressed row to the `LocalAddressing`
 * screen. The chosen id travels through the store and not as a navigation parameter. One query
 * feeds the rows, the table's reading state and its refresh control, so a reload shows up in all
 * three.
 */
import { useVlans, type Vlan } from '@korrin/api/resources/vlans';
import { FullScreenContainerView } from '@korrin/components/containers';
import { KvoTable } from '@korrin/components/KvoTable';
import { useScreenNavigation } from '@korrin/components/navigation';
import { SimpleDisclosureRow } from '@korrin/components/SimpleDisclosureRow';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useActions } from '@korrin/store/actions/index';
import { useCurrentNetworkId } from '@korrin/store/session';

const t = makeTranslator({ scope: 'SUBNETS_VLANS' });

interface VlansListRowProps {
  vlan: Pick<Vlan, 'id' | 'name' | 'subnet'>;
  onPressRow: () => void;
}

const VlansListRow = ({ vlan: { id, name, subnet }, onPressRow }: VlansListRowProps) => (
  <SimpleDisclosureRow subtitle={[subnet, t('SUBTITLE2', { vlanId: id })]} onPress={onPressRow}>
    {name}
  </SimpleDisclosureRow>
);

/** Lets the user choose the wired network whose addresses to see. */
const VlansListScreen = () => {
  const navigation = useScreenNavigation();
  const { setSelectedVlanId } = useActions();
  const query = useVlans({ networkId: useCurrentNetworkId() });
  // The id is stored before the navigation, so that the next screen finds the new choice when it
  // first renders. The other way round, it could start with the VLAN that was selected before.
  const open = (id: number) => {
    setSelectedVlanId(id);
    navigation.navigate('LocalAddressing');
  };
  return (
    <FullScreenContainerView>
      <KvoTable
        data={query.data ?? []}
        reading={query}
        hasSeparators
        refreshing={query.isFetching}
        onRefresh={query.refetch}
        keyExtractor={({ id }) => String(id)}
        renderRow={(vlan) => <VlansListRow vlan={vlan} onPressRow={() => open(vlan.id)} />}
      />
    </FullScreenContainerView>
  );
};

export default VlansListScreen;
