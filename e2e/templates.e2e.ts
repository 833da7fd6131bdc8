/*
 * Exports a Wi-Fi network and two VLANs from the café into a file and imports them at the kiosk,
 * where both VLANs meet a clash. The cloud is prepared before the page is opened, so the app finds
 * the extra access point and the clashing VLANs from the start. One clash is solved by a new ID,
 * the other by a new address range, and at the end the kiosk's own VLAN has to be unharmed.
 */
import { CAFE, FERNHILL, KIOSK } from '@cloud/world/business';
import { newDevice } from '@cloud/world/hardware';
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { useApp } from './app';
import { dismiss, home, shown, signIn } from './steps';

const app = useApp();

/**
 * Unlike `shown`, this takes no first match: a click or a wait fails if several visible elements
 * have the ID.
 */
const at = (page: Page, testID: string) => page.getByTestId(testID).filter({ visible: true });

it('takes the networks of one site to another by a file, past a clash of VLANs', async () => {
  const { world } = app.cloud;
  // Only a site with access points and a gateway accepts both Wi-Fi and wired networks.
  const accessPoint = {
    id: '149624921787012',
    serial: 'P6WK-5T7V-M9GQ',
    model: 'QW15',
    mac: '0a:6c:1e:da:91:b0',
  };
  world.devices.push(newDevice({ ...accessPoint, organizationId: FERNHILL, networkId: KIOSK }));
  // Two VLANs of this site clash with the copied ones: the first by its ID, the second by its subnet.
  const [, tills, guests] = world.vlans.get(CAFE) ?? [];
  // The copy of `tills` keeps its ID and gets another subnet; the copy of `guests` keeps its
  // subnet and gets the ID 31. So each clashes in one respect only.
  world.vlans.get(KIOSK)?.push(
    {
      ...tills,
      networkId: KIOSK,
      name: 'Old tills',
      subnet: '192.168.77.0/24',
      applianceIp: '192.168.77.1',
    },
    { ...guests, networkId: KIOSK, id: 31, name: 'Passengers' },
  );

  const page = await app.visit({ width: 390 });
  await signIn(page, 'ada@fernhill.example');
  await home(page).waitFor();
  await shown(page, 'Networks').click();
  await at(page, 'WIRELESS_NETWORK_ROW.0').filter({ hasText: 'Fernhill Staff' }).waitFor();
  await at(page, 'EXPORT_BUTTON').click();
  await at(page, 'SSID_EXPORT_ROW.0').click();
  await at(page, 'VLAN_EXPORT_ROW.20').click();
  await at(page, 'VLAN_EXPORT_ROW.30').click();
  await at(page, 'EXPORT_FILENAME').fill('For the kiosk');
  // Started before the click, so that the download cannot begin unnoticed.
  const download = page.waitForEvent('download');
  await shown(page, 'Export').click();
  const file = await download;
  expect(file.suggestedFilename()).toBe('For the kiosk.json');
  // The alert names what went into the file: one Wi-Fi network and two VLANs.
  await dismiss(page, 'Fernhill Staff, Tills, Guests');

  await shown(page, 'Home').click();
  await at(page, 'LOCATION_PICKER').click();
  await at(page, 'ORG_LIST.NETWORK_DROPDOWN.LIST_ROW').click();
  await page.getByText('Station kiosk').filter({ visible: true }).click();
  await at(page, 'LOCATION_PICKER').filter({ hasText: 'Station kiosk' }).waitFor();
  await shown(page, 'Networks').click();
  await at(page, 'ADD_BUTTON').click();
  const chooser = page.waitForEvent('filechooser');
  await shown(page, 'Import networks').click();
  // Hands over the very file that the browser saved above, so the import reads what the export
  // wrote.
  await (await chooser).setFiles(await file.path());

  await at(page, 'SSID_NETWORK_CARD.0.ROW').click();
  await at(page, 'VLAN_NETWORK_CARD.20.ROW').click();
  await page.getByText('This ID is already in use. Change to avoid overwrites.').waitFor();
  // 'Old tills' already holds ID 20 here. The suggestion moves the copy to 2, as the last alert
  // shows with 'VLAN-2 -> Tills'.
  await shown(page, 'Suggest ID').click();
  await at(page, 'VLAN_NETWORK_CARD.30.ROW').click();
  await page.getByText('This IP is overlapping with existing VLANs. Change IP to continue.').waitFor();
  // The ID is settled, but the subnet of 'Guests' still overlaps with that of 'Passengers', and
  // one open clash is enough to lock the import. `isDisabled` does not wait, so the message has to
  // be awaited first.
  expect(await shown(page, 'Import').isDisabled()).toBe(true);
  await shown(page, 'Suggest IP').click();
  await shown(page, 'Import').click();
  await dismiss(page, 'SSID-1 -> Fernhill Staff, VLAN-2 -> Tills, VLAN-30 -> Guests');

  await at(page, 'WIRELESS_NETWORK_ROW.0').filter({ hasText: 'Fernhill Staff' }).waitFor();
  // ID 20 still belongs to 'Old tills', so the import has not overwritten it.
  await at(page, 'WIRED_NETWORK_ROW.20').filter({ hasText: 'Old tills' }).waitFor();
  await at(page, 'WIRED_NETWORK_ROW.30').filter({ hasText: 'Guests' }).waitFor();
});
