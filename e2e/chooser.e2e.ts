/*
 * Signs in, in both builds, with an account that has to choose a company, and makes the first
 * choice fail. The app must then return to the login form with the typed values kept, and let the
 * second choice through.
 */
import { describe, it } from 'vitest';
import { useApp } from './app';
import { dismiss, expectTyped, home, shown, signIn } from './steps';

const email = 'choose@fernhill.example';

describe.each(['lumo', 'enterprise'] as const)('the %s flavour', (flavour) => {
  const app = useApp(flavour);

  it('lets a new session choose its company, again after a failure', async () => {
    const page = await app.visit();
    await signIn(page, email);
    const roastery = page.getByText('Fernhill Roastery').filter({ visible: true }).first();
    await roastery.waitFor();
    // Only the next request to this path is refused, so there is no fault to remove before the
    // second choice.
    app.cloud.faults.add({ kind: 'refuse', path: '/login/org_choose', count: 1 });
    await roastery.click();
    await dismiss(page, 'Something went wrong');
    await expectTyped(page, email);
    await shown(page, 'Log in').click();
    await roastery.click();
    await (flavour === 'lumo'
      ? home(page)
      : page.getByRole('button', { name: 'Fernhill Roastery' })
    ).waitFor();
  });
});
