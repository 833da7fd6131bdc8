import { fileURLToPath } from 'node:url';
import { transform } from 'esbuild';
import { defineConfig, type ViteUserConfig } from 'vitest/config';

const at = (path: string) => fileURLToPath(new URL(path, import.meta.url));

// Some packages have JSX in plain .js files, which only the app's own bundler accepts.
const packagesWithMarkup: NonNullable<ViteUserConfig['plugins']>[number] = {
  name: 'packages-with-markup',
  enforce: 'pre',
  transform: async (code, id) =>
    /(@expo\/vector-icons\/build|react-native-qrcode-svg\/src)\/.*\.js$/.test(id)
      ? (await transform(code, { loader: 'jsx', jsx: 'automatic' })).code
      : undefined,
};

// Only packages are cached. A cached module of the app would not notice when a file that it imports is added, removed or renamed.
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
      // The local cloud runs in Node, where `mainFields` would choose this package's browser version.
      { find: /^ws$/, replacement: at('./node_modules/ws/index.js') },
      // The built files of this package use `require`, which the alias for React Native doesn't reach.
      { find: /^@shopify\/flash-list$/, replacement: '@shopify/flash-list/src/index.ts' },
    ],
    mainFields: ['browser', 'module', 'main'],
    extensions: ['.web.tsx', '.web.ts', '.tsx', '.ts', '.web.js', '.mjs', '.js', '.json'],
  },
  define: { __DEV__: 'false' },
  test: {
    // Tests of pure logic run in plain Node. A test that renders a component asks for a browser environment with
    // `// @vitest-environment jsdom` in its first line.
    environment: 'node',
    include: ['{app,libs,cloud,test,scripts}/**/*.test.{ts,tsx}'],
    setupFiles: ['./test/setup.ts'],
    server: { deps: { inline: [/react-native/, /@gorhom/, /flash-list/, /@react-navigation/, /expo/] } },
    // The first test of a file also waits for its modules, which takes long on a busy machine.
    testTimeout: 90_000,
    // CI installs everything anew, so its cache would always be empty.
    experimental: { fsModuleCache: !process.env.CI },
  },
});
