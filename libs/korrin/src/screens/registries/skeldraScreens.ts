/*
 * Groups three routes, all of which open as full-screen modals.
 */
import { makeRegistry } from '../registry';

export const skeldraScreens = makeRegistry([
  { name: 'SkeldraExcludedURLs', modal: true, title: 'SKELDRA.EXCLUDE_URL.TITLE' },
  { name: 'SkeldraExcludeURL', modal: true, title: 'SKELDRA.EXCLUDED_URLS.TITLE' },
  { name: 'SkeldraPolicies', modal: true, title: 'SKELDRA.POLICY.SCREEN_TITLE' },
]);
