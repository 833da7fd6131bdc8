// Starts the app's real bundle on the simulated phone. Both run in one global scope, which is separate from that of the tests.
import crypto from 'node:crypto';
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import vm from 'node:vm';
import { buildSync } from 'esbuild';
import { type CookieJar, makeCookieJar, openSocket, send } from './network';
import type { AnimatingSide, Bridge, Surroundings, System } from './played/bridge';
import type { Phone } from './played/phone';

export interface StartOptions {
  system: System;
  cloudPort: number;
  /** What the app stored in an earlier start. */
  stored?: string;
  cookies?: CookieJar;
  surroundings?: Partial<Surroundings>;
  /** `sheet` starts the sheet of all components, which is in the same bundle. */
  app?: 'main' | 'sheet';
}

export interface Started {
  phone: Phone;
  cookies: CookieJar;
  surroundings: Surroundings;
  /** Everything that the app wrote, requested or reported. */
  log: string[];
  /** The global scope of the app's script. */
  scope: Record<string, unknown>;
  close: () => void;
}

const LEVELS = ['debug', 'info', 'warning', 'error', 'fault'];

const at = (path: string) => fileURLToPath(new URL(path, import.meta.url));

/**
 * Keeps compiled scripts by file name for the life of the process. Later starts run the same
 * script in a new scope without compiling it again, so a bundle that is rebuilt meanwhile is not
 * picked up.
 */
const scripts = new Map<string, vm.Script>();
const scriptOf = (file: string, read: () => string): vm.Script => {
  const script = scripts.get(file) ?? new vm.Script(read(), { filename: file });
  scripts.set(file, script);
  return script;
};

/**
 * Bundles the TypeScript with its imports into a single function call, because a vm.Script can't
 * contain import statements.
 */
const playedScript = (name: string) =>
  scriptOf(name, () => {
    const options = { bundle: true, write: false, format: 'iife', target: 'es2022' } as const;
    return buildSync({ ...options, entryPoints: [at(`played/${name}.ts`)] }).outputFiles[0].text;
  });

/**
 * Takes the first .js file in the folder. A missing folder and a folder without such a file both
 * end in the error that tells how to make the bundle.
 */
export const bundleFile = (system: System): string => {
  const folder = at(`../dist/played-phones/${system}/_expo/static/js/${system}`);
  const name = existsSync(folder) && readdirSync(folder).find((file) => file.endsWith('.js'));
  if (!name) throw new Error('There is no bundle for phones: node phone/build.mjs makes it');
  return join(folder, name);
};

/** Removes what Node's script engine has but the phones' engine doesn't. */
const poorer = (system: System) => `
  globalThis.global = globalThis;
  for (const name of ['console', 'WebAssembly', 'Atomics', 'SharedArrayBuffer', 'Iterator']) delete globalThis[name];
  for (const name of ['PluralRules', 'RelativeTimeFormat', 'ListFormat', 'DisplayNames', 'Locale', 'Segmenter',
    'DurationFormat', 'supportedValuesOf']) delete Intl[name];
  for (const kind of [Intl.DateTimeFormat, Intl.NumberFormat])
    for (const name of ['formatRange', 'formatRangeToParts']) delete kind.prototype[name];
  ${system === 'ios' ? 'delete Intl.NumberFormat.prototype.formatToParts;' : ''}
  Function.prototype.toString = function toString() { return 'function ' + (this.name ?? '') + '() { [bytecode] }'; };
`;

export const start = ({
  system,
  cloudPort,
  stored = '[]',
  app = 'main',
  ...given
}: StartOptions): Started => {
  const { cookies = makeCookieJar() } = given;
  // What the caller gives replaces the default, so a finger is known unless the caller says
  // otherwise.
  const surroundings: Surroundings = { finger: 'known', ...given.surroundings };
  const log: string[] = [];
  // Maps the numbers that the scripts get as timer ids to Node's timer objects.
  const timers = new Map<number, NodeJS.Timeout>();
  const requests = new Set<() => void>();
  let lastTimer = 0;
  let isClosed = false;

  // Turns the level into its name: 3 gives "error: ...". A number beyond the list is written as it
  // is.
  const say = (level: number, text: string) => void log.push(`${LEVELS[level] ?? level}: ${text}`);

  const bridge: Bridge = {
    ...{ system, surroundings, stored, Buffer, crypto, say },
    now: () => performance.now(),
    // After closing, it still returns a new id but schedules nothing, so callers needn't handle a
    // special result.
    later: (work, ms = 0) => {
      lastTimer += 1;
      const id = lastTimer;
      if (isClosed) return id;
      // Forgets the timer before the work runs. An error is logged as a fault, since an uncaught
      // one in a timer would by default end the Node process with all its tests.
      const run = () => {
        timers.delete(id);
        try {
          work();
        } catch (error) {
          say(4, `thrown in a task: ${error instanceof Object && 'stack' in error ? error.stack : error}`);
        }
      };
      timers.set(id, setTimeout(run, ms));
      return id;
    },
    // Ids start at 1, so the default 0 matches no timer and a call without an id does nothing.
    drop: (id = 0) => {
      clearTimeout(timers.get(id));
      timers.delete(id);
    },
    // Logs the outcome before passing it on, so the line is there when the script reacts. The stop
    // function stays in the set after the request has ended, so close calls it then too.
    request: (call, end) => {
      const stop = send(cloudPort, cookies, call, {
        fail: (why) => {
          log.push(`${call.method} ${call.url} ${why}`);
          end.fail(why);
        },
        answer: (status, ...rest) => {
          log.push(`${call.method} ${call.url} ${status}`);
          end.answer(status, ...rest);
        },
      });
      requests.add(stop);
      return stop;
    },
    openSocket: (url, protocols, events) => {
      const socket = openSocket(cloudPort, url, protocols, events);
      requests.add(socket.stop);
      return socket;
    },
    cookies: cookies.ask,
    // Gives the animating side a global scope of its own. It reaches the app's script through the
    // link, and the played script must leave its entry point in __side.
    startAnimatingSide: (link) => {
      const scope = vm.createContext({ __link: link });
      vm.runInContext('delete globalThis.console;', scope);
      playedScript('animatingSide').runInContext(scope);
      return scope.__side as AnimatingSide;
    },
  };

  // The order matters: first the scope loses what phones lack, then the played phone sets itself
  // up, and only then does the app's bundle run, which thus finds the phone's surroundings at its
  // first line. phone.start comes last, when the bundle has been evaluated.
  const scope = vm.createContext({ __bridge: bridge });
  vm.runInContext(poorer(system), scope);
  playedScript('phone').runInContext(scope);
  const file = bundleFile(system);
  // The path contains the system, so the bundles for different systems are kept as separate
  // scripts.
  scriptOf(file, () => readFileSync(file, 'utf8')).runInContext(scope);
  const phone = scope.__phone as Phone;
  phone.start(app);

  return {
    ...{ phone, cookies, surroundings, log, scope },
    // Sets the flag first, so that whatever the stop functions set off can't schedule new tasks.
    close: () => {
      isClosed = true;
      for (const timer of timers.values()) clearTimeout(timer);
      for (const stop of requests) stop();
    },
  };
};
