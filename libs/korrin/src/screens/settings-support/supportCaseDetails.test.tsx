// @vitest-environment jsdom

import { createSupportCases } from '@cloud/world/support';
import { openScreen } from '@test/openScreen';
import { press } from '@test/press';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import './SupportCaseDetailsScreen';

// Keeps the rest of the module and replaces only the two functions that would need a real file
// picker and a real file.
vi.mock('@korrin/platform/files', async (original) => ({
  ...(await original<object>()),
  pickDocument: async () => ({ name: 'rack.png', uri: '' }),
  readBase64: async () => 'cmFjaw==',
}));

it('keeps an answer that the cloud refused, and shows it once it has arrived', async () => {
  // The tests look for answers in the cloud's first case, so the screen has to be opened with the
  // first record too.
  const [{ record }] = createSupportCases();
  const app = await openScreen('SupportCaseDetails', { supportCase: record, caseNumber: record.caseNumber });
  await screen.findByText(/Could you try another channel/);
  // The fault applies to one request only, so the second press gets through.
  app.cloud.faults.add({ kind: 'refuse', path: '/n/*/manage/support/add_case_comment', count: 1 });
  fireEvent.change(screen.getByTestId('SUPPORT_CASE.COMMENT'), { target: { value: 'Channel 6 helped' } });
  await press('↑');
  await press('OK');
  expect(screen.getByDisplayValue('Channel 6 helped')).toBeDefined();
  // A text area's content counts as its text as well. Without `ignore`, the draft in the field
  // would be found and taken for a sent answer.
  expect(screen.queryAllByText('Channel 6 helped', { ignore: 'textarea' })).toEqual([]);
  await press('↑');
  await screen.findByText('Channel 6 helped', { ignore: 'textarea' });
  await waitFor(() => expect(screen.queryByDisplayValue('Channel 6 helped')).toBeNull());
  // The newest answer is expected at the front of the list.
  expect(app.cloud.world.supportCases[0].interactions[0]).toMatchObject({ commentBody: 'Channel 6 helped' });
  await app.close();
});

it('sends a picture once, though the answer to the first try was lost', async () => {
  const [{ record }] = createSupportCases();
  const app = await openScreen('SupportCaseDetails', { supportCase: record, caseNumber: record.caseNumber });
  await screen.findByText(/Could you try another channel/);
  const attached = () => app.cloud.world.supportCases[0].attachments.map(({ Name }) => Name);
  const before = attached();
  // Unlike `refuse`, this lets the cloud carry out the request and loses only the reply. The app
  // sees a failure although the picture has been stored.
  app.cloud.faults.add({ kind: 'lostAnswer', path: '/n/*/manage/support/upload_case_attachment', count: 1 });
  // The first round repeats a lost try and must add one picture. The second sends a new picture
  // under the same name, which must not be mistaken for another repeat.
  for (const text of ['The rack', 'The rack again']) {
    await press('Attach');
    await screen.findByText('rack.png');
    fireEvent.change(screen.getByTestId('SUPPORT_CASE.COMMENT'), { target: { value: text } });
    await press('↑');
    // Only the first round meets the fault, so only there is a message to dismiss and a second
    // press to make.
    if (text === 'The rack') {
      await press('OK');
      await press('↑');
    }
    await waitFor(() => expect(screen.queryByDisplayValue(text)).toBeNull());
  }
  // Both pictures have the same name, as pictures from a phone often do.
  expect(attached()).toEqual([...before, 'rack.png', 'rack.png']);
  await app.close();
});

it('says a thing once, though the answer to the first try was lost', async () => {
  const [{ record }] = createSupportCases();
  const app = await openScreen('SupportCaseDetails', { supportCase: record, caseNumber: record.caseNumber });
  await screen.findByText(/Could you try another channel/);
  app.cloud.faults.add({ kind: 'lostAnswer', path: '/n/*/manage/support/add_case_comment', count: 1 });
  fireEvent.change(screen.getByTestId('SUPPORT_CASE.COMMENT'), { target: { value: 'Channel 6 helped' } });
  await press('↑');
  await press('OK');
  await press('↑');
  await waitFor(() => expect(screen.queryByDisplayValue('Channel 6 helped')).toBeNull());
  // The screen and the cloud are checked separately, because a doubled answer could show up in
  // just one of them.
  expect(screen.getAllByText('Channel 6 helped')).toHaveLength(1);
  const said = app.cloud.world.supportCases[0].interactions.map(({ commentBody }) => commentBody);
  expect(said.filter((text) => text === 'Channel 6 helped')).toHaveLength(1);
  await app.close();
});
