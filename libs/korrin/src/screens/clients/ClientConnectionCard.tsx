/*
 * Describes a client's connection as a card of titled rows. connectionOf picks the wording and the
 * network or port from the client's record; the component then builds the rows, without signal
 * strength and band for a wired client, and hands them to SummaryList. Two props complete the
 * record: associatedAt replaces the last-seen time while the client is online, and associatedBand
 * is used if the record has no band.
 */
import { SummaryList } from '@korrin/components/SummaryList';
import { CLIENT, MS_IN_A_SECOND } from '@korrin/domain/constants';
import { formatDate, getConnectedNum } from '@korrin/domain/formatters';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { appSelect } from '@korrin/platform/build';
import type { Device } from '@korrin/store/records';
import type { MergedClient } from '@korrin/store/selectors/clientDescriptors';
import { ClientSignalStrength } from './ClientSignalStrength';
import { TwoColumnRow, type TwoColumnRowProps } from './TwoColumnRow';

const t = makeTranslator({ scope: 'CLIENT_DETAILS' });

/** The cloud's names for the radio band that a client uses. */
export const WirelessBand = { two: '2', twoFour: '2.4', five: '5' } as const;

interface ClientConnectionCardProps {
  client: MergedClient;
  /**
   * Looked up with connectedBy, which for a wireless client holds the number of its network.
   */
  ssidsByNumber?: Readonly<Record<string, { name: string } | undefined>>;
  device?: Partial<Device>;
  /** True while the client is connected over Wi-Fi. */
  isOnline?: boolean;
  /** In unix seconds. */
  associatedAt?: number;
  associatedBand?: string;
  loading?: boolean;
  timezone?: string;
}

const connectionOf = (
  { wireless, switch: isOnSwitch, connectedBy }: Partial<MergedClient>,
  ssidsByNumber: ClientConnectionCardProps['ssidsByNumber'],
) => {
  // The explicit checks let 0 through, which a plain truth test would take for a missing network.
  if (wireless && connectedBy !== undefined && connectedBy !== null) {
    return {
      heading: t('CONNECTION.WIRELESS.HEADING'),
      deviceLabel: t('CONNECTION.WIRELESS.DEVICE_LABEL'),
      label: t('CONNECTION.WIRELESS.CONNECTION_TYPE'),
      value: ssidsByNumber?.[connectedBy]?.name,
    };
  }
  const value = String(getConnectedNum(connectedBy));
  return isOnSwitch
    ? {
        heading: t('CONNECTION.SWITCH.HEADING'),
        deviceLabel: t('CONNECTION.SWITCH.DEVICE_LABEL'),
        label: t('CONNECTION.SWITCH.CONNECTION_TYPE'),
        value,
      }
    : {
        heading: t('CONNECTION.YZ.HEADING_WIRED'),
        deviceLabel: t('CONNECTION.YZ.DEVICE_LABEL'),
        label: t('CONNECTION.YZ.CONNECTION_TYPE_WIRED'),
        value,
      };
};

/** Through which device, and which Wi-Fi network or port, a client is connected, and since when. */
export const ClientConnectionCard = ({
  client,
  ssidsByNumber,
  device = {},
  isOnline = false,
  associatedAt,
  associatedBand,
  loading = false,
  timezone,
}: ClientConnectionCardProps) => {
  const { wireless, lastSeen, mac, networkId } = client;
  const { heading, deviceLabel, label, value } = connectionOf(client, ssidsByNumber);
  // 0 stands for a missing lastSeen, which the last row shows as a long time ago rather than as a
  // date in 1970.
  const lastSeenAt = lastSeen ? new Date(lastSeen).getTime() : 0;
  // associatedAt is in seconds, but getTime and formatDate's option here use milliseconds, so 90
  // has to become 90000 before either time can take the same path.
  const shownTime = isOnline && associatedAt ? associatedAt * MS_IN_A_SECOND : lastSeenAt;
  const band = client.band ?? associatedBand;
  // The 2.4 GHz band comes under two names, "2" and "2.4". Any other band gets the label for 5
  // GHz, and without a band the row is left out.
  const isSlowBand = band === WirelessBand.two || band === WirelessBand.twoFour;
  // A device that isn't passed becomes the default empty object, so having no keys leads to the
  // text for deleted hardware. A device that has keys but neither a name nor a serial is shown as
  // unknown instead.
  const isKnown = Object.keys(device).length > 0;

  const rows: TwoColumnRowProps[] = [
    ...(wireless
      ? [
          {
            title: t('SIGNAL_STRENGTH'),
            value: <ClientSignalStrength key={mac} clientMac={mac} networkId={networkId} />,
          },
        ]
      : []),
    ...(wireless && band
      ? [{ title: t('RADIO_BAND.LABEL'), value: t(isSlowBand ? 'RADIO_BAND.TWO_FOUR' : 'RADIO_BAND.FIVE') }]
      : []),
    {
      title: deviceLabel,
      value: isKnown ? device.name || device.serial || I18n.t('UNKNOWN') : I18n.t('DELETED_HARDWARE'),
    },
    { title: label, value },
    {
      title: t(isOnline ? 'CONNECTED_SINCE' : 'LAST_SEEN'),
      value:
        lastSeenAt === 0
          ? t('LONG_TIME_AGO')
          : formatDate(shownTime, 'lll', { milliseconds: true, tz: timezone }),
    },
  ];
  return (
    <SummaryList
      heading={heading}
      subheading={appSelect({
        lumo: t('CONNECTION.SUBTITLE', { client_word: I18n.t(CLIENT) }),
        enterprise: undefined,
      })}
      contentRows={rows}
      customRenderRow={(row) => <TwoColumnRow {...row} />}
      loading={loading}
      disableBottomBorder
    />
  );
};
