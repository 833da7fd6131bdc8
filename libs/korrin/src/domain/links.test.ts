/*
 * Checks which URLs the link functions open and which alerts they show, with the platform's opener
 * and the alerts replaced by mocks. The module under test is imported inside each test, after
 * `beforeEach` has registered the mocks, because `vi.doMock` affects only later imports.
 */
import { type Build, loadBuild } from '@test/loadBuild';
import { beforeEach, expect, it, vi } from 'vitest';

const opened: string[] = [];
const opener = { canOpenURL: vi.fn(), openURL: vi.fn(), openSettings: vi.fn() };
const showErrorAlert = vi.fn();

beforeEach(() => {
  // The array and the mocks are shared by all tests, so what an earlier test left has to go.
  opened.length = 0;
  showErrorAlert.mockClear();
  opener.canOpenURL.mockResolvedValue(true);
  opener.openURL.mockImplementation(async (url: string) => opened.push(url));
  vi.doMock('@korrin/platform/links', () => opener);
  vi.doMock('./platformAlerts', () => ({ showErrorAlert }));
});

/**
 * `launchUrl` returns before anything is opened. A timer runs after the pending promise callbacks,
 * so the mocked calls are finished by then.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve));
const load = (build: Build = {}) => loadBuild(build, () => import('./links'));

it('opens searches with their words encoded', async () => {
  const { communityQueryUrl, documentationQueryUrl } = await load();
  communityQueryUrl('slow wifi: help');
  documentationQueryUrl('vlan');
  await settle();
  expect(opened[0]).toMatch(
    /\?advanced=false&allow_punctuation=false&filter=location&location=category%3Alumo&q=slow%20wifi%3A%20help$/,
  );
  expect(opened[1]).toMatch(/\/Special:Search\?path=Lumo&q=vlan$/);
});

it('says why a page stays closed', async () => {
  const { launchUrl } = await load();
  opener.canOpenURL.mockResolvedValueOnce(false);
  launchUrl('x:', 'message', 'title');
  await settle();
  opener.openURL.mockRejectedValueOnce(new Error('x'));
  launchUrl('x:', 'message', 'title');
  await settle();
  // A refused URL shows the message alone, while a failed opening also passes the title.
  expect(showErrorAlert.mock.calls).toEqual([['message'], ['message', 'title']]);
});

it.each([
  ['android', 'https://play.google.com/store/apps/details?id=com.tavrin.enterprise'],
  ['ios', '&ct=In%2520App%2520Update&mt=8'],
  ['web', undefined],
] as const)('finds the store of the enterprise app on %s', async (os, url) => {
  const { appStoreUrl } = await loadBuild({ os, flavour: 'enterprise' }, () => import('./enterpriseLinks'));
  appStoreUrl();
  await settle();
  // On the web there is no store to open, and the call must simply do nothing.
  if (url) expect(opened[0]).toContain(url);
  else expect(opened).toEqual([]);
});

it('keeps every name inside its part of a splash preview', async () => {
  const { shardNetworkAuthURL, SPLASH_THEME_ID, splashPreviewPath } = await load();
  expect(splashPreviewPath('A/B #1', 'x', 2)).toBe(`/A%2FB%20%231/n/x/splash/preview/2/${SPLASH_THEME_ID}`);
  expect(shardNetworkAuthURL(4, 'default')).toMatch(/^https:\/\/n4\./);
  // These two clusters share a domain, while "china" has its own.
  expect(shardNetworkAuthURL(4, 'ephemeral')).toBe(shardNetworkAuthURL(4, 'default'));
  expect(shardNetworkAuthURL(4, 'china')).not.toBe(shardNetworkAuthURL(4, 'default'));
});
