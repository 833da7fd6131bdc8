// Builds the app's bundles for phones, but keeps them readable: node phone/build.mjs
import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { exportApp, exportEnv, filesBelow, root, sourceStamp } from '../scripts/tools.mjs';

/** The Android bundle calls each service at its own host, as customers' phones do. The iOS bundle calls one local cloud. */
const clouds = {
  android: { EXPO_PUBLIC_DOMAIN: 'cloud.example.test' },
  ios: { EXPO_PUBLIC_CLOUD_URL: 'http://cloud.local:4100' },
};

/** Builds the bundles for both systems, unless nothing has changed since the last build. */
export const buildPhones = async () => {
  const stamp = join(root, 'dist', 'played-phones.stamp');
  const now = sourceStamp(...filesBelow('sheet'), 'phone/build.mjs', 'phone/entry.ts', 'phone/Sheet.tsx');
  if (existsSync(stamp) && readFileSync(stamp, 'utf8') === now) return;
  const build = ([system, cloud]) =>
    exportApp(
      [system],
      `played-phones/${system}`,
      { ...exportEnv('lumo'), ...cloud, APP_ENTRY: './phone/entry.ts' },
      ['--no-bytecode', '--no-minify'],
    );
  await Promise.all(Object.entries(clouds).map(build));
  writeFileSync(stamp, now);
};

if (process.argv[1] === fileURLToPath(import.meta.url)) await buildPhones();
