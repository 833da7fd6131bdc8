import { loadAsync } from 'expo-font';
import { expect, it, vi } from 'vitest';
import * as phone from './iconFont.ts';
import * as browser from './iconFont.web.ts';

vi.mock('expo-font', () => ({ isLoaded: () => false, loadAsync: vi.fn(async () => {}) }));
vi.mock('expo-asset', () => ({ Asset: { fromModule: (file: number) => ({ uri: `/${file}.ttf` }) } }));

it('registers the font that comes with the phone’s app', async () => {
  await phone.fetchFont('glyphs', 7);
  expect(loadAsync).toHaveBeenCalledWith('glyphs', 7);
});

it('fetches a font again after a lost connection, once for all icons', async () => {
  vi.useFakeTimers();
  // The first attempt fails and the second succeeds, which forces exactly one retry.
  const answers = [Promise.reject(new Error('offline')), Promise.resolve('face')];
  const sources: string[] = [];
  vi.stubGlobal(
    'FontFace',
    class {
      constructor(_: string, source: string) {
        sources.push(source);
      }
      load = () => answers.shift();
    },
  );
  const add = vi.fn();
  vi.stubGlobal('document', { fonts: { add } });
  const fetched = Promise.all([browser.fetchFont('glyphs', 7), browser.fetchFont('glyphs', 7)]);
  // The retry waits on a timer, and the fake clock stands still until this call. Awaiting
  // `fetched` first would hang.
  await vi.runAllTimersAsync();
  await fetched;
  // Two sources for two calls mean that both calls shared one fetch: a failed attempt and its
  // retry.
  expect(sources).toEqual(['url("/7.ttf")', 'url("/7.ttf")']);
  expect(add.mock.calls).toEqual([['face']]);
  expect(browser.isFontThere('glyphs')).toBe(true);
});
