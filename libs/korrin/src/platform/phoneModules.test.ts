/*
 * Runs the phone versions of the platform modules in Node, with native packages replaced by fakes
 * that note their calls in `calls` and reply from `answers`. A case puts its answers in place,
 * then `load` imports a fresh copy of one module for iOS or Android and empties `calls`, so that
 * only what the run itself does is compared. The tests after the table cover what needs callbacks,
 * several steps or real cryptography. Tests share `calls` and `answers`, which are emptied in
 * place because the fakes hold on to these same objects.
 */
import { generateKeyPairSync, privateDecrypt, webcrypto } from 'node:crypto';
import { beforeEach, expect, it, vi } from 'vitest';

// Each native package is replaced by functions that note their calls: `calls` holds "package.function" and arguments.
const { calls, answers, fake, appStates } = vi.hoisted(() => {
  const calls: [name: string, ...args: unknown[]][] = [];
  // Keyed by "package.function". A fake whose key is missing here returns `undefined`.
  const answers: Record<string, unknown> = {};
  // Builds an object with one noting function for each name. `fake('print', ['printAsync'])` gives
  // a `printAsync` that notes `['print.printAsync', ...args]`.
  const fake = (group: string, names: string[]) =>
    Object.fromEntries(
      names.map((name) => [
        name,
        (...args: unknown[]) => {
          calls.push([`${group}.${name}`, ...args]);
          // Looked up at each call and not when the fake is built, so a test can change an answer
          // after the module was loaded, or between two calls.
          const answer = answers[`${group}.${name}`];
          // The rejected promise is made only at the call. One that was made earlier could count
          // as an unhandled rejection before the module awaits it.
          return answer instanceof Error ? Promise.reject(answer) : answer;
        },
      ]),
    );
  // Vitest moves `vi.mock` above the rest of the code, so what the factories use has to come out
  // of `vi.hoisted`. `appStates` holds the listeners that are registered right now, for a test to
  // call.
  return { calls, answers, fake, appStates: new Set<(state: string) => void>() };
});

