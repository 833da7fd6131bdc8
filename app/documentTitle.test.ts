/*
 * Checks the text of the browser's tab, also for an empty title, which doesn't fall back to the
 * route's name.
 */
import { expect, it } from 'vitest';
import { documentTitle } from './documentTitle';

it.each([
  [{ title: 'Account' }, { name: 'AccountScreen' }, 'Tavrin Lumo - Account'],
  [{}, { name: 'Home' }, 'Tavrin Lumo - Home'],
  [{ title: '' }, { name: 'Home' }, 'Tavrin Lumo'],
  [undefined, undefined, 'Tavrin Lumo'],
])('%o on %o is shown as "%s"', (options, route, title) => {
  expect(documentTitle.formatter(options, route)).toBe(title);
});
