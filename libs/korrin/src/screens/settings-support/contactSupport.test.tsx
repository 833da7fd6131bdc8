// @vitest-environment jsdom

import { generateKeyPairSync } from 'node:crypto';
import { FERNHILL, KIOSK } from '@cloud/world/business';
import { caseTime } from '@cloud/world/support';
import { workFor } from '@korrin/api/belonging';
import { queryClient } from '@korrin/api/queries';
import { navRef } from '@korrin/domain/navRef';
import { settings } from '@korrin/platform/settings';
import { loginUser } from '@korrin/store/actions/signIn';
import { encryptedNetworkIdSelector } from '@korrin/store/selectors/organizations';
import { isAuthenticatedState } from '@korrin/store/selectors/root';
import { setCurrentNetwork } from '@korrin/store/session';
import { store } from '@korrin/store/store';
import { openScreen } from '@test/openScreen';
import { press } from '@test/press';
import { act, fireEvent, renderHook, screen, waitFor, within } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { afterEach, beforeEach, expect, it } from 'vitest';
import './ContactSupportScreen';
import { QueryClientProvider } from '@tanstack/react-query';
import { useRelatedDevices } from './relatedDevices';
import { useAddSupportCaseCommentMutation, useSupportCaseInfo } from './supportCaseInfo';
import { sendSupportDataToCase } from './supportDataDelivery';

const SWITCH = 'P6HW-4N9P-C2XE';
const ACCESS_POINT = 'P6WA-6R5S-D4YF';

type App = Awaited<ReturnType<typeof openScreen>>;
let app: App;
beforeEach(async () => {
  // The subject consists of white space only, so the first test can check that a blank subject
  // counts as missing. The serial makes the switch a related device from the start.
  app = await openScreen('ContactSupport', { subject: ' \n', supportDeviceSerial: SWITCH });
});
afterEach(() => app.close());

/**
 * Replaces the whole value of the field, including what was there before, and waits for the field
 * to appear first.
 */
const type = async (label: string, value: string) =>
  fireEvent.change(await screen.findByLabelText(label), { target: { value } });
/**
 * Makes the test cloud refuse one request whose path ends like this. Each further refusal has to
 * be asked for again.
 */
const refuse = (path: string) => app.cloud.faults.add({ kind: 'unsuccessful', path: `*/${path}`, count: 1 });
/**
 * Gives a hook the app's own store and query client, so that it works with the same data as the
 * screen opened before each test.
 */
const wrapper = ({ children }: { children: ReactNode }) => (
  <Provider store={store}>
    <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>
  </Provider>
);

it('asks for what is missing, sends a refused case again, and adds the support data to it', async () => {
  const { publicKey } = generateKeyPairSync('rsa', { modulusLength: 2048 });
  // The private half of this key isn't kept, so the test can check that the support data arrive,
  // but not what they contain.
  settings.supportKey = publicKey.export({ type: 'spki', format: 'pem' }).toString();
  await press('Submit');
  await screen.findByText('You cannot submit a request without a subject.');
  await press('OK');
  await type('Subject', 'Slow Wi-Fi');
  await press('Submit');
  await screen.findByText('You cannot submit a request without a description.');
  await press('OK');
  await type('How can we help?', 'Since noon');
  await type('Best email address to reach you', 'till@fernhill.example');

  // Two refusals test the two ways out of the dialog: Cancel after the first, Retry after the
  // second. Had Cancel cleared the form, the second Submit would ask for a subject instead.
  refuse('new_case');
  await press('Submit');
  await screen.findByText(/There was an issue creating your support case/);
  fireEvent.click(within(screen.getByRole('alertdialog')).getByRole('button', { name: 'Cancel' }));
  // After cancelling, the form still has what was typed.
  refuse('new_case');
  await press('Submit');
  await screen.findByText(/There was an issue creating your support case/);
  await press('Retry');
  await screen.findByText(/Your support case was created successfully/);
  // New cases are put at the front, so the first one is the case that was just sent.
  const [{ record, files }] = app.cloud.world.supportCases;
  expect(record).toMatchObject({ subject: 'Slow Wi-Fi', suppliedEmail: 'till@fernhill.example' });
  // The typed text comes first, then a line of ten hyphens and the devices. As the dot doesn't
  // match a line break, the pattern allows exactly one device and nothing after its build.
  expect(record.description).toMatch(
    /^Since noon\n\n\n-{10}\nRelated devices:\nCounter switch\nVersion: .*\nBuild: .*$/,
  );
  await press('OK');

  const networkEid = encryptedNetworkIdSelector(store.getState());
  // The description is the typed text alone, without the device lines that the record has gained.
  // The upload still has to find the case.
  const sent = { subject: 'Slow Wi-Fi', description: 'Since noon', organizationId: FERNHILL, networkEid };
  refuse('upload_case_attachment');
  // Not awaited here, because the dialog has to be answered first. After Discard, the promise must
  // resolve rather than reject, and the case must have no file.
  const first = sendSupportDataToCase({ ...sent, work: workFor('session') });
  await screen.findByText(/There was an issue uploading your support data/);
  await press('Discard');
  await first;
  expect([...files]).toEqual([]);
  const second = sendSupportDataToCase({ ...sent, work: workFor('session') });
  await screen.findByText('Your support data has been uploaded to the case');
  await press('OK');
  await second;
  expect([...files.keys()]).toEqual(['support_data.dat']);
});

