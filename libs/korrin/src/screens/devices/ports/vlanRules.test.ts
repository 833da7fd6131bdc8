/*
 * Gives each rule texts to take and texts to refuse. Comparing the misjudged texts with an empty
 * list makes a failure name them.
 */
import { expect, it } from 'vitest';
import { isAllowedVlans, isVlan, isVoiceVlan } from './vlanRules';

it.each([
  [isVlan, ['1', '4094', ' 20 ', '12.5'], ['', '0', '4095', 'guests']],
  [isVoiceVlan, ['', '5000'], ['0', ' ', 'abc']],
  [isAllowedVlans, ['all', 'All', '7', '1, 32, 50-100', '100-50'], ['', 'all ', 'all, 3', '1,,2', '1-', '-']],
])('%o tells what it takes from what it refuses', (rule, taken, refused) => {
  expect(taken.filter((text) => !rule(text))).toEqual([]);
  expect(refused.filter(rule)).toEqual([]);
});