// `Version: 29` is the last API level at which `requestStorage` asks the user, so the Android 10
// case depends on it. The permissions have short made-up names, which the expected calls repeat.
vi.mock('react-native', () => ({
  ActionSheetIOS: fake('ActionSheetIOS', ['showActionSheetWithOptions']),
  Alert: fake('Alert', ['alert']),
  AppState: {
    currentState: 'active',
    // Really keeps and removes listeners instead of noting calls, so a test can play a change of
    // the app's state and then check that nobody is still listening.
    addEventListener: (_: string, listener: (state: string) => void) => {
      appStates.add(listener);
      return { remove: () => appStates.delete(listener) };
    },
  },
  Appearance: fake('Appearance', ['getColorScheme', 'addChangeListener']),
  Dimensions: fake('Dimensions', ['get']),
  Linking: fake('Linking', [
    'canOpenURL',
    'openURL',
    'getInitialURL',
    'addEventListener',
    'openSettings',
    'sendIntent',
  ]),
  PermissionsAndroid: {
    PERMISSIONS: {
      ACCESS_COARSE_LOCATION: 'rough',
      ACCESS_FINE_LOCATION: 'fine',
      WRITE_EXTERNAL_STORAGE: 'write',
    },
    ...fake('PermissionsAndroid', ['request', 'requestMultiple']),
  },
  Platform: { Version: 29 },
  Share: { dismissedAction: 'dismissedAction', ...fake('Share', ['share']) },
  StatusBar: { currentHeight: 24 },
  StyleSheet: { create: (styles: object) => styles, absoluteFill: {} },
  TurboModuleRegistry: { get: () => fake('DialogManager', ['showAlert']) },
}));
vi.mock('react-native-safe-area-context', () => ({ initialWindowMetrics: null }));
vi.mock('react-native-mmkv', () => ({
  createMMKV: () => fake('mmkv', ['getString', 'getBoolean', 'set', 'remove']),
}));
vi.mock('@react-native-cookies/cookies', () => ({ default: fake('cookies', ['get', 'set', 'clearAll']) }));
vi.mock('react-native-wifi-reborn', () => ({
  default: fake('wifi', [
    'getCurrentWifiSSID',
    'connectToProtectedWifiSSID',
    'reScanAndLoadWifiList',
    'loadWifiList',
    'isEnabled',
  ]),
}));
vi.mock('react-native-gesture-handler', () => ({}));
vi.mock('react-native-webview', () => ({ WebView: 'WebView' }));
vi.mock('@sentry/react-native', () => ({
  ...fake('sentry', [
    'init',
    'captureException',
    'captureMessage',
    'setUser',
    'setTag',
    'setContext',
    'startInactiveSpan',
    'wrap',
  ]),
  reactNavigationIntegration: () => fake('sentry', ['registerNavigationContainer']),
  // Has to run the work and return its result, as the real function does. A plain fake would
  // swallow whatever the module does inside the span.
  startSpan: (options: unknown, work: () => unknown) => {
    calls.push(['sentry.startSpan', options]);
    return work();
  },
}));
vi.mock('expo-application', () => ({
  applicationId: 'com.tavrin.lumo',
  nativeApplicationVersion: '1.2.3',
  nativeBuildVersion: '45',
  ...fake('application', ['getAndroidId']),
}));
vi.mock('expo-camera', () => ({
  Camera: fake('camera', ['requestCameraPermissionsAsync']),
  CameraView: 'CameraView',
}));
vi.mock('expo-clipboard', () => fake('clipboard', ['getStringAsync', 'setStringAsync']));
vi.mock('expo-crypto', () => ({
  AESEncryptionKey: fake('key', ['import', 'generate']),
  AESSealedData: fake('sealed', ['fromCombined']),
  AESKeySize: { AES256: 256 },
  CryptoDigestAlgorithm: { SHA1: 'SHA-1' },
  ...fake('crypto', ['aesEncryptAsync', 'aesDecryptAsync', 'randomUUID']),
  // The digest and the random bytes are genuine, from Node's Web Crypto, because the test of the
  // wrapped key decrypts the result with a real private key.
  digest: (name: string, data: Uint8Array<ArrayBuffer>) => webcrypto.subtle.digest(name, data),
  getRandomBytes: (length: number) => webcrypto.getRandomValues(new Uint8Array(length)),
}));
vi.mock('expo-device', () => ({ deviceName: 'Till', modelName: 'A1', osVersion: '17.2', isDevice: true }));
vi.mock('expo-document-picker', () => fake('documents', ['getDocumentAsync']));
vi.mock('expo-file-system', () => {
  // Stands for files and folders alike, and joins its parts with slashes: `new File(Paths.cache,
  // 'a.pdf')` has the uri `cache/a.pdf`. Nothing is stored, so `move` and `delete` change neither
  // `uri` nor `exists`.
  class File {
    uri: string;
    /**
     * Read when the object is made. Files exist unless a case says otherwise.
     */
    exists = answers.exists ?? true;
    constructor(...parts: (string | { uri: string })[]) {
      this.uri = parts.map((part) => (typeof part === 'string' ? part : part.uri)).join('/');
      const noted = fake('file', ['write', 'delete', 'move', 'text', 'base64']);
      for (const [name, call] of Object.entries(noted)) {
        // Puts the file's own uri before the arguments, so that the notes tell which file was
        // meant, as in `['file.write', 'cache/a.txt', 'hello']`.
        Object.assign(this, { [name]: (...args: unknown[]) => call(this.uri, ...args) });
      }
    }
    /**
     * Noted under `folder`, apart from the calls on files, so that a case can tell a file made
     * through its folder from one that was written directly.
     */
    createFile(name: string) {
      calls.push(['folder.createFile', this.uri, name]);
      return new File(this, name);
    }
  }
  return { File, Directory: File, Paths: { cache: { uri: 'cache' }, document: { uri: 'documents' } } };
});
vi.mock('expo-haptics', () => ({
  ImpactFeedbackStyle: { Light: 'light' },
  ...fake('haptics', ['impactAsync']),
}));
vi.mock('expo-image-picker', () => ({
  UIImagePickerPreferredAssetRepresentationMode: { Compatible: 'compatible' },
  ...fake('picker', [
    'launchCameraAsync',
    'launchImageLibraryAsync',
    'requestCameraPermissionsAsync',
    'requestMediaLibraryPermissionsAsync',
  ]),
}));
vi.mock('expo-local-authentication', () => ({
  AuthenticationType: { FINGERPRINT: 1, FACIAL_RECOGNITION: 2, IRIS: 3 },
  ...fake('biometrics', [
    'authenticateAsync',
    'hasHardwareAsync',
    'isEnrolledAsync',
    'supportedAuthenticationTypesAsync',
  ]),
}));
vi.mock('expo-localization', () => ({
  getLocales: () => [{ languageTag: 'fr-CA' }],
  getCalendars: () => [{ timeZone: 'America/Toronto' }],
}));
vi.mock('expo-network', () => ({
  // Replies from `answers` but isn't noted in `calls`, and an `Error` given here would be returned
  // and not thrown.
  getIpAddressAsync: async () => answers['network.getIpAddressAsync'] ?? '0.0.0.0',
}));
vi.mock('expo-notifications', () => ({
  AndroidImportance: { DEFAULT: 3 },
  ...fake('push', [
    'addNotificationReceivedListener',
    'addNotificationResponseReceivedListener',
    'clearLastNotificationResponse',
    'getDevicePushTokenAsync',
    'getLastNotificationResponse',
    'getPermissionsAsync',
    'requestPermissionsAsync',
    'setNotificationChannelAsync',
  ]),
}));
vi.mock('expo-print', () => fake('print', ['printAsync', 'printToFileAsync']));
vi.mock('expo-secure-store', () => ({
  WHEN_UNLOCKED_THIS_DEVICE_ONLY: 'unlocked',
  ...fake('secure', ['deleteItemAsync', 'getItemAsync', 'isAvailableAsync', 'setItemAsync']),
}));
vi.mock('expo-sharing', () => fake('sharing', ['isAvailableAsync', 'shareAsync']));
vi.mock('expo-store-review', () => fake('review', ['isAvailableAsync', 'requestReview']));
// Describes an app that runs a downloaded bundle and not the embedded one. The last case of the
// table expects this `updateId` as the label.
vi.mock('expo-updates', () => ({
  isEnabled: true,
  isEmbeddedLaunch: false,
  updateId: '7c2f',
  ...fake('updates', ['checkForUpdateAsync', 'fetchUpdateAsync', 'reloadAsync']),
}));
vi.mock('expo-web-browser', () => fake('browser', ['openAuthSessionAsync']));

