/*
 * Turns HTML into a tree of elements and strings, using regular expressions and a stack of open
 * elements. Hidden parts are cut out first; then each tag or text changes the stack or adds to the
 * innermost open element.
 */
import { decode } from 'html-entities';

export interface HtmlElement {
  tag: string;
  classes: readonly string[];
  href?: string;
  children: HtmlNode[];
}

export type HtmlNode = HtmlElement | string;

const VOID_TAGS = new Set(['br', 'hr', 'img', 'link', 'meta', 'input']);
const UNSEEN = /<!--[\s\S]*?-->|<(head|style|script)\b[\s\S]*?<\/\1\s*>/gi;
const TOKEN = /<(\/?)([a-z][a-z0-9]*)\b([^>]*)>|<![^>]*>|([^<]+)/gi;

/**
 * A missing attribute and an empty one both give undefined. Values must be in double quotes to be
 * found.
 */
const attribute = (attributes: string, name: string): string | undefined =>
  decode(new RegExp(`\\b${name}\\s*=\\s*"([^"]*)"`, 'i').exec(attributes)?.[1]) || undefined;

/** Reads a well-formed page into its elements; what a page doesn't show is left out. */
export const readHtml = (html: string): HtmlElement => {
  const root: HtmlElement = { tag: 'html', classes: [], children: [] };
  const open = [root];
  for (const [, closing, name, attributes = '', text] of html.replace(UNSEEN, '').matchAll(TOKEN)) {
    const parent = open[open.length - 1] ?? root;
    if (text !== undefined) {
      const words = decode(text).replace(/\s+/g, ' ');
      // White space at the start of an element is dropped, but between two children it stays as
      // one space, or their words would run together.
      if (words.trim() || parent.children.length > 0) parent.children.push(words);
    } else if (closing) {
      const position = open.findLastIndex(({ tag }) => tag === name.toLowerCase());
      // Cutting the stack also closes elements left open inside this one: with root, ul and li
      // open, a closing ul leaves just the root. A closing tag without a match gives -1 and is
      // ignored.
      if (position > 0) open.length = position;
    } else if (name) {
      const element: HtmlElement = {
        tag: name.toLowerCase(),
        classes: attribute(attributes, 'class')?.split(/\s+/) ?? [],
        href: attribute(attributes, 'href'),
        children: [],
      };
      parent.children.push(element);
      if (!VOID_TAGS.has(element.tag)) open.push(element);
    }
  }
  return root;
};
