// The app as phones get it, save that it stays readable: node phone/build.mjs
import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { exportApp, exportEnv, filesBelow, root, sourceStamp } from '../scripts/tools.mjs';

/** Builds the bundles of both systems unless the last ones still fit. */
export const buildPhones = async () => {
  const stamp = join(root, 'dist', 'played-phones.stamp');
  const now = sourceStamp(...filesBelow('sheet'), 'phone/entry.ts', 'phone/Sheet.tsx');
  if (existsSync(stamp) && readFileSync(stamp, 'utf8') === now) return;
  const env = {
    ...exportEnv('lumo'),
    EXPO_PUBLIC_DOMAIN: 'cloud.example.test',
    APP_ENTRY: './phone/entry.ts',
  };
  await exportApp(['android', 'ios'], 'played-phones', env, ['--no-bytecode', '--no-minify']);
  writeFileSync(stamp, now);
};

if (process.argv[1] === fileURLToPath(import.meta.url)) await buildPhones();
