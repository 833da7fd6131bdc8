export const reloadPage = (): void => window.location.reload();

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

const signsOfLife = ['load', 'mousemove', 'keyup'] as const;

/** Calls the listener whenever somebody uses the page. */
export const onPageActivity = (listener: () => void): (() => void) => {
  const heard = () => listener();
  for (const sign of signsOfLife) window.addEventListener(sign, heard, { passive: true });
  return () => {
    for (const sign of signsOfLife) window.removeEventListener(sign, heard);
  };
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