/**
 * Imports a module as it would be on the given system. The import comes as a function, because it
 * must not begin before the registry is emptied and the system is set.
 */
const load = async <T>(os: 'ios' | 'android', module: () => Promise<T>): Promise<T> => {
  // Modules can keep state between calls, such as an id that was made once. A fresh copy for each
  // case keeps one case from influencing the next.
  vi.resetModules();
  // Set before the import, so that a module which works out its system while loading sees the
  // right one.
  vi.stubEnv('EXPO_OS', os);
  const loaded = await module();
  vi.unstubAllEnvs();
  // Drops what the module called while loading, so that the expected calls begin with those of the
  // run. Setting the length keeps the array that the fakes push to; a new array would stay empty.
  calls.length = 0;
  return loaded;
};

beforeEach(() => {
  // Deletes key by key because the fakes read from this very object. `calls` needs no such step
  // here, since `load` empties it.
  for (const name of Object.keys(answers)) delete answers[name];
});

/**
 * One row of the table, where `does` becomes the name of the test. A case without `calls` or
 * `gives` skips that comparison.
 */
interface Case {
  does: string;
  os?: 'ios' | 'android';
  /** What the packages answer, by "package.function". `exists` says whether files exist. */
  given?: Record<string, unknown>;
  /**
   * Has to load its module itself, since `given` must be in place before the import.
   */
  run: (os: 'ios' | 'android') => Promise<unknown>;
  /**
   * The complete list in its order: one call more or less fails the case.
   */
  calls?: unknown[][];
  /**
   * `null` is an answer that gets compared; `undefined` means that the answer doesn't matter.
   */
  gives?: unknown;
}

/**
 * Shortcuts for the modules whose cases or tests would otherwise repeat the import.
 */
const storage = (os: 'ios' | 'android') => load(os, () => import('./storage.ts'));
const wifi = (os: 'ios' | 'android') => load(os, () => import('./wifi.ts'));
const permissions = (os: 'ios' | 'android') => load(os, () => import('./permissions.ts'));
const push = (os: 'ios' | 'android') => load(os, () => import('./push.ts'));
const files = (os: 'ios' | 'android') => load(os, () => import('./files.ts'));
const images = (os: 'ios' | 'android') => load(os, () => import('./images.ts'));
const info = (os: 'ios' | 'android') => load(os, () => import('./deviceInfo.ts'));
const dialogs = (os: 'ios' | 'android') => load(os, () => import('./nativeDialogs.ts'));

const picture = { uri: 'file:///a/logo.png', mimeType: 'image/png', fileName: null };
/**
 * The data lies in the trigger's payload while `content.data` is empty, so the expected `node_id`
 * can come only from the payload.
 */
const notification = {
  request: { trigger: { payload: { event_type: 'x', data: { node_id: '7' } } }, content: { data: {} } },
};

