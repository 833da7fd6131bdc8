/*
 * Runs the live tools against simulated devices: pings, cable tests, poking, the blinking light
 * and reboots. Each test opens a device's page through visitTools, starts a tool, waits for its
 * verdict and leaves by leaveTool, which checks that the cloud has no tool feed left open. The
 * devices are steered from here by change, which alters them in app.cloud and notes how to undo
 * it, and in one test by a fixed Math.random.
 */
import type { Page } from 'playwright-core';
import { afterEach, expect, it, vi } from 'vitest';
import { useApp } from './app';
import { dismiss, shown, signIn } from './steps';

const app = useApp();

const text = (page: Page, words: string | RegExp) => page.getByText(words).filter({ visible: true }).first();

/** Opens the page of a device, which has the tools. */
const openTools = async (page: Page, device: string) => {
  await shown(page, 'Hardware').click();
  // Looks only for visible text, because the home screen beneath may contain a site of the same name.
  await page.getByText(device, { exact: true }).filter({ visible: true }).first().click();
  await shown(page, 'Test connection').waitFor();
};

const visitTools = async (device: string) => {
  const page = await app.visit({ width: 390 });
  await signIn(page, 'ada@fernhill.example');
  await openTools(page, device);
  return page;
};

/**
 * Filled by change during a test and emptied after it, so that no test hands its altered devices
 * to the next.
 */
const undo: (() => void)[] = [];

/** Changes a device of the cloud for the rest of a journey. */
const change = (name: string, fields: Partial<(typeof app.cloud.world.devices)[number]>) => {
  const device = app.cloud.world.devices.find((one) => one.name === name);
  if (!device) throw new Error(`There is no device ${name}`);
  // Object.assign below writes into the cloud's own object, so the earlier values must be copied
  // first.
  const before = { ...device };
  Object.assign(device, fields);
  undo.push(() => Object.assign(device, before));
};

/** The live feeds of the tools. The device's page beneath them has feeds of its own. */
const TOOL_FEEDS = /Ping|CableTest/;

/**
 * The feeds start and stop some time after a click, so the number is polled for up to 15 seconds.
 */
const expectFeeds = (count: number) =>
  vi.waitFor(() => expect(app.cloud.live.feedCount(TOOL_FEEDS)).toBe(count), { timeout: 15_000 });

/** Closes a tool and checks that the device stops working for it. */
const leaveTool = async (page: Page) => {
  await shown(page, 'Close').click();
  await expectFeeds(0);
};

afterEach(() => {
  // Runs after a failed test too. The newest change is undone first, because a device may be
  // changed twice. If a status goes from online to offline and back, the copies hold online and
  // then offline. Going backwards writes offline first and online last, while the other order
  // would end with offline. The splice empties the list at the same time.
  for (const restore of undo.splice(0).reverse()) restore();
});

it('pings the cloud over a poor line, and stops the device when its user leaves', async () => {
  const page = await visitTools('Terrace');
  // The simulated cloud runs in the same process as the test, so fixing Math.random here decides
  // how its line behaves. With 0.1 the verdict is that the cloud can't be reached, with 0.9 that
  // it can.
  const random = vi.spyOn(Math, 'random').mockReturnValue(0.1);
  await shown(page, 'Test connection').click();
  await text(page, 'Test connection to Tavrin Lumo').click();
  await shown(page, 'Stop').click();
  await text(page, 'Your hardware cannot reach Tavrin Lumo').waitFor();
  random.mockReturnValue(0.9);
  await shown(page, 'Re-test').click();
  await shown(page, 'Stop').click();
  await text(page, 'Your hardware can reach Tavrin Lumo').waitFor();
  // From here on chance decides again, so the steps below don't depend on a good or bad verdict.
  random.mockRestore();

  await shown(page, 'Re-test').click();
  // Makes sure that a feed is open before leaving. Otherwise the check for zero feeds in leaveTool
  // could pass without anything having been stopped.
  await expectFeeds(1);
  await leaveTool(page);

  // The tool is opened without a connection and has to wait. Once the connection is back, the
  // figures must come without another click.
  await page.context().setOffline(true);
  await shown(page, 'Test connection').click();
  await text(page, 'Test connection to Tavrin Lumo').click();
  await text(page, 'Testing connection to Tavrin Lumo').waitFor();
  await page.context().setOffline(false);
  await text(page, 'Average latency').waitFor();
  await leaveTool(page);
});

it('pings websites, also from a device that never answers', async () => {
  const page = await visitTools('Seating area');
  await shown(page, 'Test connection').click();
  await text(page, 'Test connection to a website').click();
  const field = page.getByLabel('What website are you trying to reach?');
  await field.fill('example.com');
  await field.press('Enter');
  await text(page, 'Average latency').waitFor();
  await shown(page, 'Stop').click();
  await text(page, 'Your hardware can reach example.com').waitFor();

  // A silent device takes the order but sends no results. The verdict is then neither success nor
  // failure but "having trouble", and no latency may be shown.
  change('Seating area', { silent: true });
  await shown(page, 'Re-test').click();
  await text(page, 'Testing connection to example.com').waitFor();
  await shown(page, 'Stop').click();
  await text(page, 'Your hardware is having trouble reaching example.com').waitFor();
  expect(await text(page, 'Average latency').count()).toBe(0);
  await shown(page, 'Test connection to Tavrin').click();
  await text(page, 'Testing connection to Tavrin Lumo').waitFor();
  await leaveTool(page);

  change('Seating area', { silent: false });
  await shown(page, 'Re-test').click();
  await expectFeeds(1);
  // Leaves by a tab instead of closing the tool. The feed must end all the same, and on return the
  // tool must offer a new test instead of running on.
  await shown(page, 'Home').click();
  await expectFeeds(0);
  await shown(page, 'Hardware').click();
  await shown(page, 'Re-test').waitFor();
  await leaveTool(page);
});

