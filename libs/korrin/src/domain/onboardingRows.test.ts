/*
 * Checks that a switch model without a description keeps its row with an empty text, and that a
 * nameless device is listed by its serial.
 */
import { expect, it } from 'vitest';
import { mapOnboardingNodesToRowDataWithModel } from './onboardingRows';

it('lists a switch that it cannot describe', () => {
  const devices = { A: { name: 'Office', model: 'YH130-8' }, B: { model: 'QW15' } };
  const rows = mapOnboardingNodesToRowDataWithModel(devices, { A: 'finished', B: 'finished' });
  expect(rows.map(({ name, description }) => [name, description])).toEqual([
    ['Office', ''],
    ['B', 'Indoor Access Point'],
  ]);
});
