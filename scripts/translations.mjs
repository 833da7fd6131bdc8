// Compares every language with English and reports each fault with its file, key and reason. `node scripts/translations.mjs de`
// checks one language; with `--long` it also lists buttons and titles that are much longer than in English.
//
// `englishOnly.json` names the texts, or groups of them, that stay English: in all languages, or in those that are listed.
// A language's `checks.json` contains its own exceptions and rules:
//   "allowed": for each rule below, the keys that break it on purpose;
//   "never": patterns that no text of the language may contain, as regular expressions, with the reason.
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';

/**
 * Resolved from this module's own address, so the script finds the tables from any working
 * directory.
 */
const locales = fileURLToPath(new URL('../libs/korrin/src/i18n/locales', import.meta.url));
const read = (...path) => readFileSync(join(locales, ...path), 'utf8');

/**
 * The letters that a text of these languages has to contain, for the rule `leftover`. Japanese
 * lists Han as well, so a text of Han characters alone passes.
 */
const scripts = {
  ja: /[\p{sc=Han}\p{sc=Hira}\p{sc=Kana}]/u,
  ko: /\p{sc=Hang}/u,
  ru: /\p{sc=Cyrl}/u,
  zh: /\p{sc=Han}/u,
};
/**
 * `sameKeys` leaves the English keys of enterprise.json out for these languages. They aren't
 * reported as missing, and a text that stands under one of them is reported as not to be
 * translated.
 */
const withoutEnterpriseTable = ['cs', 'hu', 'nl', 'sk'];

// Screens put these texts right beside another text, so they may start or end with a space.
const joined = new Set(
  `ADMIN.SUFFIX.CURRENT_USER ADMIN.SUFFIX.READ_ONLY ADMIN.SUFFIX.WAITING DEFAULT_ITEM_LABEL
  ONBOARDING_FULLSTACK.SKELDRA_EXPLAINER.TAP_NEXT CONJUNCTIONS.AND INTRO_TWO_FACTOR.ENABLE.NOTE
  LIVE_TOOLS.PING_LOSS_START LOGIN.CREATE_ACCOUNT_TEXT.DONT_HAVE_ACCOUNT
  ONBOARDING_FULLSTACK.CONNECT_AND_UPGRADE.MESSAGE.PART_1 ONBOARDING_FULLSTACK.CONNECT_AND_UPGRADE.MESSAGE.LED_LINK
  SPEED_TEST.POLICY.AGREEMENT SUPPORT_CASE_DETAILS.HEADER.STATUS SUPPORT_CENTER.MESSAGE.SUPPORT
  SUPPORT_CENTER.MESSAGE.YOU TRACK_CLIENT.CONNECTED TRACK_CLIENT.DISCONNECTED VPN_HEALTH_OVERVIEW.AVERAGE_LATENCY
  LIVE_TOOLS.PING_LOSS_MIDDLE LIVE_TOOLS.PING_LOSS_END`.split(/\s+/),
);

/**
 * Flattens nested tables to pairs of path and text: `{ A: { B: 'x' } }` gives `[['A.B', 'x']]`.
 * Null and numbers stay as leaves, and `check` reports them as no text.
 */
const leavesOf = (table, path = '') =>
  Object.entries(table).flatMap(([key, entry]) =>
    typeof entry === 'object' && entry ? leavesOf(entry, `${path}${key}.`) : [[path + key, entry]],
  );

/**
 * The order matters to `textsOf`: where both files have a key, its Map keeps the entry of the
 * later one, shared.json.
 */
const filesOf = (code) =>
  ['enterprise.json', 'shared.json'].filter((file) => existsSync(join(locales, code, file)));

const textsOf = (code) =>
  new Map(
    filesOf(code).flatMap((file) =>
      leavesOf(JSON.parse(read(code, file))).map(([key, text]) => [key, { file, text }]),
    ),
  );

const english = textsOf('en');
const englishOnly = JSON.parse(read('englishOnly.json'));
/**
 * The dots at both ends make whole parts of the path match: `A.B.C` is under `A.B`, and so is
 * `A.B` itself, but `A.BC` isn't.
 */
const isUnder = (key, prefixes) => prefixes.some((prefix) => `${key}.`.startsWith(`${prefix}.`));

/**
 * Sorts the matches, so a translation may change their order but not their number. The pattern
 * needs the flag `g`, or only the first match would count.
 */
const found = (text, pattern) => (text.match(pattern) ?? []).sort().join(' ');
const withoutPlaceholders = (text) => text.replace(/\{\{\w+\}\}/g, '');
const isAddress = (text) => /^https?:\/\/\S+$/.test(text);
/**
 * As JSON, because two arrays would differ even with the same blanks in them: " a" gives `["
 * ",""]`.
 */
const edges = (text) => JSON.stringify([text.match(/^\s*/)[0], text.match(/\s*$/)[0]]);

