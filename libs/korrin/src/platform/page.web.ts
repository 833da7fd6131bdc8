export const reloadPage = (): void => window.location.reload();

export const replaceLocation = (url: string): void => window.location.replace(url);

/** Leaves only the fragment in the address bar: no path, no query and no new entry in the history. */
export const replaceHash = (fragment: string): void => {
  const hash = fragment.replace(/^#/, '');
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
