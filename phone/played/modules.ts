// React Native's own native modules, and those of the packages that build on it.

import { animations } from './animations';
import { bridge, emit, FATAL, idle, isAndroid, nativeModule, note, scope } from './bridge';
import { gestures } from './gestures';
import { blobReader, blobs, cookieManager, networking, sockets } from './network';
import { installNitro } from './storage';
import { dom, insets, screen } from './views';
import { installReanimated, installWorklets } from './worklets';

type Done<T = unknown> = (answer: T) => void;

export interface Dialog {
  title: string;
  message: string;
  buttons: { text: string; press: () => void }[];
}

/** The system's own dialogs, the newest last. */
export const dialogs: Dialog[] = [];

/**
 * Both systems' alerts and the iOS action sheet end up here, as a list of texts with what each one
 * does. Nothing is answered until a test calls `press`, so the app waits as it would for a person.
 */
const ask = (title = '', message = '', choices: [text: string, choose: () => void][] = []) => {
  const buttons = choices.map(([text, choose]) => ({
    text,
    press: () => {
      // The dialog leaves the list before the choice runs, because the choice may open the next
      // dialog, which then stands last. `dialog` is declared further down, which works since
      // `press` runs later.
      dialogs.splice(dialogs.indexOf(dialog), 1);
      choose();
    },
  }));
  const dialog: Dialog = { title, message, buttons };
  dialogs.push(dialog);
};

/**
 * Wraps fixed values in the form in which React Native reads a module's constants. Each call
 * returns the same object.
 */
const constants = (values: object) => ({ getConstants: () => values });
const listening = idle('addListener', 'removeListeners');
/**
 * For modules that answer through a callback instead of a promise. The callback runs before the
 * method returns.
 */
const allFalse = (...names: string[]) =>
  Object.fromEntries(names.map((name) => [name, (done: Done<boolean>) => done(false)]));

/** The URLs that the app has opened in a browser or in another app. */
export const opened: string[] = [];
const links = {
  getInitialURL: async () => null,
  canOpenURL: async () => true,
  // Nothing is really opened: the URL is recorded for the test, and the app is told that it
  // worked.
  openURL: async (url: string) => void opened.push(url),
  ...listening,
};

const window = { ...screen, scale: 2, fontScale: 1 };
/**
 * Android reports physical pixels and a density, from which the app works out its layout size: 780
 * by 1688 at scale 2 is 390 by 844. The values must fit each other, as 320 dpi is twice Android's
 * base of 160.
 */
const pixels = { width: 780, height: 1688, scale: 2, fontScale: 1, densityDpi: 320 };
const system = isAndroid
  ? {
      Version: 36,
      Release: '16',
      Serial: 'x',
      Fingerprint: 'x',
      Model: 'One',
      Brand: 'Example',
      uiMode: 'normal',
    }
  : { osVersion: '26.0', systemName: 'iOS', interfaceIdiom: 'phone', forceTouchAvailable: false };

interface AndroidAlert {
  title?: string;
  message?: string;
  items?: string[];
  buttonPositive?: string;
  buttonNegative?: string;
  buttonNeutral?: string;
}
/**
 * These numbers tell the app which button was pressed. They also go into the module's constants,
 * which the app compares them with, so both come from this one object. List items use 0 and up, so
 * the two can't be confused.
 */
const androidButtons = { buttonPositive: -1, buttonNegative: -2, buttonNeutral: -3 } as const;

const androidAlerts = {
  ...constants({ buttonClicked: 'buttonClicked', dismissed: 'dismissed', ...androidButtons }),
  showAlert: (alert: AndroidAlert, _: unknown, act: (action: string, key: number) => void) => {
    const buttons = Object.entries(androidButtons).map(([name, key]) => [
      alert[name as keyof typeof androidButtons],
      key,
    ]);
    // Items come first, with their position as the key, then the buttons. Items "A" and "B" with a
    // negative button "Cancel" give the keys 0, 1 and -2.
    const choices = [...(alert.items ?? []).map((text, index) => [text, index]), ...buttons];
    ask(
      alert.title,
      alert.message,
      choices.flatMap(([text, key]) =>
        text ? [[String(text), () => act('buttonClicked', Number(key))]] : [],
      ),
    );
  },
};

interface IosAlert {
  title?: string;
  message?: string;
  buttons: Record<string, string>[];
}
const iosAlerts = {
  // Each button is an object whose key is the id and whose value is the text: `{ '0': 'OK' }`
  // shows "OK" and answers with the id "0".
  alertWithArgs: ({ title, message, buttons }: IosAlert, act: (id: string, value: string) => void) =>
    ask(
      title,
      message,
      buttons.flatMap((button) => Object.entries(button).map(([id, text]) => [text, () => act(id, '')])),
    ),
};

