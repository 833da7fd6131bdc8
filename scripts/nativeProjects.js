const { AndroidConfig, withAndroidManifest, withAndroidStyles } = require('expo/config-plugins');

/** Lets Android say whether an app opens links of these schemes. */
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

/** Android colours the buttons and entries of its dialogs by the app's theme alone. */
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

module.exports = { withDialogColor, withLinkSchemes };
