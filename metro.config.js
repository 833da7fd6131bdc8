const { copyFileSync, statSync } = require('node:fs');
const { getDefaultConfig } = require('expo/metro-config');

// Phones use React Native's own `fetch`. Expo's doesn't notice that a response was cut off: iOS waits for the rest for ever,
// Android returns the part that came.
process.env.EXPO_PUBLIC_USE_RN_FETCH = '1';

// Browsers that can't read barcodes themselves fetch this reader. The bundler serves the folder `public` as it is.
const reader = require.resolve('zxing-wasm/reader/zxing_reader.wasm');
const served = `${__dirname}/public/zxing_reader.wasm`;
const sizeOf = (path) => statSync(path, { throwIfNoEntry: false })?.size;
if (sizeOf(served) !== sizeOf(reader)) copyFileSync(reader, served);

const config = getDefaultConfig(__dirname);
// The format of the fonts that browsers load.
config.resolver.assetExts.push('woff2');
// The local cloud, the journeys and the tests are never part of a bundle.
config.resolver.blockList = [/\/(cloud|e2e|dist|scripts)\/.*/, /\.test\.tsx?$/].map(
  (r) =>
    new RegExp(`^${__dirname.replace(/[/\\]/g, '\\$&')}${r.source.startsWith('\\/') ? '' : '.*'}${r.source}`),
);

config.resolver.resolveRequest = (context, name, platform) => {
  // Every `import()` of the web build goes through this module of the app.
  if (platform === 'web' && name === 'expo/internal/async-require-module')
    return { type: 'sourceFile', filePath: `${__dirname}/app/importScreen.web.js` };
  // The schema library has its messages in fifty languages. The app shows none of them, so they are left out.
  const isMessages =
    /\/locales\/index\.c?js$/.test(name) && context.originModulePath.includes('/node_modules/zod/');
  if (isMessages) return { type: 'empty' };
  // `APP_ENTRY` names another file to start the bundle with.
  const entry = name === './app/index.ts' ? process.env.APP_ENTRY : undefined;
  if (entry) return context.resolveRequest(context, entry, platform);
  const found = context.resolveRequest(context, name, platform);
  // The chart engine uses `tslib`, whose default file imports a default export that is undefined in a bundle.
  if (name !== 'tslib' || found.type !== 'sourceFile') return found;
  return { ...found, filePath: found.filePath.replace(/modules[\\/]index\.js$/, 'tslib.es6.js') };
};

// Code that several screens share would load with the first page. Instead, `app/importScreen.web.js` fetches it with the first
// screen that needs it, from the URL in the page's head.
const serialize = config.serializer.customSerializer;
config.serializer.customSerializer = async (...bundle) => {
  const output = await serialize(...bundle);
  const shared = output.artifacts?.find(({ originFilename }) => originFilename?.endsWith('__common.js'));
  if (!shared || bundle[2].transformOptions.platform !== 'web') return output;
  shared.metadata.isAsync = true;
  for (const { metadata } of output.artifacts)
    metadata.requires = metadata.requires?.filter((name) => name !== shared.filename);
  output.artifacts.push({
    // The `source` of this type is put into the page's head as it is.
    type: 'css-external',
    filename: 'shared',
    originFilename: 'shared',
    source: `<link id="shared-scripts" as="script" href="/${shared.filename}">`,
    metadata: {},
  });
  return output;
};

// A module runs when something of it is first used, not when a module that imports it starts.
config.transformer.getTransformOptions = async () => ({
  transform: { experimentalImportSupport: true, inlineRequires: true },
});

// The values of the `EXPO_PUBLIC_` variables are compiled into the modules, so each set of values needs its own cache.
config.cacheVersion = Object.keys(process.env)
  .filter((name) => name.startsWith('EXPO_PUBLIC_'))
  .sort()
  .map((name) => `${name}=${process.env[name]}`)
  .join(' ');

module.exports = config;
