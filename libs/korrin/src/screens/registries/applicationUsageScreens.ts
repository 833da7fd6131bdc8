import { makeRegistry } from '../registry';

export const applicationUsageScreens = makeRegistry([
  { name: 'ApplicationUsageList' },
  { name: 'ApplicationUsageDetails' },
  { name: 'SetUsage' },
  { name: 'LimitClientUsage', modal: true },
  { name: 'LimitSSIDUsage', modal: true },
  { name: 'LimitApplicationUsageList', modal: true },
  { name: 'LimitApplicationUsage', modal: true },
]);