it('knows its own case again when the answer was lost', async () => {
  await type('Subject', 'No Wi-Fi');
  await type('How can we help?', 'Since the storm');
  const count = app.cloud.world.supportCases.length;
  // The cloud creates the case but its answer never arrives. The app must recognise the case as
  // its own: success is shown, and the count grows by one, not two.
  app.cloud.faults.add({ kind: 'lostAnswer', path: '*/new_case' });
  await press('Submit');
  await screen.findByText(/Your support case was created successfully/);
  expect(app.cloud.world.supportCases).toHaveLength(count + 1);
});

// The counterpart of the test above. A case with the same words exists, but it is a year old, so
// it must not pass for the one that was just refused.
it('takes no older case in the same words for the one that was refused', async () => {
  const submit = async () => {
    await type('Subject', 'No Wi-Fi');
    await type('How can we help?', 'Since the storm');
    await press('Submit');
  };
  await submit();
  await screen.findByText(/Your support case was created successfully/);
  const [{ record }] = app.cloud.world.supportCases;
  // Only the digits at the start change: a date that begins with 2031 then begins with 2030.
  record.createdDate = record.createdDate.replace(/^\d+/, (year) => String(Number(year) - 1));
  await press('OK');

  // Wait until the first form has closed. Otherwise the navigation below could land on the screen
  // that is still open instead of a new one.
  await waitFor(() => expect(navRef.getCurrentRoute()?.name).not.toBe('ContactSupport'));
  act(() => navRef.navigate('ContactSupport', { supportDeviceSerial: SWITCH }));
  refuse('new_case');
  await submit();
  await screen.findByText(/There was an issue creating your support case/);
});

it('still has what was being sent when the session ended, for its own user alone, and sends nothing twice', async () => {
  const { supportCases } = app.cloud.world;
  const count = supportCases.length;
  // Leaves the old form, signs in, and opens a new form. The subject is passed as a parameter, so
  // only the description, whose field is returned, tells whether the unsent case came back.
  const comeBackAs = async (email: string) => {
    await act(async () => {
      navRef.goBack();
      await store.dispatch(loginUser({ email, password: 'flat-white-4' }));
    });
    await waitFor(() => expect(isAuthenticatedState(store.getState())).toBe(true));
    // Shows that the case comes back even if the next session is at another site.
    act(() => void store.dispatch(setCurrentNetwork(KIOSK)));
    act(() => navRef.navigate('ContactSupport', { subject: 'No Wi-Fi' }));
    return screen.findByLabelText<HTMLInputElement>('How can we help?');
  };
  await type('Subject', 'No Wi-Fi');
  await type('How can we help?', 'Since the storm');
  // The delay leaves time to end the session while the request is still under way.
  app.cloud.faults.add({ kind: 'slow', path: '*/new_case', delay: 100, count: 1 });
  await press('Submit');
  // An empty fault list shows that the request has reached the cloud. If the session were wiped
  // before that, the case might never be sent, and the test would check something else.
  await waitFor(() => expect(app.cloud.faults.list()).toEqual([]));
  act(() => void store.dispatch({ type: 'WIPE_REDUX' }));
  await waitFor(() => expect(supportCases).toHaveLength(count + 1));

  // Another user of the same organization must not see the text. The session is then ended again,
  // so that the first user can return to it.
  expect((await comeBackAs('viewer@fernhill.example')).value).toBe('');
  act(() => void store.dispatch({ type: 'WIPE_REDUX' }));
  expect((await comeBackAs('ada@fernhill.example')).value).toBe('Since the storm');
  // Makes the case so old that support would accept a second one with the same text.
  supportCases[0].record.createdDate = caseTime(new Date(Date.now() - 600_000));
  // The case has existed since the first attempt and is now ten minutes old (600,000 ms). Submit
  // must report success for it without making another, so the count below is still one higher than
  // at the start.
  await press('Submit');
  await screen.findByText(/Your support case was created successfully/);
  expect(supportCases).toHaveLength(count + 1);
});

