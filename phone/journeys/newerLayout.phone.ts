/*
 * Walks through the newer layout, including older screens that open above it. The tests go from
 * tab to tab in a fixed order, and many steps rely on the screen that the step before has left.
 * Changes are made on the phone and then looked up in the cloud's world, which some tests also
 * prepare before the app loads it.
 */
import { CAFE } from '@cloud/world/business';
import { portsOf } from '@cloud/world/ports';
import { expect, test } from 'vitest';
import { onBothPhones } from '../person';

onBothPhones((phones) => {
  test('what the newer layout has no screen for opens over it, and closes to where the user was', async () => {
    const ada = await phones.pickUp();
    await ada.signIn('ada@fernhill.example');
    await ada.chooseNewerLayout();
    // Closes the screen on top and waits for the route beneath, which shows that the user's place
    // was kept.
    const close = async (name: string) => {
      await ada.tap('CLOSE_BUTTON');
      await ada.until(`"${name}" again`, () => ada.route()?.name === name);
    };

    await ada.tap('Speed test');
    await ada.see('Begin');
    await close('Monitor');

    await ada.tap('Configure');
    await ada.tap('L3 firewall rules');
    await ada.tap('SECTION_LIST_HEADER_BUTTON.TOUCHABLE');
    await ada.fill('Title', 'No printers');
    await ada.tap('Deny');
    await ada.tap('Any');
    await ada.tap('SAVE_BUTTON');
    await ada.see('No printers');
    await close('Configure');
    const path = `/api/v1/networks/${CAFE}/appliance/firewall/l3FirewallRules`;
    // The array must have three rules in this order, and an empty object matches whatever rule is
    // there. So the new rule has to lie between two others, not at the end.
    expect(phones.cloud.world.settings.get(path)).toMatchObject({
      rules: [{}, { comment: 'No printers' }, {}],
    });

    await ada.tap('Help');
    await ada.tap('Barcode');
    await ada.showCode('P6HW-4N9P-C2XE');
    await ada.see('Counter switch');
    await ada.fill('Search for a device, keyword', '');
    await ada.tap('Support');
    await ada.tap('support tab');
    await ada.tap('Terrace access point shows interference');
    await ada.see('Every lunch time the terrace gets slow.');
    await close('SupportCasesList');
  });

  test('settings from a file, a password for one person, more with each address, one device to a port', async () => {
    const { world } = phones.cloud;
    // Models and port types are changed before the phone is picked up, so that the app gets them
    // with its first load.
    for (const device of world.devices) if (device.productType === 'wireless') device.model = 'QW17';
    const counter = world.devices.find(({ name }) => name === 'Counter switch');
    // This is the second port in the list, and the same object as in the cloud's world, so the
    // last expectation of the test can read the saved addresses from it.
    const port = counter && portsOf(world, counter)[1];
    Object.assign(port ?? {}, { type: 'access' });
    const ada = await phones.pickUp();
    await ada.signIn('ada@fernhill.example');
    await ada.chooseNewerLayout();

    await ada.tap('Menu');
    await ada.tap('All networks');
    await ada.tap('Configure');
    // The id comes back in the name of the row that is tapped below: 60 gives
    // `VLAN_NETWORK_CARD.60.ROW`.
    const vlans = [{ id: 60, name: 'Workshop', subnet: '192.168.60.0/24', applianceIp: '192.168.60.1' }];
    // The file has to be in place before Import network is tapped, because that is when the app
    // asks the phone for one.
    ada.surroundings.file = {
      name: 'workshop.json',
      mimeType: 'application/json',
      content: JSON.stringify({ vlans }),
    };
    await ada.tap('Add');
    await ada.tap('Import network');
    await ada.tap('Harbour Street Café');
    await ada.tap('VLAN_NETWORK_CARD.60.ROW');
    await ada.tap('Import');
    await ada.answer('Workshop');
    // The VLAN must reach the café that was chosen as the target, not just appear in the preview.
    expect(world.vlans.get(CAFE)?.map(({ name }) => name)).toContain('Workshop');

    await ada.tap('Configure');
    await ada.tap('SSIDs');
    await ada.tap('Fernhill Staff');
    await ada.tap('Password');
    await ada.see('Change settings');
    await ada.tap('Change settings');
    await ada.tap('Add +');
    await ada.fill('Write Name', 'Bea');
    await ada.fill('Write Password', 'latte-macchiato');
    await ada.tap('Save');
    await ada.answer('Your unique password has been created!');
    await ada.see('Bea');
    // The personal passwords are kept under the site and a number, joined by a space. The list
    // must hold Bea's entry and no other.
    expect(world.psks.get(`${CAFE} 0`)).toMatchObject([{ name: 'Bea' }]);

    // A second press on a tab leads back to its first screen.
    await ada.tap('Configure');
    await ada.tap('VLANs');
    await ada.tap('Guests');
    await ada.see('Available IP addresses');
    await ada.tap('Settings');
    await ada.tap('DHCP Server');
    await ada.tap('Add');
    await ada.fill('Code', '42');
    await ada.fill('Value', '192.168.30.1');
    await ada.tap('IP Address');
    await ada.tap('Save');
    // The list shows the kind of the option before its value, so the choice of IP Address has to
    // come out as `ip`.
    await ada.see('ip | 192.168.30.1');

    await ada.tap('Monitor');
    await ada.tap('Switch');
    await ada.tap('Counter switch');
    await ada.tap('Ports');
    await ada.tap('Seating area');
    await ada.see('Port Mode');
    await ada.tap('Settings');
    await ada.tap('MAC Address Allow List');
    // The same words are tapped before and after this line. Waiting for the form in between keeps
    // the second tap from coming too early.
    await ada.see('STP Guard');
    await ada.tap('MAC Address Allow List');
    await ada.tap('SECTION_LIST_HEADER_BUTTON.TOUCHABLE');
    // The address is taken from a known device instead of being typed, so the test needs no
    // address of its own.
    await ada.answer('Add device MAC address', 'Select from device list');
    await ada.tap('Receipt printer');
    await ada.see('Configure MAC Allow list');
    await ada.tap('Close');
    await ada.tap('Save');
    await ada.see('1 rule');
    // The screen has just counted one rule, and this makes sure that the cloud holds one address
    // too.
    expect(port?.macAllowList).toHaveLength(1);
  });

  test('a new Wi-Fi network asks for its password, also when its site has yet to be set up', async () => {
    const ada = await phones.pickUp();
    await ada.signIn('ada@fernhill.example');
    await ada.chooseNewerLayout();
    await ada.tap('Menu');
    await ada.tap('All networks');
    await ada.tap('Configure');
    await ada.tap('Add');
    await ada.tap('Add SSID');
    // A name is given but no password, and that is why the app has to ask about protection later
    // on.
    await ada.fill('Write Name', 'Awning');
    await ada.tap('Market stall');
    await ada.toggle('SSID is disabled');
    await ada.tap('Save');

    // The market stall has no hardware yet, so its set-up comes up first. Leaving it must lead on
    // to the question about the new network, not lose it.
    await ada.tap('Next: Scan your hardware');
    await ada.tap('EXIT_BUTTON');
    await ada.answer("You haven't added any hardware yet", 'Exit Setup');
    await ada.see('Is your network open or password-protected?');
    await ada.tap('Awning');
    await ada.tap('Share WiFi');
    await ada.see('WIFI_CODE');
    await ada.tap('Share with PDF');
    // The PDF has a screen of its own, and reaching that route is enough here; what the PDF holds
    // isn't checked.
    await ada.until('the sheet', () => ada.route()?.name === 'GeneratePDF');
  });
});
