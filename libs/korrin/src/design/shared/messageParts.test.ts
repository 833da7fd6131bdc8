/*
 * Compares the texts and links read from messages with the expected parts, including malformed
 * markup and links that must be dropped.
 */
import { expect, it } from 'vitest';
import { messageParts } from './messageParts';

/**
 * The ampersand makes the tests cover entities inside attributes.
 */
const href = 'https://example.com/a?b=1&c=2';

it.each([
  ['Plain, 3 < 4 & more', [{ text: 'Plain, 3 < 4 & more' }]],
  ['', []],
  ['<br/>', []],
  [
    `See <a class="x" HREF='${href.replace('&', '&amp;')}'>this</a>.`,
    [{ text: 'See ' }, { text: 'this', href }, { text: '.' }],
  ],
  ['<p>One <b>bold</b></p>', [{ text: 'One ' }, { text: 'bold' }]],
  [`<a href="${href}">first<i>second</i></a> after`, [{ text: 'first', href }, { text: ' after' }]],
  ['<a href="/help">help</a>', [{ text: 'help' }]],
  ['<a href="javascript:alert(1)//http://">x</a>', [{ text: 'x' }]],
  ['<a href="httpx://a">x</a>', [{ text: 'x' }]],
  ['a<script>alert("<a>")</script><!-- <a href="http://x">no</a> -->b', [{ text: 'a' }, { text: 'b' }]],
  ['&lt;a href="http://x"&gt;', [{ text: '<a href="http://x">' }]],
])('%s', (message, parts) => {
  expect(messageParts(message)).toEqual(parts);
});

it('reads a hostile message in no time', () => {
  // None of these tags is closed, so they come back as one text; a pattern that backtracks heavily
  // would make this crawl.
  expect(messageParts('<a '.repeat(20_000))).toHaveLength(1);
});
