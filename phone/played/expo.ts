// Expo's side of the phone: a registry of native modules, and classes that they share with the app.
import { bridge, idle, isAndroid, nativeModule, note, scope } from './bridge';
import { encryption, randomness } from './crypto';
import { documentPicker, fileSystem, imagePicker, sharing } from './files';
import { secureStore } from './storage';
import { insets } from './views';

type Listener = (...args: unknown[]) => void;

// The listeners of each emitter. A private field wouldn't work, since modules are wrapped in proxies.
const listeners = new WeakMap<object, Map<string, Set<Listener>>>();
/**
 * Creates the missing map and set on first use, so callers can add, delete or count without
 * checking for an unknown emitter or event. Since it returns the stored set itself, changes to the
 * result take effect at once.
 */
const listenersOf = (emitter: object, name: string): Set<Listener> => {
  const all = listeners.get(emitter) ?? new Map<string, Set<Listener>>();
  listeners.set(emitter, all);
  const found = all.get(name) ?? new Set<Listener>();
  all.set(name, found);
  return found;
};

class EventEmitter {
  addListener(name: string, listener: Listener) {
    // A set holds the same function once, so adding it twice still calls it once per event, and a
    // single removal is enough.
    listenersOf(this, name).add(listener);
    return { remove: () => void listenersOf(this, name).delete(listener) };
  }
  removeListener(name: string, listener: Listener) {
    listenersOf(this, name).delete(listener);
  }
  removeAllListeners(name: string) {
    listenersOf(this, name).clear();
  }
  emit(name: string, ...args: unknown[]) {
    // Goes through a copy, so listeners may add or remove listeners meanwhile. One that is removed
    // during the round is still called in it, and one that is added waits for the next event.
    for (const listener of [...listenersOf(this, name)]) listener(...args);
  }
  listenerCount(name: string) {
    return listenersOf(this, name).size;
  }
}
class NativeModule extends EventEmitter {}
class SharedObject extends EventEmitter {
  release() {}
}
class SharedRef extends SharedObject {}

const granted = { status: 'granted', granted: true, canAskAgain: true, expires: 'never' };
const unasked = { ...granted, status: 'undetermined', granted: false };
const refused = { ...unasked, status: 'denied', canAskAgain: false };
/**
 * Reads the surroundings at each call, so a test can refuse or allow the camera while the app
 * runs. Checking and requesting share this function: once refused, a request can't change the
 * answer, as `canAskAgain: false` tells the app.
 */
const cameraAnswer = async () => (bridge.surroundings.isCameraRefused ? refused : granted);

/**
 * Read once, when this module loads, so a later change of the language has no effect. "fr-CA"
 * gives the tag "fr-CA" and the code "fr"; the other fields are fixed.
 */
const { language = 'en-US' } = bridge.surroundings;
const locale = {
  ...{
    languageTag: language,
    languageCode: language.slice(0, 2),
    languageScriptCode: null,
    regionCode: 'US',
  },
  ...{ currencyCode: 'USD', currencySymbol: '$', languageCurrencyCode: 'USD', languageCurrencySymbol: '$' },
  ...{ languageRegionCode: 'US', decimalSeparator: '.', digitGroupingSeparator: ',', textDirection: 'ltr' },
  ...{ measurementSystem: 'us', temperatureUnit: 'fahrenheit' },
};

/**
 * The payload has a different place on each system: Android has it in `content.data`, iOS in
 * `trigger.payload`, with `data` being null.
 */
const notification = (payload: Record<string, unknown>) => ({
  actionIdentifier: 'expo.modules.notifications.actions.DEFAULT',
  notification: {
    date: 0,
    request: {
      identifier: 'n1',
      content: { title: 'Alert', body: '', data: isAndroid ? payload : null },
      trigger: { type: 'push', ...(isAndroid ? {} : { payload }) },
    },
  },
});

/**
 * Returns Expo's event for a tap on a notification. It's a copy, because an object from the test isn't an `instanceof Object` in
 * the app's script.
 */
const responseTo = (payload: Record<string, unknown>): unknown =>
  JSON.parse(JSON.stringify(notification(payload)));

