import { type FontSource, isLoaded, loadAsync } from 'expo-font';

export const isFontThere = (family: string): boolean => isLoaded(family);

/** Registers a font that comes with the app. */
export const fetchFont = (family: string, file: FontSource): Promise<void> => loadAsync(family, file);

/** What is fetched is part of the app here. */
export const untilFetched = <T>(fetchIt: () => Promise<T>): Promise<T> => fetchIt();