const cases: Case[] = [
  {
    does: 'storage keeps values in the native store',
    run: async (os) => (await storage(os)).storage.set('theme', 'dark'),
    calls: [['mmkv.set', 'theme', 'dark']],
  },
  {
    does: 'the asynchronous storage answers null for a missing key',
    // The fake store returns `undefined` for the key, and the adapter has to turn that into
    // `null`.
    run: async (os) => (await storage(os)).asyncStorageAdapter.getItem('root'),
    calls: [['mmkv.getString', 'root']],
    gives: null,
  },
  {
    does: 'the secure store writes names that the system takes',
    // The `@` has to become its hexadecimal code 40 between underscores, while the dot may stay.
    run: async (os) =>
      (await load(os, () => import('./secureStore.ts'))).secureStore.write('ann@cafe.com', 'pw'),
    calls: [['secure.setItemAsync', 'ann_40_cafe.com', 'pw', { keychainAccessible: 'unlocked' }]],
  },
  {
    does: 'cookies come from the native jar',
    given: { 'cookies.get': Promise.resolve({}) },
    run: async (os) => (await load(os, () => import('./cookies.ts'))).getCookies('https://n1.example.com/x'),
    calls: [['cookies.get', 'https://n1.example.com/x']],
    gives: {},
  },
  {
    does: 'a cookie jar that is closed for a while fails no request',
    given: { 'cookies.get': new Error('No WebView installed') },
    // The jar rejects, yet the caller must get an empty set of cookies, the same answer as from an
    // empty jar.
    run: async (os) => (await load(os, () => import('./cookies.ts'))).getCookies('https://n1.example.com/x'),
    gives: {},
  },
  {
    does: 'Android names its device by the system id',
    os: 'android',
    given: { 'application.getAndroidId': 'a1b2' },
    run: async (os) => (await info(os)).getUniqueId(),
    gives: 'a1b2',
  },
  {
    does: 'an iPhone keeps the id that it made',
    given: { 'crypto.randomUUID': 'u-1' },
    run: async (os) => {
      // Both calls use one loaded copy of the module. The faked stores keep nothing, so the single
      // `randomUUID` and the equal ids show that the module itself holds on to the id.
      const { getUniqueId } = await info(os);
      return [getUniqueId(), getUniqueId()];
    },
    calls: [['crypto.randomUUID']],
    gives: ['u-1', 'u-1'],
  },
  {
    does: 'the phone learns its address',
    given: { 'network.getIpAddressAsync': '10.0.0.5' },
    run: async (os) => (await info(os)).getIpAddress(),
    gives: '10.0.0.5',
  },
  {
    does: 'the locale is the first language of the phone',
    run: async (os) => (await load(os, () => import('./deviceLocale.ts'))).getDeviceLocale(),
    gives: 'fr-CA',
  },
  {
    does: 'the window answers its size',
    given: { 'Dimensions.get': { width: 390, height: 844, scale: 3 } },
    // The system's answer also has a `scale`, which must not be passed on: an additional key would
    // fail the comparison.
    run: async (os) => (await load(os, () => import('./window.ts'))).getWindowSize(),
    gives: { width: 390, height: 844 },
  },
  {
    does: 'links open through the system',
    run: async (os) => (await load(os, () => import('./links.ts'))).openURL('tel:1'),
    calls: [['Linking.openURL', 'tel:1']],
  },
  {
    does: 'an iPhone shows its buttons in their order',
    // Without `os` the case runs as iOS. The `undefined` among the expected arguments is the
    // message, which this alert doesn't have.
    run: async (os) => (await dialogs(os)).showNativeAlert({ title: 'T', buttons: [{ text: 'OK' }] }),
    calls: [['Alert.alert', 'T', undefined, [{ text: 'OK' }]]],
  },
  {
    does: 'biometrics name their kinds',
    given: { 'biometrics.supportedAuthenticationTypesAsync': Promise.resolve([2, 1]) },
    // In the package's numbers 2 is the face and 1 the fingerprint, and the names keep the order
    // in which the system listed them.
    run: async (os) => (await load(os, () => import('./biometrics.ts'))).supportedKinds(),
    gives: ['face', 'fingerprint'],
  },
  {
    does: 'a refused fingerprint is a failure',
    given: { 'biometrics.authenticateAsync': Promise.resolve({ success: false, error: 'user_cancel' }) },
    run: async (os) => (await load(os, () => import('./biometrics.ts'))).authenticate('Sign in'),
    calls: [['biometrics.authenticateAsync', { promptMessage: 'Sign in' }]],
    gives: { success: false, error: 'user_cancel' },
  },
  {
    does: 'a closed sign-in page counts as cancelled',
    given: { 'browser.openAuthSessionAsync': Promise.resolve({ type: 'dismiss' }) },
    // The package says `dismiss`, but callers must be told `cancel`.
    run: async (os) =>
      (await load(os, () => import('./inAppBrowser.ts'))).openAuthSession('https://idp', 'tavrin://sso'),
    calls: [
      [
        'browser.openAuthSessionAsync',
        'https://idp',
        'tavrin://sso',
        { showInRecents: true, createTask: true },
      ],
    ],
    gives: { type: 'cancel' },
  },
  {
    does: 'an open network is joined without a password',
    // The empty password has to reach the package as `null`, and a network that isn't described as
    // hidden is joined with `isHidden: false`.
    run: async (os) => (await wifi(os)).joinNetwork({ ssid: 'Café', password: '' }),
    calls: [['wifi.connectToProtectedWifiSSID', { ssid: 'Café', password: null, isHidden: false }]],
  },
  {
    does: 'Android that may not look again lists the networks that it saw last',
    os: 'android',
    given: {
      'wifi.reScanAndLoadWifiList': Promise.resolve('only 4 times per 2 minutes'),
      'wifi.loadWifiList': Promise.resolve([{ SSID: 'Café' }]),
    },
    // The new scan answers with a text where a list is expected. `scan` must then turn to
    // `loadWifiList` and reduce its entries to their names.
    run: async (os) => (await wifi(os)).scan(),
    gives: ['Café'],
  },
  {
    does: 'Android opens its Wi-Fi settings',
    os: 'android',
    run: async (os) => (await wifi(os)).openWifiSettings(),
    calls: [['Linking.sendIntent', 'android.settings.WIFI_SETTINGS']],
  },
  {
    does: 'an iPhone, whose Wi-Fi settings have no public address, opens those of the app',
    run: async (os) => (await wifi(os)).openWifiSettings(),
    calls: [['Linking.openSettings']],
  },
  {
    does: 'a location that may no longer be asked for is blocked',
    os: 'android',
    given: {
      'PermissionsAndroid.requestMultiple': Promise.resolve({ rough: 'granted', fine: 'never_ask_again' }),
    },
    // The approximate location is granted here, but the exact one decides: `never_ask_again` for
    // `fine` becomes `blocked`.
    run: async (os) => (await permissions(os)).requestLocation(),
    calls: [['PermissionsAndroid.requestMultiple', ['rough', 'fine']]],
    gives: 'blocked',
  },
  {
    does: 'an iPhone asks for the location by reading the network',
    given: { 'wifi.getCurrentWifiSSID': Object.assign(new Error(), { code: 'locationPermissionDenied' }) },
    // Only a code that starts with `locationPermission` leads to `blocked`. After any other
    // failure to read the network, `requestLocation` answers `granted`.
    run: async (os) => (await permissions(os)).requestLocation(),
    gives: 'blocked',
  },
  {
    does: 'Android 10 asks before it writes to shared storage',
    os: 'android',
    given: { 'PermissionsAndroid.request': Promise.resolve('denied') },
    // The faked API level 29 is just within the limit. At 30 the answer would be `granted` without
    // a call.
    run: async (os) => (await permissions(os)).requestStorage(),
    calls: [['PermissionsAndroid.request', 'write']],
    gives: 'denied',
  },
  {
    does: 'notifications without alerts are denied',
    given: {
      'push.getPermissionsAsync': Promise.resolve({ status: 'granted', ios: { allowsAlert: false } }),
    },
    // The status alone would say `granted`; the iOS detail that alerts are off has to win.
    run: async (os) => (await push(os)).getPermission(),
    gives: 'denied',
  },
  {
    does: 'Android that never asked about notifications has nobody refuse them',
    os: 'android',
    given: { 'push.getPermissionsAsync': Promise.resolve({ status: 'denied' }) },
    // The system's answer is the same `denied` as in the next case. The difference is that nothing
    // has asked the user yet.
    run: async (os) => (await push(os)).getPermission(),
    gives: 'undetermined',
  },
  {
    does: 'Android that has asked about notifications leaves its user alone',
    os: 'android',
    given: {
      'push.getPermissionsAsync': Promise.resolve({ status: 'denied' }),
      'push.requestPermissionsAsync': Promise.resolve({ status: 'denied' }),
    },
    run: async (os) => {
      // Takes both functions from one loaded copy. The faked stores forget everything, so a second
      // `push(os)` wouldn't know of the request, and the answer would be `undetermined` again.
      const { getPermission, requestPermission } = await push(os);
      await requestPermission();
      return getPermission();
    },
    gives: 'denied',
  },
  {
    does: 'the notification that started the app is handed out with its data merged',
    given: { 'push.getLastNotificationResponse': { notification } },
    // The response has to be cleared after it is read, or the same notification could be handed
    // out again. The expected result has the data twice: merged into the top level, and whole
    // under `data`.
    run: async (os) => (await push(os)).getLaunchNotification(),
    calls: [['push.getLastNotificationResponse'], ['push.clearLastNotificationResponse']],
    gives: { event_type: 'x', node_id: '7', data: { node_id: '7' } },
  },
  {
    does: 'the camera says when it may not be asked for again',
    given: {
      'camera.requestCameraPermissionsAsync': Promise.resolve({ granted: false, canAskAgain: false }),
    },
    run: async (os) => (await load(os, () => import('./scanner.tsx'))).requestCamera(),
    gives: 'blocked',
  },
  {
    does: 'a file name never leads to another folder',
    // Both slashes of `../../a.txt` turn into `_` and the two dots at the start disappear. What
    // remains, `_.._a.txt`, is a plain name within the cache folder.
    run: async (os) => (await files(os)).writeText('temporary', '../../a.txt', 'hello'),
    calls: [['file.write', 'cache/_.._a.txt', 'hello']],
    gives: 'cache/_.._a.txt',
  },
  {
    does: 'Android makes a new file through the shared folder',
    os: 'android',
    given: { exists: false },
    // With `exists: false` the file must first be created through its folder, and only then
    // written.
    run: async (os) => (await files(os)).writeText('downloads', 'a.json', '{}'),
    calls: [
      ['folder.createFile', 'file:///storage/emulated/0/Download', 'a.json'],
      ['file.write', 'file:///storage/emulated/0/Download/a.json', '{}'],
    ],
  },
  {
    does: 'a closed document picker gives nothing',
    given: { 'documents.getDocumentAsync': Promise.resolve({ canceled: true, assets: null }) },
    run: async (os) => (await files(os)).pickDocument(['image/*']),
    calls: [['documents.getDocumentAsync', { type: ['image/*'], copyToCacheDirectory: true }]],
    gives: null,
  },
  {
    does: 'a page becomes a PDF file under its name, which may be looked at without being printed',
    given: {
      'print.printToFileAsync': Promise.resolve({ uri: 'cache/Print/1.pdf' }),
      'print.printAsync': Object.assign(new Error('closed'), { code: 'ERR_PRINT_INCOMPLETE' }),
    },
    // `showAsPdf` returns nothing, so the case answers with the last noted call: the print, which
    // must get the uri of the renamed file. That print is rejected, and the run must succeed all
    // the same.
    run: async (os) => {
      const { showAsPdf } = await load(os, () => import('./pdf.ts'));
      await showAsPdf('<p>', 'Guest Wi-Fi');
      return calls.at(-1);
    },
    gives: ['print.printAsync', { uri: 'cache/Guest Wi-Fi.pdf' }],
  },
  {
    does: 'a PDF file that the phone has no room for is a failure',
    given: {
      'print.printToFileAsync': Promise.resolve({ uri: 'cache/Print/1.pdf' }),
      'file.move': new Error('full'),
    },
    // `showAsPdf` ignores errors of the print dialog alone, so a failed move has to get through.
    // `catch(String)` turns the error into a text that `gives` can be compared with.
    run: async (os) =>
      (await load(os, () => import('./pdf.ts'))).showAsPdf('<p>', 'Guest Wi-Fi').catch(String),
    gives: 'Error: full',
  },
  {
    does: 'a shared text tells where it went',
    given: { 'Share.share': Promise.resolve({ action: 'sharedAction', activityType: 'mail' }) },
    run: async (os) => (await load(os, () => import('./sharing.ts'))).shareText('Hello'),
    calls: [['Share.share', { message: 'Hello' }]],
    gives: { activityType: 'mail' },
  },
  {
    does: 'a share sheet that was closed shared nothing',
    given: { 'Share.share': Promise.resolve({ action: 'dismissedAction' }) },
    run: async (os) => (await load(os, () => import('./sharing.ts'))).shareText('Hello'),
    gives: null,
  },
  {
    does: 'files go to the share sheet',
    given: { 'sharing.isAvailableAsync': Promise.resolve(true) },
    run: async (os) => (await load(os, () => import('./sharing.ts'))).shareFile('file:///a', 'Template'),
    calls: [['sharing.isAvailableAsync'], ['sharing.shareAsync', 'file:///a', { dialogTitle: 'Template' }]],
  },
  {
    does: 'a picture comes with its content, and without a name that the phone made up',
    given: {
      'file.base64': Promise.resolve('AA=='),
      'picker.requestMediaLibraryPermissionsAsync': Promise.resolve({ granted: true }),
      'picker.launchImageLibraryAsync': Promise.resolve({ canceled: false, assets: [picture] }),
    },
    // The wanted size becomes the aspect 200 to 100 for the system's editor. The permission has to
    // come before the library opens, and the content is read from the picture's uri afterwards.
    // The `null` file name becomes an empty text.
    run: async (os) => (await images(os)).pickImage({ crop: true, width: 200, height: 100 }),
    calls: [
      ['picker.requestMediaLibraryPermissionsAsync'],
      [
        'picker.launchImageLibraryAsync',
        {
          mediaTypes: 'images',
          allowsEditing: true,
          aspect: [200, 100],
          preferredAssetRepresentationMode: 'compatible',
        },
      ],
      ['file.base64', 'file:///a/logo.png'],
    ],
    gives: { uri: 'file:///a/logo.png', base64: 'AA==', mime: 'image/png', name: '' },
  },
  {
    does: 'the light tap reaches the motor',
    given: { 'haptics.impactAsync': Promise.resolve() },
    run: async (os) => (await load(os, () => import('./haptics.ts'))).tapLightly(),
    calls: [['haptics.impactAsync', 'light']],
  },
  {
    does: 'a phone without a store asks for no rating',
    given: { 'review.isAvailableAsync': Promise.resolve(false) },
    // The expected list ends with the check, so a `requestReview` after it would fail the case.
    run: async (os) => (await load(os, () => import('./ratingPrompt.ts'))).askForRating(),
    calls: [['review.isAvailableAsync']],
    gives: false,
  },
  {
    does: 'a new script bundle is installed at once',
    given: {
      'updates.checkForUpdateAsync': Promise.resolve({ isAvailable: true }),
      'updates.fetchUpdateAsync': Promise.resolve({ isNew: true }),
    },
    // The order is essential: only a bundle that is available can be fetched, and only one that
    // was fetched can be started by the reload.
    run: async (os) => (await load(os, () => import('./scriptUpdates.tsx'))).checkForUpdate(),
    calls: [['updates.checkForUpdateAsync'], ['updates.fetchUpdateAsync'], ['updates.reloadAsync']],
  },
  {
    does: 'a script bundle that came later has a name',
    run: async (os) => (await load(os, () => import('./scriptUpdates.tsx'))).getUpdateLabel(),
    gives: '7c2f',
  },
];

