import { CLIENT_ROW_SUBTITLE_FORMATS, ClientListRow } from '@korrin/components/clientRows/ClientListRow';
import { useScreenNavigation } from '@korrin/components/navigation';
import { ButtonType, RoundedButton } from '@korrin/components/RoundedButton';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { SPACING } from '@korrin/domain/constants';
import { showActionSheet } from '@korrin/domain/dialogs';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useAppSelector } from '@korrin/store/hooks';
import type { NetworkClient } from '@korrin/store/records';
import { clientName } from '@korrin/store/selectors/clientDescriptors';
import { clientsState } from '@korrin/store/selectors/root';
import { StyleSheet, View } from 'react-native';
import type { DeviceChoiceParams } from './deviceChoice';
import type { useOpenedVlan } from './vlanChanges';

const t = makeTranslator({ scope: 'PORT_FORWARDING_RULE.LOCAL_DEVICE_AND_PORT' });

interface ForwardingDeviceProps extends Pick<DeviceChoiceParams, 'onAddClient'> {
  /** The VLAN in which an address can be reserved. */
  vlan: ReturnType<typeof useOpenedVlan>['query'];
  /** The address to which the rule forwards; empty until the user has chosen one. */
  lanIp: string;
  /** The client for which this address is to be reserved. */
  reserved: NetworkClient | null;
  isOnline: (clientId: string) => boolean;
}

/** The target of a port forwarding rule: one of the site's clients, or an address that the user has typed. */
export const ForwardingDevice = ({
  vlan: { data: qzVlan, isLoading },
  lanIp,
  reserved,
  isOnline,
  onAddClient,
}: ForwardingDeviceProps) => {
  const { navigate } = useScreenNavigation();
  const clients = useAppSelector(clientsState);

  const choose = () =>
    showActionSheet(
      [t('SELECT_DEVICE_BUTTON.SELECT_FROM_LIST'), t('SELECT_DEVICE_BUTTON.ENTER_MANUALLY')],
      (index) => {
        const params = { qzVlan, onAddClient };
        if (index === 1) return navigate('ManualDeviceInput', params);
        navigate('ClientList', {
          title: I18n.t('RESERVED_ADDRESSES.DEVICES_TITLE'),
          showCancelButton: true,
          subtitleFormat: CLIENT_ROW_SUBTITLE_FORMATS.ip,
          detailsScreenOverride: { name: 'DeviceIpAssignment', params },
        });
      },
      { title: t('SELECT_DEVICE_BUTTON.TITLE') },
    );
  if (!lanIp) {
    return (
      // The next screens need the VLAN's subnet, so the button is disabled until the VLAN is loaded.
      <RoundedButton buttonType={ButtonType.tertiary} disabled={isLoading} onPress={choose}>
        {t('SELECT_DEVICE')}
      </RoundedButton>
    );
  }

  const client = reserved ?? Object.values(clients).find(({ ip }) => ip === lanIp);
  const clear = () => onAddClient('', { reservedClientDetails: null, manualIpReservation: null });
  return (
    <View style={styles.row}>
      <ClientListRow
        hideOnlineStatus={!client}
        isOnline={client && isOnline(client.id)}
        subtitleFormat={CLIENT_ROW_SUBTITLE_FORMATS.custom}
        customSubtitle={client ? lanIp : t('MANUAL_ENTRY')}
        deleteIcon={
          <TavrinIcon name="close" size="s" onPress={clear} accessibilityLabel={I18n.t('DELETE')} />
        }
      >
        {client ? clientName(client) : lanIp}
      </ClientListRow>
    </View>
  );
};

// Cancels the left margin that rows have of their own.
const styles = StyleSheet.create({ row: { marginLeft: -SPACING.default } });
