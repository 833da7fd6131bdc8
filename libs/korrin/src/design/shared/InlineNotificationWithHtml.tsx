/*
 * Turns a message that may contain links into an inline notification. `messageParts` splits the
 * message, and each part becomes plain text or, if it has an `href`, a link that logs the press
 * and opens the address.
 */
import { analytics } from '@korrin/platform/analytics';
import { notify } from '@korrin/platform/crashReports';
import { openURL } from '@korrin/platform/links';
import { useMemo } from 'react';
import { type InlineNotificationProps, Notification } from '../Notification';
import { Text } from '../Text';
import { type MessagePart, messageParts } from './messageParts';

const ButtonWrapper = ({ text, href }: MessagePart) => {
  if (!href) return <Text>{text}</Text>;
  // In a browser, `href` makes the text a link that the keyboard can reach.
  const target: object = { href };
  return (
    <Text
      {...target}
      color="interact.text.base"
      accessibilityRole="link"
      onPress={(event) => {
        // Keeps the browser from following the `href` itself, since `openURL` already opens it.
        event.preventDefault();
        analytics.logEvent('app_errorbanner_redirect');
        // Reports a failure to open the link, instead of leaving a rejected promise unhandled.
        openURL(href).catch(notify);
      }}
    >
      {text}
    </Text>
  );
};

export interface InlineNotificationWithHtmlProps extends Pick<InlineNotificationProps, 'status'> {
  messageWithPossibleHtml?: string;
}

/** A notification whose message may contain links. */
export const InlineNotificationWithHtml = ({
  messageWithPossibleHtml = '',
  status,
}: InlineNotificationWithHtmlProps) => {
  const parts = useMemo(() => messageParts(messageWithPossibleHtml), [messageWithPossibleHtml]);
  // A message without parts shows nothing, rather than an empty notification.
  if (parts.length === 0) return null;
  return (
    <Notification.Inline status={status}>
      <Text>
        {parts.map((part, index) => (
          <ButtonWrapper key={index} {...part} />
        ))}
      </Text>
    </Notification.Inline>
  );
};
