const { readdirSync } = require('node:fs');
const { join } = require('node:path');
const statusPageHosts = require('./libs/korrin/src/domain/statusPages.json');
const {
  withDialogColor,
  withLinkSchemes,
  withPlainHttp,
  withSharedFolders,
  withTodaysGradle,
} = require('./scripts/nativeProjects');

/** Names, ids and colours of the two apps that are built from this code. */
const flavours = {
  lumo: {
    name: 'Tavrin Lumo',
    slug: 'tavrin-lumo',
    id: 'com.tavrin.lumo',
    // After a single sign-on, the scheme `tavrin` opens the app, in both flavours.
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
// The web build doesn't use these two: `deviceInfo.web.ts` reads the same variables.
const version = process.env.EXPO_PUBLIC_VERSION ?? '1.0.0';
const buildNumber = process.env.EXPO_PUBLIC_BUILD_NUMBER ?? '1';
const bundleId = nightly ? `${flavour.id}.nightly` : flavour.id;
const icon = `./app/assets/${flavour.slug}.png`;

// A phone says whether another app can open such a link only if the scheme is declared here.
const linkSchemes = ['otpauth', 'mailto', 'tel'];

// The cloud's emails and pages link to the app by URLs of the cloud. Phones open these in the app only if the domain confirms it,
// in `.well-known/assetlinks.json` and `.well-known/apple-app-site-association`.
const domain = process.env.EXPO_PUBLIC_DOMAIN;
const localCloud = process.env.EXPO_PUBLIC_CLOUD_URL;
const linkedPages = ['/verify_email', '/confirm_email_change', '/password_reset', '/app/'];
const webLinks = {
  action: 'VIEW',
  autoVerify: true,
  category: ['BROWSABLE', 'DEFAULT'],
  data: linkedPages.map((pathPrefix) => ({ scheme: 'https', host: `*.${domain}`, pathPrefix })),
};

/** Android finds the weights of a font family only if their files are listed at build time. */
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

/** The white logo mark on a transparent background. */
const mark = './app/assets/mark.png';

const locales = join(__dirname, 'libs/korrin/src/i18n/locales');
const languages = readdirSync(locales, { withFileTypes: true }).filter((entry) => entry.isDirectory());
/** The language codes that phones spell differently from the app. */
const phoneNames = { frca: 'fr-CA', zh: 'zh-Hans' };

/** The reasons that an iPhone shows when it asks for a permission. Without a reason, iOS ends the app. */
const reasonsIn = (language) => {
  const { PERMISSION_REASONS: reasons } = require(`${locales}/${language}/shared.json`);
  return {
    NSCameraUsageDescription: reasons.CAMERA,
    NSPhotoLibraryUsageDescription: reasons.PHOTOS,
    // The share sheet offers to save a picture.
    NSPhotoLibraryAddUsageDescription: reasons.SAVE_PICTURES,
    NSFaceIDUsageDescription: reasons.FACE_ID,
    NSLocationWhenInUseUsageDescription: reasons.LOCATION,
    // The app opens the status page that a device serves on the local network.
    NSLocalNetworkUsageDescription: reasons.LOCAL_NETWORK,
  };
};

/** @type {import("expo/config").ExpoConfig} */
const config = {
  name: nightly ? `${flavour.name} Nightly` : flavour.name,
  slug: flavour.slug,
  version,
  scheme: flavour.scheme,
  icon,
  userInterfaceStyle: 'automatic',
  platforms: ['ios', 'android', 'web'],
  locales: Object.fromEntries(
    languages.map(({ name }) => [phoneNames[name] ?? name, { ios: reasonsIn(name) }]),
  ),
  ios: {
    bundleIdentifier: bundleId,
    buildNumber,
    supportsTablet: true,
    associatedDomains: domain ? [`applinks:*.${domain}`] : [],
    infoPlist: {
      // A device's own status page on the local network speaks plain HTTP only.
      NSAppTransportSecurity: { NSAllowsLocalNetworking: true },
      LSApplicationQueriesSchemes: linkSchemes,
      ...reasonsIn('en'),
    },
  },
  android: {
    package: bundleId,
    versionCode: Number(buildNumber),
    // Without this file of the push service a phone gets no token, and no notifications.
    googleServicesFile: process.env.GOOGLE_SERVICES_FILE,
    // Android asks for the exact location only if the app also requests the approximate one.
    permissions: ['ACCESS_COARSE_LOCATION', 'ACCESS_FINE_LOCATION'],
    // Expo's template requests this permission for the developer menu. Debug builds keep it.
    blockedPermissions: ['android.permission.SYSTEM_ALERT_WINDOW'],
    intentFilters: domain ? [webLinks] : [],
    adaptiveIcon: { foregroundImage: icon, backgroundColor: flavour.color },
  },
  web: { bundler: 'metro', output: 'single', favicon: icon, name: flavour.name },
  plugins: [
    ['expo-font', { android: { fonts: androidFonts } }],
    'expo-asset',
    'expo-secure-store',
    ['expo-splash-screen', { image: mark, imageWidth: 120, backgroundColor: flavour.color }],
    ['expo-camera', { microphonePermission: false, recordAudioAndroid: false }],
    ['expo-image-picker', { microphonePermission: false }],
    'expo-local-authentication',
    ['expo-notifications', { icon: mark, color: flavour.color }],
    'react-native-wifi-reborn',
    [withLinkSchemes, linkSchemes],
    [withDialogColor, flavour.dialogColor],
    [
      withPlainHttp,
      [...Object.values(statusPageHosts), ...(localCloud ? [new URL(localCloud).hostname] : [])],
    ],
    withSharedFolders,
    withTodaysGradle,
  ],
  experiments: { reactCompiler: true, tsconfigPaths: true },
};

module.exports = config;
