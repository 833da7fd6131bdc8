/*
 * Shows one failed connection that arrives complete in the screen's parameters, so nothing is
 * fetched here. The timestamp is formatted twice, as day and as time, and the two are joined again
 * for copying. The client and access point rows lead on to their own detail screens where an
 * identifier is at hand.
 */
import { useNewerNavigation, useScreenParams } from '@korrin/components/navigation';
import { List } from '@korrin/design/List';
import { Screen } from '@korrin/design/Screen';
import { datePattern, formatDate } from '@korrin/domain/formatters';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';

const t = makeTranslator({ scope: 'NETWORK_OVERVIEW.WIRELESS_HEALTH.FAILED_CONNECTIONS.LABELS' });

/** One failed attempt of a client to connect to the Wi-Fi. */
export const FailedWirelessConnectionDetailsScreen = () => {
  const { failedConnection } = useScreenParams<'FailedWirelessConnection'>();
  const { navigate } = useNewerNavigation();
  const day = formatDate(failedConnection.ts, I18n.t('DATE_FORMATS.ABBR_MONTH_DAY_YEAR'));
  const time = formatDate(failedConnection.ts, datePattern('h:mm a', 'LT'));
  // `id` is an empty string for a client that could not be matched. Its row then gets no press
  // handler, so `ClientDetails` is not opened with an empty id; `serial` guards the access point's
  // row likewise.
  const { id, clientName, serial, apName, apMac, ssidName, type, failureStep } = failedConnection;
  return (
    <Screen.View padding="sm">
      <List>
        <List.Item
          title={t('CLIENT')}
          value={clientName}
          onPress={id ? () => navigate('ClientDetails', { id }) : undefined}
        />
        <List.Item
          title={t('AP')}
          value={[apName, apMac]}
          onPress={serial ? () => navigate('DeviceDetails', { serial }) : undefined}
        />
        <List.Item title={t('SSID')} value={ssidName} />
        <List.Item title={t('REASON')} value={type} description={failureStep} />
        <List.Item title={t('TIMESTAMP')} value={[day, time]} copyableValue={`${day} ${time}`} />
      </List>
    </Screen.View>
  );
};

export default FailedWirelessConnectionDetailsScreen;
