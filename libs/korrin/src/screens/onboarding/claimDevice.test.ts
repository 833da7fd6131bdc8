/*
 * Runs `claimDevice` for a gateway that replaces another and checks which steps it takes and how
 * it ends. `swap` passes in fake actions that record their calls and fail on request, and each row
 * of the table is one combination of failures.
 */
import { expect, it } from 'vitest';
import { claimDevice } from './claimDevice';

const OLD = 'R7KM-AAAA-AAAA';
const NEW = 'R8PB-BBBB-BBBB';

/** Claims the new gateway in the old one's place; the named steps fail. */
const swap = async (...failing: string[]) => {
  const done: string[] = [];
  // A step is recorded before it fails, so `done` contains failed attempts, too. It throws a plain
  // string, which lets the test tell a failure that was passed on unchanged from a new `Error`.
  const step = async (name: string) => {
    done.push(name);
    if (failing.includes(name)) throw `${name} failed`;
  };
  const actions = {
    removeDevice: (serial: string) => step(`remove ${serial}`),
    claimDeviceToNetwork: (_: string, serial: string) => step(`claim ${serial}`),
    loadNodesAndStatuses: () => step('reload'),
  };
  const outcome = await claimDevice(actions, {
    networkId: 'N_1',
    serial: NEW,
    replaced: { name: 'Old gateway', serial: OLD },
  }).then(
    () => 'claimed',
    (failure: unknown) => (failure instanceof Error ? failure.message : failure),
  );
  return { done, outcome };
};

// The columns are the case, the failing steps, the expected steps and the expected outcome. When
// both claims fail, no reload is expected, because it follows a successful claim.
it.each<[string, string[], string[], unknown]>([
  ['nothing fails', [], [`remove ${OLD}`, `claim ${NEW}`, 'reload'], 'claimed'],
  ['the old one stays', [`remove ${OLD}`], [`remove ${OLD}`], `remove ${OLD} failed`],
  [
    'the new one is refused',
    [`claim ${NEW}`],
    [`remove ${OLD}`, `claim ${NEW}`, `claim ${OLD}`, 'reload'],
    `claim ${NEW} failed`,
  ],
  ['only the list fails', ['reload'], [`remove ${OLD}`, `claim ${NEW}`, 'reload'], 'claimed'],
  [
    'the old one is refused, too',
    [`claim ${NEW}`, `claim ${OLD}`],
    [`remove ${OLD}`, `claim ${NEW}`, `claim ${OLD}`],
    expect.stringMatching(/^claim R8PB-BBBB-BBBB failed\n\nOld gateway .* R7KM-AAAA-AAAA\.$/),
  ],
])('a gateway in place of another: %s', async (_, failing, done, outcome) => {
  expect(await swap(...failing)).toEqual({ done, outcome });
});
