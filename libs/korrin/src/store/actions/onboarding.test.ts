/*
 * Tests the onboarding actions against a store with canned cloud answers and a fake clock. `open`
 * signs in a user with one organization and one network, and gives access to the calls made and to
 * that user's onboarding record. The tests then advance the clock by whole polling periods and
 * compare the calls, the record and the number of timers left. The last tests cover claims that
 * are refused wholly or in part.
 */
import { openActionStore } from '@test/actionStore';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';

beforeEach(() => vi.useFakeTimers());
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

/**
 * "net" is the eid of the network that `open` stores, while the claim below uses the network's id,
 * N_1. "cafe" in the batch path is the eid of the organization.
 */
const POLL = 'GET /n/net/manage/node_group/hollenby_nodes_status';
const CLAIM = 'POST /api/v1/networks/N_1/devices/claim';
const BATCH = 'POST /o/cafe/manage/organization/add_nodes_with_initial_attributes';
/**
 * Has to equal the polling period of the code under test, as the tests count one poll for each
 * advance of the clock.
 */
const PERIOD = 10_000;

const open = async (answers: object = {}) => {
  const store = await openActionStore({}, { ...answers }, async () => ({
    ...(await import('./onboarding')),
    ...(await import('../sessionEnd')),
  }));
  const network = {
    id: 'N_1',
    eid: 'net',
    organizationId: '11',
    name: 'Bar',
    timeZone: '',
    productTypes: [],
  };
  // The onboarding record is filed under the user, so the user has to be set before a test adds
  // devices.
  store.dispatch({ type: 'SET_CURRENT_USER', user: 'me' });
  store.dispatch({ type: 'ORG_GET_SUCCESS', response: [{ id: '11', eid: 'cafe', name: 'Café' }], meta: {} });
  store.dispatch({ type: 'ORG_NETWORKS_GET_SUCCESS', response: [network], meta: { organizationId: '11' } });
  store.dispatch({ type: 'SET_CURRENT_ORGANIZATION', organization: '11' });
  store.dispatch({ type: 'SET_CURRENT_NETWORK', networkId: 'N_1' });
  // Reads the store again at each call, so a test sees the record as it is after its latest
  // action.
  const record = () => store.getState().onboarding.me;
  return { ...store, record };
};