it.each(cases)('$does', async ({ os = 'ios', given = {}, run, calls: expected, gives }) => {
  // Comes before `run`, because `run` imports the module, which may already question the fakes
  // while it loads.
  Object.assign(answers, given);
  const answer = await run(os);
  if (expected) expect(calls).toEqual(expected);
  if (gives !== undefined) expect(answer).toEqual(gives);
});

// Each row has the arguments of the native action callback, or `null` where the error callback is
// to be played, and then what the alert must end with.
it.each([
  ['a button', ['buttonClicked', -2], 'Cancel'],
  ['the back button', ['dismissed'], 'dismissed'],
  ['want of a screen', null, 'dismissed'],
])('an Android alert ends with %s', async (_, answer, outcome) => {
  const { showNativeAlert } = await dialogs('android');
  // Alerts report through callbacks. The promise keeps the first report, either the text of the
  // pressed button or `dismissed`.
  const ended = new Promise((resolve) => {
    const button = (text: string) => ({ text, onPress: () => resolve(text) });
    const onDismiss = () => resolve('dismissed');
    showNativeAlert({ title: 'T', buttons: [button('OK'), button('Cancel')], onDismiss });
  });
  // The native call gets the dialog and two callbacks. Taking them from the notes lets the test
  // play the part of the system.
  const [name, dialog, onError, onAction] = calls[0];
  expect(name).toBe('DialogManager.showAlert');
  // `OK` becomes the positive button and `Cancel` the negative one, which Android numbers -2.
  // That's why the first row ends with `Cancel`.
  expect(dialog).toEqual({ title: 'T', buttonPositive: 'OK', buttonNegative: 'Cancel', cancelable: false });
  // A phone without an activity to show the dialog reports an error. The alert must then end as
  // dismissed, or its caller would wait forever.
  const callback = answer ? onAction : onError;
  if (typeof callback === 'function') callback(...(answer ?? ['no activity']));
  expect(await ended).toBe(outcome);
});

