import { fileURLToPath } from 'node:url';
import { transform } from 'esbuild';
import { defineConfig, type ViteUserConfig } from 'vitest/config';

const at = (path: string) => fileURLToPath(new URL(path, import.meta.url));

// Some packages come with elements in plain .js files, which only the app's own bundler expects.
const packagesWithMarkup: NonNullable<ViteUserConfig['plugins']>[number] = {
  name: 'packages-with-markup',
  enforce: 'pre',
  transform: async (code, id) =>
    /(@expo\/vector-icons\/build|react-native-qrcode-svg\/src)\/.*\.js$/.test(id)
      ? (await transform(code, { loader: 'jsx', jsx: 'automatic' })).code
      : undefined,
};

// Only packages are kept transformed: a kept module of ours would not notice that a file beside it came, went or got
// another ending.
const keepPackages: NonNullable<ViteUserConfig['plugins']>[number] = {
  name: 'keep-packages',
  configureVitest: ({ experimental_defineCacheKeyGenerator: decide }) =>
    decide(({ id }) => (id.includes('/node_modules/') ? undefined : false)),
};

export default defineConfig({
  plugins: [packagesWithMarkup, keepPackages],
  resolve: {
    alias: [
      { find: /^@korrin\//, replacement: `${at('./libs/korrin/src')}/` },
      { find: /^@app\//, replacement: `${at('./app')}/` },
      { find: /^@cloud\//, replacement: `${at('./cloud')}/` },
      { find: /^@test\//, replacement: `${at('./test')}/` },
      { find: /^react-native$/, replacement: 'react-native-web' },
      // The local cloud serves from Node, where `mainFields` would give it the browser's stand-in.
      { find: /^ws$/, replacement: at('./node_modules/ws/index.js') },
      // Its built form asks for the phones' runtime by another road.
      { find: /^@shopify\/flash-list$/, replacement: '@shopify/flash-list/src/index.ts' },
    ],
    mainFields: ['browser', 'module', 'main'],
    extensions: ['.web.tsx', '.web.ts', '.tsx', '.ts', '.web.js', '.mjs', '.js', '.json'],
  },
  define: { __DEV__: 'false' },
  test: {
    // Files of pure logic run in plain Node; one that draws asks for the browser stand-in itself with
    // `// @vitest-environment jsdom` in its first line.
    environment: 'node',
    include: ['{app,libs,cloud,test,scripts}/**/*.test.{ts,tsx}'],
    setupFiles: ['./test/setup.ts'],
    server: { deps: { inline: [/react-native/, /@gorhom/, /flash-list/, /@react-navigation/, /expo/] } },
    // The first test of a file also waits for its modules, which takes long on a busy machine.
    testTimeout: 90_000,
    // Where everything is installed anew there is nothing to find again.
    experimental: { fsModuleCache: !process.env.CI },
  },
});
