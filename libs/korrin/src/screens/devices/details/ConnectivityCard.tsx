/*
 * Shows the status of a device as an icon and a text, with the time of its last report below.
 */
import type { DeviceStatus } from '@korrin/api/resources/devices';
import { Box } from '@korrin/design/Box';
import { Card } from '@korrin/design/Card';
import { Status } from '@korrin/design/Status';
import { Text } from '@korrin/design/Text';
import { formatDate } from '@korrin/domain/formatters';
import { DEVICE_STATUS_MAP } from '@korrin/domain/modelLists';
import { I18n } from '@korrin/i18n/translator';

interface ConnectivityCardProps {
  deviceStatus: Pick<Partial<DeviceStatus>, 'status' | 'lastReportedAt'>;
}

/** Whether a device is online, and when it was last heard of. */
export const ConnectivityCard = ({ deviceStatus }: ConnectivityCardProps) => {
  // A missing status counts as dormant here, whereas the list of devices falls back to offline.
  const { status = 'dormant', lastReportedAt } = deviceStatus;
  // The month has two digits and the day has no padding, as in 03/7/2025, 2:05 pm. The locale is
  // fixed, so the date looks the same in every language of the app. Without a time, a translated
  // word for unknown takes its place.
  const dateString = lastReportedAt
    ? formatDate(lastReportedAt, 'MM/D/YYYY, h:mm a', { locale: 'en' })
    : I18n.t('UNKNOWN');
  return (
    <Card>
      <Card.Content flexDirection="row" alignItems="center" gap="sm">
        <Status status={DEVICE_STATUS_MAP[status]} size={20} />
        <Box flex={1}>
          <Text size="p1">{I18n.t(`DEVICE_STATUS.${status.toUpperCase()}`)}</Text>
          <Text size="p2" color="light">
            {I18n.t('CONNECTIVITY_CARD.LAST_REPORTED_AT', { dateString })}
          </Text>
        </Box>
      </Card.Content>
    </Card>
  );
};
