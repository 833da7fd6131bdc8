// @vitest-environment jsdom

import { generateKeyPairSync } from 'node:crypto';
import { FERNHILL } from '@cloud/world/business';
import { createSupportCases } from '@cloud/world/support';
import { workFor } from '@korrin/api/belonging';
import { settings } from '@korrin/platform/settings';
import { encryptedNetworkIdSelector } from '@korrin/store/selectors/organizations';
import { store } from '@korrin/store/store';
import { openScreen } from '@test/openScreen';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it } from 'vitest';
import './ContactSupportScreen';
import './SupportCaseDetailsScreen';
import { sendSupportDataToCase } from './supportDataDelivery';

let app: Awaited<ReturnType<typeof openScreen>>;
afterEach(() => app.close());

const press = async (name: string) => fireEvent.click(await screen.findByRole('button', { name }));
const type = async (testID: string, value: string) =>
  fireEvent.change(await screen.findByTestId(testID), { target: { value } });
const cases = () => app.cloud.world.supportCases;

it('sends what the user wrote and chose, and asks for what is missing', async () => {
  app = await openScreen('ContactSupport', { subject: ' \n', supportDeviceSerial: 'Q2HW-4N9P-C2XE' });
  const before = cases().length;
  await press('Submit');
  await screen.findByText('You cannot submit a request without a subject.');
  await press('OK');
  await type('SUPPORT.SUBJECT', 'Slow Wi-Fi');
  await press('Submit');
  await screen.findByText('You cannot submit a request without a description.');
  await press('OK');
  await type('SUPPORT.MESSAGE', 'Since noon');
  expect(cases()).toHaveLength(before);

  app.cloud.faults.add({ kind: 'refuse', method: 'POST', path: '/n/*/manage/support/new_case', count: 1 });
  await press('Submit');
  await press('Retry');
  await waitFor(() => expect(cases()).toHaveLength(before + 1));
  expect(cases()[0].record).toMatchObject({
    subject: 'Slow Wi-Fi',
    description: expect.stringMatching(/^Since noon\n\n\n-{10}\nRelated devices:\n.+\nVersion: /),
    contactEmail: 'ada@fernhill.example',
  });
});

it('attaches the support data to the case that was just opened', async () => {
  app = await openScreen('ContactSupport', undefined);
  const { publicKey } = generateKeyPairSync('rsa', { modulusLength: 2048 });
  settings.supportKey = publicKey.export({ type: 'spki', format: 'pem' }).toString().replaceAll('\n', '');
  const [{ record, files }] = cases();
  const done = sendSupportDataToCase({
    subject: record.subject,
    description: record.description ?? '',
    organizationId: FERNHILL,
    networkEid: encryptedNetworkIdSelector(store.getState()),
    work: workFor('session'),
  });
  await screen.findByText('Your support data has been uploaded to the case');
  await press('OK');
  await done;
  expect([...files.keys()]).toEqual(['support_data.dat']);
});

it('keeps an answer that the cloud refused, and shows it once it has arrived', async () => {
  const [{ record }] = createSupportCases();
  app = await openScreen('SupportCaseDetails', { supportCase: record, caseNumber: record.caseNumber });
  await screen.findByText(/Could you try another channel/);
  app.cloud.faults.add({ kind: 'refuse', path: '/n/*/manage/support/add_case_comment', count: 1 });
  await type('SUPPORT_CASE.COMMENT', 'Channel 6 helped');
  await press('↑');
  await press('OK');
  expect(screen.getByDisplayValue('Channel 6 helped')).toBeDefined();
  expect(screen.queryAllByText('Channel 6 helped', { ignore: 'textarea' })).toEqual([]);
  await press('↑');
  await screen.findByText('Channel 6 helped', { ignore: 'textarea' });
  await waitFor(() => expect(screen.queryByDisplayValue('Channel 6 helped')).toBeNull());
  expect(cases()[0].interactions[0]).toMatchObject({ commentBody: 'Channel 6 helped' });
});
