// What Node provides for the simulated phone, and what the phone's native modules are made with. The phone runs in a global scope
// of its own, together with the app's script.

export type System = 'android' | 'ios';

export interface Call {
  method: string;
  url: string;
  headers: [name: string, value: string][];
  body?: Uint8Array;
}

export interface CallEnd {
  /** Headers come as JSON, because an object from outside isn't an `instanceof Object` in the app's script. */
  answer: (status: number, headers: string, url: string, content: Buffer) => void;
  fail: (why: string) => void;
}

export interface SocketEvents {
  open: (protocol: string) => void;
  message: (content: string | Buffer) => void;
  close: (code: number, reason: string) => void;
  fail: (why: string) => void;
}

export interface PhoneSocket {
  send: (content: string | Buffer) => void;
  close: (code?: number, reason?: string) => void;
}

/** Reads or changes the phone's cookies. Returns the result as JSON. */
export type AskCookies = (what: string, url?: string, detail?: unknown) => string;

/** What a test decides about the person and the world around the phone, at the start or later. */
export interface Surroundings {
  /** The result when the system asks for a fingerprint or a face scan. */
  finger: 'known' | 'refused';
  /** The app may not use the camera, but the user can allow it in the phone's settings. */
  isCameraRefused?: boolean;
  /** What the cloud put into the notification whose tap starts the app. */
  tapped?: Record<string, unknown>;
  /** The file that the user chooses when the app asks for a file or a picture. Without one, the user cancels. */
  file?: { name: string; mimeType: string; content: string };
  /** The phone's language, such as "fr-CA"; American English by default. */
  language?: string;
}

/** The script engine for animations, which runs functions from the app's script. */
export interface AnimatingSide {
  run: (work: object, ...args: unknown[]) => unknown;
}

export interface Bridge {
  system: System;
  surroundings: Surroundings;
  Buffer: typeof globalThis.Buffer;
  crypto: typeof import('node:crypto');
  now: () => number;
  say: (level: number, text: string) => void;
  later: (work: () => void, ms?: number) => number;
  drop: (id: number | undefined) => void;
  request: (call: Call, end: CallEnd) => () => void;
  openSocket: (url: string, protocols: string[], events: SocketEvents) => PhoneSocket;
  cookies: AskCookies;
  /** What the app stored on the phone in an earlier start, as JSON. */
  stored: string;
  startAnimatingSide: (link: object) => AnimatingSide;
}

export const scope = globalThis as unknown as Record<string, unknown>;
export const bridge = scope.__bridge as Bridge;
// The app must not find what phones don't have.
delete scope.__bridge;

export const { Buffer, crypto } = bridge;
export const isAndroid = bridge.system === 'android';
export const FATAL = 4;

/** What the simulated phone lacks, with the number of times that the app used it. Journeys can't test it. */
export const unplayed = new Map<string, number>();
export const note = (name: string): void => void unplayed.set(name, (unplayed.get(name) ?? 0) + 1);

// Properties that an import or an `await` reads by itself. They aren't calls of the app.
const questions = /^(then|toJSON|default|prototype|__esModule|constructor|\$\$typeof)$/;

/** Returns a native module with the given methods. Any other method does nothing, and its call is noted. */
export const nativeModule = (name: string, played: object = {}): object =>
  new Proxy(played, {
    get: (target, key) => {
      if (key in target || typeof key === 'symbol' || questions.test(key)) return Reflect.get(target, key);
      const missing = () => {
        note(`${name}.${key}`);
      };
      Reflect.set(target, key, missing);
      return missing;
    },
  });

/** Methods that may do nothing, because nobody would notice: bookkeeping of listeners, warm-ups. */
export const idle = (...names: string[]): Record<string, () => void> =>
  Object.fromEntries(names.map((name) => [name, () => {}]));

type Script = Record<string, (...args: unknown[]) => unknown>;
const scripts = new Map<string, () => Script>();
scope.RN$registerCallableModule = (name: string, make: () => Script) => void scripts.set(name, make);

/** Calls a method of a module that the app's script has registered. */
export const call = (module: string, method: string, ...args: unknown[]): unknown =>
  scripts
    .get(module)?.()
    [method](...args);
export const emit = (event: string, ...args: unknown[]): unknown =>
  call('RCTDeviceEventEmitter', 'emit', event, ...args);
