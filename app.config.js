/** Both flavours are one code base: what tells them apart on the outside stands here. */
const flavours = {
  lumo: {
    name: 'Tavrin Lumo',
    slug: 'tavrin-lumo',
    id: 'com.tavrin.lumo',
    scheme: 'tavrinlumo',
    color: '#6665F6',
  },
  enterprise: {
    name: 'Tavrin',
    slug: 'tavrin-enterprise',
    id: 'com.tavrin.enterprise',
    scheme: 'tavrin',
    color: '#0F6B3C',
  },
};

const flavour = flavours[process.env.EXPO_PUBLIC_FLAVOUR === 'enterprise' ? 'enterprise' : 'lumo'];
const nightly = process.env.EXPO_PUBLIC_CHANNEL === 'nightly';
const bundleId = nightly ? `${flavour.id}.nightly` : flavour.id;
const icon = `./app/assets/${flavour.slug}.png`;

/** @type {import("expo/config").ExpoConfig} */
const config = {
  name: nightly ? `${flavour.name} Nightly` : flavour.name,
  slug: flavour.slug,
  version: '1.0.0',
  scheme: flavour.scheme,
  icon,
  userInterfaceStyle: 'automatic',
  platforms: ['ios', 'android', 'web'],
  ios: { bundleIdentifier: bundleId, buildNumber: '1', supportsTablet: true },
  android: {
    package: bundleId,
    versionCode: 1,
    adaptiveIcon: { foregroundImage: icon, backgroundColor: flavour.color },
  },
  web: { bundler: 'metro', output: 'single', favicon: icon, name: flavour.name },
  experiments: { reactCompiler: true, tsconfigPaths: true },
};

module.exports = config;
