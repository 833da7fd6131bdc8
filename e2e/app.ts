import { type Cloud, startCloud } from '@cloud/main';
import { type Browser, type BrowserContext, chromium, type Page } from 'playwright-core';
import { afterAll, afterEach, beforeAll } from 'vitest';
import { findBrowser } from '../scripts/tools.mjs';
import { filmOf } from './film';

/** A folder of the built apps. The debug build shows what customers don't get yet. */
type Build = 'lumo' | 'enterprise' | 'lumo-debug';

export interface App {
  cloud: Cloud;
  /** A new visitor with a browser profile of their own, at the app's first page. */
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
 * Serves the built web app beside a cloud of its own for the journeys of a file. A page that throws or logs an error
 * fails the journey. With a label the browser has a camera, which sees the label's code.
 */
export const useApp = (build: Build = 'lumo', label?: string): App => {
  let browser: Browser;
  let cloud: Cloud;
  const contexts: BrowserContext[] = [];
  const faults: string[] = [];

  beforeAll(async () => {
    // While screens are written, the address of the running bundler saves the build.
    cloud = await startCloud({ port: 0, webRoot: process.env.WEB_ROOT ?? `dist/web-${build}` });
    browser = await chromium.launch({
      executablePath: findBrowser(),
      // People's browsers bring a page back as it was left.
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
    // `npm test` passes these lines on.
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
      // Nothing leaves this machine: a device's own status page, say, isn't there.
      await context.route(
        ({ hostname }) => hostname !== 'localhost',
        (route) => route.abort(),
      );
      if (process.env.WEB_ROOT) {
        // Only a build is told what else this cloud serves: the speed test and the guests' landing pages.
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
