// Finds text keys that the code uses and English lacks. The compiler checks the keys that are written in a call. This script also
// checks those in tables and those that are built from parts.
import { readdirSync, readFileSync } from 'node:fs';
import { join, relative } from 'node:path';
import { fileURLToPath } from 'node:url';
import { parse } from '@babel/parser';

const root = fileURLToPath(new URL('..', import.meta.url));
const locales = join(root, 'libs/korrin/src/i18n/locales/en');

const filesIn = (folder, pattern) =>
  readdirSync(folder, { recursive: true })
    .filter((name) => pattern.test(name))
    .map((name) => join(folder, name));

/**
 * Merges only the top level: if two files share a top-level key, the later one replaces the whole
 * group.
 */
const english = Object.assign(
  {},
  ...filesIn(locales, /\.json$/).map((path) => JSON.parse(readFileSync(path, 'utf8'))),
);
const paths = new Set();
/**
 * Adds groups as well as texts: { HOME: { TITLE: '...' } } gives HOME and HOME.TITLE. A key that
 * names a group thus counts as existing.
 */
const collect = (table, prefix) => {
  for (const [key, entry] of Object.entries(table)) {
    paths.add(prefix + key);
    if (typeof entry === 'object') collect(entry, `${prefix}${key}.`);
  }
};
collect(english, '');

const inScope = (scope, key) => (scope ? `${scope}.${key}` : key);

/** The strings that an expression can result in. Where a part is only known at run time, the string has a "*". */
const textsOf = (node) => {
  switch (node?.type) {
    case 'StringLiteral':
      return [{ text: node.value }];
    case 'ConditionalExpression':
      return [...textsOf(node.consequent), ...textsOf(node.alternate)];
    case 'LogicalExpression':
      return [...textsOf(node.left), ...textsOf(node.right)];
    case 'TSAsExpression':
      return textsOf(node.expression);
    case 'TemplateLiteral':
      // `HOME.${kind}.TITLE` becomes "HOME.*.TITLE".
      return [{ text: node.quasis.map((piece) => piece.value.cooked).join('*') }];
    default:
      // Other expressions, such as a plain variable, give no strings, so nothing is reported for
      // them.
      return [];
  }
};

const exists = (path) => {
  if (!path.includes('*')) return paths.has(path);
  // Each "*" stands for one or more characters, dots included. A single match is enough:
  // "HOME.*.TITLE" exists if HOME.MENU.TITLE does, even if other values of the part have no text.
  const pattern = new RegExp(
    `^${path
      .split('*')
      .map(RegExp.escape ?? ((s) => s.replace(/\W/g, '\\$&')))
      .join('.+')}$`,
  );
  return [...paths].some((known) => pattern.test(known));
};

const property = (node, name) =>
  node?.type === 'ObjectExpression'
    ? node.properties.find((entry) => entry.type === 'ObjectProperty' && entry.key.name === name)?.value
    : undefined;

/** The scope in a translator's options: `fallback` if they name none, '' for null, undefined if it's only known at run time. */
const scopeOf = (options, fallback) => {
  if (!options) return fallback;
  if (options.type !== 'ObjectExpression') return undefined;
  const scope = property(options, 'scope');
  // An object that is spread into the options could bring a scope at run time, so the scope counts
  // as unknown.
  if (!scope)
    return options.properties.some((entry) => entry.type === 'SpreadElement') ? undefined : fallback;
  if (scope.type === 'NullLiteral') return '';
  return scope.type === 'StringLiteral' ? scope.value : undefined;
};

const isTranslate = (node) =>
  node.type === 'MemberExpression' && node.object.name === 'I18n' && node.property.name === 't';

/** The scope of the translator in a variable, or null if the variable contains anything else. */
const translatorIn = (init) => {
  if (init && isTranslate(init)) return { scope: '' };
  if (init?.type === 'CallExpression' && init.callee.name === 'makeTranslator')
    return { scope: scopeOf(init.arguments[0], '') };
  return null;
};

