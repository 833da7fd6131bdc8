/*
 * Adds a UDP port forwarding rule in the newer layout and reserves an address for the device on
 * the way, then has to save twice because the first answer is lost. At the end the cloud's own
 * settings are read, not the screen.
 */
import { CAFE } from '@cloud/world/business';
import { expect, test } from 'vitest';
import { onBothPhones } from '../person';

onBothPhones((phones) => {
  test('forwards a port once from the newer layout, though the first answer was lost', async () => {
    const ada = await phones.pickUp();
    await ada.signIn('ada@fernhill.example');
    await ada.chooseNewerLayout();
    await ada.tap('Configure');
    await ada.tap('Port forwarding');
    await ada.tap('SECTION_LIST_HEADER_BUTTON.TOUCHABLE');
    await ada.fill('Name', 'Radio');
    await ada.tap('UDP');
    await ada.fill('Local Port 1', '5000');
    await ada.fill('PUBLIC_PORT.UNDERLINE_TEXT_INPUT - 0', '6000');
    await ada.tap('Select device');
    await ada.answer('Add device', 'Select from list of devices');
    await ada.tap('Receipt printer');
    // Fills in the last part of the address: 77 becomes 192.168.10.77.
    await ada.fill('4', '77');
    await ada.tap('Add');
    await ada.see('192.168.10.77');
    // Added only now, for a single PUT, so that the first save fails and the second gets through.
    phones.cloud.faults.add({ kind: 'lostAnswer', method: 'PUT', path: '*portForwardingRules', count: 1 });
    await ada.tap('SAVE_BUTTON');
    await ada.answer('Network error');
    await ada.tap('SAVE_BUTTON');
    await ada.see('Local port 5000 → Public port 6000, UDP');
    // `toMatchObject` also compares the length of an array: one earlier rule and one `Radio`. A
    // rule stored twice would make three.
    expect(
      phones.cloud.world.settings.get(`/api/v1/networks/${CAFE}/appliance/firewall/portForwardingRules`),
    ).toMatchObject({
      rules: [{}, { name: 'Radio', lanIp: '192.168.10.77' }],
    });
    const reserved = Object.values(phones.cloud.world.vlans.get(CAFE)?.[0].fixedIpAssignments ?? {});
    expect(reserved).toContainEqual({ name: 'Receipt printer', ip: '192.168.10.77' });
  });
});
