/*
 * Checks how a switch's scope, the current network and the build's overrides decide which features
 * are on.
 */
import { loadBuild } from '@test/loadBuild';
import { stateWith } from '@test/rootState';
import { expect, it } from 'vitest';
import type { FeatureSwitch } from '../records';
import { getHasAlphaFeatures, getHasBetaFeatures, getNFOs, NfoFeatureKeys } from './features';

const feature = NfoFeatureKeys.hasMobileAlphaFeatures;
/**
 * The store's id is 'N_7', but switches name the same network '7'.
 */
const orgNetworks = [{ id: 'N_7', name: '', organizationId: '1', productTypes: ['wireless'], timeZone: '' }];
/**
 * The case's fields are spread last, so a case can also turn enabled off.
 */
const inNetwork = (nfo: Partial<FeatureSwitch>, currentNetwork?: string) =>
  stateWith({
    kvoconf: { ...stateWith().kvoconf, currentOrganization: '1', currentNetwork },
    api: { ...stateWith().api, orgNetworks },
    nfos: { 1: [{ feature, enabled: true, ...nfo }] },
  });

// Each case expects the same answer for alpha and beta, because alpha brings beta with it. In the
// last one the scope isn't applied, as there is no network to compare it with.
it.each<[string, Partial<FeatureSwitch>, string | undefined, boolean]>([
  ['of the organisation', { org_wide: true }, 'N_7', true],
  ['that is off', { org_wide: true, enabled: false }, 'N_7', false],
  ['of this network', { network_ids: ['7'] }, 'N_7', true],
  ['of another network', { network_ids: ['8'] }, 'N_7', false],
  ['of no network', {}, 'N_7', false],
  ['while no network is open', { network_ids: ['8'] }, undefined, true],
])('a switch %s', (_, nfo, network, isOn) => {
  const state = inNetwork(nfo, network);
  expect([getHasAlphaFeatures(state), getHasBetaFeatures(state)]).toEqual([isOn, isOn]);
});

it('has no feature without an organisation', () => {
  expect(getNFOs(stateWith()).size).toBe(0);
});

it.each([
  ['off by its name', { hasMobileAlphaFeatures: false }, []],
  ['off by its identifier', { [feature]: false }, []],
  ['on beside the cloud’s', { other: true }, [feature, 'other']],
])('a build can force a feature %s', async (_, overrides, expected) => {
  const built = await loadBuild({}, async () => {
    const { config } = await import('@korrin/domain/buildConfig');
    // The overrides must be set before the import, since features.ts reads them once while it
    // loads.
    Object.assign(config.nfoOverrides, overrides);
    return import('./features');
  });
  expect([...built.getNFOs(inNetwork({ org_wide: true }))]).toEqual(expected);
});
