import { vi } from 'vitest';

// The bundler sets `EXPO_OS` for each build. A test that needs another build uses `loadBuild`.
process.env.EXPO_OS ??= 'web';
process.env.TZ ??= 'UTC';

// What a test waits for may take longer than a second on a busy machine.
const patience = 15_000;
const { waitFor } = vi;
vi.waitFor = (callback, options = patience) => waitFor(callback, options);

// Functions that jsdom lacks. Animation packages read media queries while they load, and icons would wait for their font beyond
// the end of their test.
if (typeof window !== 'undefined') {
  const { configure } = await import('@testing-library/dom');
  configure({ asyncUtilTimeout: patience });
  window.ResizeObserver ??= class {
    observe() {}
    unobserve() {}
    disconnect() {}
  };
  window.matchMedia ??= (media) =>
    Object.assign(new EventTarget(), {
      media,
      matches: false,
      onchange: null,
      addListener: () => {},
      removeListener: () => {},
    });
  if (!('fonts' in document)) Object.defineProperty(document, 'fonts', { value: { load: async () => [{}] } });
}
