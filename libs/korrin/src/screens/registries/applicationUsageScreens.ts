/*
 * Groups the routes that show application usage and those that limit it. ApplicationUsageDetails
 * has no title here, so `optionsOf` leaves that option out and the screen can set it.
 */
import { makeRegistry } from '../registry';

export const applicationUsageScreens = makeRegistry([
  { name: 'ApplicationUsageList', title: 'APPLICATION_USAGE.TITLE' },
  { name: 'ApplicationUsageDetails' },
  { name: 'SetUsage', title: 'SETTINGS.USAGE.LIMITS.TITLE' },
  { name: 'LimitClientUsage', modal: true, title: 'SET_USAGE.TITLE' },
  { name: 'LimitSSIDUsage', modal: true, title: 'SET_USAGE.TITLE' },
  { name: 'LimitApplicationUsageList', modal: true, title: 'SET_USAGE.SELECT_APPLICATION_ACTION' },
  { name: 'LimitApplicationUsage', modal: true, title: 'SET_USAGE.TITLE' },
]);
