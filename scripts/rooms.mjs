// Checks the order of the rooms, which are the folders below: a module may import from its own room and from earlier ones, and
// imports may form no cycle. Type-only imports and tests are exempt.
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { dirname, join, relative } from 'node:path';
import { fileURLToPath } from 'node:url';

const root = fileURLToPath(new URL('..', import.meta.url));
/**
 * The position in this list is the rank of a room. Folders in one entry share a room, so the two
 * folders of screens may import from each other.
 */
const rooms = [
  ['libs/korrin/src/platform/'],
  ['libs/korrin/src/tokens/'],
  ['libs/korrin/src/i18n/'],
  ['libs/korrin/src/domain/'],
  ['libs/korrin/src/api/'],
  ['libs/korrin/src/store/'],
  ['libs/korrin/src/design/'],
  ['libs/korrin/src/images/'],
  ['libs/korrin/src/components/'],
  ['libs/korrin/src/screens/', 'libs/korrin/src/enterprise/screens/'],
  ['app/'],
];
const aliases = { '@korrin/': 'libs/korrin/src/', '@app/': 'app/' };

/**
 * A path outside all rooms gets -1: modules of every room may import it, but it may import from
 * none of them.
 */
const roomOf = (path) => rooms.findIndex((folders) => folders.some((folder) => path.startsWith(folder)));
const nameOf = (path) => rooms[roomOf(path)]?.[0].replace('libs/korrin/src/', '').replace('/', '');

const filesBelow = (folder) =>
  readdirSync(join(root, folder), { withFileTypes: true }).flatMap((entry) => {
    const path = `${folder}/${entry.name}`;
    return entry.isDirectory() ? filesBelow(path) : [path];
  });

const sources = [...filesBelow('libs/korrin/src'), ...filesBelow('app')].filter(
  (path) => /\.tsx?$/.test(path) && !/\.(test|d)\.tsx?$/.test(path),
);

/**
 * Only line comments that have a line to themselves go. Cutting at any `//` would also damage
 * addresses within strings.
 */
const withoutComments = (text) => text.replace(/\/\*[\s\S]*?\*\//g, '').replace(/^\s*\/\/.*$/gm, '');

/** The specifiers of all imports except type-only ones. */
const importsOf = (code) => {
  const found = [];
  // The names may span several lines, but no semicolon or quote, so a match can't run on into the
  // next statement. Re-exports count as imports.
  for (const [, what, from] of code.matchAll(/^(?:import|export)\s+([^;'"]*?)\s*from\s+['"]([^'"]+)['"]/gm)) {
    const names = /\{([\s\S]*)\}/.exec(what)?.[1];
    // `{ type A, type B }` is exempt, `{ type A, b }` is not. A default import before the brace
    // counts too. The empty name comes from a comma at the end of the list.
    const onlyTypes =
      what.startsWith('type ') ||
      (/^\{/.test(what) &&
        names?.split(',').every((name) => name.trim() === '' || name.trim().startsWith('type ')));
    if (!onlyTypes) found.push(from);
  }
  for (const [, from] of code.matchAll(/^import\s+['"]([^'"]+)['"]/gm)) found.push(from);
  return found;
};

/** The modules that are loaded with `import()`. The order of the rooms applies to them too, but they close no cycle. */
const fetchedBy = (code) =>
  Array.from(code.matchAll(/(?<!typeof )\bimport\(\s*['"]([^'"]+)['"]\s*\)(?!\.[A-Z])/g), ([, from]) => from);

/**
 * The empty ending is for specifiers that already have theirs.
 */
const endings = ['', '.ts', '.tsx', '.web.ts', '.web.tsx', '/index.ts', '/index.tsx'];
const resolve = (from, specifier) => {
  const alias = Object.keys(aliases).find((start) => specifier.startsWith(start));
  if (!alias && !specifier.startsWith('.')) return [];
  // Both ways lead to a path relative to the root, the form that `sources` and `rooms` use: `./b`
  // in `app/a.ts` becomes `app/b`.
  const base = alias
    ? aliases[alias] + specifier.slice(alias.length)
    : relative(root, join(root, dirname(from), specifier));
  // Keeps every match, so a module and its `.web` variant are both checked. Other files, such as
  // pictures, give no match and are passed over.
  const hits = endings
    .map((ending) => base + ending)
    .filter((path) => /\.tsx?$/.test(path) && existsSync(join(root, path)));
  return hits;
};

const graph = new Map();
const faults = [];
for (const path of sources) {
  const code = withoutComments(readFileSync(join(root, path), 'utf8'));
  const resolved = (specifiers) => specifiers.flatMap((specifier) => resolve(path, specifier));
  const targets = resolved(importsOf(code));
  graph.set(path, targets);
  for (const target of [...targets, ...resolved(fetchedBy(code))]) {
    // An equal rank passes: components (8) may import from store (5) or from each other, but store
    // may not import from components.
    if (roomOf(target) > roomOf(path))
      faults.push(`${path} (${nameOf(path)}) imports ${target} of a later room`);
  }
}

const done = new Set();
const walk = (path, trail) => {
  // The trail holds the modules from the start to here. With the trail a, b, c and an import of b,
  // the report is `b -> c -> b`, without a.
  const at = trail.indexOf(path);
  if (at >= 0) {
    faults.push(`import cycle: ${[...trail.slice(at), path].join(' -> ')}`);
    return;
  }
  // A finished module isn't walked again, which saves time and keeps its cycles from being
  // reported once more for each importer.
  if (done.has(path)) return;
  // Targets that aren't in `sources`, such as tests, have no entry in the graph.
  for (const target of graph.get(path) ?? []) walk(target, [...trail, path]);
  done.add(path);
};
for (const path of sources) walk(path, []);

if (faults.length > 0) {
  console.error(faults.join('\n'));
  process.exit(1);
}
console.log(`${sources.length} modules hold the order of the rooms.`);
