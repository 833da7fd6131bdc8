import { CAFE } from '@cloud/world/business';
import { expect, test } from 'vitest';
import { onBothPhones } from '../person';

onBothPhones((phones) => {
  test('what the newer layout has no screen for opens over it, and closes to where the user was', async () => {
    const ada = await phones.pickUp();
    await ada.signIn('ada@fernhill.example');
    await ada.chooseNewerLayout();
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
    expect(phones.cloud.world.settings.get(path)).toMatchObject({
      rules: [{}, { comment: 'No printers' }, {}],
    });

    await ada.tap('Help');
    await ada.tap('Barcode');
    await ada.showCode('Q2HW-4N9P-C2XE');
    await ada.see('Counter switch');
    await ada.fill('Search for a device, keyword', '');
    await ada.tap('Support');
    await ada.tap('support tab');
    await ada.tap('Terrace access point shows interference');
    await ada.see('Every lunch time the terrace gets slow.');
    await close('SupportCasesList');
  });
});
