const statusPageHosts = require('./libs/korrin/src/domain/statusPages.json');
const {
  withDialogColor,
  withLinkSchemes,
  withPlainHttp,
  withSharedFolders,
  withTodaysGradle,
} = require('./scripts/nativeProjects');

/** Both flavours are one code base: what tells them apart on the outside stands here. */
const flavours = {
  lumo: {
    name: 'Tavrin Lumo',
    slug: 'tavrin-lumo',
    id: 'com.tavrin.lumo',
    // Single sign-on comes back by the second one, in both flavours.
    scheme: ['tavrinlumo', 'tavrin'],
    color: '#6665F6',
    dialogColor: '#6665F6',
  },
  enterprise: {
    name: 'Tavrin',
    slug: 'tavrin-enterprise',
    id: 'com.tavrin.enterprise',
    scheme: 'tavrin',
    color: '#0F6B3C',
    dialogColor: '#424DFB',
  },
};

const flavour = flavours[process.env.EXPO_PUBLIC_FLAVOUR === 'enterprise' ? 'enterprise' : 'lumo'];
const nightly = process.env.EXPO_PUBLIC_CHANNEL === 'nightly';
// The browser build reads the same two by itself.
const version = process.env.EXPO_PUBLIC_VERSION ?? '1.0.0';
const buildNumber = process.env.EXPO_PUBLIC_BUILD_NUMBER ?? '1';
const bundleId = nightly ? `${flavour.id}.nightly` : flavour.id;
const icon = `./app/assets/${flavour.slug}.png`;

// Systems tell an app of others that open such links only when it names the schemes beforehand.
const linkSchemes = ['otpauth', 'mailto', 'tel'];

// The cloud's mails and pages link to the app by the cloud's own addresses. Phones take such a link there only when the
// domain vouches for the app: in `.well-known/assetlinks.json` and `.well-known/apple-app-site-association`.
const domain = process.env.EXPO_PUBLIC_DOMAIN;
const linkedPages = ['/verify_email', '/confirm_email_change', '/password_reset', '/app/'];
const webLinks = {
  action: 'VIEW',
  autoVerify: true,
  category: ['BROWSABLE', 'DEFAULT'],
  data: linkedPages.map((pathPrefix) => ({ scheme: 'https', host: `*.${domain}`, pathPrefix })),
};

/** Android finds the weights of a family only where the project names their files. */
const androidFont = (fontFamily, folder, files) => ({
  fontFamily,
  fontDefinitions: Object.entries(files).map(([weight, file]) => ({
    path: `@expo-google-fonts/${folder}/${file.replace(/^\w+_/, '')}/${file}.ttf`,
    weight: Number(weight),
  })),
});
const androidFonts = [
  androidFont('Inter', 'inter', { 400: 'Inter_400Regular', 600: 'Inter_600SemiBold', 700: 'Inter_700Bold' }),
  androidFont('Sharp Sans', 'nunito-sans', { 700: 'NunitoSans_700Bold' }),
  androidFont('ziriveduza', 'nunito-sans', {
    300: 'NunitoSans_300Light',
    400: 'NunitoSans_400Regular',
    600: 'NunitoSans_600SemiBold',
    700: 'NunitoSans_700Bold',
  }),
];

const cameraPermission = 'To scan the code on a new device and to take pictures of it.';
const photosPermission = 'To choose a picture of a device or a logo for guests.';

/** @type {import("expo/config").ExpoConfig} */
const config = {
  name: nightly ? `${flavour.name} Nightly` : flavour.name,
  slug: flavour.slug,
  version,
  scheme: flavour.scheme,
  icon,
  userInterfaceStyle: 'automatic',
  platforms: ['ios', 'android', 'web'],
  ios: {
    bundleIdentifier: bundleId,
    buildNumber,
    supportsTablet: true,
    associatedDomains: domain ? [`applinks:*.${domain}`] : [],
    infoPlist: {
      // A device's own status page on the local network speaks plain HTTP only.
      NSAppTransportSecurity: { NSAllowsLocalNetworking: true },
      LSApplicationQueriesSchemes: linkSchemes,
      // Without a reason iOS never asks, and whoever waits for the answer waits for ever.
      NSLocationWhenInUseUsageDescription: 'To find your new Wi-Fi network and connect to it.',
      NSLocalNetworkUsageDescription: 'To show the status page of a device near you.',
      // The share sheet offers to save a picture, and ends an app that has no reason for it.
      NSPhotoLibraryAddUsageDescription: 'To save the pictures that you share.',
    },
  },
  android: {
    package: bundleId,
    versionCode: Number(buildNumber),
    // Without this file of the push service a phone gets no token, and no notifications.
    googleServicesFile: process.env.GOOGLE_SERVICES_FILE,
    // Android doesn't even ask for the exact location unless the rough one is asked for with it.
    permissions: ['ACCESS_COARSE_LOCATION', 'ACCESS_FINE_LOCATION'],
    intentFilters: domain ? [webLinks] : [],
    adaptiveIcon: { foregroundImage: icon, backgroundColor: flavour.color },
  },
  web: { bundler: 'metro', output: 'single', favicon: icon, name: flavour.name },
  plugins: [
    ['expo-font', { android: { fonts: androidFonts } }],
    'expo-asset',
    'expo-secure-store',
    ['expo-camera', { cameraPermission, microphonePermission: false, recordAudioAndroid: false }],
    ['expo-image-picker', { photosPermission, cameraPermission, microphonePermission: false }],
    ['expo-local-authentication', { faceIDPermission: 'To sign you in without a password.' }],
    ['expo-notifications', { color: flavour.color }],
    'react-native-wifi-reborn',
    [withLinkSchemes, linkSchemes],
    [withDialogColor, flavour.dialogColor],
    [withPlainHttp, Object.values(statusPageHosts)],
    withSharedFolders,
    withTodaysGradle,
  ],
  experiments: { reactCompiler: true, tsconfigPaths: true },
};

module.exports = config;
