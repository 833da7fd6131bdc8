/*
 * Reads one flag through the shared client and re-renders a component when the answer arrives. A
 * hook renders first with the provider's synchronous default and `isLoading` true; an effect then
 * calls the asynchronous getter and stores the answer. The watched variants also register a
 * listener, and each call of it repeats the same read. The gate uses the same hook.
 */
import { type ReactNode, useCallback, useEffect, useState } from 'react';
import { featureFlagClient, type JsonValue, type ProviderName } from './featureFlags';

export interface FlagResult<T> {
  value: T;
  isLoading: boolean;
}

type Getter<T> = (provider: ProviderName, key: string) => Promise<T>;

/** Returns the default until the provider answers. If `watched` is true, also follows the changes that the provider reports. */
export const useFlag = <T,>(
  provider: ProviderName,
  key: string,
  initialValue: T,
  getter: Getter<T>,
  watched: boolean,
): FlagResult<T> => {
  const [value, setValue] = useState<T>(initialValue);
  const [isLoading, setIsLoading] = useState(true);

  const read = useCallback(async () => {
    try {
      const answer = await getter(provider, key);
      // The updater form is needed because `T` is open: React would call an answer that is a
      // function instead of storing it.
      setValue(() => answer);
      setIsLoading(false);
    } catch {
      // The previous value stays. If the first read fails, `isLoading` stays true.
    }
  }, [provider, key, getter]);

  // `read` changes with `getter`, so callers must pass one with a stable identity. An inline
  // getter would start another read after every render.
  useEffect(() => {
    void read();
  }, [read]);

  useEffect(() => {
    if (!watched) return undefined;
    // React gets the returned function as the effect's cleanup, so a new key or an unmount removes
    // the old listener.
    return featureFlagClient.registerFlagListener(provider, key, () => void read());
  }, [watched, provider, key, read]);

  return { value, isLoading };
};

const makeFlagHook =
  <T,>(getDefault: (provider: ProviderName, key: string) => T, getter: Getter<T>, watched: boolean) =>
  (provider: ProviderName, key: string): FlagResult<T> =>
    useFlag(provider, key, getDefault(provider, key), getter, watched);

const client = featureFlagClient;
export const useBoolFlag = makeFlagHook<boolean>(client.getDefaultBool, client.getBool, false);
export const useNumberFlag = makeFlagHook<number>(client.getDefaultNumber, client.getNumber, false);
export const useStringFlag = makeFlagHook<string>(client.getDefaultString, client.getString, false);
export const useJsonFlag = makeFlagHook<JsonValue>(client.getDefaultJson, client.getJson, false);
export const useWatchedBoolFlag = makeFlagHook<boolean>(client.getDefaultBool, client.getBool, true);
export const useWatchedNumberFlag = makeFlagHook<number>(client.getDefaultNumber, client.getNumber, true);
export const useWatchedStringFlag = makeFlagHook<string>(client.getDefaultString, client.getString, true);
export const useWatchedJsonFlag = makeFlagHook<JsonValue>(client.getDefaultJson, client.getJson, true);

interface GatedFeatureProps {
  children: ReactNode;
  provider: ProviderName;
  flag: string;
  watched?: boolean;
}

/** Shows its children if a flag is on. Later changes of the flag count only if `watched` is true. */
export const GatedFeature = ({ children, provider, flag, watched = false }: GatedFeatureProps) => {
  const initial = client.getDefaultBool(provider, flag);
  const { value, isLoading } = useFlag(provider, flag, initial, client.getBool, watched);
  // Both checks are needed: a default of true would otherwise show the children before the
  // provider has answered.
  return value && !isLoading ? children : null;
};
