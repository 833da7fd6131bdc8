/*
 * Answers questions about flags from two sources behind one interface: a remote flag service, and
 * the list of features enabled for an organisation. `Client` holds a provider for each source and
 * passes a read, a listener or an event to the one that the caller names, while `init` and
 * `setContext` go to both. A new context makes the remote provider identify again and may make the
 * other fetch its list. Both run in the background, so a read doesn't wait for them. The hooks
 * share the one client that is exported.
 */
import { fetchNFOs } from '@korrin/api/resources/organizations';
import {
  createFlagService,
  type FlagService,
  type FlagContext as IdentityContext,
} from '@korrin/platform/flagService';
import { NfoFeatureKeys } from './selectors/features';

/** The remote feature flags that the app knows, with their defaults. */
export const LDFlags = {
  'ab-testing': 'default value',
  'quellon-halt-full-rollout': false,
  'create-account-flow': false,
  'mounting-photo-markup-feature': false,
  'motion-search-v2': false,
  'get-started-checklist': false,
  'view-ports-tab-first-on-switch-devices-screen': false,
  'local-device-settings': false,
  'uplink-loss-latency-charts': false,
  'alert-details-historical-status': false,
  'wireless-product-hub': false,
} as const;

/**
 * The wider type allows a lookup with any string. An unknown name can give undefined although the
 * type says string, hence the `??` in `NFO.getBool`.
 */
const featureIds: Readonly<Record<string, string>> = NfoFeatureKeys;

export interface FlagContext {
  userId?: string;
  organizationId?: string;
}

/**
 * These names are also the keys of `Client.flagProviders`, so a new one doesn't compile until it
 * has a provider there.
 */
export type ProviderName = 'ld' | 'nfo';
export type JsonValue = null | boolean | number | string | JsonValue[] | { [key: string]: JsonValue };

const START_TIMEOUT_MS = 5000;

/** The user stays anonymous unless both ids are known. */
export const getIdentityContext = ({ userId, organizationId }: FlagContext): IdentityContext =>
  userId && organizationId
    ? { kind: 'multi', user: { key: userId }, organization: { key: organizationId } }
    : { kind: 'user', anonymous: true };

/**
 * The defaults are synchronous because a hook needs a value in its first render; the other getters
 * may take their time. `registerFlagListener` has to return a function that removes the listener,
 * since the hooks use it as their cleanup.
 */
export abstract class Provider {
  abstract init(key: string | undefined): void;
  abstract setContext(context: FlagContext): void;
  abstract getBool(key: string): Promise<boolean>;
  abstract getNumber(key: string): Promise<number>;
  abstract getString(key: string): Promise<string>;
  abstract getJson(key: string): Promise<JsonValue>;
  abstract getDefaultBool(key: string): boolean;
  abstract getDefaultNumber(key: string): number;
  abstract getDefaultString(key: string): string;
  abstract getDefaultJson(key: string): JsonValue;
  abstract registerFlagListener(key: string, callback: () => void): () => void;
  abstract track(eventName: string): void;
}

/** Returns the flag's only default, whatever type the caller expects. */
const defaultOf = <T>(key: string): T => (LDFlags as Record<string, unknown>)[key] as T;

export class RemoteFlagProvider extends Provider {
  /** Until `init` gets a key, this service returns the defaults. */
  private service: FlagService = createFlagService('');

  init(key: string | undefined): void {
    // Without a key the first service stays in use. With one, the service is replaced, and
    // contexts and listeners given to the old one don't move over, so `init` belongs before
    // `setContext` and before any hook that watches a flag.
    if (!key) return;
    this.service = createFlagService(key);
    // The service starts as anonymous, and `setContext` names the user later. Nothing waits for
    // the start, so a read can come before it has finished.
    void this.service.start(getIdentityContext({}), START_TIMEOUT_MS);
  }
  setContext(context: FlagContext): void {
    // A context without both ids goes out as anonymous, so `{ userId: '7' }` alone doesn't
    // identify user 7.
    void this.service.identify(getIdentityContext(context));
  }
  getBool = async (key: string) => this.service.variation<boolean>(key, defaultOf(key));
  getNumber = async (key: string) => this.service.variation<number>(key, defaultOf(key));
  getString = async (key: string) => this.service.variation<string>(key, defaultOf(key));
  getJson = async (key: string) => this.service.variation<JsonValue>(key, defaultOf(key));
  /**
   * The type is only asserted, not checked. `getDefaultNumber('ab-testing')` returns the string
   * 'default value', and a key that isn't in `LDFlags` gives undefined, so ask for a flag by the
   * type of its default.
   */
  getDefaultBool = (key: string): boolean => defaultOf(key);
  getDefaultNumber = (key: string): number => defaultOf(key);
  getDefaultString = (key: string): string => defaultOf(key);
  getDefaultJson = (key: string): JsonValue => defaultOf(key);
  registerFlagListener(key: string, callback: () => void): () => void {
    // The service reports a list of changed flags, and the callback runs only if this key is among
    // them.
    return this.service.onChange((flags) => flags.includes(key) && callback());
  }
  track(eventName: string): void {
    this.service.track(eventName);
  }
}

