/*
 * Renders the top of a details page: a status beside the title, then a line such as "icon, name,
 * via, node", then an optional alert. The connection type picks the icon and the wording from a
 * table, and each of the two names becomes a button if it has a press handler. While loading, a
 * placeholder takes the place of everything.
 */
import { makeTranslator } from '@korrin/i18n/scoped';
import { Box } from '../Box';
import { Button } from '../Button';
import { Icon } from '../Icon';
import { Loader } from '../Loader';
import { type InlineNotificationProps, Notification } from '../Notification';
import { Status, type StatusProps } from '../Status';
import { Heading, Text } from '../Text';

const t = makeTranslator({ scope: 'DETAILS_HEADER' });

/**
 * The keys are also the allowed values of `connectionType`, so a new type of connection needs only
 * an entry here. Labels are functions because the name is put into a translated sentence, or, for
 * `wireless`, shown as it is.
 */
const connections = {
  wired: {
    icon: 'PlugsConnected',
    label: (name: string) => t('CONNECTED_TO_PORT', { port_name: name }),
  },
  wireless: { icon: 'WifiHigh', label: (name: string) => name },
  vpn: { icon: 'Broadcast', label: (name: string) => t('CLIENT_VPN', { connection_name: name }) },
} as const;

export interface ConnectionDetailHeaderProps extends Pick<StatusProps, 'status' | 'repeater'> {
  title?: string;
  loading?: boolean;
  connectionType?: keyof typeof connections;
  /** The port, SSID or VPN connection. */
  connectionName?: string;
  onConnectionNamePress?: () => void;
  /** The device through which the connection goes. */
  connectionNode?: string;
  onConnectionNodePress?: () => void;
  alert?: InlineNotificationProps;
}

/**
 * Without a handler, the name stays plain text, so it doesn't look as if it could be pressed.
 */
const MaybeLink = ({ text, onPress }: { text: string; onPress?: () => void }) =>
  onPress ? <Button kind="tertiary" text={text} onPress={onPress} /> : <Text size="p2">{text}</Text>;

/** Shows the name of a client or a device, with its status and its connection. */
export const ConnectionDetailHeader = ({
  title,
  status,
  repeater,
  loading = false,
  connectionType,
  connectionName,
  onConnectionNamePress,
  connectionNode,
  onConnectionNodePress,
  alert,
}: ConnectionDetailHeaderProps) => {
  if (loading) return <Loader.Skeleton color="strong" height={80} />;
  // The connection line needs the type, the name and the node; if one is missing or empty, the
  // whole line is left out. The condition below ends in `null` rather than in the empty string
  // itself, because React Native expects strings to be inside a `Text`.
  const connection = connectionType && connections[connectionType];
  return (
    <Box paddingHorizontal="sm" gap="xs">
      <Box flexDirection="row" alignItems="center" gap="2xs">
        <Status status={status} repeater={repeater} />
        <Box flex={1}>
          <Heading size="h1" numberOfLines={1}>
            {title}
          </Heading>
        </Box>
      </Box>
      {connection && connectionName && connectionNode ? (
        <Box flexDirection="row" flexWrap="wrap" alignItems="center" gap="2xs">
          <Icon name={connection.icon} size={18} />
          <MaybeLink text={connection.label(connectionName)} onPress={onConnectionNamePress} />
          <Text size="p2">{t('VIA')}</Text>
          <MaybeLink text={connectionNode} onPress={onConnectionNodePress} />
        </Box>
      ) : null}
      {alert && <Notification.Inline {...alert} />}
    </Box>
  );
};
