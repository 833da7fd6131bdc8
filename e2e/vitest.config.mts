import { fileURLToPath } from 'node:url';
import { defineConfig } from 'vitest/config';

const at = (path: string) => fileURLToPath(new URL(path, import.meta.url));

export default defineConfig({
  resolve: { alias: { '@cloud': at('../cloud'), '@korrin': at('../libs/korrin/src') } },
  test: {
    root: at('..'),
    include: ['e2e/**/*.e2e.ts'],
    // Each file has its own browser and cloud, so only four files run at a time.
    maxWorkers: 4,
    // Waiting for a page has much shorter limits. Even on a busy machine, only a test that hangs reaches these.
    testTimeout: 120_000,
    hookTimeout: 120_000,
    expect: { poll: { timeout: 30_000 } },
    retry: 1,
  },
});
