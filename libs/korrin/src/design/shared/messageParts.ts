import { decode } from 'html-entities';

export interface MessagePart {
  text: string;
  /** The URL of the page, if the text is a link. */
  href?: string;
}

const ATTRIBUTES = `(?:"[^"]*"|'[^']*'|[^"'<>])*`;
/** HTML comments, elements whose content isn't shown to users, and all other tags. */
const markup = new RegExp(
  `<!--[\\s\\S]*?(?:-->|$)|<!${ATTRIBUTES}>|<(script|style|textarea|option|noscript|title)\\b${ATTRIBUTES}>[\\s\\S]*?(?:</\\1\\s*>|$)|<(/?)([a-z][^\\s/>]*)(${ATTRIBUTES})>`,
  'gi',
);
const hrefAttribute = /(?:^|\s)href\s*=\s*(?:"([^"]*)"|'([^']*)'|([^\s"'>]+))/i;

/** Returns the URL if it's that of a web page. Messages come from outside the app, so no other links are opened. */
const pageAddress = (attributes: string): string | undefined => {
  const [, double, single, bare] = hrefAttribute.exec(attributes) ?? [];
  const address = decode(double ?? single ?? bare ?? '').trim();
  return /^https?:\/\//i.test(address) ? address : undefined;
};

/** Splits a message that may contain HTML into plain texts and links. */
export const messageParts = (message: string): MessagePart[] => {
  const parts: MessagePart[] = [];
  let link: { href?: string; isShown: boolean } | undefined;
  const add = (raw: string) => {
    const text = decode(raw);
    // Only the first text inside a link is shown.
    if (!text || link?.isShown) return;
    if (link) link.isShown = true;
    parts.push(link?.href ? { text, href: link.href } : { text });
  };
  let end = 0;
  for (const tag of message.matchAll(markup)) {
    add(message.slice(end, tag.index));
    end = tag.index + tag[0].length;
    const [, , closing, name, attributes = ''] = tag;
    if (name?.toLowerCase() === 'a') {
      link = closing ? undefined : { href: pageAddress(attributes), isShown: false };
    }
  }
  add(message.slice(end));
  return parts;
};
