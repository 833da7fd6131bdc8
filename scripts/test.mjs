// npm test: runs all checks except the builds for real phones. `npm test -- quick` leaves out the browser and the simulated
// phone, `npm test -- phones` also builds the phones' bundles and native projects.
import { existsSync, readFileSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import { buildPhones } from '../phone/build.mjs';
import { makePhoneProjects } from './phoneProjects.mjs';
import { buildWeb, exportApp, exportEnv, install, needBrowser, root, run, seconds, step } from './tools.mjs';

const quick = process.argv.includes('quick');
const withPhones = process.argv.includes('phones');
const start = Date.now();
const counts = { passed: 0, failed: 0 };

const vitest = async (name, args, env) => {
  const report = join(root, 'node_modules', `.report-${name}.json`);
  rmSync(report, { force: true });
  try {
    return await run(
      'npx',
      ['vitest', 'run', '--reporter=default', '--reporter=json', `--outputFile.json=${report}`, ...args],
      { env },
    );
  } finally {
    // A run that broke off before its first test writes no report.
    if (existsSync(report)) {
      const { numPassedTests, numFailedTests } = JSON.parse(readFileSync(report, 'utf8'));
      counts.passed += numPassedTests;
      counts.failed += numFailedTests;
    }
  }
};

/** Names the tests that needed a second try: a fault of the test or of the app, though it doesn't fail the run. */
const nameSecondTries = (output) => {
  for (const [line] of output.matchAll(/second try: .+/g)) console.log(`        ${line}`);
};

/** Lists the phone functions that the app has called and the simulated phone lacks. No journey can test these. */
const nameUnplayed = (output) => {
  const names = [...output.matchAll(/not played on (?:android|ios): (.+)/g)].flatMap(([, list]) =>
    list.split(', '),
  );
  console.log(`        not played: ${[...new Set(names)].sort().join(', ')}`);
};

const failures = [];
const check = (name, work) => step(name, work).catch((error) => failures.push(error));
const logic = () => check('logic and components', () => vitest('unit', []));

try {
  await install();
  const browser = quick ? undefined : needBrowser();
  // First, all at once, the checks that a busy machine only slows down.
  await Promise.all([
    check('types', () => run('npx', ['tsc', '--noEmit'])),
    check('style', () => run('npx', ['biome', 'check', '.'])),
    check('order of the rooms, no import cycles', () => run(process.execPath, ['scripts/rooms.mjs'])),
    check('texts that the code asks for', () => run(process.execPath, ['scripts/i18n-keys.mjs'])),
    check('texts of every language', () => run(process.execPath, ['scripts/translations.mjs'])),
    !quick &&
      check('web app, both flavours', () =>
        // The debug build has single sign-on, which customers don't get yet.
        Promise.all([buildWeb('lumo'), buildWeb('enterprise'), buildWeb('lumo', 'debug')]),
      ),
    !quick && check('the app for played phones', buildPhones),
    withPhones &&
      check('phone bundles, both flavours', () =>
        Promise.all(
          ['lumo', 'enterprise'].map((flavour) =>
            exportApp(['android', 'ios'], `phones-${flavour}`, exportEnv(flavour)),
          ),
        ),
      ),
    withPhones &&
      check('native projects, both flavours', async () => {
        // Not in parallel, because both flavours change the build files of the same packages.
        for (const flavour of ['lumo', 'enterprise']) await makePhoneProjects(flavour);
      }),
    quick && logic(),
  ]);
  // Then the tests that could fail on a busy machine: first the unit tests, which have no retry, then those that wait for a page.
  if (!quick) await logic();
  if (!quick)
    await Promise.all([
      check('journeys in the browser', async () =>
        nameSecondTries(
          await vitest('journeys', ['--config', 'e2e/vitest.config.mts'], { BROWSER_PATH: browser }),
        ),
      ),
      check('journeys on played phones', async () =>
        nameUnplayed(await vitest('phones', ['--config', 'phone/vitest.config.mts'])),
      ),
      check('components in the browser', async () => {
        const trial = run(process.execPath, ['sheet/behaviour.mjs'], { env: { CHROMIUM: browser } });
        const output = await trial.catch(({ output }) => output ?? '');
        counts.passed += Number(/^# pass (\d+)/m.exec(output)?.[1] ?? 0);
        counts.failed += Number(/^# fail (\d+)/m.exec(output)?.[1] ?? 0);
        nameSecondTries(output);
        await trial;
      }),
    ]);
} catch (error) {
  failures.push(error);
}

for (const error of failures)
  console.error(`\n--- ${error.step ?? 'failed'}\n${(error.output ?? '').slice(-12_000)}\n${error.message}`);
console.log(`\n${seconds(start)} in all`);
console.log(`${counts.passed} passed, ${counts.failed} failed`);
process.exit(failures.length > 0 ? 1 : 0);
