/*
 * Checks the port text and the colour that are derived from the registry status. Each case runs
 * twice, since a failed connection must override even a complete status.
 */
import { expect, it } from 'vitest';
import { getRegistryDetails, getRegistryStatusColor } from './registryStatus';

// Equal ports are named once. If the first contact has no port, the default is shown even though
// the second has one.
it.each([
  [{}, '9350'],
  [{ contact_registry1: 'a:500', contact_registry2: 'b:510' }, '500 & 510'],
  [{ contact_registry1: 'a:500', contact_registry2: 'b:500' }, '500'],
  [{ contact_registry1: 'a', contact_registry2: 'b:500' }, '9350'],
  [{ contact_registry2: 'b:500' }, '9350'],
])('names the ports of %o', (status, text) => {
  expect(getRegistryDetails({ connectionFailed: false, status })).toBe(text);
  expect(getRegistryDetails({ connectionFailed: true, status })).toBe('No Data');
});

it.each([
  [undefined, 'offline'],
  [{ all_reg_connected: true, nat_type: 'friendly' }, 'online'],
  [{ all_reg_connected: true, nat_type: 'unfriendly' }, 'alerting'],
  [{ all_reg_connected: false }, 'alerting'],
])('%o is %s', (status, color) => {
  expect(getRegistryStatusColor({ connectionFailed: false, status })).toBe(color);
  expect(getRegistryStatusColor({ connectionFailed: true, status })).toBe('offline');
});
