import { execFileSync } from 'node:child_process';
import { expect, it } from 'vitest';

/** Returns the Android manifest and the iOS settings that the app's configuration results in, as text. */
const nativeProjects = (env: Record<string, string>) => {
  const config = execFileSync(
    'node',
    ['node_modules/expo/bin/cli', 'config', '--type', 'introspect', '--json'],
    {
      encoding: 'utf8',
      env: { ...process.env, EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', ...env },
    },
  );
  const { android, ios } = JSON.parse(config)._internal.modResults;
  return { android: JSON.stringify(android.manifest), ios: JSON.stringify(ios) };
};

it('phones may ask for the location, and hand the links of the cloud to the app', () => {
  const { android, ios } = nativeProjects({ EXPO_PUBLIC_DOMAIN: 'cloud.example' });
  // Android 12 and later ask for no location at all unless the app names both permissions.
  expect(android).toContain('android.permission.ACCESS_COARSE_LOCATION');
  expect(android).toContain('android.permission.ACCESS_FINE_LOCATION');
  expect(android).toContain('"android:host":"*.cloud.example","android:pathPrefix":"/verify_email"');
  // Expo's template would let release builds draw over other apps.
  expect(android).toContain('"android.permission.SYSTEM_ALERT_WINDOW","tools:node":"remove"');
  expect(ios).toContain('applinks:*.cloud.example');
  expect(ios).toContain('NSLocationWhenInUseUsageDescription');
});
