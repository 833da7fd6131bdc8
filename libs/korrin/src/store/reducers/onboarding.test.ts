/*
 * Runs the onboarding reducers as pure functions. The first test is a table of record, action and
 * expected record; the second follows a chain of actions to show what a `WIPE_REDUX` keeps and
 * what it clears.
 */
import { expect, it } from 'vitest';
import type { StoreAction } from '../reducerHelpers';
import { deviceOnboarding, type OnboardingRecord, onboarding, registration } from './onboarding';

/**
 * One entry of a status poll, with its flags given in the order config, firmware, active.
 */
const polled = (serial: string, config: boolean, firmware: boolean, active: boolean) => ({
  serial,
  config_up_to_date: config,
  firmware_up_to_date: firmware,
  active,
});
const meta = { user: 'me' };
/**
 * A was accepted and B refused, so B must not join the nodes, but its text is still stored.
 */
const claims = { A: 'success', B: 'No such device' };

// In the poll, three true flags make A 'finished', a false `active` leaves B 'connecting' and old
// firmware leaves C 'upgrading'. X is not among the held nodes and is ignored. The overall status
// is that of the device furthest behind, here C.
it.each<[OnboardingRecord, StoreAction, OnboardingRecord]>([
  [
    { nodes: { A: 'finished' }, status: 'finished' },
    { type: 'ONBOARDING_ADD_NODE', serial: 'B', user: 'me' },
    { nodes: { A: 'finished', B: 'unstarted' }, status: 'unstarted' },
  ],
  [
    { nodes: { C: 'connecting' } },
    { type: 'ONBAORDING_BATCH_CLAIM_SUCCESS', response: { result: claims }, meta },
    { nodes: { C: 'connecting', A: 'unstarted' }, status: 'unstarted', batchClaimResult: claims },
  ],
  [
    { nodes: { A: 'unstarted', B: 'unstarted', C: 'unstarted' } },
    {
      type: 'HBY_NODES_STATUS_SUCCESS',
      response: [
        polled('A', true, true, true),
        polled('B', true, true, false),
        polled('C', true, false, true),
        polled('X', false, true, true),
      ],
      meta,
    },
    { nodes: { A: 'finished', B: 'connecting', C: 'upgrading' }, status: 'upgrading' },
  ],
  [{}, { type: 'HBY_NODES_STATUS_SUCCESS', response: [], meta }, { nodes: {}, status: 'unstarted' }],
  [
    { onboardingStartTime: 5 },
    { type: 'ONBOARDING_SET_STAGE', stage: 'exit', user: 'me' },
    { stage: 'exit', onboardingStartTime: null },
  ],
  [
    { onboardingStartTime: 5, batchClaimResult: claims },
    { type: 'ONBOARDING_SET_SKIPPED', skipped: false, user: 'me' },
    { skipped: false, onboardingStartTime: 5, batchClaimResult: claims },
  ],
  [
    { onboardingStartTime: 5, batchClaimResult: claims },
    { type: 'ONBOARDING_SET_SKIPPED', skipped: true, user: 'me' },
    { skipped: true, onboardingStartTime: null, batchClaimResult: {} },
  ],
  [
    { batchClaimResult: claims },
    { type: 'ONBOARDING_SET_IS_COMPLETE', isComplete: false, user: 'me' },
    { isComplete: false, batchClaimResult: {} },
  ],
  [{ skipped: true }, { type: 'WIPE_REDUX' }, { skipped: true }],
])('%j after %j', (record, action, expected) => {
  // A second user's record goes along in every case, to prove that the action leaves it alone.
  const others = { you: { skipped: true } };
  expect(onboarding({ ...others, me: record }, action)).toEqual({ ...others, me: expected });
});

it('the add-device flow outlives a sign-out, a registration does not', () => {
  // The two edits add up to one `deviceDetails`, and the wipe at the end changes nothing.
  const edited = [
    { type: 'SET_ONBOARDING_DEVICE_EDITS', deviceDetails: { name: 'Till' } },
    { type: 'SET_ONBOARDING_DEVICE_EDITS', deviceDetails: { address: 'Here' } },
    { type: 'SET_DEVICE_ONBOARDING_CONTINUED' },
    { type: 'WIPE_REDUX' },
  ].reduce(deviceOnboarding, deviceOnboarding(undefined, { type: '' }));
  expect(edited).toEqual({
    deviceDetails: { name: 'Till', address: 'Here' },
    isDeviceOnboardingContinued: true,
    isWirelessConfigLaunchedFromAddFlow: false,
  });

  const verified = registration(undefined, { type: 'VERIFY_EMAIL_SUCCESS', response: { email: 'a@b.c' } });
  // The e-mail must be present before the wipe, or the last check would also pass for a reducer
  // that never stored it.
  expect(verified.verifiedEmail).toBe('a@b.c');
  expect(registration(verified, { type: 'WIPE_REDUX' }).verifiedEmail).toBe('');
});