interface IosChoices {
  title?: string;
  message?: string;
  options: string[];
}
const iosChoices = {
  // Answers with the position in `options`, so the order must stay as the app gave it. A cancel
  // entry is an option like the others.
  showActionSheetWithOptions: ({ title, message, options }: IosChoices, act: Done<number>) =>
    ask(
      title,
      message,
      options.map((text, index) => [text, () => act(index)]),
    ),
};

interface Exception {
  message: string;
  originalMessage?: string;
  isFatal: boolean;
  stack?: { methodName: string; file?: string; lineNumber?: number; column?: number }[];
}
const exceptions = {
  // Prints the error at the fatal level even if it doesn't close the app; the prefix tells the two
  // apart. At most 14 stack entries follow, to keep the output short.
  reportException: ({ message, originalMessage, isFatal, stack = [] }: Exception) => {
    const lines = stack
      .slice(0, 14)
      .map((at) => `    at ${at.methodName} (${at.file}:${at.lineNumber}:${at.column})`);
    bridge.say(
      FATAL,
      [`${isFatal ? 'closes the app: ' : ''}${originalMessage ?? message}`, ...lines].join('\n'),
    );
  },
};

const crashReports = {
  initNativeSdk: async () => true,
  // Envelopes aren't sent anywhere, but counted in `unplayed`, so a test run shows that the app
  // reported something.
  captureEnvelope: async (content: string) => note(`crash report ${content.length > 0 ? 'sent' : 'empty'}`),
};

/** The Wi-Fi network that the phone has joined. The phone can join any network that the app names. */
let joined = '';
const wifi = {
  // Before the first join, `joined` is empty and the promise is rejected. After joining "Home", it
  // resolves to "Home".
  getCurrentWifiSSID: async () => joined || Promise.reject(new Error('The phone is in no network')),
  // Takes just the name from the request, so a password isn't checked and joining can't fail. A
  // further call replaces the network.
  connectToProtectedWifiSSID: async ({ ssid }: { ssid: string }) => {
    joined = ssid;
  },
  reScanAndLoadWifiList: async () => [],
  loadWifiList: async () => [],
  isEnabled: async () => true,
};

/**
 * Each function runs when `find` first needs its module. Names of both systems stand side by side,
 * and `isAndroid` is consulted just where one name needs different content.
 */
