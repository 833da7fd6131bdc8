// Plays the person who uses the phone: reads, presses, types, and comes back later. Also runs the journeys on both kinds of
// phones.
import { readFileSync } from 'node:fs';
import { type Cloud, startCloud } from '@cloud/main';
import { afterAll, afterEach, beforeAll, describe } from 'vitest';
import type { System } from './played/bridge';
import type { View } from './played/views';
import { bundleFile, type Started, type StartOptions, start } from './start';

const PASSWORD = 'flat-white-4';
const PATIENCE = 20_000;

interface Route {
  name: string;
  params?: object;
}
interface Navigation {
  isReady: () => boolean;
  addListener: (event: 'state', listener: () => void) => void;
  navigate: (route: string, params?: object) => void;
  getRootState: () => NavigationState;
  getCurrentRoute: () => Route | undefined;
}
export interface NavigationState {
  index?: number;
  routeNames: string[];
  routes: { name: string; state?: NavigationState }[];
}

export interface Person extends Started {
  /** Waits until `look` returns something. */
  until: <T>(what: string, look: () => T | undefined | false) => Promise<T>;
  /** Waits for a text, or for a view with this accessibility label or test id. */
  see: (name: string) => Promise<View>;
  gone: (name: string) => Promise<unknown>;
  tap: (name: string) => Promise<void>;
  fill: (name: string, text: string) => Promise<void>;
  /** Chooses an entry from a list, or from the wheel that an iPhone shows instead. */
  choose: (name: string) => Promise<void>;
  /** Presses the toggle in the same row as a text. */
  toggle: (name: string) => Promise<void>;
  scrollToEnd: (name: string) => Promise<void>;
  /** Waits until the camera is on, and shows it a code. */
  showCode: (text: string) => Promise<unknown>;
  /** Opens a route without pressing a button. Does nothing until the app has its navigators. */
  go: (route: string, params?: object) => void;
  /** The route that the app shows. */
  route: () => Route | undefined;
  state: () => NavigationState;
  /** Every route that was shown since the first call of `go`, even if the app left it at once. */
  visited: Set<string>;
  /** Dispatches one of the app's Redux actions, for changes that no button makes. */
  dispatch: (action: string, ...args: unknown[]) => void;
  /** Waits for a system dialog with this text, and presses one of its buttons. */
  answer: (text: string, button?: string) => Promise<void>;
  /** Goes from the welcome pages of a new installation to the sign-in form, and signs in. */
  signIn: (email: string, password?: string) => Promise<void>;
  chooseNewerLayout: () => Promise<void>;
  /** Returns what a module of the app exports under that name. */
  inside: <T>(name: string) => T;
}

/** The routes that are shown, each inside the one before. */
const shownRoutes = ({ routes, index = 0 }: NavigationState): string[] =>
  routes.slice(index, index + 1).flatMap(({ name, state }) => [name, ...(state ? shownRoutes(state) : [])]);

const pause = () => new Promise((done) => setTimeout(done, 15));

const moduleIds = new Map<string, number>();
const moduleWith = (system: System, name: string): number => {
  const known = moduleIds.get(`${system} ${name}`);
  if (known !== undefined) return known;
  const code = readFileSync(bundleFile(system), 'utf8');
  const place = code.indexOf(`exports, "${name}"`);
  const id = place < 0 ? null : /\n\},(\d+),\[/.exec(code.slice(place));
  if (!id) throw new Error(`No module of the app exports ${name}`);
  moduleIds.set(`${system} ${name}`, Number(id[1]));
  return Number(id[1]);
};

