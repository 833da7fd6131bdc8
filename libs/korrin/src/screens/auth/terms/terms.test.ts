/*
 * Tests the reader on a small page, then uses it to count headings and paragraphs in the terms of
 * both languages, so that a lost section or a much shorter text fails.
 */
import { expect, it } from 'vitest';
import { type HtmlNode, readHtml } from './readHtml';
import { TERMS_AND_CONDITIONS } from './termsHTML';

const textOf = (node: HtmlNode): string =>
  typeof node === 'string' ? node : node.children.map(textOf).join('');

const find = (node: HtmlNode, tag: string): HtmlNode[] => {
  if (typeof node === 'string') return [];
  return [...(node.tag === tag ? [node] : []), ...node.children.flatMap((child) => find(child, tag))];
};

it('reads elements, classes, links and entities, and leaves out what a page hides', () => {
  const page = readHtml(
    '<html><head><title>No</title><style>p{}</style></head><body><!-- no -->' +
      '<p>Fish &amp; <b>chips</b><br>now</p><a class="x y" href="https://a.example/?a=1&amp;b=2">go</a></body></html>',
  );
  // The break is an element without children, so textOf gets nothing from it and "chips" meets
  // "now".
  expect(textOf(page)).toBe('Fish & chipsnowgo');
  expect(find(page, 'a')[0]).toMatchObject({ classes: ['x', 'y'], href: 'https://a.example/?a=1&b=2' });
});

// The terms can be accepted only after scrolling, so they must be longer than any card.
it.each(Object.entries(TERMS_AND_CONDITIONS))('the terms in "%s" are whole and long', (_, html) => {
  const page = readHtml(html);
  // termsPage writes one h2 for each section, while the contents title and the subheadings are h3.
  expect(find(page, 'h2')).toHaveLength(4);
  expect(find(page, 'p').length).toBeGreaterThan(25);
});
