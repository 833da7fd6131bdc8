import { withTimeLimit } from './timeLimit';

/** Runs work that can wait until the browser has nothing else to do. */
export const whenIdle = (work: () => void): void => {
  if ('requestIdleCallback' in window) requestIdleCallback(work, { timeout: 3000 });
  else setTimeout(work, 500);
};

export const reloadPage = (): void => window.location.reload();

/** Whether the server can be reached, so that it's safe to reload the page. */
export const isPageServed = (): Promise<boolean> =>
  fetch('/', { cache: 'no-store' }).then(
    ({ ok }) => ok,
    () => false,
  );

export const replaceLocation = (url: string): void => window.location.replace(url);

let hash: string | undefined;

/** Shows only this fragment in the address bar: no path, no query and no new entry in the history. */
export const replaceHash = (fragment: string): void => {
  hash = fragment.replace(/^#/, '');
  window.history.replaceState(window.history.state, '', `/${hash && `#${hash}`}`);
};

export const setPageTitle = (title: string): void => {
  document.title = title;
};

/** Screen readers read in this language, and browsers draw some characters differently for Chinese and Japanese. */
export const setPageLanguage = (tag: string): void => {
  if (typeof document !== 'undefined') document.documentElement.lang = tag;
};

const newsKey = (news: string) => `tavrin.${news}`;

/** Notifies the app's other tabs in this browser. */
export const tellOtherTabs = (news: string): void => {
  try {
    localStorage.setItem(newsKey(news), String(Date.now()));
  } catch {
    // Without storage for the page, the tabs can't notify each other.
  }
};

export const onOtherTabs = (news: string, listener: () => void): (() => void) => {
  const heard = ({ key }: StorageEvent) => {
    if (key === newsKey(news)) listener();
  };
  window.addEventListener('storage', heard);
  return () => window.removeEventListener('storage', heard);
};

/** Calls the listener when the Back button restores this page from the browser's cache, where it missed the other tabs' news. */
export const onPageReturn = (listener: () => void): void =>
  window.addEventListener('pageshow', ({ persisted }) => {
    if (persisted) listener();
  });

/**
 * Runs the work as soon as no other tab of this browser runs work of that name, or after `longest` milliseconds at the latest.
 * Without this wait, two tabs could read the same list, and the second would overwrite what the first has added.
 */
export const afterOtherTabs = async <Result>(
  name: string,
  longest: number,
  work: () => Promise<Result>,
): Promise<Result> => {
  // Browsers offer locks only to pages served with HTTPS.
  if (typeof navigator === 'undefined' || !('locks' in navigator)) return work();
  let begun: Promise<Result> | undefined;
  const begin = () => {
    begun ??= work();
    return begun;
  };
  const hold = async () => {
    const ended = begin().then(
      () => {},
      () => {},
    );
    await withTimeLimit(ended, longest, () => {});
  };
  // Some browsers have locks and no `AbortSignal.timeout`.
  const waiting = new AbortController();
  const timer = setTimeout(() => waiting.abort(), longest);
  await navigator.locks.request(`tavrin.${name}`, { signal: waiting.signal }, hold).catch(() => {});
  clearTimeout(timer);
  return begin();
};

// `click` is for screen readers, which press buttons without a mouse or a key. `touchstart` is for scrolling with a finger.
const signsOfLife = ['load', 'mousemove', 'keyup', 'click', 'touchstart'] as const;
const TELL_EVERY_MS = 10_000;

/** The time when a tab last sent this news; 0 if none did. */
const toldLastAt = (news: string): number => {
  try {
    return Number(localStorage.getItem(newsKey(news)));
  } catch {
    return 0;
  }
};

/**
 * Calls the listener when the user does something in this tab or another one, since all tabs share one session. `idleFor` is how
 * many milliseconds the user had done nothing in any tab before that; for another tab, it's 0.
 */
export const onPageActivity = (listener: (idleFor: number, isInOtherTab?: boolean) => void): (() => void) => {
  let usedAt = Date.now();
  let toldAt = 0;
  const heard = () => {
    const now = Date.now();
    // A tab that was suspended has missed the news from other tabs, but can still read when they sent it.
    const idleFor = now - Math.max(usedAt, toldLastAt('used'));
    usedAt = now;
    listener(idleFor);
    // The difference is negative if the clock has been set back.
    if (Math.abs(now - toldAt) < TELL_EVERY_MS) return;
    toldAt = now;
    tellOtherTabs('used');
  };
  // Buttons stop the propagation of their clicks, so listen in the capture phase.
  const options = { passive: true, capture: true };
  for (const sign of signsOfLife) window.addEventListener(sign, heard, options);
  const stopHearing = onOtherTabs('used', () => {
    usedAt = Date.now();
    listener(0, true);
  });
  return () => {
    for (const sign of signsOfLife) window.removeEventListener(sign, heard, options);
    stopHearing();
  };
};

const PRESSABLE = 'a, button, input, textarea, [tabindex]';
/** In pixels. Two quick clicks on neighbouring buttons are further apart, though browsers count them as a double click. */
const SAME_PLACE = 20;
const DOUBLE_TAP_MS = 400;

const nameOf = (control: Element | null) => control?.getAttribute('aria-label') ?? control?.textContent;

/**
 * Users often double-click where one click is enough. The second click may then hit a new control in the same place, and is
 * ignored. It counts if the new control has the same name, such as the arrow on the next page of a tour.
 */
export const ignoreStrayDoubleClicks = (): void => {
  let first: { control: Element | null; x: number; y: number; at: number } = {
    control: null,
    x: 0,
    y: 0,
    at: 0,
  };
  let isTouch = false;
  window.addEventListener('pointerdown', ({ pointerType }) => (isTouch = pointerType === 'touch'), true);
  const clicked = (event: MouseEvent) => {
    const control = event.target instanceof Element ? event.target.closest(PRESSABLE) : null;
    const { clientX: x, clientY: y, detail, timeStamp: at } = event;
    // Browsers on phones don't count taps.
    const isSecond = detail > 1 || (isTouch && detail === 1 && at - first.at < DOUBLE_TAP_MS);
    const isRepeated = isSecond && Math.hypot(x - first.x, y - first.y) < SAME_PLACE;
    if (isRepeated && control !== first.control && nameOf(control) !== nameOf(first.control)) {
      event.preventDefault();
      event.stopPropagation();
    } else {
      first = { control, x, y, at };
    }
  };
  window.addEventListener('click', clicked, { capture: true });
};

export const openPopup = (url: string, name: string): void => {
  window.open(url, name, 'popup=1,width=800,height=800');
};

export const removePageElement = (id: string): void => document.getElementById(id)?.remove();

export const getPageAddress = (): string | null =>
  typeof window === 'undefined' ? null : window.location.href;

/** Takes path and query out of the address bar, and leaves the fragment. */
export const clearPageAddress = (): void => {
  const { origin, hash } = window.location;
  window.history.replaceState(window.history.state, '', `${origin}/${hash}`);
};

/** Returns how many screens lie below the screen of a history entry; `undefined` if the app didn't create the entry. */
const depthOf = (state: unknown): number | undefined => {
  const depth = typeof state === 'object' && state !== null && 'depth' in state ? state.depth : undefined;
  return typeof depth === 'number' ? depth : undefined;
};

let currentDepth = 0;

/**
 * Adds an entry to the browser's history for every screen that the app can go back from. When the app goes back by itself, the
 * surplus entries stay, and the next screens use them.
 */
export const setHistoryDepth = (depth: number): void => {
  const { history } = window;
  currentDepth = depthOf(history.state) ?? 0;
  if (currentDepth >= depth) return;
  history.replaceState({ ...history.state, depth: currentDepth }, '');
  while (currentDepth < depth) {
    currentDepth += 1;
    history.pushState({ depth: currentDepth }, '');
  }
};

/** Calls `goBackTo` for each press of the browser's Back button. If it returns false, the browser goes back further. */
export const onBrowserBack = (goBackTo: (depth: number) => boolean): (() => void) => {
  const moved = ({ state }: PopStateEvent) => {
    const depth = depthOf(state);
    // The user has changed the URL by hand.
    if (depth === undefined) return;
    const isBack = depth < currentDepth;
    currentDepth = depth;
    // The history entry still has its old fragment in the URL.
    if (hash !== undefined) replaceHash(hash);
    if (isBack && !goBackTo(depth)) window.history.back();
  };
  window.addEventListener('popstate', moved);
  return () => window.removeEventListener('popstate', moved);
};
