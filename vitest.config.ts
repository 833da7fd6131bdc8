import { fileURLToPath } from 'node:url';
import { defineConfig } from 'vitest/config';

const at = (path: string) => fileURLToPath(new URL(path, import.meta.url));

export default defineConfig({
  resolve: {
    alias: [
      { find: /^@korrin\//, replacement: `${at('./libs/korrin/src')}/` },
      { find: /^@app\//, replacement: `${at('./app')}/` },
      { find: /^@cloud\//, replacement: `${at('./cloud')}/` },
      { find: /^@test\//, replacement: `${at('./test')}/` },
      { find: /^react-native$/, replacement: 'react-native-web' },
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
    server: { deps: { inline: [/react-native/, /@react-navigation/, /expo/] } },
    testTimeout: 10_000,
  },
});
