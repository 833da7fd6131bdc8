import { type FontSource, isLoaded, loadAsync } from 'expo-font';

export const isFontThere = (family: string): boolean => isLoaded(family);

/** Registers a font that comes with the app. */
export const fetchFont = (family: string, file: FontSource): Promise<void> => loadAsync(family, file);

/** Phones have the fonts in the app, so there is nothing to retry. */
export const untilFetched = <T>(fetchIt: () => Promise<T>): Promise<T> => fetchIt();
