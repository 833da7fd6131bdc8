// npm run routes: the routes that still open a plain page.
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { root } from './tools.mjs';

const folders = ['app/navigators', 'libs/korrin/src/screens'];
const files = folders.flatMap((folder) =>
  readdirSync(join(root, folder), { recursive: true })
    .filter((path) => /\.tsx?$/.test(path) && !/\.test\.tsx?$/.test(path))
    .map((path) => join(folder, path)),
);

const plain = new Set();
for (const file of files) {
  const code = readFileSync(join(root, file), 'utf8');
  if (!/makeRegistry\(|makeTabStack\(/.test(code)) continue;
  for (const [entry, name] of code.matchAll(/\{\s*name: '([^']+)'[^{}]*(?:\{[^{}]*\}[^{}]*)*\}/g)) {
    if (!/\bscreen:/.test(entry)) plain.add(name);
  }
}
console.log([...plain].sort().join('\n'));
console.log(`\n${plain.size} routes open a plain page.`);
