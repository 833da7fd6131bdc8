/*
 * Answers the same questions as the phone module from the browser's window and its media query for
 * dark mode. Where there is no window, it returns neutral values and doesn't throw.
 */
import type { ColorScheme, Insets, WindowSize } from './window.ts';

export type { ColorScheme, Insets, WindowSize } from './window.ts';

export const getWindowSize = (): WindowSize =>
  typeof window === 'undefined'
    ? { width: 0, height: 0 }
    : { width: window.innerWidth, height: window.innerHeight };

const darkScheme = (): MediaQueryList | null =>
  typeof window === 'undefined' || !window.matchMedia
    ? null
    : window.matchMedia('(prefers-color-scheme: dark)');

/**
 * Null means that the browser can't be asked. One that can be asked gives 'light' unless dark is
 * preferred.
 */
const schemeOf = (query: MediaQueryList | null): ColorScheme => {
  if (!query) return null;
  return query.matches ? 'dark' : 'light';
};

export const getColorScheme = (): ColorScheme => schemeOf(darkScheme());

export const onColorSchemeChange = (listener: (scheme: ColorScheme) => void): (() => void) => {
  // The same query object and function are kept for removal, which would otherwise have no effect.
  const query = darkScheme();
  const changed = () => listener(schemeOf(query));
  query?.addEventListener('change', changed);
  return () => query?.removeEventListener('change', changed);
};

export const getSafeAreaFallback = (): Insets => ({ top: 0, bottom: 0, left: 0, right: 0 });
