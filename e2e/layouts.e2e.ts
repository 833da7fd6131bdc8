/*
 * Checks the tabs and layouts of both flavours, and how the address keeps up with them. Each tab
 * has a hash of its own, which the tests wait for after a click and rely on after a reload. The
 * small-business flavour starts in the older layout and changes to the newer one by the "Quellon
 * Theme" switch in its settings, while the enterprise flavour has the newer one from the start.
 */
import { describe, expect, it } from 'vitest';
import { useApp } from './app';
import { dismiss, openTab, shown, signIn, text } from './steps';

describe('the small-business flavour', () => {
  const app = useApp('lumo');

  it('opens every older tab, and the newer layout once its user has chosen it', async () => {
    const page = await app.visit();
    await signIn(page, 'ada@fernhill.example');
    // The constant assertion keeps each pair as a tuple of fixed texts, so that tab and hash are
    // typed as strings and not as possibly undefined.
    for (const [tab, hash] of [
      ['Networks', 'networks'],
      ['Health', 'health'],
      ['Hardware', 'hardware'],
      ['Settings', 'settings'],
    ] as const) {
      await shown(page, tab).click();
      await page.waitForURL(`**/#${hash}`);
    }
    await page.getByRole('switch', { name: 'Quellon Theme' }).click();
    // "Monitor" belongs to the newer layout. Waiting for it makes sure that the change of layout
    // is done before the next click.
    await shown(page, 'Monitor').waitFor();
    await shown(page, 'Configure').click();
    await page.waitForURL('**/#configure');
  });

  it('opens the tab again that the address names', async () => {
    const page = await app.visit();
    await signIn(page, 'ada@fernhill.example');
    await shown(page, 'Settings').click();
    await page.waitForURL('**/#settings');
    await page.reload();
    // The switch is in the settings. Nothing has opened them since the reload, so the address must
    // have done it.
    await page.getByRole('switch', { name: 'Quellon Theme' }).click();
    await shown(page, 'Configure').click();
    await page.waitForURL('**/#configure');
    await page.reload();
    // Looks at the content first and then at the hash, because the hash alone could be right while
    // another tab is shown.
    await page.getByText('Network-wide settings').filter({ visible: true }).waitFor();
    expect(new URL(page.url()).hash).toBe('#configure');
  });

  it('leads from the rail to the account and back to the settings', async () => {
    const page = await app.visit();
    await signIn(page, 'ada@fernhill.example');
    // Stands for the settings page. The locator is looked up anew at each use, so it serves both
    // ways back: the browser's history and the tab in the rail.
    const settings = page.getByTestId('alpha-features').filter({ visible: true });
    await shown(page, 'Account').click();
    await shown(page, 'Log out').waitFor();
    await page.goBack();
    await settings.waitFor();
    await shown(page, 'Account').click();
    await shown(page, 'Log out').waitFor();
    await shown(page, 'Settings').click();
    await settings.waitFor();
  });

  it('keeps the title of a narrow page clear of the button beside it', async () => {
    const page = await app.visit({ width: 320 });
    await signIn(page, 'ada@fernhill.example');
    await shown(page, 'Account').click();
    await page.getByText('Change password').click();
    const title = page.getByRole('heading', { name: 'Reset Password' }).filter({ visible: true });
    // Gives the gap between the button's right edge and the title's left edge. A button at 8 with
    // a width of 40 ends at 48, so a title at 56 leaves 8, and an overlap gives a negative number.
    // While one of them is missing the result is undefined, which fails the comparison and lets
    // the poll go on.
    const edges = async () => {
      const [button, heading] = [await shown(page, 'Close').boundingBox(), await title.boundingBox()];
      return button && heading ? heading.x - (button.x + button.width) : undefined;
    };
    await expect.poll(edges).toBeGreaterThanOrEqual(0);
  });

  it('has tools for its developers, which stay on over a reload', async () => {
    const page = await app.visit();
    await signIn(page, 'ada@fernhill.example');
    await shown(page, 'Settings').click();
    await page.getByRole('switch', { name: 'Debugging Tools' }).click();
    const box = page.getByTestId('debugging-tools-button');
    // The tools' floating button covers the toggles, so drag it away.
    await box.dragTo(page.getByText('Internal Alpha Features'), { steps: 8 });
    await page.getByRole('switch', { name: 'Quellon Theme' }).click();
    // Waits for the page's figures, because the chosen layout is stored by then.
    await text(page, 'Associated').waitFor();
    await page.reload();
    // Holds the button down until it opens, because a busy page notices a long press late.
    await box.hover();
    // Mouse down and up are separate steps, so the button stays pressed for as long as the box
    // needs to open.
    await page.mouse.down();
    await box.getByText('Name: Monitor').waitFor();
    await page.mouse.up();
    await box.click();
    await page.getByText('Analytics', { exact: true }).click();
    // More than one search field may be on the page by now, and the last one belongs to the tools
    // opened just before.
    await page.getByPlaceholder('Search').last().fill('APP_LAUNCH');
    await page.getByText('"milestone_event": "app_launch"').waitFor();
    await shown(page, 'Close').click();
    // The box must still be open and name the same screen after the tools are closed.
    await box.getByText('Name: Monitor').waitFor();
  });
});

