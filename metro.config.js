const { getDefaultConfig } = require('expo/metro-config');

// Phones keep React Native's own `fetch`. Expo's doesn't notice that an answer broke off: iOS waits for the
// rest for ever, Android hands over what there is.
process.env.EXPO_PUBLIC_USE_RN_FETCH = '1';

const config = getDefaultConfig(__dirname);
// The local cloud, the journeys and the tests are never part of a bundle.
config.resolver.blockList = [/\/(cloud|e2e|dist|scripts)\/.*/, /\.test\.tsx?$/].map(
  (r) =>
    new RegExp(`^${__dirname.replace(/[/\\]/g, '\\$&')}${r.source.startsWith('\\/') ? '' : '.*'}${r.source}`),
);

// The schema library brings its messages in fifty languages; nobody reads any of them here.
config.resolver.resolveRequest = (context, name, platform) => {
  const isMessages =
    /\/locales\/index\.c?js$/.test(name) && context.originModulePath.includes('/node_modules/zod/');
  return isMessages ? { type: 'empty' } : context.resolveRequest(context, name, platform);
};

// A build's switches and keys are written into its modules, so each kind of build keeps its own.
config.cacheVersion = Object.keys(process.env)
  .filter((name) => name.startsWith('EXPO_PUBLIC_'))
  .sort()
  .map((name) => `${name}=${process.env[name]}`)
  .join(' ');

module.exports = config;
