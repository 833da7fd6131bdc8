const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);
// The local cloud, the journeys and the tests are never part of a bundle.
config.resolver.blockList = [/\/(cloud|e2e|dist|scripts)\/.*/, /\.test\.tsx?$/].map(
  (r) =>
    new RegExp(`^${__dirname.replace(/[/\\]/g, '\\$&')}${r.source.startsWith('\\/') ? '' : '.*'}${r.source}`),
);

module.exports = config;
