const { copyFileSync, statSync } = require('node:fs');
const { getDefaultConfig } = require('expo/metro-config');

// Phones keep React Native's own `fetch`. Expo's doesn't notice that an answer broke off: iOS waits for the
// rest for ever, Android hands over what there is.
process.env.EXPO_PUBLIC_USE_RN_FETCH = '1';

// Browsers that can't read codes themselves fetch a reader. The bundler serves what lies here as it is.
const reader = require.resolve('zxing-wasm/reader/zxing_reader.wasm');
const served = `${__dirname}/public/zxing_reader.wasm`;
const sizeOf = (path) => statSync(path, { throwIfNoEntry: false })?.size;
if (sizeOf(served) !== sizeOf(reader)) copyFileSync(reader, served);

const config = getDefaultConfig(__dirname);
// Browsers take fonts in a third of the size.
config.resolver.assetExts.push('woff2');
// The local cloud, the journeys and the tests are never part of a bundle.
config.resolver.blockList = [/\/(cloud|e2e|dist|scripts)\/.*/, /\.test\.tsx?$/].map(
  (r) =>
    new RegExp(`^${__dirname.replace(/[/\\]/g, '\\$&')}${r.source.startsWith('\\/') ? '' : '.*'}${r.source}`),
);

// The schema library brings its messages in fifty languages; nobody reads any of them here.
config.resolver.resolveRequest = (context, name, platform) => {
  // Carries out every `import()`.
  if (platform === 'web' && name === 'expo/internal/async-require-module')
    return { type: 'sourceFile', filePath: `${__dirname}/app/importScreen.web.js` };
  const isMessages =
    /\/locales\/index\.c?js$/.test(name) && context.originModulePath.includes('/node_modules/zod/');
  if (isMessages) return { type: 'empty' };
  // A bundle can start with another file than the app's own.
  const entry = name === './app/index.ts' ? process.env.APP_ENTRY : undefined;
  if (entry) return context.resolveRequest(context, entry, platform);
  const found = context.resolveRequest(context, name, platform);
  // The chart engine's helpers: their default file reads itself as a whole, which is undefined once it is bundled.
  if (name !== 'tslib' || found.type !== 'sourceFile') return found;
  return { ...found, filePath: found.filePath.replace(/modules[\\/]index\.js$/, 'tslib.es6.js') };
};

// What several screens share would be in the first page's scripts. It is fetched with the first screen that the page
// doesn't show itself: `app/importScreen.web.js` fetches it, and the page names it.
const serialize = config.serializer.customSerializer;
config.serializer.customSerializer = async (...bundle) => {
  const output = await serialize(...bundle);
  const shared = output.artifacts?.find(({ originFilename }) => originFilename?.endsWith('__common.js'));
  if (!shared || bundle[2].transformOptions.platform !== 'web') return output;
  shared.metadata.isAsync = true;
  for (const { metadata } of output.artifacts)
    metadata.requires = metadata.requires?.filter((name) => name !== shared.filename);
  output.artifacts.push({
    // Its text goes into the page's head as it stands.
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

// A build's switches and keys are written into its modules, so each kind of build keeps its own.
config.cacheVersion = Object.keys(process.env)
  .filter((name) => name.startsWith('EXPO_PUBLIC_'))
  .sort()
  .map((name) => `${name}=${process.env[name]}`)
  .join(' ');

module.exports = config;
