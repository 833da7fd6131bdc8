// npm run routes: the routes that still open a plain page, by the folder of their screens.
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { root } from './tools.mjs';

const screens = join(root, 'libs/korrin/src/screens');
const tables = readdirSync(screens, { recursive: true }).filter((path) => /(^|\/)routes\.ts$/.test(path));

let count = 0;
for (const path of tables.sort()) {
  const code = readFileSync(join(screens, path), 'utf8');
  // Each layout has the params of its routes, then the table of their screens.
  for (const [, layout, params] of code.matchAll(/export type (Newer)?\w*Routes = \{\n([\s\S]*?)\n\};/g)) {
    const table =
      new RegExp(`export const ${layout ? 'newer' : '(?!newer)'}\\w*Table[\\s\\S]*?\\n?\\}\\);`).exec(
        code,
      )?.[0] ?? '';
    const plain = [...params.matchAll(/^ {2}(\w+)\??:/gm)]
      .map(([, name]) => name)
      .filter((name) => !new RegExp(`\\b${name}[:,]`).test(table));
    count += plain.length;
    if (plain.length > 0)
      console.log(`${path.replace('/routes.ts', '')}${layout ? ' (newer)' : ''}: ${plain.join(', ')}`);
  }
}
console.log(`\n${count} routes open a plain page.`);
