// What Node lends to the played phone, which lives in a global of its own beside the app's script.

export type System = 'android' | 'ios';

export interface Call {
  method: string;
  url: string;
  headers: [name: string, value: string][];
  body?: Uint8Array;
}

export interface CallEnd {
  /** Headers come as JSON: a record made outside isn't one of the app's own. */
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

/** Asked and answered in JSON. */
export type AskCookies = (what: string, url?: string, detail?: unknown) => string;

/** What a test decides about the person and the world around the phone, at the start or later. */
export interface Surroundings {
  /** How the system's question for a finger or a face ends. */
  finger: 'known' | 'refused';
  /** The phone keeps the app from its camera, and its owner can change that in the settings. */
  isCameraRefused?: boolean;
  /** What the cloud put into the notification whose tap starts the app. */
  tapped?: Record<string, unknown>;
  /** What the person takes when the app asks for a file or a picture; without one they close the window. */
  file?: { name: string; mimeType: string; content: string };
  /** The phone's language, such as "fr-CA"; American English when nothing is said. */
  language?: string;
}

/** The engine that animates runs what the app's script hands over. */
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
  /** What an earlier start left on the phone. */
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

/** What the app asked of the phone and nobody plays, by name: a journey says nothing about it. */
export const unplayed = new Map<string, number>();
export const note = (name: string): void => void unplayed.set(name, (unplayed.get(name) ?? 0) + 1);

// An import or an `await` looks for these by itself: that is no call of the app's.
const questions = /^(then|toJSON|default|prototype|__esModule|constructor|\$\$typeof)$/;

/** A native module: what is played of it. Whatever else is called does nothing and is noted. */
export const nativeModule = (name: string, played: object = {}): object =>
  new Proxy(played, {
    get: (target, key) => {
      if (key in target || typeof key === 'symbol' || questions.test(key)) return Reflect.get(target, key);
      // A plain function can be extended as well: some modules hold classes.
      const missing = () => {
        note(`${name}.${key}`);
      };
      Reflect.set(target, key, missing);
      return missing;
    },
  });

/** Methods without an effect that anybody could miss: bookkeeping of listeners, warm-ups. */
export const idle = (...names: string[]): Record<string, () => void> =>
  Object.fromEntries(names.map((name) => [name, () => {}]));

type Script = Record<string, (...args: unknown[]) => unknown>;
const scripts = new Map<string, () => Script>();
scope.RN$registerCallableModule = (name: string, make: () => Script) => void scripts.set(name, make);

/** Calls a module of the app's side by its name. */
export const call = (module: string, method: string, ...args: unknown[]): unknown =>
  scripts
    .get(module)?.()
    [method](...args);
export const emit = (event: string, ...args: unknown[]): unknown =>
  call('RCTDeviceEventEmitter', 'emit', event, ...args);
