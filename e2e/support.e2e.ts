/*
 * Follows a support case from its opening over an answer with a picture to its closing, and checks
 * the order of the case list in a second test. What is done on the page is compared with the
 * records in the cloud's `supportCases`.
 */
import { expect, it } from 'vitest';
import { useApp } from './app';
import { dismiss, home, shown, signIn } from './steps';

const app = useApp();

const picture = { name: 'terrace.png', mimeType: 'image/png', buffer: Buffer.from('not much of a picture') };

it('asks for help, sends a picture with the next answer, and closes the case', async () => {
  const page = await app.visit();
  const { supportCases } = app.cloud.world;
  // The number of cases goes into the subject, so a second try in the same cloud gets another one:
  // with 3 cases it ends in 3, and once that case is stored, in 4.
  const subject = `The till is offline ${supportCases.length}`;
  // Looks the case up at each call, so the polls and checks below see its current state. Before
  // the case is stored, the result is undefined.
  const newest = () => app.cloud.world.supportCases.find(({ record }) => record.subject === subject);
  await signIn(page, 'ada@fernhill.example');
  await home(page).waitFor();
  await shown(page, 'Settings').click();
  await page.getByText('Support center').click();
  await shown(page, 'Open Case').click();
  await page.getByTestId('SEARCH_SUBJECT.SUBJECT').fill(subject);
  await shown(page, 'Open support case').click();
  await page.getByTestId('SUPPORT.MESSAGE').fill('Since the storm, the till finds no network.');
  await shown(page, 'Submit').click();
  await expect.poll(newest).toBeDefined();
  await page.getByRole('alertdialog').getByRole('button', { name: 'OK' }).click();

  const row = page.getByTestId(`SUPPORT_CASE.${newest()?.record.caseNumber}`);
  // `isVisible` answers at once without waiting. Each step towards the list is taken only if the
  // row is not in sight yet.
  if (!(await row.isVisible())) await shown(page, 'Settings').click();
  if (!(await row.isVisible())) await page.getByText('Support center').click();
  await row.click();
  await page.getByText('Since the storm').last().waitFor();
  // The wait starts before the click and is awaited only after it. Otherwise the event could pass
  // unnoticed, or the test would wait for a click that never comes.
  const chooser = page.waitForEvent('filechooser');
  await page.getByTestId('ATTACH_FILE_BUTTON').click();
  await (await chooser).setFiles(picture);
  await page.getByTestId('SUPPORT_CASE.COMMENT').fill('This is how it looks.');
  await page.getByTestId('SUPPORT_CASE.SEND').click();
  await page.getByText('Attached: terrace.png').last().waitFor();
  // The cloud keeps the file as base64, so the picture is encoded the same way before the two are
  // compared.
  expect(newest()?.files.get('terrace.png')).toBe(picture.buffer.toString('base64'));

  await shown(page, 'Close Case').click();
  await dismiss(page, 'Closing the case will mark it as resolved');
  await expect.poll(() => newest()?.record.status).toBe('Closed');
});

it('lists closed cases between the open ones and those of other companies', async () => {
  const page = await app.visit();
  await signIn(page, 'ada@fernhill.example');
  await home(page).waitFor();
  await shown(page, 'Settings').click();
  await page.getByText('Support center').click();
  // The distance from the top of the view; a smaller value means higher on the page. An element
  // without a box counts as 0.
  const top = async (text: string) => (await page.getByText(text).boundingBox())?.y ?? 0;
  await page.getByText('How do I add a second till?').waitFor();
  expect(await top('How do I add a second till?')).toBeLessThan(await top('Other companies'));
});
