// node --import tsx scripts/firstPage.mjs: measures how long users wait for the first page, and for the app when they are signed
// in, compared with a bare React page on the same machine. Prints the medians and the size of the fetched scripts, also for a
// processor slowed four times and for a phone's slow connection. No figure makes it fail.
import { createServer } from 'node:http';
import { brotliCompressSync } from 'node:zlib';
import { build } from 'esbuild';
import { chromium } from 'playwright-core';
import { startCloud } from '../cloud/main.ts';
import { buildWeb, needBrowser } from './tools.mjs';

/**
 * An odd number, so the median is a figure that was really measured.
 */
const ROUNDS = 9;
const EMAIL = 'ada@fernhill.example';

/**
 * Serves the page to compare with: React and one paragraph, built for production and minified. Any
 * path but /main.js gets the HTML.
 */
const served = async () => {
  const { outputFiles } = await build({
    stdin: {
      contents: `import { createRoot } from 'react-dom/client'; import { createElement } from 'react';
        createRoot(document.getElementById('root')).render(createElement('p', {}, 'A bare page'));`,
      resolveDir: process.cwd(),
    },
    bundle: true,
    minify: true,
    write: false,
    define: { 'process.env.NODE_ENV': '"production"' },
  });
  // Compressed once in advance, so the time that this takes isn't part of any measurement.
  const script = brotliCompressSync(outputFiles[0].contents);
  const page = '<!doctype html><div id="root"></div><script src="/main.js"></script>';
  const server = createServer(({ url }, response) => {
    if (url !== '/main.js') return response.setHeader('content-type', 'text/html').end(page);
    return response.setHeader('content-encoding', 'br').end(script);
  });
  // Port 0 lets the system choose a free port. Waiting here makes sure that address() knows it
  // later.
  await new Promise((listening) => server.listen(0, 'localhost', listening));
  return server;
};

/**
 * Sorts the given array in place, by value, because sort compares as text by default. Of nine
 * numbers it takes index 4, the fifth smallest.
 */
const median = (numbers) => numbers.sort((a, b) => a - b)[Math.floor(numbers.length / 2)];

/**
 * The latency is in milliseconds and the throughputs are in bytes per second, hence the division
 * by 8: 1.6 Mbit/s is 200,000 bytes per second.
 */
const SLOW_LINE = {
  offline: false,
  latency: 150,
  downloadThroughput: 1_600_000 / 8,
  uploadThroughput: 750_000 / 8,
};

/** Opens a page and waits until it shows a text. Returns the milliseconds and the kilobytes of scripts until then. */
const open = async (context, address, text, { slowedBy = 1, line }) => {
  const page = await context.newPage();
  // The limits and the listeners must be in place before the page is opened, or the first requests
  // would escape them.
  const session = await context.newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: slowedBy });
  await session.send('Network.enable');
  if (line) await session.send('Network.emulateNetworkConditions', line);
  // Only the response event tells that a request is for a script, and only the finishing event has
  // its final size, so the ids connect the two. The size is that of the data as transferred, which
  // means compressed.
  const scripts = new Set();
  let bytes = 0;
  session.on(
    'Network.responseReceived',
    ({ requestId, type }) => type === 'Script' && scripts.add(requestId),
  );
  session.on('Network.loadingFinished', ({ requestId, encodedDataLength }) => {
    if (scripts.has(requestId)) bytes += encodedDataLength;
  });
  // Runs before the page's own scripts and looks for the text at each frame. The page notes the
  // time itself, counted from the start of its navigation, so delays between this script and the
  // browser don't add to it.
  await page.addInitScript((wanted) => {
    const look = () => {
      if (document.getElementById('root')?.textContent.includes(wanted))
        window.shownAfter = performance.now();
      else requestAnimationFrame(look);
    };
    requestAnimationFrame(look);
  }, text);
  // Goes on as soon as the navigation is committed, without waiting for the load event.
  await page.goto(address, { waitUntil: 'commit' });
  const shown = await page.waitForFunction(() => window.shownAfter, undefined, { timeout: 60_000 });
  const result = { time: await shown.jsonValue(), size: bytes / 1000 };
  await page.close();
  return result;
};

/**
 * WEB_ROOT names a finished web build and saves making one here.
 */
const cloud = await startCloud({ port: 0, webRoot: process.env.WEB_ROOT ?? (await buildWeb('lumo')) });
const bare = await served();
const browser = await chromium.launch({ executablePath: needBrowser() });
/**
 * True for every host but this machine. Such requests are aborted, so the figures don't depend on
 * the internet.
 */
const local = ({ hostname }) => hostname !== 'localhost';

/**
 * Signs in through the form and returns the context, which keeps the session after its page is
 * closed.
 */
const signIn = async () => {
  const context = await browser.newContext();
  await context.route(local, (route) => route.abort());
  const page = await context.newPage();
  await page.goto(cloud.url);
  await page.getByText('Get your business going').waitFor();
  await page.getByRole('button', { name: 'Log in', exact: true }).filter({ visible: true }).first().click();
  await page.getByLabel('Email').first().fill(EMAIL);
  await page.getByPlaceholder('Password').fill('flat-white-4');
  await page.keyboard.press('Enter');
  await page.getByTestId('HOME_SCREEN').getByText('Harbour Street').first().waitFor({ timeout: 60_000 });
  await page.waitForTimeout(3000);
  await page.close();
  return context;
};
const signedIn = await signIn();

/**
 * The first two visits get a new context in each round, so nothing is cached or stored. The last
 * reuses the signed-in one.
 */
const visits = [
  [
    'a bare React page',
    () => browser.newContext(),
    `http://localhost:${bare.address().port}/`,
    'A bare page',
  ],
  ['the first page', () => browser.newContext(), cloud.url, 'Get your business going'],
  ['the app, signed in', () => signedIn, cloud.url, 'Harbour Street'],
];
const conditions = {
  'As it is': {},
  'On a processor slowed 4 times': { slowedBy: 4 },
  'On a line of 1.6 Mbit/s': { line: SLOW_LINE },
};
for (const [title, condition] of Object.entries(conditions)) {
  console.log(`\n${title}`);
  for (const [name, contextOf, address, text] of visits) {
    const results = [];
    for (let round = 0; round < ROUNDS; round += 1) {
      const context = await contextOf();
      // The signed-in context already has its route and must outlive the round, so it is neither
      // routed again nor closed.
      if (context !== signedIn) await context.route(local, (route) => route.abort());
      results.push(await open(context, address, text, condition));
      if (context !== signedIn) await context.close();
    }
    // Time and size have separate medians, which may come from different rounds. A median of 1234
    // ms is printed as 1.23 s.
    const time = (median(results.map((one) => one.time)) / 1000).toFixed(2);
    const size = median(results.map((one) => one.size)).toFixed(0);
    console.log(`  ${time} s  ${size.padStart(5)} kB of scripts  ${name}`);
  }
}
// The browser goes first, since a Node server finishes closing only when its connections have
// ended.
await browser.close();
await cloud.stop();
bare.close();