const holdPhone = (started: Started, system: System): Person => {
  const { phone, log } = started;

  const until: Person['until'] = async (what, look) => {
    for (const begin = performance.now(); performance.now() - begin < PATIENCE; ) {
      // The first look comes after a pause: the app needs a moment to answer a press.
      await pause();
      const found = look();
      if (found) return found;
    }
    const dialogs = phone.dialogs.map(({ title, message }) => `${title}: ${message}`);
    const scene = `There are ${JSON.stringify(phone.texts())}, dialogs ${JSON.stringify(dialogs)}`;
    throw new Error(`Waited in vain for ${what}.\n${scene}\n${log.slice(-8).join('\n')}`);
  };
  const see = (name: string) => until(`"${name}"`, () => phone.find(name));

  const visited = new Set<string>();

  const person: Person = {
    ...started,
    visited,
    until,
    see,
    gone: (name) => until(`the end of "${name}"`, () => !phone.find(name)),
    tap: async (name) =>
      phone.press(await until(`"${name}" that can be pressed`, () => phone.findReady(name))),
    fill: async (name, text) =>
      phone.type(await until(`the field "${name}"`, () => phone.findField(name)), text),
    choose: async (name) => {
      await see(name);
      const wheel = () => phone.all().findLast(({ props }) => props.accessibilityRole === 'adjustable');
      if (!wheel()) return person.tap(name);
      await until(`"${name}" on the wheel`, () => {
        const now = wheel();
        const { text } = Object(now?.props.accessibilityValue);
        if (now && text !== name) phone.send(now, 'topAccessibilityAction', { actionName: 'increment' });
        return text === name;
      });
    },
    toggle: async (name) =>
      phone.toggle(await until(`the switch beside "${name}"`, () => phone.findSwitch(name))),
    scrollToEnd: async (name) => phone.scrollToEnd(await see(name)),
    showCode: (text) => until('a camera', () => phone.showCode(text)),
    answer: async (text, button = 'OK') => {
      const shows = (title: string, message: string) => `${title} ${message}`.includes(text);
      const dialog = await until(`the dialog "${text}"`, () =>
        phone.dialogs.find(({ title, message }) => shows(title, message)),
      );
      const found = dialog.buttons.find((one) => one.text === button);
      if (!found) throw new Error(`"${text}" offers ${dialog.buttons.map((one) => one.text).join(', ')}`);
      found.press();
    },
    signIn: async (email, password = PASSWORD) => {
      await see('Get your business going');
      await person.tap('Log in');
      await person.fill('Email', email);
      await person.fill('Password', password);
      await person.tap('LOGIN.BUTTON');
    },
    chooseNewerLayout: async () => {
      await person.tap('Settings');
      await person.toggle('Quellon Theme');
      await see('Monitor');
    },
    go: (route, params) => {
      const navigation = person.inside<Navigation>('navRef');
      const follow = () => {
        for (const name of shownRoutes(person.state())) visited.add(name);
      };
      if (visited.size === 0) navigation.addListener('state', follow);
      follow();
      if (navigation.isReady()) navigation.navigate(route, params);
    },
    route: () => person.inside<Navigation>('navRef').getCurrentRoute(),
    state: () => {
      const navigation = person.inside<Navigation>('navRef');
      return navigation.isReady() ? navigation.getRootState() : { routeNames: [], routes: [] };
    },
    dispatch: (action, ...args) => {
      const create = person.inside<(...args: unknown[]) => object>(action);
      person.inside<{ dispatch: (action: object) => void }>('store').dispatch(create(...args));
    },
    inside: <T>(name: string) => {
      const load = started.scope.__r as (id: number) => Record<string, T>;
      return load(moduleWith(system, name))[name];
    },
  };
  return person;
};

/** Returns the warnings and errors of an app. They fail a test, whatever the app shows in the end. */
const faultsOf = ({ log, phone }: Started): string[] => {
  const reports = log.filter((line) => /^(warning|error|fault): /.test(line));
  // "at" becomes "in": the test runner would look up each line of a stack trace in the huge bundle.
  return [
    ...reports.map((report) => report.slice(0, 1500).replace(/^ +at /gm, '  in ')),
    ...phone.complaints,
  ];
};

export interface Phones {
  system: System;
  cloud: Cloud;
  /** Starts the app on a new phone or, after closing it, again on the phone of the person `left`. */
  pickUp: (options?: Partial<StartOptions> & { left?: Person }) => Promise<Person>;
}

/** Runs the journeys of a file on an Android phone and on an iPhone. Any fault that the app reports fails them. */
export const onBothPhones = (journeys: (phones: Phones) => void): void =>
  describe.each<System>(['android', 'ios'])('%s', (system) => {
    let cloud: Cloud;
    const people: Person[] = [];
    const unplayed = new Set<string>();

    beforeAll(async () => {
      cloud = await startCloud({ port: 0 });
    });
    afterEach(() => {
      const faults = people.splice(0).flatMap((person) => {
        person.close();
        for (const [name] of JSON.parse(person.phone.unplayed())) unplayed.add(name);
        return faultsOf(person);
      });
      if (faults.length > 0) throw new Error(`The app reported:\n${faults.join('\n')}`);
    });
    afterAll(async () => {
      await cloud?.stop();
      // `npm test` prints these names, because a green run says nothing about what the simulated phone lacks.
      if (unplayed.size > 0) console.log(`not played on ${system}: ${[...unplayed].sort().join(', ')}`);
    });

    journeys({
      system,
      get cloud() {
        return cloud;
      },
      pickUp: async ({ left, ...options } = {}) => {
        // After the user has left an app, phones give it some time to save its state.
        await left?.inside<() => Promise<void>>('flushStore')();
        left?.close();
        const kept = left && { stored: left.phone.stored(), cookies: left.cookies };
        const cloudPort = Number(new URL(cloud.url).port);
        const person = holdPhone(start({ system, cloudPort, ...kept, ...options }), system);
        people.push(person);
        return person;
      },
    });
  });
