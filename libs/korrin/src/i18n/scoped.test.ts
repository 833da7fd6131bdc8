/*
 * Checks translators with a default scope, the labels of filters, the texts that depend on the
 * build's flavour, and the key types. The last test matters mostly to the type checker, since at
 * runtime an unknown key just returns its path.
 */
import { loadBuild } from '@test/loadBuild';
import { expect, it } from 'vitest';
import { makeTranslator, Scopes, translationHelper } from './scoped';

const t = makeTranslator({ scope: 'SWITCH_PORT_EDIT' });

it('replaces its scope by the one of a call, for that call alone', () => {
  expect(t('TRUNK')).toBe('Trunk');
  // The options of a call are spread over the defaults, so an explicit null or empty scope wins
  // and means the top of the table.
  expect(t('UNKNOWN', { scope: null })).toBe('Unknown');
  expect(t('DELETE', { scope: '' })).toBe('Delete');
  expect(t('ERRORS.INVALID_EMAIL', { scope: 'CREATE_ACCOUNT' })).toBe('Email address is invalid');
  expect(t('TRUNK')).toBe('Trunk');
  expect(makeTranslator()('ERROR')).toBe('Error');
});

it('names filters and their values', () => {
  expect(translationHelper(Scopes.filterOptions, 'isOnline')).toBe('Status');
  expect(translationHelper(Scopes.clientsListFilters, 'wired')).toBe('Wired');
  // The field `none` leads to the key `NONE`, whose English text is "Remote".
  expect(translationHelper(Scopes.clientsListFilters, 'none')).toBe('Remote');
});

it.each([
  ['lumo', 'the codes sent to a@b.example'],
  ['enterprise', 'the 6-digit authentication code'],
] as const)('picks the text of the %s flavour', async (flavour, part) => {
  // `APP_KEY` is computed once, when the module loads, so each flavour needs a load of its own.
  const scoped = await loadBuild({ flavour }, () => import('./scoped'));
  const twoFactor = scoped.makeTranslator({ scope: 'TWO_FACTOR_AUTH' });
  expect(twoFactor(`OTP.${scoped.APP_KEY}`, { email: 'a@b.example' })).toContain(part);
});

it('lets the compiler find keys that English lacks', () => {
  // The annotation widens the type to `string`, which turns off the key check; as a literal, the
  // key would have to exist in the scope.
  const built: string = 'STEP_1';
  t(built);
  t(`${built}.TITLE`);
  // @ts-expect-error: a text of the top, not of the scope
  t('UNKNOWN');
  // @ts-expect-error: a text of the scope, not of the top
  t('TRUNK', { scope: null });
  // @ts-expect-error: a group, not a text
  t('NAME');
});
