/*
 * Renders a text as a link. Callers can override the accessibility role, which stands before the
 * spread props, but not the press handler, which stands after them.
 */
import { KvoText, type KvoTextProps } from '@korrin/components/KvoText';
import { canOpenURL, openURL } from '@korrin/platform/links';

/**
 * A URL that the device can't open is dropped silently, and the caller swallows errors too.
 */
const open = async (url: string) => {
  if (await canOpenURL(url)) await openURL(url);
};

/** A text that opens a URL when pressed. */
export const WebLink = ({
  linkUrl,
  textStyle = 'pressable',
  ...textProps
}: KvoTextProps & { linkUrl: string }) => (
  <KvoText
    accessibilityRole="link"
    {...textProps}
    textStyle={textStyle}
    onPress={() => open(linkUrl).catch(() => undefined)}
  />
);

export default WebLink;
