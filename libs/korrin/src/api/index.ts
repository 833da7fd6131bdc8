/** Through this barrel the screens reach the cloud. */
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
