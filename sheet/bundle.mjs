// Bundles the chosen story files for the browser, with the same `.web` modules that the web app has.
import { existsSync, readdirSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { createRequire } from 'node:module';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { build } from 'esbuild';

const root = fileURLToPath(new URL('..', import.meta.url));
const require = createRequire(import.meta.url);
const storyFolder = join(root, 'sheet/stories');

/**
 * The slice cuts the four characters of `.tsx`, so `buttons.tsx` becomes `buttons`. `stories` puts
 * the ending back when it writes its imports.
 */
export const familyNames = () =>
  readdirSync(storyFolder)
    .filter((file) => file.endsWith('.tsx'))
    .map((file) => file.slice(0, -4));

/**
 * The order is the priority: the `.web` endings stand first, so `Icon.web.tsx` wins over an
 * `Icon.tsx` beside it. `resolved` and esbuild's own resolver share this list, so both choose the
 * same file.
 */
const extensions = ['.web.tsx', '.web.ts', '.web.js', '.web.mjs', '.tsx', '.ts', '.mjs', '.js', '.json'];

/**
 * Tries the path as written, then with each ending, then as a folder with an `index` file. The
 * test for an ending keeps a plain folder such as `design` from being taken as a file. Gives
 * undefined when nothing fits.
 */
const resolved = (path) =>
  [path, ...extensions.map((end) => path + end), ...extensions.map((end) => join(path, `index${end}`))].find(
    (file) => /\.\w+$/.test(file) && existsSync(file),
  );

const roomPaths = {
  name: 'room-paths',
  setup({ onResolve, onLoad }) {
    const rooms = { '@korrin': 'libs/korrin/src', '@app': 'app', '@cloud': 'cloud', '@test': 'test' };
    onResolve({ filter: /^(@(korrin|app|cloud|test)|\.\.?)\// }, ({ path, resolveDir }) => {
      // Imports inside packages go back to esbuild's own resolver, since undefined means that this
      // plugin has no answer.
      if (resolveDir.includes('node_modules')) return undefined;
      const [room, ...rest] = path.split('/');
      const file = resolved(room in rooms ? join(root, rooms[room], ...rest) : join(resolveDir, path));
      if (file) return { path: file };
      // A missing module doesn't stop the build, so that a component can be viewed while others are still being written.
      console.log(`There is no ${path} yet`);
      return { path, namespace: 'missing' };
    });
    onLoad({ filter: /.*/, namespace: 'missing' }, () => ({ contents: 'module.exports = {};' }));
  },
};

/**
 * Serves `sheet-stories` from memory. For `['buttons']` it holds `import s0 from './buttons.tsx';`
 * and a `families` array with `{ family: "buttons", stories: s0 }`. Without `resolveDir`, those
 * relative imports would have no folder to start from.
 */
const stories = (families) => ({
  name: 'stories',
  setup({ onResolve, onLoad }) {
    onResolve({ filter: /^sheet-stories$/ }, ({ path }) => ({ path, namespace: 'stories' }));
    onLoad({ filter: /.*/, namespace: 'stories' }, () => ({
      resolveDir: storyFolder,
      loader: 'js',
      contents: [
        ...families.map((family, index) => `import s${index} from './${family}.tsx';`),
        `export const families = [${families
          .map((family, index) => `{ family: ${JSON.stringify(family)}, stories: s${index} }`)
          .join(', ')}];`,
      ].join('\n'),
    }));
  },
});

/**
 * Calls the Babel config with a stub that has only `caller`, and takes the compiler options from
 * its first preset. That preset must stay first and stay a pair of name and options, or loading
 * this module fails.
 */
const [[, { 'react-compiler': compilerOptions }]] = require('../babel.config.js')({ caller() {} }).presets;

/** Applies the React compiler and marks the functions of animations, like the app's own bundler. */
const asInApp = {
  name: 'as-in-app',
  setup({ onLoad }) {
    onLoad(
      { filter: /(@gorhom\/bottom-sheet\/lib\/module|libs\/korrin|sheet)\/.*\.[jt]sx?$/ },
      async ({ path }) => {
        const code = await readFile(path, 'utf8');
        // A `.ts` file is parsed without JSX, because there `<T>value` is a type cast and not an
        // element.
        const isTSX = !path.endsWith('.ts');
        const isOurs = path.endsWith('.tsx') || (!isTSX && /\bconst use[A-Z]/.test(code));
        const isAnimated = code.includes('react-native-reanimated');
        // Undefined leaves the file to esbuild's normal loaders, which saves a Babel pass where
        // neither plugin applies.
        if (!isOurs && !isAnimated) return undefined;
        const { transformAsync } = require('@babel/core');
        const result = await transformAsync(code, {
          filename: path,
          babelrc: false,
          configFile: false,
          presets: [[require.resolve('@babel/preset-typescript'), { allExtensions: true, isTSX }]],
          plugins: [
            isOurs && [require.resolve('babel-plugin-react-compiler'), compilerOptions],
            isAnimated && require.resolve('react-native-worklets/plugin'),
          ].filter(Boolean),
          parserOpts: { plugins: isTSX ? ['jsx'] : [] },
        });
        // Babel has removed the types but left the JSX, so esbuild still has to turn it into
        // calls.
        return { contents: result.code, loader: 'jsx' };
      },
    );
  },
};

/** Bundles a page with these story files, and its fonts and pictures. */
export const bundle = async (families, outdir, options = {}) =>
  build({
    entryPoints: [join(root, 'sheet/main.tsx')],
    outdir,
    bundle: true,
    format: 'iife',
    target: 'es2022',
    jsx: 'automatic',
    jsxDev: false,
    logLevel: 'error',
    resolveExtensions: extensions,
    mainFields: ['browser', 'module', 'main'],
    conditions: ['browser'],
    alias: { 'react-native': 'react-native-web' },
    loader: { '.js': 'jsx', '.ttf': 'file', '.woff2': 'file', '.png': 'file', '.otf': 'file' },
    assetNames: '[name]-[hash]',
    banner: {
      js: "var SHEET_FLAVOUR = new URLSearchParams(location.search).get('flavour') ?? 'lumo', SHEET_ENV = {}, global = globalThis;",
    },
    define: {
      'process.env.EXPO_PUBLIC_FLAVOUR': 'SHEET_FLAVOUR',
      'process.env.EXPO_OS': '"web"',
      'process.env.NODE_ENV': '"development"',
      'process.env': 'SHEET_ENV',
      __DEV__: 'true',
    },
    plugins: [stories(families), roomPaths, asInApp],
    ...options,
  });
