/*
 * Shows two lists taken from one VLAN: its reserved ranges and its fixed addresses by client.
 * There is no draft, so each change is sent at once, as a function that turns the VLAN it is given
 * into the new one. Deletions from both lists run through one task, whose pending state is shown
 * together with the loading of the query. Additions happen on other screens: ranges on their own
 * editor, clients on a screen that gets a save callback from here.
 */
import type { FixedIpAssignments, ReservedIpRange } from '@korrin/api/resources/vlans';
import { EditableRow } from '@korrin/components/EditableRow';
import { EditorScreen } from '@korrin/components/EditorScreen';
import { KvoText } from '@korrin/components/KvoText';
import { ListRow } from '@korrin/components/ListRow';
import { useScreenNavigation } from '@korrin/components/navigation';
import { NoDataFooter } from '@korrin/components/placeholders';
import { SectionListHeader } from '@korrin/components/SectionListHeader';
import { useEditMode } from '@korrin/components/useEditMode';
import { useOfferRetry } from '@korrin/components/useOfferRetry';
import { useTask } from '@korrin/components/useTask';
import { SPACING } from '@korrin/domain/constants';
import { showActionSheet } from '@korrin/domain/dialogs';
import { makeTranslator } from '@korrin/i18n/scoped';
import { StyleSheet } from 'react-native';
import { useOpenedVlan } from './vlanChanges';
import { withFixedIp, withoutFixedIp, withoutRange } from './vlanSettings';

const t = makeTranslator({ scope: 'RESERVED_ADDRESSES' });

interface ReservationRowProps {
  title: string;
  subtitle: string;
  isEditing: boolean;
  onDelete: () => void;
}

/**
 * Only the texts are used here. `isEditing` and `onDelete` pass through the rest props to
 * `EditableRow`.
 */
const ReservationRow = ({ title, subtitle, ...row }: ReservationRowProps) => (
  <EditableRow {...row}>
    <ListRow subtitle1={subtitle} rowStyles={styles.row} leftStyle={styles.wide}>
      {title}
    </ListRow>
  </EditableRow>
);

/**
 * Kept outside the component so that the fallback is the same object in each render.
 */
const noRanges: ReservedIpRange[] = [];
const noDevices: FixedIpAssignments = {};

/** Lists the addresses of a VLAN that its DHCP server doesn't give out, or gives to one client only. */
const ReservedAddressesScreen = () => {
  const { navigate } = useScreenNavigation();
  const isEditing = useEditMode({ hasClose: false });
  const { query, changeVlan } = useOpenedVlan();
  // The fallbacks let the lists be mapped before the VLAN has been read. They would also look like
  // a VLAN without reservations, so the two "no data" footers below wait for `query.data`.
  const { reservedIpRanges = noRanges, fixedIpAssignments = noDevices, subnet } = query.data ?? {};
  useOfferRetry(query);
  const deletion = useTask(changeVlan);

  // Handed to the next screen as a navigation parameter and called from there. It builds on the
  // VLAN that `changeVlan` supplies at that moment, so it doesn't depend on the lists shown here
  // when the user left.
  const onPressSave = (mac: string, name: string, ip: string) =>
    changeVlan((vlan) => withFixedIp(vlan, mac, { name, ip }));
  const addDevice = () =>
    showActionSheet(
      [t('SELECT_FROM_DEVICE_LIST'), t('ENTER_MANUALLY')],
      (index) => {
        // The index follows the order of the labels above: 1 is manual entry, and any other value
        // goes on to the client list. Reordering the labels means changing this test too.
        if (index === 1) return navigate('DeviceReservation', { onPressSave });
        navigate('ClientList', { title: t('DEVICES_TITLE'), showCancelButton: true, subnet, onPressSave });
      },
      { title: t('ACTION_SHEET_TITLE') },
    );

  // `EditorScreen` gets just a pending flag, because nothing here waits to be saved. The ranges
  // have their index as key, since nothing in them has to be unique, while the clients have their
  // MAC address, which is unique as a key of the object.
  return (
    <EditorScreen editor={{ isPending: query.isLoading || deletion.isPending }}>
      <KvoText textStyle="secondary" screenStyles={styles.subtitle}>
        {t('SUBTITLE')}
      </KvoText>
      <SectionListHeader
        withHorizontalMargin
        heading={t('IP_RANGES_SECTION_HEADER')}
        onPress={() => navigate('ReserveIPRange')}
        testID="RANGES"
      />
      {reservedIpRanges.map((range, index) => (
        <ReservationRow
          key={index}
          title={range.comment}
          subtitle={`${range.start} - ${range.end}`}
          isEditing={isEditing}
          onDelete={() => void deletion.run((vlan) => withoutRange(vlan, range))}
        />
      ))}
      {query.data && <NoDataFooter data={reservedIpRanges} noDataString={t('NO_RESERVED_IPS')} />}
      <SectionListHeader
        withHorizontalMargin
        heading={t('DEVICES_RESERVATIONS_SECTION_HEADER')}
        onPress={addDevice}
        testID="DEVICES"
      />
      {Object.entries(fixedIpAssignments).map(([mac, { name, ip }]) => (
        <ReservationRow
          key={mac}
          title={name}
          subtitle={ip}
          isEditing={isEditing}
          onDelete={() => void deletion.run((vlan) => withoutFixedIp(vlan, mac))}
        />
      ))}
      {query.data && <NoDataFooter data={fixedIpAssignments} noDataString={t('NO_FIXED_IPS')} />}
    </EditorScreen>
  );
};

const styles = StyleSheet.create({
  subtitle: { margin: SPACING.default, marginBottom: 0 },
  wide: { flex: 1 },
  row: { paddingHorizontal: SPACING.default, paddingVertical: SPACING.small },
});

export default ReservedAddressesScreen;