/** Each rule returns what is wrong with a text, compared with the English one, or a falsy value. */
const rules = {
  // The placeholders may change places, but one that English has twice has to be there twice.
  placeholders: (text, twin) =>
    found(text, /\{\{\w+\}\}/g) !== found(twin, /\{\{\w+\}\}/g) &&
    `English has ${found(twin, /\{\{\w+\}\}/g) || 'none'}`,
  // Complete placeholders are taken out first, so a brace that is left belongs to a broken one,
  // such as `{name}`.
  marks: (text) => /[{}]|<\/?\w+[^>]*>/.test(withoutPlaceholders(text)) && 'holds a brace or markup',
  edges: (text, twin, key) =>
    edges(text) !== (joined.has(key) ? edges(twin) : edges('')) && 'begins or ends with other blanks',
  // Trims first, because `edges` judges the outer blanks. It compares the number of lines, not
  // where they break.
  breaks: (text, twin) =>
    text.trim().split('\n').length !== twin.trim().split('\n').length && 'has other line breaks than English',
  links: (text, twin) =>
    found(text, /https?:\/\/[^\s,)]+|\S+@\S+\w/g) !== found(twin, /https?:\/\/[^\s,)]+|\S+@\S+\w/g) &&
    'has another address than English',
  // A text without lower-case letters is an abbreviation or a number, and may be the same as in English.
  same: (text, twin) =>
    text === twin && !isAddress(text) && /\p{Ll}/u.test(withoutPlaceholders(text)) && 'is still English',
  // Leaves identical texts to `same`. Otherwise one common English word is enough, or, in a
  // language with its own script, lower-case letters without any character of that script.
  leftover: (text, twin, _key, code) =>
    !isAddress(twin) &&
    text !== twin &&
    (/\b(the|your|please|this|with|you|from|and)\b/i.test(withoutPlaceholders(text)) ||
      (scripts[code] && /\p{Ll}/u.test(withoutPlaceholders(text)) && !scripts[code].test(text))) &&
    'holds English',
  names: (text, twin) => {
    // The word boundaries leave "VLANs" out of the comparison, while "VLAN-ID" counts.
    const names = /Tavrin|Lumo|Vexlor|Orvanta|Skeldra|\bQ[WHZ]\d*\b|\bVLAN\b|\bSSID\b/g;
    return (
      !isAddress(twin) &&
      found(text, names) !== found(twin, names) &&
      `English names ${found(twin, names) || 'none'}`
    );
  },
};

const sameKeys = (code) => {
  // The names in `englishOnly` are "all" or codes with blanks between them, so "de fr" applies to
  // both languages.
  const inEnglish = Object.entries(englishOnly).flatMap(([codes, keys]) =>
    codes === 'all' || codes.split(' ').includes(code) ? keys : [],
  );
  const isMissing = (key, file) =>
    isUnder(key, inEnglish) || (file === 'enterprise.json' && withoutEnterpriseTable.includes(code));
  return [...english].filter(([key, { file }]) => !isMissing(key, file));
};

/** Returns the keys that are in a file twice. A parser would silently keep the last one. */
const doubles = (source) => {
  // `groups[depth]` holds the keys of the object that is open at that depth. The next object there
  // starts a new set, so siblings may use the same keys.
  const groups = [];
  const twice = [];
  let depth = 0;
  // Strings are matched as a whole, so the braces of a `{{name}}` inside a text don't change the
  // depth. A string without a colon after it is a value and leaves `key` undefined.
  for (const [token, key] of source.matchAll(/"((?:[^"\\]|\\.)*)"\s*:|"(?:[^"\\]|\\.)*"|[{}]/g)) {
    if (token === '{') groups[++depth] = new Set();
    else if (token === '}') depth--;
    else if (key !== undefined) {
      if (groups[depth].has(key)) twice.push(key);
      groups[depth].add(key);
    }
  }
  return twice;
};

const checkDates = (code) => {
  if (!existsSync(join(locales, code, 'dateFormats.json'))) return [];
  const { DATE_FORMATS: own, ...others } = JSON.parse(read(code, 'dateFormats.json'));
  const { DATE_FORMATS: known } = JSON.parse(read('en', 'dateFormats.json'));
  const say = (key, reason) => ({ file: 'dateFormats.json', key, reason });
  // "D.M.YYYY HH:mm" passes below, but "D. MMM HH:mm" fails, because the part before the time must
  // not contain a blank.
  const withTime = own.ABBR_MONTH_DAY_YEAR_HOUR_MINUTE_24_HOUR;
  return [
    ...Object.keys(others).map((key) => say(key, 'is no date format')),
    ...Object.keys(own)
      .filter((key) => !Object.hasOwn(known, key))
      .map((key) => say(key, 'is unknown')),
    // The schedules of Wi-Fi networks are stored in this format, so no language may change it.
    ...('ABBR_HOUR_MINUTE' in own ? [say('ABBR_HOUR_MINUTE', "is no language's own")] : []),
    ...(withTime && !/^\S+ HH:mm$/.test(withTime)
      ? [say('ABBR_MONTH_DAY_YEAR_HOUR_MINUTE_24_HOUR', 'needs one blank, before "HH:mm"')]
      : []),
  ];
};

