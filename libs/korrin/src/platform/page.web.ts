import { withTimeLimit } from './timeLimit';

/** Runs work that nobody waits for yet once the page has been drawn. */
export const whenIdle = (work: () => void): void => {
  if ('requestIdleCallback' in window) requestIdleCallback(work, { timeout: 3000 });
  else setTimeout(work, 500);
};

export const reloadPage = (): void => window.location.reload();

/** Whether the page would come back when it's loaded again. */
export const isPageServed = (): Promise<boolean> =>
  fetch('/', { cache: 'no-store' }).then(
    ({ ok }) => ok,
    () => false,
  );

export const replaceLocation = (url: string): void => window.location.replace(url);

let hash: string | undefined;

/** Leaves only the fragment in the address bar: no path, no query and no new entry in the history. */
export const replaceHash = (fragment: string): void => {
  hash = fragment.replace(/^#/, '');
  window.history.replaceState(window.history.state, '', `/${hash && `#${hash}`}`);
};

export const setPageTitle = (title: string): void => {
  document.title = title;
};

/** Screen readers speak it, and Chinese and Japanese write some signs differently. */
export const setPageLanguage = (tag: string): void => {
  if (typeof document !== 'undefined') document.documentElement.lang = tag;
};

const newsKey = (news: string) => `tavrin.${news}`;

/** Tells the app's other tabs in this browser. */
export const tellOtherTabs = (news: string): void => {
  try {
    localStorage.setItem(newsKey(news), String(Date.now()));
  } catch {
    // A browser that keeps nothing for the page leaves each tab alone.
  }
};

export const onOtherTabs = (news: string, listener: () => void): (() => void) => {
  const heard = ({ key }: StorageEvent) => {
    if (key === newsKey(news)) listener();
  };
  window.addEventListener('storage', heard);
  return () => window.removeEventListener('storage', heard);
};

/** Back brings a page as it was left, without the news that it has missed. */
export const onPageReturn = (listener: () => void): void =>
  window.addEventListener('pageshow', ({ persisted }) => {
    if (persisted) listener();
  });

/**
 * Does the work once the other tabs of this browser have ended theirs of that name, or have taken too long. Otherwise two of
 * them would read the same list, and the second write it without what the first has added.
 */
export const afterOtherTabs = async <Result>(
  name: string,
  longest: number,
  work: () => Promise<Result>,
): Promise<Result> => {
  // Browsers have locks for encrypted pages alone.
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

// A screen reader presses buttons without a mouse or a key, and a finger scrolls without a click.
const signsOfLife = ['load', 'mousemove', 'keyup', 'click', 'touchstart'] as const;
const TELL_EVERY_MS = 10_000;

/** When another tab told the news last. */
const toldLastAt = (news: string): number => {
  try {
    return Number(localStorage.getItem(newsKey(news)));
  } catch {
    return 0;
  }
};

/**
 * Calls the listener whenever somebody uses the page, or another tab of it: they share one session. It learns for how
 * many milliseconds nobody had, and whether it was another tab.
 */
export const onPageActivity = (listener: (idleFor: number, isInOtherTab?: boolean) => void): (() => void) => {
  let usedAt = Date.now();
  let toldAt = 0;
  const heard = () => {
    const now = Date.now();
    // A tab that was asleep hasn't heard of the others.
    const idleFor = now - Math.max(usedAt, toldLastAt('used'));
    usedAt = now;
    listener(idleFor);
    // The clock may have been set back since.
    if (Math.abs(now - toldAt) < TELL_EVERY_MS) return;
    toldAt = now;
    tellOtherTabs('used');
  };
  // Buttons keep their clicks from whoever listens after them.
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
/** Pixels. Two quick taps count as a double one even on neighbours. */
const SAME_PLACE = 20;
const DOUBLE_TAP_MS = 400;

const nameOf = (control: Element | null) => control?.getAttribute('aria-label') ?? control?.textContent;

/**
 * People double-click what one click opens. The second half then finds something else in the same place, and was never
 * meant for it. A control of the same name isn't something else: each page of a tour draws its own arrow to the next.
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
    // Browsers of phones don't count taps.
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

/** How many screens lie below the one that an entry of the browser's history stands for; unknown for others' entries. */
const depthOf = (state: unknown): number | undefined => {
  const depth = typeof state === 'object' && state !== null && 'depth' in state ? state.depth : undefined;
  return typeof depth === 'number' ? depth : undefined;
};

let currentDepth = 0;

/**
 * Gives the browser's Back button an entry for every screen that the app can go back from. What is left over when the
 * app goes back by itself serves the next screens.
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

/** Hands over the presses of the Back button. Where they find nothing to go back from, they leave the page. */
export const onBrowserBack = (goBackTo: (depth: number) => boolean): (() => void) => {
  const moved = ({ state }: PopStateEvent) => {
    const depth = depthOf(state);
    // Somebody has changed the address by hand.
    if (depth === undefined) return;
    const isBack = depth < currentDepth;
    currentDepth = depth;
    // The entry still has the fragment of the time when it was left.
    if (hash !== undefined) replaceHash(hash);
    if (isBack && !goBackTo(depth)) window.history.back();
  };
  window.addEventListener('popstate', moved);
  return () => window.removeEventListener('popstate', moved);
};
