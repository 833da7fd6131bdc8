import { fileURLToPath } from 'node:url';
import { defineConfig } from 'vitest/config';

const at = (path: string) => fileURLToPath(new URL(path, import.meta.url));

export default defineConfig({
  resolve: { alias: { '@cloud': at('../cloud'), '@korrin': at('../libs/korrin/src') } },
  test: {
    root: at('..'),
    include: ['e2e/**/*.e2e.ts'],
    // One browser and one cloud a file; the machine has cores for several.
    maxWorkers: 4,
    // What a page owes is waited for much shorter; these only end what hangs, however busy the machine is.
    testTimeout: 120_000,
    hookTimeout: 120_000,
    expect: { poll: { timeout: 30_000 } },
    retry: 1,
  },
});