it('tests the cables of a switch and pokes what hangs on them', async () => {
  const page = await visitTools('Counter switch');
  await text(page, 'SEE ALL PORTS').click();
  const openPort = (port: string) => text(page, port).click();
  // Starts on the page of a port and ends there, because leaveTool closes just the tool. That is
  // why the history leads from there back to the list of ports.
  const testCable = async (verdict: string) => {
    await shown(page, 'Test cable').click();
    await shown(page, 'Start').click();
    await text(page, verdict).waitFor();
    await leaveTool(page);
  };
  await openPort('Terrace');
  await testCable('Your cable appears to be defective and should be replaced.');
  await page.goBack();
  await openPort('Till');
  await testCable('Your cable appears to be in good working order.');

  await shown(page, 'Poke Device').click();
  await text(page, 'Till at the counter').waitFor();
  await text(page, 'Loss rate').waitFor();
  await shown(page, 'Stop').click();
  await text(page, 'Your device can be reached over the internet.').waitFor();
  await leaveTool(page);

  // No result will come from the switch now. Stopping must bring back "Start" and not a verdict.
  change('Counter switch', { silent: true });
  await shown(page, 'Test cable').click();
  await shown(page, 'Start').click();
  await text(page, 'Testing cable').waitFor();
  await shown(page, 'Stop').click();
  await shown(page, 'Start').waitFor();
  await leaveTool(page);
});

it('blinks a light until it is told to stop, and reboots a device that is there', async () => {
  const page = await visitTools('Seating area');
  await shown(page, 'Blink LED').click();
  await text(page, 'You should see the LED on the front of the access point flashing green.').waitFor();
  // Counts only requests sent from now on. The text above may already be shown by the first one,
  // so this can be a later request that keeps the light blinking.
  await page.waitForRequest(/blink_leds_data\/149624921787003\?duration=5/);
  // The second click hits the button that has replaced "Stop", and must have no effect.
  await shown(page, 'Stop').dblclick();
  await shown(page, 'Restart').waitFor();
  await leaveTool(page);

  change('Seating area', { status: 'offline' });
  // Two quick clicks must still end at the question, and not confirm the reboot by accident.
  await shown(page, 'Reboot').dblclick();
  await text(page, /^Rebooting this hardware will affect \d devices:$/).waitFor();
  await shown(page, 'Confirm reboot').click();
  // The failed request brings up a general message over the tool. It has to be closed before the
  // tool's own message and its button can be used.
  await dismiss(page, 'There was a problem making that request.');
  await text(page, 'Something went wrong trying to reboot the device').waitFor();
  change('Seating area', { status: 'online' });
  await shown(page, 'Try reboot again').click();
  await text(page, 'The device is rebooting.').waitFor();
  await leaveTool(page);
});

it('follows its user to an organisation on another shard', async () => {
  const page = await visitTools('Seating area');
  await shown(page, 'Account').click();
  await shown(page, 'Log out').click();
  await shown(page, 'Log in').waitFor();
  // Signs in by hand, because the account and its password differ from the ones that the other
  // tests use.
  await page.getByLabel('Email').first().fill('roaster@fernhill.example');
  await page.getByPlaceholder('Password').fill('flat-white-4');
  await page.keyboard.press('Enter');
  await openTools(page, 'Workshop');

  await shown(page, 'Test connection').click();
  await text(page, 'Test connection to Tavrin Lumo').click();
  await text(page, 'Average latency').waitFor();
  await leaveTool(page);
  // Runs the second kind of ping as well, since both must reach the device through the shard of
  // the new user.
  await shown(page, 'Test connection').click();
  await text(page, 'Test connection to a website').click();
  await page.getByLabel('What website are you trying to reach?').fill('example.com');
  await shown(page, 'Test').click();
  await text(page, 'Average latency').waitFor();
  await leaveTool(page);
});

it('opens a tool that the browser could not fetch, once it can', async () => {
  const page = await visitTools('Terrace');
  // The name of the tool's script, both in a build and from the running bundler.
  const tool = /\/PingHost[-.]/;
  await page.route(tool, (route) => route.abort());
  await shown(page, 'Test connection').click();
  await shown(page, 'Test connection to Tavrin Lumo').click();
  // "Refresh" is offered in place of the tool when its script fails to load.
  await shown(page, 'Refresh').waitFor();
  // The block is lifted before the click, so that the same script can be fetched this time without
  // reloading the page.
  await page.unroute(tool);
  await shown(page, 'Refresh').click();
  await text(page, 'Testing connection to Tavrin Lumo').waitFor();
  await leaveTool(page);
});
