/** The cloud client's exports in one place. The app doesn't use this file: its screens import the single modules. */
export {
  apiFetch,
  formatURLQueryParams,
  registerFetchErrorListener,
  removeAllFetchErrorListeners,
  safeParseResponseJson,
} from './apiFetch';
export * from './presenceRows';
export { queryClient } from './queries';
export * from './request';
export * from './resources';
export * from './schemas';
