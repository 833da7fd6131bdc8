/*
 * Checks that the calls kept for support lose their secrets when they are added, and that a wipe
 * of the store empties the list.
 */
import { expect, it } from 'vitest';
import { store } from './store';
import { addNetworkTransaction, getNetworkTransactions } from './transactions';

const ssid = {
  name: 'Staff',
  psk: 'flat-white',
  qrCode: 'WIFI:S:Staff;P:flat-white;;',
  radiusServers: [{ host: '10.0.0.2', secret: 'flat-white' }],
  ldap: { servers: [{ host: '10.0.0.3' }], credentials: { password: 'flat-white' } },
  activeDirectory: { servers: [], credentials: { logonName: 'ada', password: 'flat-white' } },
};

it('keeps no secret of a wireless network, and nothing for the next user', () => {
  // The secrets go in twice: as JSON text, which is parsed before it is scrubbed, and as objects
  // within an array.
  addNetworkTransaction('/ssids', { body: JSON.stringify(ssid) }, [ssid]);
  const [kept] = getNetworkTransactions();
  expect(JSON.stringify(kept)).not.toContain('flat-white');
  expect(kept.response).toMatchObject([{ name: 'Staff', radiusServers: [{ host: '10.0.0.2' }] }]);

  // Importing the store has registered the clean-up that this wipe runs.
  store.dispatch({ type: 'WIPE_REDUX' });
  expect(getNetworkTransactions()).toEqual([]);
});