it('an iPhone that first asks for the location answers whoever has waited', async () => {
  const { getCurrentSsid } = await wifi('ios');
  // This promise never settles, like a read of the network's name that gets no answer while iOS
  // asks the user.
  answers['wifi.getCurrentWifiSSID'] = new Promise(() => {});
  const waiting = getCurrentSsid();
  // The first read keeps its hanging promise; only a new read, made once the app is active again,
  // gets this name.
  answers['wifi.getCurrentWifiSSID'] = Promise.resolve('Café');
  for (const listener of appStates) listener('active');
  expect(await waiting).toBe('Café');
  // The listener has to be removed after the answer, or each such wait would leave one behind.
  expect(appStates.size).toBe(0);
});

it('a socket drops what it counted', async () => {
  const made: { onmessage?: (event: { data: unknown }) => void }[] = [];
  vi.stubGlobal(
    'WebSocket',
    class {
      constructor() {
        // Keeps the socket, so that the test can deliver messages through the `onmessage` that
        // `openSocket` sets on it.
        made.push(this);
      }
    },
  );
  const { openSocket } = await import('./socket');
  const onMessage = vi.fn();
  const nothing = () => {};
  openSocket('wss://a', 'b', { onMessage, onOpen: nothing, onError: nothing, onClose: nothing });
  // Plays a binary message, of which the socket needs only the size.
  const content = { size: 4096, close: vi.fn() };
  for (const data of ['{}', content]) made[0].onmessage?.({ data });
  // The text `{}` counts as 2 and is handed on. The binary message counts as 4096, and its content
  // is not handed on.
  expect(onMessage.mock.calls).toEqual([[2, '{}'], [4096]]);
  // In React Native a blob's content stays in native memory until it is closed.
  expect(content.close).toHaveBeenCalled();
  vi.unstubAllGlobals();
});