/** The features that the cloud has turned on for the current organisation. */
export class NFO extends Provider {
  /**
   * Holds the ids of enabled features, not their names. It is replaced as a whole, so a read sees
   * either the old list or the new one.
   */
  nfos = new Map<string, true>();
  /**
   * Set when a request starts, not when it ends. That lets it both stop a second request for the
   * same organisation and reveal an answer that comes too late.
   */
  currentlyLoadedOrganizationId: string | null = null;

  init(): void {}

  setContext(context: FlagContext): void {
    // If the request fails, the previous features stay. The user needs no error message for that.
    void this.fetchData(context.organizationId).catch(() => undefined);
  }

  async fetchData(organizationId: string | undefined): Promise<void> {
    if (!organizationId) {
      this.nfos = new Map();
      // This also invalidates a request that is still running, because its id no longer matches
      // when it returns.
      this.currentlyLoadedOrganizationId = null;
      return;
    }
    if (organizationId === this.currentlyLoadedOrganizationId) return;
    this.currentlyLoadedOrganizationId = organizationId;
    const { features } = await fetchNFOs({ organizationId });
    // If the context goes from 'a' to 'b' while 'a' is loading, the field holds 'b' when the
    // answer for 'a' arrives, and that answer is dropped.
    if (this.currentlyLoadedOrganizationId !== organizationId) return;
    this.nfos = new Map(features.filter(({ enabled }) => enabled).map(({ feature }) => [feature, true]));
  }

  getBool = async (key: string) => this.nfos.has(featureIds[key] ?? '');
  /**
   * Features here are only on or off. The other types give the same fixed values as their
   * defaults, so a hook that asks for them settles on its default.
   */
  getNumber = async () => -1;
  getString = async () => '';
  getJson = async (): Promise<JsonValue> => ({});
  getDefaultBool = () => false;
  getDefaultNumber = () => -1;
  getDefaultString = () => '';
  getDefaultJson = (): JsonValue => ({});
  /**
   * No changes are reported here, so a watched hook behaves like a plain one. It still gets a
   * function to call as its cleanup.
   */
  registerFlagListener(): () => void {
    return () => undefined;
  }
  track(): void {}
}

export class Client {
  flagProviders: Record<ProviderName, Provider> = { ld: new RemoteFlagProvider(), nfo: new NFO() };

  init({ key }: { key?: string }): void {
    this.flagProviders.ld.init(key);
    this.flagProviders.nfo.init(key);
  }
  setContext(context: FlagContext): void {
    this.flagProviders.ld.setContext(context);
    this.flagProviders.nfo.setContext(context);
  }

  // These are fields and not methods, because hooks call them without the client and depend on their identity.
  getProvider = (provider: ProviderName): Provider => this.flagProviders[provider];
  getBool = (provider: ProviderName, key: string) => this.getProvider(provider).getBool(key);
  getNumber = (provider: ProviderName, key: string) => this.getProvider(provider).getNumber(key);
  getString = (provider: ProviderName, key: string) => this.getProvider(provider).getString(key);
  getJson = (provider: ProviderName, key: string) => this.getProvider(provider).getJson(key);
  getDefaultBool = (provider: ProviderName, key: string) => this.getProvider(provider).getDefaultBool(key);
  getDefaultNumber = (provider: ProviderName, key: string) =>
    this.getProvider(provider).getDefaultNumber(key);
  getDefaultString = (provider: ProviderName, key: string) =>
    this.getProvider(provider).getDefaultString(key);
  getDefaultJson = (provider: ProviderName, key: string) => this.getProvider(provider).getDefaultJson(key);
  registerFlagListener = (provider: ProviderName, key: string, callback: () => void) =>
    this.getProvider(provider).registerFlagListener(key, callback);
  track = (provider: ProviderName, eventName: string) => this.getProvider(provider).track(eventName);
}

/**
 * Created on import, because the hooks take its functions while their own module loads. Defaults
 * are therefore available before `init`.
 */
export const featureFlagClient = new Client();
