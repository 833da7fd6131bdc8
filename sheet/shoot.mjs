// Photographs components in their states:
//   node sheet/shoot.mjs [family or story ...] [--theme light,dark] [--width 390,1280] [--flavour lumo,enterprise]
// A family is a file in sheet/stories. The pictures land in e2e/shots. `--ground older` gives them the older screens' background.
import { createReadStream, existsSync, mkdirSync, mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { createServer } from 'node:http';
import { tmpdir } from 'node:os';
import { extname, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { parseArgs } from 'node:util';
import { chromium } from 'playwright-core';
import { bundle, familyNames } from './bundle.mjs';

const list = { type: 'string' };
/**
 * An option that isn't listed here makes `parseArgs` throw, while bare words become the family and
 * story names.
 */
const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: { theme: list, width: list, flavour: list, ground: list },
});
const themes = (values.theme ?? 'light').split(',');
const widths = (values.width ?? '390').split(',').map(Number);
const flavours = (values.flavour ?? 'lumo').split(',');

const root = fileURLToPath(new URL('..', import.meta.url));
const shots = join(root, 'e2e/shots');
mkdirSync(shots, { recursive: true });

/**
 * Finds stories in the source text, so nothing has to be compiled first. It therefore needs `name`
 * as a literal in single quotes, with `alone: true` straight after it. In other files' terms,
 * `name: 'toast', alone: true` gives a truthy `alone`, and a bare name gives undefined. Any other
 * `name: '…'` in a story file would count as a story too.
 */
const storyNames = (family) => {
  const code = readFileSync(join(root, 'sheet/stories', `${family}.tsx`), 'utf8');
  return [...code.matchAll(/name: '([^']+)'(,\s*alone: true)?/g)].map(([, name, alone]) => ({ name, alone }));
};
const all = familyNames();
/**
 * A story name selects its whole family here, so `toast` chooses `bottomSheets`. `photograph` then
 * narrows the pictures to that story.
 */
const chosen = positionals.length
  ? all.filter(
      (family) =>
        positionals.includes(family) || storyNames(family).some(({ name }) => positionals.includes(name)),
    )
  : all;
if (chosen.length === 0) throw new Error(`No story is called so. Families: ${all.join(', ')}`);

const page =
  '<!doctype html><meta charset="utf-8"><style>html,body,#root{height:100%;margin:0}#root{display:flex}</style><div id="root"></div><script src="/main.js"></script>';
const kinds = { '.js': 'text/javascript', '.ttf': 'font/ttf', '.woff2': 'font/woff2', '.png': 'image/png' };

const browser = await chromium.launch({ executablePath: process.env.CHROMIUM ?? '/usr/bin/chromium' });
/**
 * Counts page errors and failed families over the whole run. It only decides the exit code at the
 * end.
 */
let faults = 0;

/**
 * Bundles one family into its own temporary folder, serves it and takes a picture for each mix of
 * flavour, theme, width and view. The `finally` removes the server and folder even when the bundle
 * fails.
 */
const photograph = async (family) => {
  const folder = mkdtempSync(join(tmpdir(), 'sheet-'));
  const server = createServer(({ url = '/' }, response) => {
    const file = join(folder, url.split('?')[0]);
    // Paths without an ending, or without a file, get the HTML page. That is how `/?theme=dark`
    // reaches the app, which reads the query itself.
    if (!extname(file) || !existsSync(file)) return response.setHeader('content-type', 'text/html').end(page);
    response.setHeader('content-type', kinds[extname(file)] ?? 'application/octet-stream');
    return createReadStream(file).pipe(response);
  });
  try {
    await bundle([family], folder);
    // Port 0 lets the system choose a free one, so the real port is known only after listening has
    // begun.
    await new Promise((listening) => server.listen(0, '127.0.0.1', listening));
    const address = `http://127.0.0.1:${server.address().port}/`;
    const wanted = storyNames(family);
    const named = wanted.filter(({ name }) => positionals.includes(name));
    // An undefined view stands for the shared page. `buttons` has no `alone` stories and gives one
    // view; `bottomSheets` has only such stories and gives eight, without a shared page. Stories
    // named on the command line replace this choice, and are then drawn singly even if they aren't
    // `alone`.
    const views = named.length
      ? named
      : [...(wanted.some(({ alone }) => !alone) ? [undefined] : []), ...wanted.filter(({ alone }) => alone)];
    for (const flavour of flavours)
      for (const theme of themes)
        for (const width of widths)
          for (const view of views) {
            // Widths under 600 are treated as phones: 390 gives a window of 390 by 844 at double
            // density, so a single story's picture is 780 by 1688 pixels.
            const tab = await browser.newPage({
              viewport: { width, height: width < 600 ? 844 : 800 },
              deviceScaleFactor: width < 600 ? 2 : 1,
              colorScheme: theme.startsWith('light') ? 'light' : 'dark',
            });
            // The shared page has no view name, and the filter drops that gap:
            // `buttons-lumo-light-390`, but `bottomSheets-toast-lumo-light-390`.
            const name = [family, view?.name.replaceAll(/\W+/g, '-'), flavour, theme, width]
              .filter(Boolean)
              .join('-');
            const say = (text) => {
              faults += 1;
              console.log(`${name}: ${text.slice(0, 600)}`);
            };
            // The listeners must be in place before `goto`, or errors from the first load would be
            // lost.
            tab.on('pageerror', (error) => say(error.stack ?? error.message));
            tab.on('console', (message) => message.type() === 'error' && say(message.text()));
            const query = new URLSearchParams({
              theme,
              flavour,
              ground: values.ground ?? '',
              ...(view && { story: view.name }),
            });
            await tab.goto(`${address}?${query}`);
            // A page that isn't ready in 15 seconds counts as a fault, but the run goes on.
            await tab
              .waitForSelector('body[data-ready]', { timeout: 15_000 })
              .catch(() => say('was not drawn'));
            await tab.evaluate(() => document.fonts.ready);
            if (!view) {
              // The page scrolls inside: make the window as high as its content.
              const { height } = await tab.getByTestId('PAGE').boundingBox();
              // The width stays the same so that the layout doesn't change. The height is rounded
              // up so that the last line isn't cut, and stops at 12,000.
              await tab.setViewportSize({ width, height: Math.min(Math.ceil(height), 12_000) });
            }
            // Waits for the end of entering animations.
            await tab.waitForTimeout(400);
            await tab.screenshot({ path: join(shots, `${name}.png`) });
            console.log(`e2e/shots/${name}.png`);
            await tab.close();
          }
  } finally {
    server.close();
    rmSync(folder, { recursive: true, force: true });
  }
};

// Families go one after another. A failure ends the remaining pictures of that family only.
for (const family of chosen) {
  await photograph(family).catch((error) => {
    faults += 1;
    console.log(`${family}: ${error.message}`);
  });
}
await browser.close();
// Setting the code, and not calling `exit`, lets pending output finish.
process.exitCode = faults ? 1 : 0;