it('a text that the clipboard refuses is a failure', async () => {
  // The package reports the refusal by resolving with `false`, so `setString` itself has to turn
  // it into a rejection.
  answers['clipboard.setStringAsync'] = Promise.resolve(false);
  const { setString } = await load('ios', () => import('./clipboard.ts'));
  await expect(setString('x')).rejects.toThrow('refused');
});

it('a missing photo permission carries the code that callers look for', async () => {
  answers['picker.requestCameraPermissionsAsync'] = Promise.resolve({ granted: false });
  const { takePhoto } = await images('ios');
  await expect(takePhoto()).rejects.toMatchObject({ code: 'E_PICKER_NO_CAMERA_PERMISSION' });
});

it('crash reports are sent once there is an address for them', async () => {
  const reports = await load('ios', () => import('./crashReports.ts'));
  const failure = new Error('lost');
  // Nothing has been started yet: this report must be recorded without being sent.
  reports.notify(failure, 'early');
  reports.startCrashReports({ dsn: '', tracesSampleRate: 1 });
  reports.notify(failure);
  expect(calls).toEqual([]);

  reports.startCrashReports({ dsn: 'https://key@host/1', tracesSampleRate: 0.5 });
  reports.notify(failure, 'devices');
  reports.notify('no network');
  // Compares only the options named here, so others may be added without breaking the test.
  expect(calls[0]).toMatchObject([
    'sentry.init',
    {
      beforeBreadcrumb: expect.any(Function),
      beforeSendSpan: expect.any(Function),
      enableNetworkBreadcrumbs: false,
    },
  ]);
  // Reports from before the start are not sent later. An `Error` goes to `captureException` and a
  // text to `captureMessage`; without a label, `extra` has nothing in it.
  expect(calls.slice(1)).toEqual([
    ['sentry.captureException', failure, { extra: { label: 'devices' } }],
    ['sentry.captureMessage', 'no network', { extra: {} }],
  ]);
  // The app's own record has all four reports in their order, whether they were sent or not.
  expect(reports.recordedReports().map(({ label }) => label)).toEqual([
    'early',
    undefined,
    'devices',
    undefined,
  ]);
});

it('a key wrapped on the phone opens with the private key', async () => {
  // A genuine key pair, so that Node's own decryption judges the result and not a second copy of
  // the same algorithm.
  const { publicKey, privateKey } = generateKeyPairSync('rsa', {
    modulusLength: 2048,
    publicKeyEncoding: { type: 'spki', format: 'pem' },
    privateKeyEncoding: { type: 'pkcs8', format: 'pem' },
  });
  const { encryptRsaOaep, randomBytes } = await load('ios', () => import('./random.ts'));
  const key = randomBytes(32);
  // The key is passed without its line breaks, so the function has to read a PEM text that is a
  // single line.
  const wrapped = await encryptRsaOaep(publicKey.replaceAll('\n', ''), key);
  // An RSA result is as long as the modulus: 2048 bits are 256 bytes.
  expect(wrapped).toHaveLength(256);
  // The padding's hash must be the same on both sides; with another one than SHA-1 here, the
  // decryption would fail.
  expect(new Uint8Array(privateDecrypt({ key: privateKey, oaepHash: 'sha1' }, wrapped))).toEqual(key);
});
