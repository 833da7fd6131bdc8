/*
 * Opens links that lead into the app from outside, before and after signing in, and records a
 * screenshot, the URL and the start of the page's text for each. It compares nothing, so it fails
 * only when a step throws or times out.
 */
import { it } from 'vitest';
import { useApp } from './app';
import { shown, signIn } from './steps';

const app = useApp();
const look = async (page, name) => {
  // A fixed pause, because no particular text is awaited that would tell when the page is ready.
  await page.waitForTimeout(1500);
  await page.screenshot({ path: `/tmp/shell/${name}.png` });
  console.log(name, page.url(), JSON.stringify(await page.evaluate(() => document.body.innerText.slice(0, 600))));
};
it('links', async () => {
  const page = await app.visit();
  page.on('console', (m) => (m.type() === 'error' || m.type() === 'warning') && console.log('console', m.text().slice(0, 300)));
  await signIn(page, 'ada@fernhill.example');
  await page.getByTestId('plain-page-Home').waitFor();
  await page.waitForTimeout(1000);
  await page.goto(`${app.cloud.url}/app/Alerts`);
  await look(page, 'alerts-cold');
  const user = app.cloud.world.users[0];
  // The token must be in `world.links` before a page opens the URL that carries it.
  app.cloud.world.links.set('r1', { user, purpose: 'reset' });
  await page.goto(`${app.cloud.url}/password_reset?token=r1`);
  await look(page, 'reset-signed-in');
  const out = await app.visit({ path: '/password_reset?token=r1' });
  await look(out, 'reset-signed-out');
  app.cloud.world.links.set('v1', { user, purpose: 'verify' });
  const verify = await app.visit({ path: '/verify_email?token=v1' });
  await look(verify, 'verify');
  // Opens the same token a second time without a new entry, to record what a repeated visit shows.
  const again = await app.visit({ path: '/verify_email?token=v1' });
  await look(again, 'verify-again');
  const sso = await app.visit({ path: '/sso/success/1/3456' });
  await look(sso, 'sso');
});
