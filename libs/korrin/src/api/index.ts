/** All exports of the cloud client. The screens import its modules directly. */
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