describe('the enterprise flavour', () => {
  const app = useApp('enterprise');

  it('has the newer layout, with a drawer that leads to another network', async () => {
    const page = await app.visit();
    await signIn(page, 'ada@fernhill.example');
    await shown(page, 'Alerts').click();
    await page.waitForURL('**/#alerts');
    await shown(page, 'Menu').click();
    const networks = page.getByTestId('NETWORK_SELECTOR');
    // The name can occur more than once among the networks, so the last match is clicked. Choosing
    // it must lead to the monitor tab, although the alerts were open.
    await networks.getByText('Harbour Street Café').last().click();
    await page.waitForURL('**/#monitor');
    await shown(page, 'Menu').click();
    await page.getByText('Market stall').filter({ visible: true }).first().click();
    await page.getByTestId('NETWORK_MONITOR_SCREEN').waitFor();
    await shown(page, 'Account').click();
    await text(page, 'Color theme').click();
    await text(page, 'Dark Deuteranomaly mode').waitFor();
    await shown(page, 'Cancel').click();
    await text(page, 'Multi-factor authentication').click();
    await text(page, 'Download an auth app').waitFor();
    await shown(page, 'Close').click();
    await shown(page, 'Log out').click();
    await shown(page, 'Log in').waitFor();
  });

  it('finds the tab of a screen at the next try when the browser could not fetch the way there', async () => {
    const page = await app.visit();
    await signIn(page, 'ada@fernhill.example');
    // Matches the script by the start of its name, followed by a hyphen or a dot, so it fits
    // "missingRoutes-" with a hash as well as "missingRoutes.ts".
    const way = /\/missingRoutes[-.]/;
    await page.route(way, (route) => route.abort());
    await shown(page, 'Help').click();
    await text(page, 'Devices').waitFor();
    // Pressing the open tab again closes the screens above its first one. There are none here, which must not cause an error.
    await shown(page, 'Help').click();
    await text(page, 'Devices').click();
    await text(page, 'Seating area').click();
    await openTab(page, 'Insights');
    // Opening this network from the insights needs the script that is blocked, so the attempt must
    // end in an error with "Retry".
    await text(page, 'Fernhill Staff').click();
    // The block has to go before "Retry" is pressed, or the second attempt would fail as well.
    await page.unroute(way);
    await dismiss(page, 'Network error', 'Retry');
    // The screen belongs to another tab than the one that was open, and that tab must be chosen
    // along with it.
    await page.waitForURL('**/#configure');
    await page.getByRole('heading', { name: 'Fernhill Staff' }).waitFor();
  });
});
