import { type Cloud, startCloud } from '@cloud/main';
import { type Browser, type BrowserContext, chromium, type Page } from 'playwright-core';
import { afterAll, afterEach, beforeAll } from 'vitest';
import { findBrowser } from '../scripts/tools.mjs';

/** A folder of the built apps. The debug build shows what customers don't get yet. */
type Build = 'lumo' | 'enterprise' | 'lumo-debug';

export interface App {
  cloud: Cloud;
  /** A new visitor with a browser profile of their own, at the app's first page. */
  visit: (options?: { width?: number; height?: number; dark?: boolean; path?: string }) => Promise<Page>;
}

/**
 * Serves the built web app beside a cloud of its own for the journeys of a file. A page that throws or logs an error
 * fails the journey.
 */
export const useApp = (build: Build = 'lumo'): App => {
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
    visit: async ({ width = 1280, height = 800, dark = false, path = '/' } = {}) => {
      const context = await browser.newContext({
        viewport: { width, height },
        colorScheme: dark ? 'dark' : 'light',
        locale: 'en-US',
      });
      context.setDefaultTimeout(30_000);
      contexts.push(context);
      if (process.env.WEB_ROOT) {
        // Only a build is told that this cloud serves the guests' landing pages, too.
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