/**
 * Functions rather than objects, because `find` builds a module when it is first requested and
 * then keeps it. State inside one, such as the loaded fonts, therefore lasts as long as the
 * phone's scope.
 */
const played: Record<string, () => object> = {
  ExponentConstants: () => ({
    ...{ manifest: '{}', executionEnvironment: 'bare', sessionId: 's1', systemFonts: [] },
    statusBarHeight: insets.top,
  }),
  ExpoApplication: () => ({
    ...{ applicationName: 'Tavrin Lumo', applicationId: 'com.tavrin.lumo' },
    ...{ nativeApplicationVersion: '1.0.0', nativeBuildVersion: '1' },
    getAndroidId: () => 'a1',
    getIosIdForVendorAsync: async () => 'i1',
  }),
  ExpoAsset: () => ({ downloadAsync: async (url: string) => url }),
  ExpoCrypto: () => randomness,
  ExpoCryptoAES: () => encryption,
  ExpoDevice: () => ({
    ...{ isDevice: true, brand: 'Example', manufacturer: 'Example', modelName: 'One', modelId: 'one' },
    ...{ designName: 'one', productName: 'one', deviceName: 'Phone', deviceType: 1, deviceYearClass: 2024 },
    ...{ osName: isAndroid ? 'Android' : 'iOS', osVersion: '16', osBuildId: 'x', osInternalBuildId: 'x' },
    ...{ totalMemory: 8e9, platformApiLevel: 36, supportedCpuArchitectures: ['arm64'] },
  }),
  ExpoFontLoader: () => {
    // `getLoadedFonts` lists just the names that went through `loadAsync`; the font files
    // themselves aren't read.
    const loaded = new Set<string>();
    return {
      customNativeFonts: [],
      getLoadedFonts: () => [...loaded],
      loadAsync: async (name: string) => void loaded.add(name),
    };
  },
  ExpoLocalization: () => ({
    getLocales: () => [locale],
    getCalendars: () => [{ calendar: 'gregory', timeZone: 'UTC', uses24hourClock: true, firstWeekday: 1 }],
  }),
  ExpoLocalAuthentication: () => ({
    hasHardwareAsync: async () => true,
    isEnrolledAsync: async () => true,
    supportedAuthenticationTypesAsync: async () => [1],
    // The finger is looked up at each attempt, so a test can let one scan fail and the next
    // succeed. A refusal is a normal answer with an error code, not a rejected promise.
    authenticateAsync: async () =>
      bridge.surroundings.finger === 'known' ? { success: true } : { success: false, error: 'user_cancel' },
  }),
  ExpoNetwork: () => ({
    getNetworkStateAsync: async () => ({ type: 'WIFI', isConnected: true, isInternetReachable: true }),
    getIpAddressAsync: async () => '10.0.0.9',
  }),
  ExpoSecureStore: secureStore,
  ExpoSplashScreen: () => ({
    ...idle('hide', 'setOptions'),
    preventAutoHideAsync: async () => true,
    hideAsync: async () => true,
    internalMaybeHideAsync: async () => true,
  }),
  ExpoUpdates: () => ({
    ...{ isEnabled: false, isEmbeddedLaunch: true, isEmergencyLaunch: false, checkAutomatically: 'NEVER' },
    ...{ channel: '', runtimeVersion: '1', updateId: null, manifestString: null },
    initialContext: {
      ...{ isChecking: false, isDownloading: false, isRestarting: false, isStartupProcedureRunning: false },
      ...{ isUpdateAvailable: false, isUpdatePending: false, sequenceNumber: 0 },
    },
  }),
  // A check answers "undetermined" and a request is granted at once, so the app goes through its
  // step of asking.
  ExpoNotificationPermissionsModule: () => ({
    getPermissionsAsync: async () => unasked,
    requestPermissionsAsync: async () => granted,
  }),
  ExpoPushTokenManager: () => ({
    // Rejects, since the function is async, so the app has to cope without a push token.
    getDevicePushTokenAsync: async () => {
      throw new Error('This phone has no push service');
    },
  }),
  ExpoNotificationsEmitter: () => ({
    // Tells the app which tap started it. The answer stays the same until the app clears it, which
    // also removes `tapped` from the surroundings; after that it is null.
    getLastNotificationResponse: () => {
      const { tapped } = bridge.surroundings;
      return tapped ? responseTo(tapped) : null;
    },
    clearLastNotificationResponse: () => {
      bridge.surroundings.tapped = undefined;
    },
  }),
  NotificationsServerRegistrationModule: () => ({
    getRegistrationInfoAsync: async () => null,
    setRegistrationInfoAsync: async () => undefined,
    getInstallationIdAsync: async () => 'n1',
  }),
  ExpoCamera: () => ({
    getCameraPermissionsAsync: cameraAnswer,
    requestCameraPermissionsAsync: cameraAnswer,
  }),
  ExpoLinking: () => ({ getLinkingURL: () => null }),
  ExpoDocumentPicker: () => documentPicker,
  ExponentImagePicker: () => imagePicker,
  ExpoSharing: () => sharing,
  FileSystem: () => fileSystem,
};