it('keeps every device that one visit of the scanner finds', () => {
  const { result } = renderHook(() => useRelatedDevices(), { wrapper });
  // The callback is taken once and used for all scans, although the hook renders in between. It
  // must therefore know what earlier calls added, and not rely on the list of the render it came
  // from.
  const { onSerial } = result.current;
  const serials = [SWITCH, ACCESS_POINT, SWITCH, SWITCH.toLowerCase()];
  const outcomes = serials.map((serial) => {
    let status: unknown;
    act(() => {
      status = onSerial(serial).status;
    });
    return status;
  });
  // The first scan of each device gives 'online'. Scanning the switch again gives 'offline', also
  // in lower case, and adds no second entry.
  expect(outcomes).toEqual(['online', 'online', 'offline', 'offline']);
  expect(result.current.related.map(({ device }) => device.serial)).toEqual([SWITCH, ACCESS_POINT]);
});

it('finds the hardware of a site that the store has none of, and reaches support with all sites chosen', async () => {
  // The hook runs outside the screen here, so that its candidates can be checked directly after
  // the change of site.
  act(() => void store.dispatch(setCurrentNetwork(KIOSK)));
  const { result } = renderHook(() => useRelatedDevices(), { wrapper });
  await waitFor(() => expect(result.current.candidates).toHaveLength(1));

  // With null, no single site is chosen. The form must still work without one and create the case.
  act(() => void store.dispatch(setCurrentNetwork(null)));
  // The screen was closed when the site changed, so open it again.
  act(() => navRef.navigate('ContactSupport'));
  await type('Subject', 'Everywhere');
  await type('How can we help?', 'All sites are slow');
  await press('Submit');
  await screen.findByText(/Your support case was created successfully/);
  expect(app.cloud.world.supportCases[0].record.subject).toBe('Everywhere');
});

it('takes a comment back that the cloud refuses, also before the conversation was read', async () => {
  const [{ record, interactions }] = app.cloud.world.supportCases;
  const { result } = renderHook(
    () => ({
      info: useSupportCaseInfo(record.caseNumber),
      comment: useAddSupportCaseCommentMutation(record.caseNumber),
    }),
    { wrapper },
  );
  // A comment added by the app has its text in commentBody, while those held by the cloud have it
  // in textBody, so both are needed to compare the whole conversation.
  const texts = () => result.current.info.data?.interactions?.map((one) => one.commentBody ?? one.textBody);
  // Copied before anything is added, so later changes to the conversation don't alter what the
  // test expects.
  const held = interactions.map(({ textBody }) => textBody);
  // Turns both outcomes into a word, so that a refusal can be compared and doesn't end the test as
  // a rejected promise.
  const add = (commentBody: string) =>
    act(() =>
      result.current.comment
        .mutateAsync({ type: 'comment', preview: '', createdDate: '', commentBody })
        .then(() => 'added')
        .catch(() => 'refused'),
    );

  // 'Early' is sent before the conversation has been read. The wait at the end of that round makes
  // sure that it has been read when 'Late' is sent. Both times, the refused comment must be gone
  // again.
  for (const text of ['Early', 'Late']) {
    refuse('add_case_comment');
    expect(await add(text)).toBe('refused');
    await waitFor(() => expect(texts()).toEqual(held));
  }
  expect(await add('Better now')).toBe('added');
  // An accepted comment stands first, as the conversation is ordered from newest to oldest.
  expect(texts()).toEqual(['Better now', ...held]);
});
