/*
 * Checks the onboarding selectors together with the domain helpers that count, word and rank
 * device statuses. States hold one user's record, with an optional step from the earlier
 * onboarding and an optional device. The last table decides when the wizard is due and loads the
 * selectors anew for each platform.
 */
import {
  determineStatusLeadingFromCounts,
  determineStatusTrailingFromCounts,
  getNodesStatusTrailing,
  OnboardingFooterStatus,
} from '@korrin/domain/onboarding';
import {
  getDescriptionByOnboardingStatus,
  getOnboardingFooterStatuses,
  getStatusByOnboardingStatus,
} from '@korrin/domain/onboardingRows';
import { loadBuild } from '@test/loadBuild';
import { stateWith } from '@test/rootState';
import { expect, it } from 'vitest';
import type { OnboardingRecord } from '../reducers/onboarding';
import {
  hasOnboardingNodesNeedingPolling,
  isQZScanned,
  onbaordingErroredNodeRowData,
  onboardingDevices,
  onboardingScannedNodeRowData,
  onboardingStage,
} from './onboarding';

const fresh = stateWith();
/**
 * The record and the step are both stored under the user "me", because the selectors find them
 * through the current user.
 */
const stateOf = (record: OnboardingRecord, onboardingStep?: string, hasDevice = false) =>
  stateWith({
    kvoconf: { ...fresh.kvoconf, currentNetwork: 'N_1' },
    preferences: { ...fresh.preferences, currentUser: 'me', me: { onboardingStep } },
    onboarding: { me: record },
    devices: hasDevice ? { A: { serial: 'A', networkId: 'N_1', model: 'QZ25' } } : {},
  });

it('sums up how far the devices are', () => {
  const counts = { finished: 1, unstarted: 2 };
  // Leading is the furthest status that has devices and trailing the least advanced: one finished
  // and two unstarted devices give "finished" and "unstarted". With no counts both fall back to
  // "unstarted".
  expect([determineStatusLeadingFromCounts(counts), determineStatusTrailingFromCounts(counts)]).toEqual([
    'finished',
    'unstarted',
  ]);
  expect([determineStatusLeadingFromCounts({}), getNodesStatusTrailing({})]).toEqual([
    'unstarted',
    'unstarted',
  ]);
});

// The overall status counts as well as the nodes: the first row still polls although its one node
// is finished. Without nodes there is nothing to poll for.
it.each<[OnboardingRecord, boolean]>([
  [{ nodes: { A: 'finished' }, status: 'connecting' }, true],
  [{ nodes: { A: 'finished' }, status: 'finished' }, false],
  [{ nodes: {}, status: 'connecting' }, false],
  [{}, false],
])('%j needs polling: %s', (record, expected) => {
  expect(hasOnboardingNodesNeedingPolling(stateOf(record))).toBe(expected);
});

it('lists only what has arrived', () => {
  // A was claimed and has a device in the store. B has an error text as its claim result and no
  // device, so it belongs in the error rows alone.
  const state = stateOf(
    { nodes: { A: 'connecting', B: 'unstarted' }, batchClaimResult: { A: 'success', B: 'Taken' } },
    undefined,
    true,
  );
  expect(onboardingDevices(state)).toMatchObject([{ serial: 'A' }]);
  expect(isQZScanned(state)).toBe(true);
  expect(onboardingScannedNodeRowData(state)).toMatchObject([
    { name: 'A', model: 'QZ25', status: 'alerting' },
  ]);
  // The claim's error text becomes the description. The model is undefined because B has no device
  // to read it from.
  expect(onbaordingErroredNodeRowData(state)).toEqual([
    { name: 'B', description: 'Taken', status: 'offline', model: undefined },
  ]);
  expect(onboardingStage(state)).toBe('getStarted');
});

it('words every status', () => {
  expect(['unstarted', 'connecting', 'finished'].map(getDescriptionByOnboardingStatus)).toEqual([
    '',
    'Connecting to Tavrin Lumo',
    'Finished',
  ]);
  // A status that isn't known gets "alerting" instead of failing.
  expect(['unstarted', 'finished', 'unheard of'].map(getStatusByOnboardingStatus)).toEqual([
    'offline',
    'online',
    'alerting',
  ]);
  expect(getOnboardingFooterStatuses()[OnboardingFooterStatus.hardwareUnstarted].text).toBe(
    'Hardware has not yet contacted Tavrin',
  );
});

// The columns are label, platform, record, earlier step, whether a device exists, and the expected
// answer. The forced row wins over a finished record, the browser and an existing device. The two
// rows with stage "exit" differ in the earlier step, which outweighs the stage.
it.each<[string, 'ios' | 'web', OnboardingRecord, string | undefined, boolean, boolean]>([
  ['a new user', 'ios', {}, undefined, false, true],
  ['a new user in the browser', 'web', {}, undefined, false, false],
  ['a network with devices', 'ios', {}, undefined, true, false],
  ['a forced wizard', 'web', { isForced: true, isComplete: true }, undefined, true, true],
  ['an older onboarding that ended', 'ios', { stage: 'plugIn' }, 'finished', false, false],
  ['an older onboarding half-way', 'ios', { stage: 'exit' }, 'unbox', false, true],
  ['a wizard that was left', 'ios', { stage: 'exit' }, undefined, false, false],
  ['a wizard that was skipped', 'ios', { skipped: true }, undefined, false, false],
])('the wizard is due for %s', async (_, os, record, step, hasDevice, expected) => {
  // The import has to run inside loadBuild so that isWeb answers for the platform of this row.
  const { shouldShowOnboardingSelector } = await loadBuild({ os }, () => import('./onboarding'));
  expect(shouldShowOnboardingSelector(stateOf(record, step, hasDevice))).toBe(expected);
});
