/*
 * Follows a failed Wi-Fi connection from the Health tab down to the access point where it
 * happened. The test names no phone in advance: it takes the name, reason and place from the first
 * row of the list, then expects the same words on the screens that follow.
 */
import { expect, it } from 'vitest';
import { useApp } from './app';
import { home, shown, signIn } from './steps';

const app = useApp();

it("tells why somebody's phone doesn't get into the Wi-Fi, and where that was", async () => {
  const page = await app.visit({ width: 390, height: 844 });
  await signIn(page, 'ada@fernhill.example');
  await home(page).waitFor();
  await shown(page, 'Health').click();
  // The button's name is a count followed by the network, such as "3 Fernhill Guests". The count
  // may be any number.
  await page.getByRole('button', { name: /^\d+\s*Fernhill Guests$/ }).click();

  const failures = page.getByRole('button', { name: /Reason: / }).filter({ visible: true });
  await failures.first().waitFor();
  const rows = await failures.allInnerTexts();
  // Comparing the rows that don't belong with an empty list makes a failure print them.
  expect(rows.filter((row) => !row.includes('Fernhill Guests'))).toEqual([]);

  // The first line is the phone's name or address.
  const [phone, reason, place] = rows[0].split('\n').filter(Boolean);
  const search = page.getByPlaceholder('Search by name').filter({ visible: true });
  await search.fill(phone);
  // The list shrinks some time after the typing. An empty list would pass this check as well, but
  // the click after it needs a row.
  await expect
    .poll(async () => (await failures.allInnerTexts()).every((row) => row.startsWith(phone)))
    .toBe(true);
  await failures.first().click();

  const visible = (text: string) => page.getByText(text, { exact: true }).filter({ visible: true }).first();
  await visible(reason.replace('Reason: ', '')).waitFor();
  await page
    .getByText(/^802\.11 /)
    .filter({ visible: true })
    .waitFor();
  // The row says "AP: " before the name, whereas the screens after it show the name alone.
  const accessPoint = place.replace('AP: ', '');
  await visible(accessPoint).click();
  await page.getByTestId('NODE_INFO_CARD').waitFor();
  await visible(accessPoint).waitFor();
});