const played: Record<string, () => object> = {
  PlatformConstants: () =>
    constants({
      ...{ ...system, isTesting: false, isDisableAnimations: true },
      reactNativeVersion: { major: 0, minor: 85, patch: 3, prerelease: null },
    }),
  // The shape differs by system: Android gets pixels under its own names, iOS gets layout units.
  DeviceInfo: () =>
    constants({
      Dimensions: isAndroid
        ? { windowPhysicalPixels: pixels, screenPhysicalPixels: pixels }
        : { window, screen: window },
      isIPhoneX_deprecated: false,
    }),
  SourceCode: () =>
    constants({ scriptURL: isAndroid ? 'assets://index.android.bundle' : 'file:///app/main.jsbundle' }),
  I18nManager: () => constants({ isRTL: false, doLeftAndRightSwapInRTL: true, localeIdentifier: 'en_US' }),
  StatusBarManager: () => ({
    ...constants({ HEIGHT: insets.top, DEFAULT_BACKGROUND_COLOR: 0 }),
    getHeight: (done: Done) => done({ height: insets.top }),
  }),
  AppState: () => ({
    ...constants({ initialAppState: 'active' }),
    getCurrentAppState: (done: Done) => done({ app_state: 'active' }),
    ...listening,
  }),
  Appearance: () => ({ getColorScheme: () => 'light', ...listening }),
  ExceptionsManager: () => exceptions,
  // A resolved promise runs the work once the current script has finished, but before any timer.
  NativeMicrotasksCxx: () => ({ queueMicrotask: (work: () => void) => void Promise.resolve().then(work) }),
  NativeIdleCallbacksCxx: () => ({
    // There is no idle time to measure, so the work runs after 1 ms and is told that 10 ms remain.
    // The timer's id is returned, which is what `cancelIdleCallback` drops.
    requestIdleCallback: (work: Done) =>
      bridge.later(() => work({ didTimeout: false, timeRemaining: () => 10 }), 1),
    cancelIdleCallback: bridge.drop,
  }),
  // `undefined` leaves a feature flag at its default.
  NativeReactNativeFeatureFlagsCxx: () => new Proxy({}, { get: () => () => undefined, has: () => true }),
  NativeDOMCxx: () => dom,
  // This name and the next each get their own `animations`, so node values and running animations
  // aren't shared between them.
  NativeAnimatedModule: () => animations(emit),
  NativeAnimatedTurboModule: () => animations(emit),
  Networking: () => networking,
  BlobModule: () => blobs,
  FileReaderModule: () => blobReader,
  WebSocketModule: () => sockets,
  AccessibilityInfo: () =>
    allFalse(
      ...['isReduceMotionEnabled', 'isTouchExplorationEnabled', 'isAccessibilityServiceEnabled'],
      ...['isInvertColorsEnabled', 'isGrayscaleEnabled', 'isHighTextContrastEnabled'],
    ),
  AccessibilityManager: () =>
    allFalse(
      ...['getCurrentBoldTextState', 'getCurrentGrayscaleState', 'getCurrentInvertColorsState'],
      ...['getCurrentReduceMotionState', 'getCurrentReduceTransparencyState', 'getCurrentVoiceOverState'],
      ...['getCurrentDarkerSystemColorsState', 'getCurrentPrefersCrossFadeTransitionsState'],
    ),
  IntentAndroid: () => links,
  LinkingManager: () => links,
  DialogManagerAndroid: () => androidAlerts,
  AlertManager: () => iosAlerts,
  ActionSheetManager: () => iosChoices,
  PermissionsAndroid: () => ({
    // Android's permissions are granted without a dialog, so nothing appears in `dialogs` for
    // them.
    checkPermission: async () => true,
    requestPermission: async () => 'granted',
    requestMultiplePermissions: async (names: readonly string[]) =>
      Object.fromEntries(names.map((name) => [name, 'granted'])),
  }),
  ImageLoader: () => ({ getSize: async () => ({ width: 10, height: 10 }), prefetchImage: async () => true }),
  SettingsManager: () => constants({ settings: {} }),
  ToastAndroid: () => constants({ SHORT: 0, LONG: 1, TOP: 0, BOTTOM: 1, CENTER: 2 }),
  RNCSafeAreaContext: () => constants({ initialWindowMetrics: { insets, frame: { x: 0, y: 0, ...screen } } }),
  RNGestureHandlerModule: () => gestures,
  RNCookieManagerAndroid: () => cookieManager,
  RNCookieManagerIOS: () => cookieManager,
  RNSentry: () => crashReports,
  // Like the worklets and Reanimated modules below, this one merely offers an installer, which
  // runs when the app calls it.
  NitroModules: () => ({ install: installNitro }),
  WorkletsModule: () => ({ installTurboModule: installWorklets }),
  ReanimatedModule: () => ({ installTurboModule: installReanimated }),
  KeyboardObserver: () => listening,
  WifiManager: () => wifi,
};

/** Modules that exist but do nothing. Calls to them are noted. */
const mute =
  /^(Timing|SegmentFetcher|DeviceEventManager|SoundManager|Vibration|ShareModule|HeadlessJsTaskSupport|Clipboard|ModalManager|RNSModule|RNSVG\w+|RNCWebViewModule|RNCDatePicker\w*)$/;

/** Modules that release builds on real phones lack as well, so the app's requests for them aren't noted. */
const absent =
  /^(ExpoGo|EXDevLauncher|NativeUnimoduleProxy|NativePerformanceCxx|FrameRateLogger|RNEdgeToEdge|RNVectorIcons\w+)$/;

const made = new Map<string, object>();
/**
 * Gives one wrapped module per name, built on the first request. An unknown name gives `null`,
 * which tells React Native that the module is missing, and is noted at each request unless
 * `absent` lists it.
 */
const find = (name: string): object | null => {
  const known = made.get(name);
  if (known) return known;
  if (!played[name] && !mute.test(name)) {
    if (!absent.test(name)) note(`no module ${name}`);
    return null;
  }
  // A name from `mute` has no function in `played`, so `nativeModule` starts from an empty object
  // and notes each method that the app calls.
  const module = nativeModule(name, played[name]?.());
  made.set(name, module);
  return module;
};

// React Native looks for these globals when it asks for modules and views, so they must be set
// before the app's script runs. Both ways to a module lead to `find` and give the same object.
Object.assign(scope, {
  __turboModuleProxy: find,
  // Claims that every native view exists, whatever its name, so the app doesn't take one for
  // missing.
  __nativeComponentRegistry__hasComponent: () => true,
  RN$LegacyInterop_UIManager_getConstants: () => ({}),
  RN$LegacyInterop_UIManager_getConstantsForViewManager: () => null,
  RN$LegacyInterop_UIManager_getDefaultEventTypes: () => ({}),
  nativeModuleProxy: new Proxy({}, { get: (_, name) => (typeof name === 'string' ? find(name) : undefined) }),
});
