/*
 * Runs the phone journeys from the repository's root, two files at a time at most, with a minute
 * for each test or hook.
 */
import { fileURLToPath } from 'node:url';
import { defineConfig } from 'vitest/config';

const at = (path: string) => fileURLToPath(new URL(path, import.meta.url));

export default defineConfig({
  resolve: { alias: { '@cloud': at('../cloud'), '@korrin': at('../libs/korrin/src') } },
  test: {
    root: at('..'),
    include: ['phone/journeys/*.phone.ts'],
    maxWorkers: 2,
    testTimeout: 60_000,
    hookTimeout: 60_000,
  },
});
