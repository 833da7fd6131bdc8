import { decode } from 'html-entities';

export interface MessagePart {
  text: string;
  /** Where the text leads, if it is a link to a page. */
  href?: string;
}

const ATTRIBUTES = `(?:"[^"]*"|'[^']*'|[^"'<>])*`;
/** Comments, elements whose content is no text for people, and all other tags. */
const markup = new RegExp(
  `<!--[\\s\\S]*?(?:-->|$)|<!${ATTRIBUTES}>|<(script|style|textarea|option|noscript|title)\\b${ATTRIBUTES}>[\\s\\S]*?(?:</\\1\\s*>|$)|<(/?)([a-z][^\\s/>]*)(${ATTRIBUTES})>`,
  'gi',
);
const hrefAttribute = /(?:^|\s)href\s*=\s*(?:"([^"]*)"|'([^']*)'|([^\s"'>]+))/i;

/** Only pages are opened: a message comes from outside, and so do its links. */
const pageAddress = (attributes: string): string | undefined => {
  const [, double, single, bare] = hrefAttribute.exec(attributes) ?? [];
  const address = decode(double ?? single ?? bare ?? '').trim();
  return /^https?:\/\//i.test(address) ? address : undefined;
};

/** The texts of a message that may be written in HTML. Of its elements only the links are left. */
export const messageParts = (message: string): MessagePart[] => {
  const parts: MessagePart[] = [];
  let link: { href?: string; isShown: boolean } | undefined;
  const add = (raw: string) => {
    const text = decode(raw);
    // A link shows the first of its pieces only.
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
