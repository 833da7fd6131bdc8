import { GeneralStatus } from '@korrin/domain/enums';
import { formatAndParseKibibytes } from '@korrin/domain/traffic';
import { I18n } from '@korrin/i18n/translator';
import { useAppSelector } from '@korrin/store/hooks';
import type { ClientIconType } from '@korrin/store/selectors/clientIcons';
import { timespanNameSelector } from '@korrin/store/selectors/preferences';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { memo, type ReactNode } from 'react';
import type { StyleProp, TextStyle } from 'react-native';
import { SimpleDisclosureRow } from '../SimpleDisclosureRow';
import { StatusIcon } from '../StatusIcon';
import { TavrinIcon } from '../TavrinIcon';
import { ClientIcon } from './ClientIcon';

/** What is shown below the name of a client that is neither blocked nor limited. */
export const CLIENT_ROW_SUBTITLE_FORMATS = {
  usage: 'usage',
  hideUsage: 'hide',
  usageWithTimespan: 'withTimespan',
  ip: 'ip',
  custom: 'custom',
} as const;
type SubtitleFormat = (typeof CLIENT_ROW_SUBTITLE_FORMATS)[keyof typeof CLIENT_ROW_SUBTITLE_FORMATS];

export interface ClientListRowProps {
  /** The name. If it's an element, the caller should pass the same one each time, or the row renders again. */
  children?: ReactNode;
  onPress?: () => void;
  /** Says where the client is blocked, such as "Blocked on Staff". */
  blockedMessage?: string;
  /** Says where the client's usage is limited. */
  limitedMessage?: string;
  subtitleFormat?: SubtitleFormat;
  /** In kibibytes. */
  usage?: number;
  timespanName?: string;
  ip?: string;
  customSubtitle?: string;
  type?: ClientIconType | null;
  isOnline?: boolean;
  hideOnlineStatus?: boolean;
  deleteIcon?: ReactNode;
  screenStyles?: StyleProp<TextStyle>;
}

const iconOf = ({ limitedMessage, blockedMessage, hideOnlineStatus, type, isOnline }: ClientListRowProps) => {
  if (limitedMessage) return <TavrinIcon name="warning" size="xs" color={LEGACY_COLORS.warningStatus} />;
  if (blockedMessage) return <TavrinIcon name="block" size="xs" color={LEGACY_COLORS.portAlertingColor} />;
  if (hideOnlineStatus) return undefined;
  if (type) return <ClientIcon on={isOnline} type={type} />;
  return <StatusIcon status={isOnline ? GeneralStatus.good : GeneralStatus.dormant} />;
};

const subtitleOf = ({
  blockedMessage,
  limitedMessage,
  subtitleFormat,
  ip,
  customSubtitle,
  usage,
  timespanName,
}: ClientListRowProps): string | undefined => {
  const messages = [blockedMessage, limitedMessage].filter(Boolean);
  if (messages.length > 0) return messages.join('\n');
  switch (subtitleFormat) {
    case CLIENT_ROW_SUBTITLE_FORMATS.hideUsage:
      return undefined;
    case CLIENT_ROW_SUBTITLE_FORMATS.ip:
      return ip;
    case CLIENT_ROW_SUBTITLE_FORMATS.custom:
      return customSubtitle;
  }
  if (usage === undefined || usage === null) return undefined;
  const { value, unit } = formatAndParseKibibytes(usage);
  const amount = `${value} ${unit}`;
  return subtitleFormat === CLIENT_ROW_SUBTITLE_FORMATS.usageWithTimespan
    ? I18n.t('TOP_CLIENTS.USAGE_FOR_TIMESPAN', { usage: amount, timespan: timespanName })
    : amount;
};

/** Lists are long, so a row renders again only when one of these props has changed. A new `onPress` alone isn't enough. */
const shown = [
  'children',
  'blockedMessage',
  'limitedMessage',
  'subtitleFormat',
  'timespanName',
  'usage',
  'ip',
  'customSubtitle',
  'isOnline',
] as const;

export const ClientListRowComponent = memo(
  (props: ClientListRowProps) => (
    <SimpleDisclosureRow
      icon={iconOf(props)}
      subtitle={subtitleOf(props)}
      onPress={props.onPress}
      deleteIcon={props.deleteIcon}
      style={props.screenStyles}
    >
      {props.children}
    </SimpleDisclosureRow>
  ),
  (before, after) => shown.every((name) => Object.is(before[name], after[name])),
);

/** A client with its usage, or with the places where it's blocked or limited. */
export const ClientListRow = (props: Omit<ClientListRowProps, 'timespanName'>) => (
  <ClientListRowComponent {...props} timespanName={useAppSelector(timespanNameSelector)} />
);

export default ClientListRow;
