import { type Cloud, startCloud } from '@cloud/main';
import { type Browser, type BrowserContext, chromium, type Page } from 'playwright-core';
import { afterAll, afterEach, beforeAll } from 'vitest';
import { findBrowser } from '../scripts/tools.mjs';
import { filmOf } from './film';

/** The built app to use, from the folder `dist`. The debug build also has what customers don't get yet. */
type Build = 'lumo' | 'enterprise' | 'lumo-debug';

export interface App {
  cloud: Cloud;
  /** Opens the app in a new browser profile, at its first page or at `path`. */
  visit: (options?: {
    width?: number;
    height?: number;
    dark?: boolean;
    path?: string;
    language?: string;
  }) => Promise<Page>;
}

const cameraArgs = async (label: string): Promise<string[]> => [
  '--use-fake-ui-for-media-stream',
  '--use-fake-device-for-media-stream',
  `--use-file-for-fake-video-capture=${await filmOf(label)}`,
];

/**
 * Starts a cloud that serves the built web app, and a browser, for the tests of one file. An uncaught error on a page fails the
 * test. With `label`, the browser has a camera that sees the label's code.
 */
export const useApp = (build: Build = 'lumo', label?: string): App => {
  let browser: Browser;
  let cloud: Cloud;
  const contexts: BrowserContext[] = [];
  const faults: string[] = [];

  beforeAll(async () => {
    // During development, `WEB_ROOT` can be the URL of the running bundler. Then no build is needed.
    cloud = await startCloud({ port: 0, webRoot: process.env.WEB_ROOT ?? `dist/web-${build}` });
    browser = await chromium.launch({
      executablePath: findBrowser(),
      // Going back shows a page from this cache in users' browsers, so the tests need it too.
      ignoreDefaultArgs: ['--disable-back-forward-cache'],
      args: [
        '--disable-background-networking',
        '--disable-component-update',
        '--disable-sync',
        '--disable-quic',
        ...(label ? await cameraArgs(label) : []),
      ],
    });
  });

  afterEach(async ({ task }) => {
    // `npm test` finds these lines in the output, and prints them.
    if (task.result?.retryCount) console.log(`second try: ${task.name}`);
    await Promise.all(contexts.splice(0).map((context) => context.close()));
    const seen = faults.splice(0);
    if (seen.length > 0) throw new Error(`The page reported:\n${seen.join('\n')}`);
  });

  afterAll(async () => {
    await browser?.close();
    await cloud?.stop();
  });

  return {
    get cloud() {
      return cloud;
    },
    visit: async ({ width = 1280, height = 800, dark = false, path = '/', language = 'en-US' } = {}) => {
      const context = await browser.newContext({
        viewport: { width, height },
        colorScheme: dark ? 'dark' : 'light',
        locale: language,
      });
      context.setDefaultTimeout(30_000);
      contexts.push(context);
      // Blocks requests to all other hosts, such as a device's own status page.
      await context.route(
        ({ hostname }) => hostname !== 'localhost',
        (route) => route.abort(),
      );
      if (process.env.WEB_ROOT) {
        // An app from the bundler doesn't know that this cloud also serves the speed test and the guests' landing pages.
        await context.route('https://locate.measurementlab.net/**', async (route) => {
          const { pathname } = new URL(route.request().url());
          await route.fulfill({
            response: await context.request.get(`${cloud.url}/measurement${pathname}`),
            headers: { 'Access-Control-Allow-Origin': '*' },
          });
        });
        await context.route(/^https:\/\/n\d+\.network-auth\./, async (route) => {
          const { host, pathname } = new URL(route.request().url());
          const [shard] = host.split('.');
          await route.fulfill({
            response: await context.request.get(`${cloud.url}/guests/${shard}${pathname}`),
          });
        });
      }
      const page = await context.newPage();
      page.on('pageerror', (error) => faults.push(error.stack ?? error.message));
      await page.goto(cloud.url + path);
      return page;
    },
  };
};
