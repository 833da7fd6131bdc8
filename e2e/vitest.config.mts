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
    testTimeout: 40_000,
    hookTimeout: 60_000,
    expect: { poll: { timeout: 15_000 } },
    retry: 1,
  },
});