/**
 * Lists the names that a function or block declares, each with its translator or null. The nulls
 * matter: a parameter called t must hide a translator t from further out.
 */
const declared = (node) => {
  if (node.body && /Function/.test(node.type)) return node.params.map((param) => [param.name, null]);
  if (node.type !== 'Program' && node.type !== 'BlockStatement') return [];
  return node.body
    .map((statement) => statement.declaration ?? statement)
    .flatMap((statement) => (statement.type === 'VariableDeclaration' ? statement.declarations : []))
    .map(({ id, init }) => [id.name, translatorIn(init)]);
};

const check = (file) => {
  const { program } = parse(readFileSync(file, 'utf8'), {
    sourceType: 'module',
    plugins: ['typescript', 'jsx'],
  });
  const missing = [];
  const scopes = new Set(['']);
  const inTables = [];
  const report = (node, path) => missing.push(`${relative(root, file)}:${node.loc.start.line} ${path}`);

  // Returns the key's node if the call is a translator's, even if its scope is unknown, so that
  // visit doesn't treat the key as a string in a table. An unknown scope is not reported.
  const checkCall = ({ callee, arguments: [key, options] }, variables) => {
    const translator = translatorIn(callee) ?? variables[callee.name];
    if (!translator) return undefined;
    const scope = scopeOf(options, translator.scope);
    if (scope !== undefined) {
      for (const { text } of textsOf(key))
        if (!exists(inScope(scope, text))) report(key, inScope(scope, text));
    }
    return key;
  };

  // Each node's variables inherit from those around it, so a lookup finds the innermost
  // declaration. The owner is the nearest attribute or property name above a string.
  const visit = (node, outer, owner) => {
    const variables = Object.assign(Object.create(outer), Object.fromEntries(declared(node)));
    for (const translator of Object.values(variables)) if (translator?.scope) scopes.add(translator.scope);
    const checked = node.type === 'CallExpression' ? checkCall(node, variables) : undefined;
    if (node.type === 'StringLiteral') inTables.push({ node, owner });
    const name =
      node.type === 'JSXAttribute' ? node.name.name : node.type === 'ObjectProperty' ? node.key.name : owner;
    for (const child of Object.values(node).flat())
      if (typeof child?.type === 'string' && child !== checked) visit(child, variables, name);
  };
  // Starts from an object without a prototype, so that a call of a function named toString doesn't
  // find an inherited member.
  visit(program, Object.create(null), undefined);

  // Dotted keys in tables. Test IDs look the same, so they are left out.
  for (const { node, owner } of inTables) {
    if (/testID|identifier/i.test(owner ?? '')) continue;
    // Takes only strings with a dot and a first part in capitals, such as HOME.title. That part
    // must also be a top-level key of English, which leaves out other dotted strings.
    if (!/^[A-Z][A-Z0-9_]*(\.[A-Za-z0-9_]+)+$/.test(node.value)) continue;
    if (!Object.hasOwn(english, node.value.split('.')[0])) continue;
    // Nothing tells which translator will get a string from a table, so it passes if it exists
    // under any scope seen in the file, or under none.
    if (![...scopes].some((scope) => exists(inScope(scope, node.value)))) report(node, node.value);
  }
  return missing;
};

const sources = ['app', 'libs']
  .flatMap((folder) => filesIn(join(root, folder), /\.tsx?$/))
  .filter((file) => !/\.test\.tsx?$|\.d\.ts$|i18n[/\\]/.test(file));
const problems = sources.flatMap(check);
if (problems.length > 0) {
  console.error(`English lacks these texts:\n${problems.join('\n')}`);
  // Sets the exit code instead of exiting, so the whole list is written before the process ends.
  process.exitCode = 1;
} else console.log(`English has every text that ${sources.length} files ask for.`);
