const { mkdirSync, readFileSync, writeFileSync } = require('node:fs');
const { join } = require('node:path');
const {
  AndroidConfig,
  withAndroidManifest,
  withAndroidStyles,
  withDangerousMod,
} = require('expo/config-plugins');

/** Lets the app ask Android whether another app opens links of these schemes. */
const withLinkSchemes = (config, schemes) =>
  withAndroidManifest(config, (native) => {
    const { manifest } = native.modResults;
    manifest.queries ??= [];
    manifest.queries.push({
      intent: schemes.map((scheme) => ({
        action: [{ $: { 'android:name': 'android.intent.action.VIEW' } }],
        data: [{ $: { 'android:scheme': scheme } }],
      })),
    });
    return native;
  });

/** In Android's dialogs, only the app's theme can colour the buttons and entries. */
const withDialogColor = (config, color) =>
  withAndroidStyles(config, (native) => {
    const dialog = { name: 'AppDialog', parent: 'ThemeOverlay.AppCompat.Dialog.Alert' };
    const theme = { name: 'AppTheme', parent: 'Theme.AppCompat.DayNight.NoActionBar' };
    for (const [parent, name, value] of [
      [dialog, 'colorAccent', color],
      [dialog, 'textColorAlertDialogListItem', color],
      [theme, 'alertDialogTheme', '@style/AppDialog'],
    ]) {
      native.modResults = AndroidConfig.Styles.assignStylesValue(native.modResults, {
        add: true,
        parent,
        name,
        value,
      });
    }
    return native;
  });

const MANIFEST = `<manifest xmlns:android="http://schemas.android.com/apk/res/android">
  <application android:networkSecurityConfig="@xml/network_security" />
</manifest>
`;

const networkSecurity = (hosts) => `<network-security-config>
  <domain-config cleartextTrafficPermitted="true">
${hosts.map((host) => `    <domain>${host}</domain>`).join('\n')}
  </domain-config>
</network-security-config>
`;

/**
 * Allows plain HTTP with these hosts, which Android refuses otherwise. Only release builds get this list: the others load their
 * scripts over plain HTTP, which the list would forbid.
 */
const withPlainHttp = (config, hosts) =>
  withDangerousMod(config, [
    'android',
    (native) => {
      const folder = join(native.modRequest.platformProjectRoot, 'app/src/release');
      mkdirSync(join(folder, 'res/xml'), { recursive: true });
      writeFileSync(join(folder, 'AndroidManifest.xml'), MANIFEST);
      writeFileSync(join(folder, 'res/xml/network_security.xml'), networkSecurity(hosts));
      return native;
    },
  ]);

/** Android 10 alone keeps apps out of the folder of downloads, unless they ask for the older rules. */
const withSharedFolders = (config) =>
  withAndroidManifest(config, (native) => {
    const application = AndroidConfig.Manifest.getMainApplicationOrThrow(native.modResults);
    application.$['android:requestLegacyExternalStorage'] = 'true';
    return native;
  });

/**
 * Outdated lines in the build files of packages, each with its replacement for today's Gradle. The packages are built in
 * `node_modules`, where no setting of the project can change these lines.
 */
const outdatedBuilds = {
  // The repository `jcenter` is closed, and Android's build tool no longer knows its name.
  '@react-native-cookies/cookies': ['jcenter()', 'mavenCentral()'],
  // Without its quotes the project's version isn't found, and the package is built for an Android that is too old.
  'react-native-wifi-reborn': ['safeExtGet(compileSdkVersion', "safeExtGet('compileSdkVersion'"],
};

const withTodaysGradle = (config) =>
  withDangerousMod(config, [
    'android',
    (native) => {
      for (const [name, [outdated, current]] of Object.entries(outdatedBuilds)) {
        const file = join(native.modRequest.projectRoot, 'node_modules', name, 'android/build.gradle');
        writeFileSync(file, readFileSync(file, 'utf8').replaceAll(outdated, current));
      }
      return native;
    },
  ]);

module.exports = { withDialogColor, withLinkSchemes, withPlainHttp, withSharedFolders, withTodaysGradle };