/** Modules that exist but do nothing. Calls to them are noted. */
const mute =
  /^(Expo(Haptics|BadgeModule|FontUtils|TopicSubscriptionModule|Notification\w+|BackgroundNotificationTasksModule|WebBrowser|Print|StoreReview|Clipboard|NotificationsHandlerModule))$/;

/** Modules that release builds on real phones lack as well, so the app's requests for them aren't noted. */
const absent = /^(ExpoGo|NativeModulesProxy)$/;

const made = new Map<string, object>();
/**
 * Returns the same object for each request of a known name, which listeners and module state
 * depend on. An unknown name gives `undefined` and isn't remembered, so each further request
 * raises its count in `unplayed`, unless it is listed in `absent`.
 */
const find = (name: string): object | undefined => {
  const known = made.get(name);
  if (known) return known;
  if (!played[name] && !mute.test(name)) {
    if (!absent.test(name)) note(`no Expo module ${name}`);
    return undefined;
  }
  // Copies the methods onto a new emitter, so the module can have listeners and what
  // `nativeModule` adds later doesn't end up in shared objects such as `randomness`. For a name in
  // `mute` there is nothing to copy, and calls other than the emitter's are noted.
  const own = Object.assign(new NativeModule(), played[name]?.(), {
    __expo_module_name__: name,
    ViewPrototypes: {},
  });
  const module = nativeModule(name, own);
  made.set(name, module);
  return module;
};

/** A tap on a notification while the app runs. */
export const tapNotification = (payload: Record<string, unknown>): void => {
  // This must be the wrapped module that the app gets too: listeners are stored under the object
  // on which `addListener` was called, which is the proxy. If nobody listens yet, the event is
  // lost.
  const emitter = find('ExpoNotificationsEmitter');
  if (emitter instanceof EventEmitter) emitter.emit('onDidReceiveNotificationResponse', responseTo(payload));
};

scope.expo = {
  ...{ EventEmitter, NativeModule, SharedObject, SharedRef },
  modules: new Proxy(
    {},
    {
      get: (_, name) => (typeof name === 'string' ? find(name) : undefined),
      // Answers an `in` check without building the module or noting a missing one.
      has: (_, name) => typeof name === 'string' && (name in played || mute.test(name)),
    },
  ),
  uuidv4: randomness.randomUUID,
  expoModulesCoreVersion: { version: '56.0.0', major: 56, minor: 0, patch: 0 },
  ...{ cacheDir: 'file:///cache/', documentsDir: 'file:///documents/' },
  // Only the camera has an event of its own here: the native `topBarcodeScanned` reaches the
  // view's `onBarcodeScanned` property.
  getViewConfig: (module: string) => ({
    validAttributes: {},
    directEventTypes:
      module === 'ExpoCamera' ? { topBarcodeScanned: { registrationName: 'onBarcodeScanned' } } : {},
  }),
  reloadAppAsync: async () => note('a restart of the app by itself'),
  installOnUIRuntime: () => {},
};