const check = (code) => {
  const texts = textsOf(code);
  const { allowed = {}, never = {} } = existsSync(join(locales, code, 'checks.json'))
    ? JSON.parse(read(code, 'checks.json'))
    : {};
  const problems = checkDates(code);
  // The exceptions that excused a fault, as rule and entry. The end of `check` reports those that
  // did not.
  const used = new Set();
  // Has to be asked after a rule has found a fault, because asking already marks the exception as
  // used.
  const isAllowed = (rule, key) => {
    const entry = allowed[rule]?.find((one) => isUnder(key, [one]));
    if (entry) used.add(`${rule} ${entry}`);
    return entry !== undefined;
  };

  const wanted = new Map(sameKeys(code));
  for (const [key, { file, text: twin }] of wanted) {
    const own = texts.get(key);
    const say = (reason) => problems.push({ file, key, reason });
    if (!own) {
      say('is missing');
      continue;
    }
    const { text } = own;
    if (own.file !== file) say(`stands in ${own.file}`);
    // The rules call string methods, so anything that isn't a string has to stop here.
    if (typeof text !== 'string' || text.trim() === '') {
      say('is empty or no text');
      continue;
    }
    for (const [rule, judge] of Object.entries(rules)) {
      const reason = judge(text, twin, key, code);
      if (reason && !isAllowed(rule, key)) say(`${rule}: ${reason}: ${JSON.stringify(text)}`);
    }
    for (const [pattern, why] of Object.entries(never))
      if (!isAddress(twin) && new RegExp(pattern, 'u').test(text) && !isAllowed('never', key))
        say(`never: ${why}: ${JSON.stringify(text)}`);
  }
  for (const [key, { file }] of texts)
    if (!wanted.has(key)) problems.push({ file, key, reason: 'is not to be translated' });
  // Reads the source again, because the parsed table has already lost the doubles.
  for (const file of filesOf(code))
    for (const key of doubles(read(code, file))) problems.push({ file, key, reason: 'stands there twice' });

  const text = (key) => texts.get(key)?.text ?? '';
  // Stays silent about a text that is missing or empty, which the loop above reports if the
  // language needs it.
  const cross = (key, isRight, reason) => {
    if (text(key) && !isRight) problems.push({ file: texts.get(key).file, key, reason });
  };
  cross(
    'CONTEXT_HELP.NO_HELP.MESSAGE',
    text('CONTEXT_HELP.NO_HELP.MESSAGE').includes(text('CONTEXT_HELP.LEARN_MORE_LINK')),
    `has to name its button "${text('CONTEXT_HELP.LEARN_MORE_LINK')}"`,
  );
  cross(
    'SWITCH_PORT_EDIT.ALLOWED_VLANS.PLACEHOLDER',
    /\ball\b/.test(text('SWITCH_PORT_EDIT.ALLOWED_VLANS.PLACEHOLDER')),
    'has to keep the word "all", which the field understands',
  );
  cross(
    'CLIENT_VPN.NAMESERVERS.PROVIDER.DESCRIPTION',
    text('CLIENT_VPN.NAMESERVERS.PROVIDER.DESCRIPTION').includes('Custom'),
    'has to name the choice "Custom", which reads so in every language',
  );
  cross('SSID_SHARE_PDF.PDF_NAME', !/[/\\:]/.test(text('SSID_SHARE_PDF.PDF_NAME')), 'is the name of a file');

  // Has to come after the rules, which fill `used`. A group counts as used as soon as it excuses
  // one text.
  for (const [rule, keys] of Object.entries(allowed))
    for (const key of keys)
      if (!used.has(`${rule} ${key}`))
        problems.push({ file: 'checks.json', key, reason: `needs no leave for "${rule}"` });
  return problems.map(({ file, key, reason }) => `${code}/${file} ${key} ${reason}`);
};

const known = readdirSync(locales, { withFileTypes: true })
  .filter((entry) => entry.isDirectory() && entry.name !== 'en')
  .map(({ name }) => name);
const asked = process.argv.slice(2).filter((word) => !word.startsWith('--'));
const codes = asked.length > 0 ? asked : known;

if (process.argv.includes('--long'))
  for (const code of codes)
    for (const [key, { text }] of textsOf(code)) {
      // A text without an English twin is compared with itself and so isn't listed.
      const twin = english.get(key)?.text ?? text;
      // Short words get some room: for 4 characters the limit is 12, not 8, and for 10 it is 20.
      if (twin.length < 40 && text.length > Math.max(12, 2 * twin.length))
        console.log(`${code} ${key} ${twin} → ${text}`);
    }

const problems = codes.flatMap(check);
if (problems.length > 0) {
  console.error(`${problems.length} texts need a look:\n${problems.join('\n')}`);
  // Sets the code instead of calling `process.exit`, so the output is written completely before
  // the process ends.
  process.exitCode = 1;
} else console.log(`${codes.length} languages have what English has.`);