describe('the poll', () => {
  const node = { serial: 'A', config_up_to_date: true, firmware_up_to_date: true };

  it('runs once every ten seconds until all devices are ready', async () => {
    const answers = { [POLL]: [{ ...node, active: false }] };
    const { dispatch, calls, record, ...store } = await open(answers);
    dispatch(store.addOnboardingNode('A'));
    // Both actions try to start the polling. A second timer would show as a second call after the
    // first period.
    dispatch(store.checkForOnboardingPolling());
    dispatch(store.startOnboardingPolling());
    // Starting sends nothing yet: the first request comes after a full period.
    expect(calls()).toEqual([]);

    await vi.advanceTimersByTimeAsync(PERIOD);
    expect(calls()).toEqual([POLL]);
    expect(record()).toMatchObject({ nodes: { A: 'connecting' }, status: 'connecting' });

    // Stands for an answer in which the device is ready. The next tick then finds nothing to wait
    // for and ends the timer without another request, so the count of calls stays at one.
    dispatch({
      type: 'HBY_NODES_STATUS_SUCCESS',
      response: [{ ...node, active: true }],
      meta: { user: 'me' },
    });
    await vi.advanceTimersByTimeAsync(PERIOD);
    expect(calls()).toEqual([POLL]);
    expect(vi.getTimerCount()).toBe(0);
  });

  it('ends when the last device was deleted', async () => {
    const { dispatch, calls, ...store } = await open();
    for (const serial of ['A', 'B']) dispatch(store.addOnboardingNode(serial));
    dispatch(store.checkForOnboardingPolling());
    // The first tick polls for A and B, the second for B alone. After both are removed, the third
    // tick sends nothing and stops the timer, which makes two calls in three periods.
    for (const serial of ['A', 'B']) {
      await vi.advanceTimersByTimeAsync(PERIOD);
      dispatch({ type: 'REMOVE_NODE_SUCCESS', meta: { serial } });
    }
    await vi.advanceTimersByTimeAsync(PERIOD);
    expect(calls()).toEqual([POLL, POLL]);
    expect(vi.getTimerCount()).toBe(0);
  });

  // The cloud has no answer for the poll here, so the first request fails. The timer must survive
  // that, and also the tick without a network, which sends nothing. The third tick polls again.
  it('goes on after a failure, and waits while there is no network', async () => {
    const { dispatch, calls, ...store } = await open();
    dispatch(store.addOnboardingNode('A'));
    dispatch(store.checkForOnboardingPolling());
    await vi.advanceTimersByTimeAsync(PERIOD);
    dispatch({ type: 'SET_CURRENT_NETWORK', networkId: null });
    await vi.advanceTimersByTimeAsync(PERIOD);
    expect(calls()).toEqual([POLL]);
    dispatch({ type: 'SET_CURRENT_NETWORK', networkId: 'N_1' });
    await vi.advanceTimersByTimeAsync(PERIOD);
    expect(calls()).toEqual([POLL, POLL]);
    // The polling stops during the call of `cleanupPolling` itself. The dispatch only runs the
    // empty thunk that it returns.
    dispatch(store.cleanupPolling());
    expect(vi.getTimerCount()).toBe(0);
  });

  it('ends with the session and with the wizard', async () => {
    const { dispatch, record, ...store } = await open();
    dispatch(store.addOnboardingNode('A'));
    dispatch(store.startOnboardingPolling());
    // Runs the middleware by hand, with a next step that just returns the action. The device stays
    // in the record, so the timer has to end because of the session and not for lack of devices.
    store.sessionEndMiddleware({ dispatch, getState: store.getState })((action) => action)({
      type: 'WIPE_REDUX',
    });
    expect(vi.getTimerCount()).toBe(0);

    dispatch(store.startOnboardingPolling());
    dispatch(store.completeOnboarding());
    expect(vi.getTimerCount()).toBe(0);
    expect(record()).toMatchObject({ stage: 'exit', isComplete: true, isForced: false, nodes: {} });

    // Skipping after completion must leave no trace in the record.
    dispatch(store.skipOnboarding());
    expect(record()?.skipped).toBeUndefined();
  });
});

describe('a refused claim', () => {
  const claimed = 'Device with serial P6AA is already claimed';
  const refuse = (status: number, ...errors: string[]) => Response.json({ errors }, { status });

  // The first sentence also fits the pattern for the second, so this pair proves that the longer
  // one is tried first. The last row has a known sentence but status 404, and so keeps the cloud's
  // own text.
  it.each<[Response, string]>([
    [refuse(400, `${claimed} and in a network`), 'This device has already been claimed to a network.'],
    [refuse(400, claimed), 'This device has already been claimed to a different company.'],
    [refuse(400, 'Bad serial'), 'Bad serial'],
    [refuse(404, claimed), claimed],
  ])('%#', async (answer, text) => {
    const { dispatch, claimDeviceToNetwork } = await open({ [CLAIM]: answer });
    await expect(dispatch(claimDeviceToNetwork('N_1', 'P6AA'))).rejects.toMatch(text);
  });
});

it('a batch claim keeps what it got and why it missed the rest', async () => {
  // A and B are claimed and C is refused, but the cloud describes only A. So both A and B join the
  // onboarding nodes, while the devices in the store gain just A.
  const result = { A: 'success', B: 'success', C: 'Unknown' };
  const { dispatch, batchClaimDevices, record, getState, sent } = await open({
    [BATCH]: { result, new_nodes: { A: { serial: 'A' } } },
  });
  await dispatch(batchClaimDevices({ A: { name: 'Till' }, B: {}, C: {} }, 'N_1'));
  expect(sent.at(-1)?.body).toEqual({ network_id: 'N_1', devices: { A: { name: 'Till' }, B: {}, C: {} } });
  expect(record()).toMatchObject({ nodes: { A: 'unstarted', B: 'unstarted' }, batchClaimResult: result });
  expect(getState().devices).toEqual({ A: { serial: 'A' } });
});
