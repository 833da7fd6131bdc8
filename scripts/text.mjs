// A text in all languages: `node scripts/text.mjs SETTINGS.TITLE` shows it, `node scripts/text.mjs SETTINGS.TITLE texts.json`
// writes it. The file contains { "en": "...", "de": "...", ... }; an empty text removes the key from that language.
// `scripts/translations.mjs` then reports what is missing.
import { existsSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';

const locales = fileURLToPath(new URL('../libs/korrin/src/i18n/locales/', import.meta.url));
const codes = readdirSync(locales, { withFileTypes: true })
  .filter((entry) => entry.isDirectory())
  .map(({ name }) => name);

const [key, source] = process.argv.slice(2);
const path = key?.split('.') ?? [];
const name = path.at(-1);
if (!name) throw new Error('Which text? For example SETTINGS.TITLE');

const load = (code, file) =>
  existsSync(`${locales}${code}/${file}`) && JSON.parse(readFileSync(`${locales}${code}/${file}`, 'utf8'));
/** The texts of the enterprise app have a file of their own. A new group of texts goes into the shared file. */
const file = Object.hasOwn(load('en', 'enterprise.json'), path[0]) ? 'enterprise.json' : 'shared.json';

/** Inserts a new key in alphabetical order, so that the changes of several people rarely conflict. */
const put = (group, entry, value) => {
  const known = Object.hasOwn(group, entry);
  group[entry] = value;
  if (known) return;
  const entries = Object.entries(group);
  for (const old of Object.keys(group)) delete group[old];
  const last = entries.pop();
  const place = entries.findIndex(([other]) => other > entry);
  entries.splice(place < 0 ? entries.length : place, 0, last);
  Object.assign(group, Object.fromEntries(entries));
};

/** Writes a non-breaking space as its code, so that it is visible in the file. */
const escaped = (blank) => `\\u${blank.charCodeAt(0).toString(16).padStart(4, '0')}`;

const given = source ? JSON.parse(readFileSync(source, 'utf8')) : {};
for (const code of source ? Object.keys(given) : codes) {
  const table = load(code, file);
  if (!table) continue;
  let group = table;
  for (const step of path.slice(0, -1)) {
    if (source && given[code] && !Object.hasOwn(group, step)) put(group, step, {});
    group = group?.[step] ?? {};
  }
  if (!source) {
    console.log(`${code}: ${JSON.stringify(group[name])}`);
    continue;
  }
  if (given[code]) put(group, name, given[code]);
  else delete group[name];
  writeFileSync(
    `${locales}${code}/${file}`,
    `${JSON.stringify(table, null, 2).replace(/[\u00a0\u202f]/g, escaped)}\n`,
  );
}
