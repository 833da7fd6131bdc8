// Tests components in a real browser, because jsdom computes no sizes or positions: node sheet/behaviour.mjs
import assert from 'node:assert/strict';
import { mkdtempSync, rmSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { createServer } from 'node:http';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { after, before, describe, test } from 'node:test';
import { chromium } from 'playwright-core';
import { bundle } from './bundle.mjs';

/**
 * The root is as high as the window, so that sheets and lists get a real height to measure
 * themselves against.
 */
const html =
  '<!doctype html><meta charset="utf-8"><style>html,body,#root{height:100%;margin:0}#root{display:flex}</style><div id="root"></div><script src="/main.js"></script>';
const folder = mkdtempSync(join(tmpdir(), 'sheet-'));
const server = createServer(async ({ url = '/' }, response) => {
  // Takes one plain file name from the start of the address and drops a query behind it. Other
  // addresses get the page itself, including `/?story=…`, from which the script can read its
  // story.
  const file = /^\/[\w-]+\.(js|ttf|woff2|png)/.exec(url)?.[0];
  if (!file) return response.setHeader('content-type', 'text/html').end(html);
  return response.end(await readFile(join(folder, file)));
});
/**
 * One browser for the whole run, set in `before`. Each try opens its own page in it.
 */
let browser;

before(async () => {
  await bundle(
    [
      'bottomSheets',
      'dialogs',
      'newerCards',
      'newerCharts',
      'newerControls',
      'newerLists',
      'newerShared',
      'ports',
      'tables',
    ],
    folder,
    // Each test opens a page, which loads the whole script.
    { minify: true },
  );
  // Port 0 lets the system choose a free port, which `tryOut` then asks the server for.
  await new Promise((listening) => server.listen(0, '127.0.0.1', listening));
  browser = await chromium.launch({ executablePath: process.env.CHROMIUM ?? '/usr/bin/chromium' });
});

after(async () => {
  // The browser is undefined if the bundling or the launch failed. The server and the folder still
  // have to go then.
  await browser?.close();
  server.close();
  rmSync(folder, { recursive: true, force: true });
});

/**
 * `inStory` just notes the name of a story and its work. The `describe` at the end turns these
 * pairs into tests, so it has to stand after the last of them.
 */
const tries = [];
const inStory = (story, work) => tries.push([story, work]);

/**
 * Opens a story in a fresh page, waits until its body is marked as ready, and hands the page to
 * the test. The window of 390 × 844 is the base of the coordinates in the tests.
 */
const tryOut = async (story, work) => {
  const page = await browser.newPage({ viewport: { width: 390, height: 844 } });
  // Long, because other tests may run at the same time, and each page first loads a large script.
  page.setDefaultTimeout(90_000);
  // Collects uncaught errors and error messages of the console. The listeners are added before the
  // page loads, so faults while it starts count too, and a test fails on them even if its own
  // checks pass.
  const faults = [];
  page.on('pageerror', (error) => faults.push(error.message));
  page.on('console', (message) => message.type() === 'error' && faults.push(message.text()));
  await page.goto(`http://127.0.0.1:${server.address().port}/?${new URLSearchParams({ story })}`);
  await page.waitForSelector('body[data-ready]');
  await work(page);
  assert.deepEqual(faults, []);
  await page.close();
};

/** The position and size of an element that no longer moves. */
const restingBox = async (locator) => {
  await locator.waitFor();
  let last = await locator.boundingBox();
  // Two measurements 120 ms apart have to agree in top edge and height. The horizontal position
  // isn't compared, so this doesn't wait for something that slides sideways. For an element that
  // doesn't come to rest, the timeout of the test is the limit.
  for (;;) {
    await locator.page().waitForTimeout(120);
    const next = await locator.boundingBox();
    if (next?.y === last?.y && next?.height === last?.height) return next;
    last = next;
  }
};

inStory('sheet as high as its content', async (page) => {
  const sheet = page.getByRole('dialog');
  const box = await restingBox(sheet);
  assert.equal(Math.round(box.y + box.height), 844, 'the content ends at the lower edge of the window');
  // The Tab key stays inside the sheet.
  for (const name of ['Cancel', 'Done', 'Save', 'Cancel']) {
    // The sheet has three stops, so the fourth press has to come back to "Cancel".
    await page.keyboard.press('Tab');
    assert.equal(await page.evaluate(() => document.activeElement?.textContent), name);
  }
  await page.keyboard.press('Escape');
  await sheet.waitFor({ state: 'detached' });
  const open = page.getByRole('button', { name: 'Open' });
  // Opens the sheet from the focused button by key, so that the check after closing can prove that
  // the focus returns to that button.
  await open.focus();
  await page.keyboard.press('Enter');
  await restingBox(sheet);
  // This point lies above the sheet, on the backdrop.
  await page.mouse.click(195, 200);
  await sheet.waitFor({ state: 'detached' });
  assert.equal(await page.evaluate(() => document.activeElement?.textContent), 'Open');
  await open.click();
  const { y } = await restingBox(sheet);
  // Grabs the sheet 12 pixels above its content and pulls it down by 162 pixels. The steps make
  // the browser send moves in between, as a real drag does.
  await page.mouse.move(195, y - 12);
  await page.mouse.down();
  await page.mouse.move(195, y + 150, { steps: 8 });
  await page.mouse.up();
  await sheet.waitFor({ state: 'detached' });
  // The second click of a double click hits the backdrop, which now covers the button. It must not close the sheet.
  await open.click();
  // This function runs again and again in the page. Until the sheet's top edge is above 800 of the
  // 844 pixels, each run clicks the backdrop. Without a dialog the comparison is with undefined,
  // which is false, so it goes on.
  await page.waitForFunction(() => {
    if (document.querySelector('[role=dialog]')?.getBoundingClientRect().top < 800) return true;
    document.querySelector('[aria-label=Close] > [tabindex="-1"]')?.click();
    return false;
  });
  await restingBox(sheet);
  await page.keyboard.press('Escape');
  await sheet.waitFor({ state: 'detached' });
  // Escape closes the sheet even while it is still opening.
  await open.click();
  // Waits just until the sheet is in the document, not until it rests, or Escape would come after
  // the opening.
  await sheet.waitFor({ state: 'attached' });
  await page.keyboard.press('Escape');
  await sheet.waitFor({ state: 'detached' });
  await open.click();
  await restingBox(sheet);
  // The sheet opens again even while it is still closing. Its backdrop still covers the button then, so the click goes to the
  // button directly.
  const first = await sheet.elementHandle();
  // A handle keeps pointing to this one element, while a locator would search the page again at
  // each use.
  const button = await open.elementHandle();
  await page.getByRole('button', { name: 'Cancel' }).click();
  await button.evaluate((element) => element.click());
  // The old element has to be gone and another dialog there, which proves that the sheet really
  // opened anew and that this isn't the closing one.
  await page.waitForFunction((old) => !old.isConnected && document.querySelector('[role=dialog]'), first);
  // On a page that is zoomed to 200 %, the title doesn't overlap the button beside it.
  await page.setViewportSize({ width: 195, height: 422 });
  await restingBox(sheet);
  const title = await page.getByRole('heading', { name: 'Password' }).boundingBox();
  const cancel = await page.getByRole('button', { name: 'Cancel' }).boundingBox();
  // Either the title ends above the button, or it begins to the right of it.
  assert.ok(title.y + title.height <= cancel.y || title.x >= cancel.x + cancel.width);
});

inStory('sheet that edits a name', async (page) => {
  const sheet = page.getByRole('dialog');
  await restingBox(sheet);
  const name = page.getByRole('textbox', { name: 'Name' });
  const save = page.getByRole('button', { name: 'Save' });
  // Save is disabled until the name differs from the stored one. An empty name can be pressed to
  // save, but gets a message instead.
  assert.ok(await save.isDisabled(), 'there is nothing to save yet');
  await name.fill('');
  await save.click();
  await page.getByText('A device needs a name').waitFor();
  await name.fill('refused');
  await save.click();
  // Saving this name ends without closing the sheet, so the test waits until nothing is busy and
  // then checks that the typed name is still there.
  await page.waitForFunction(() => !document.querySelector('[aria-busy=true]'));
  assert.equal(await name.inputValue(), 'refused');
  await page.getByRole('button', { name: 'Done' }).click();
  await sheet.waitFor({ state: 'detached' });
  await page.getByRole('button', { name: 'Open' }).click();
  // "Done" has dropped the refused name, so the sheet opens with the stored one.
  assert.equal(await name.inputValue(), 'Bar access point');
  await name.fill('Terrace');
  await save.click();
  await sheet.waitFor({ state: 'detached' });
  await page.getByRole('button', { name: 'Open' }).click();
  assert.equal(await name.inputValue(), 'Terrace');
  await name.fill('Counter');
  await restingBox(sheet);
  await page.mouse.click(195, 20);
  // The sheet should stay open here, so there is no change to wait for. The pause gives a wrong
  // closing the time to show.
  await page.waitForTimeout(600);
  assert.equal(await name.inputValue(), 'Counter', 'a press beside the sheet keeps what was typed');
  await page.getByRole('button', { name: 'Done' }).click();
  await sheet.waitFor({ state: 'detached' });
  await page.getByRole('button', { name: 'Open' }).click();
  await restingBox(sheet);
  // The same press as before, but now nothing has been typed, so it closes the sheet.
  await page.mouse.click(195, 20);
  await sheet.waitFor({ state: 'detached' });
});

inStory('sheet whose owner goes', async (page) => {
  const sheet = page.getByRole('dialog');
  await restingBox(sheet);
  await page.keyboard.press('Escape');
  await sheet.waitFor({ state: 'detached' });
  // Runs in the page as one piece, so that "Leave" is pressed right after the dialog appears,
  // without a trip between the test and the browser in which the opening could finish.
  await page.evaluate(async () => {
    // A click by script reaches the button even if the backdrop already covers it.
    const press = (name) =>
      [...document.querySelectorAll('button')].find(({ textContent }) => textContent === name).click();
    press('Help');
    while (!document.querySelector('[role=dialog]')) await new Promise(requestAnimationFrame);
    press('Leave');
  });
  // The sheet closes with the component that opened it, and the Escape key works for the next sheet.
  await sheet.waitFor({ state: 'detached' });
  await page.getByRole('button', { name: 'Open' }).click();
  await restingBox(sheet);
  await page.keyboard.press('Escape');
  await sheet.waitFor({ state: 'detached' });
});

inStory('sheet with a long list', async (page) => {
  const box = await restingBox(page.getByRole('dialog'));
  // The half pixel allows for fractions in the measured height.
  assert.ok(box.y > 40 && box.y + box.height <= 844.5, 'the list leaves the app behind in sight');
  await page.mouse.move(195, 500);
  await page.mouse.wheel(0, 20_000);
  await page.getByText('Client 200', { exact: true }).waitFor();
});

inStory('inline sheet', async (page) => {
  const text = page.getByText('It lives in the screen.');
  const { y } = await restingBox(text);
  // In a window of 844 pixels, the text has to stand between about 338 and 422.
  assert.ok(y > 844 * 0.4 && y < 844 * 0.5, 'it opens at the second height');
  await page.keyboard.press('Escape');
  await text.waitFor({ state: 'detached' });
});

inStory('badges and loaders', async (page) => {
  const badge = await page.getByTestId('BADGE').boundingBox();
  const bell = await page.getByTestId('BELL').boundingBox();
  // The distances from the centre of the badge to the right and to the upper edge of the bell.
  // Both are 0 if the badge sits exactly on that corner, and one pixel is allowed for rounding.
  const aside = badge.x + badge.width / 2 - (bell.x + bell.width);
  const below = badge.y + badge.height / 2 - bell.y;
  assert.ok(Math.abs(aside) <= 1 && Math.abs(below) <= 1, `centred on the corner: ${aside}, ${below}`);
});

inStory('sliders', async (page) => {
  const slider = page.getByTestId('LIMIT');
  const { x, y, width, height } = await slider.boundingBox();
  // Four pixels from the right end, which has to give 9 Mb/s. One arrow key then goes down by a
  // single step.
  await page.mouse.click(x + width - 4, y + height / 2);
  assert.equal(await slider.getAttribute('aria-valuetext'), '9 Mb/s');
  await page.keyboard.press('ArrowLeft');
  assert.equal(await slider.getAttribute('aria-valuetext'), '8 Mb/s');
  // A finger that scrolls the page from the slider must not change its value.
  const finger = await page.context().newCDPSession(page);
  // Sends real touches through the browser's debugging protocol, because mouse events wouldn't
  // start scrolling. `touchEnd` is sent with an empty list of points, as no finger is left.
  const touch = (type, ...touchPoints) => finger.send('Input.dispatchTouchEvent', { type, touchPoints });
  const place = { x: x + 4, y: y + height / 2 };
  await touch('touchStart', place);
  // The touch first moves the value to the left end. This has to happen before the finger moves,
  // or the later check for 8 Mb/s could pass without any change having been undone.
  await page.waitForFunction((text) => document.querySelector(`[aria-valuetext="${text}"]`), '0 Mb/s');
  // The finger moves straight up, 20 pixels at a time, so the browser takes it for scrolling. The
  // slider then has to return from 0 to 8 Mb/s.
  for (const way of [20, 40, 60]) await touch('touchMove', { ...place, y: place.y - way });
  await touch('touchEnd');
  await page.waitForFunction((text) => document.querySelector(`[aria-valuetext="${text}"]`), '8 Mb/s');
});

inStory('choices', async (page) => {
  const bridge = page.getByRole('radio', { name: 'Bridge mode' });
  // The first stop is in the group of radio buttons, and Space has to choose the option there.
  await page.keyboard.press('Tab');
  await page.keyboard.press('Space');
  assert.equal(await bridge.getAttribute('aria-checked'), 'true');
  // Without `exact`, a name that merely contains this word, in any case, would match too.
  const box = page.getByRole('checkbox', { name: 'Checked', exact: true });
  await box.focus();
  await page.keyboard.press('Space');
  assert.equal(await box.getAttribute('aria-checked'), 'false');
  await page.keyboard.press('Enter');
  assert.equal(await box.getAttribute('aria-checked'), 'true');
});

inStory('fields', async (page) => {
  const name = page.getByTestId('NAME');
  await name.click();
  await page.getByRole('button', { name: 'Reset' }).first().click();
  assert.equal(await name.inputValue(), '');
  await page.keyboard.type('Bar');
  assert.equal(await name.inputValue(), 'Bar', 'clearing leaves the focus in the field');
  const port = page.getByTestId('PORT');
  // Passes through the unfinished states of typing a number. The field has to keep the "1." with
  // its trailing point, or the 5 would make it "15".
  await port.fill('1x');
  await port.fill('1.');
  // Puts the cursor behind the point, so that the next key is added at the end.
  await port.press('End');
  await page.keyboard.type('5');
  assert.equal(await port.inputValue(), '1.5');
});

inStory('sections that open', async (page) => {
  const section = page.getByRole('button', { name: 'Is the light on?' }).first();
  await section.focus();
  await page.keyboard.press('Space');
  assert.equal(await section.getAttribute('aria-expanded'), 'true');
});

inStory('tabs', async (page) => {
  const insights = page.getByRole('tab', { name: 'Insights' });
  await insights.focus();
  await page.keyboard.press('Space');
  assert.equal(await insights.getAttribute('aria-selected'), 'true');
  const { x } = await restingBox(page.getByText('On the second page'));
  // The second page has come into the window, and isn't still beside it.
  assert.ok(x > 0 && x < 390);
  // From the tabs, the Tab key goes to the visible page and skips the one beside it.
  for (let stop = 0; stop < 3; stop += 1) await page.keyboard.press('Tab');
  assert.equal(await page.evaluate(() => document.activeElement?.textContent), 'On the second page');
  await page.mouse.move(195, 500);
  // Turns the wheel sideways by the width of the window, which is one page. The third tab, with
  // index 2, has to become the selected one.
  await page.mouse.wheel(390, 0);
  await page.waitForFunction(
    () => document.querySelectorAll('[role=tab]')[2]?.getAttribute('aria-selected') === 'true',
  );

  // Beside a menu, the tabs are narrower than the window. Another screen covers them for a while, on a machine so slow that the
  // component's own scrolling comes too late.
  const place = () => page.getByText('Third').evaluate((text) => Math.round(text.getBoundingClientRect().x));
  await page.evaluate(() => {
    document.body.style.paddingLeft = '80px';
  });
  // The tabs notice their new width a little later. The text has to stand at the padding of 80
  // pixels before the test goes on.
  while ((await place()) !== 80) await page.waitForTimeout(50);
  await page.evaluate(async () => {
    // From here on, the component's own calls of `scroll` do nothing, so the place has to be right
    // without them.
    Element.prototype.scroll = () => {};
    // Hides the whole body and shows it again, with half a second each time for the component to
    // react.
    for (const display of ['none', '']) {
      document.body.style.display = display;
      await new Promise((resolve) => setTimeout(resolve, 500));
    }
  });
  assert.equal(await page.getByRole('tab', { name: 'Settings' }).getAttribute('aria-selected'), 'true');
  assert.equal(await place(), 80);
});

inStory('dialog', async (page) => {
  const title = page.getByText('Delete this guest?');
  await page.getByRole('dialog').waitFor();
  await title.click();
  assert.ok(await title.isVisible(), 'a press inside leaves it open');
  await page.keyboard.press('Escape');
  await title.waitFor({ state: 'detached' });
  await page.getByRole('button', { name: 'Open' }).click();
  await title.waitFor();
  // A corner of the window, outside the dialog, so this press has to close it.
  await page.mouse.click(10, 10);
  await title.waitFor({ state: 'detached' });
});

inStory('long list', async (page) => {
  // Exact, because "Client 1" is also the beginning of "Client 10", and waiting for a locator with
  // several matches fails.
  await page.getByText('Client 1', { exact: true }).waitFor();
  const shownRows = page.getByRole('button', { name: /^Client/ });
  // Measures all rows in one call, so the boxes belong to the same moment. They are sorted because
  // the order in the document needn't be the order on the screen.
  const boxes = await shownRows.evaluateAll((all) =>
    all.map((row) => row.parentElement.getBoundingClientRect()).sort((a, b) => a.y - b.y),
  );
  const first = boxes.slice(0, 12);
  // `slice(1)` shifts the index by one, so `first[index]` is the row above `box`. Twelve rows give
  // eleven gaps.
  const gaps = first.slice(1).map((box, index) => box.y - first[index].bottom);
  assert.deepEqual(gaps, Array(11).fill(0), 'rows of a section touch each other');
  await page.mouse.move(195, 400);
  await page.mouse.wheel(0, 1_000_000);
  await page.getByText('Client 5000', { exact: true }).waitFor();
  // The list has at least 5000 entries, so a small count shows that rows out of sight are taken
  // out of the document.
  const rows = await page.getByText(/^Client \d+$/).count();
  assert.ok(rows < 100, `${rows} rows are drawn at a time`);
});

inStory('lines in a card', async (page) => {
  const chart = page.getByTestId('USAGE');
  await chart.getByText('Upload').waitFor();
  const { x, y, width, height } = await chart.boundingBox();
  // A chart that is 300 pixels wide has to be 240 high.
  assert.ok(Math.abs(height - width * 0.8) < 1, 'a large chart is nearly as high as a phone is wide');
  await page.mouse.move(x + width / 2, y + height / 2);
  // The name is in the legend and beside the pointer.
  await page.getByText('Download').nth(1).waitFor();
  // A point 40 pixels above the chart. The values beside the pointer have to disappear there.
  await page.mouse.move(x + width / 2, y - 40);
  await page.getByText('Download').nth(1).waitFor({ state: 'hidden' });
  // The keyboard reaches the legend and the values, too.
  const upload = chart.getByRole('checkbox', { name: 'Upload' });
  await upload.focus();
  await page.keyboard.press('Space');
  await chart.getByRole('checkbox', { name: 'Upload', checked: false }).waitFor();
  await page.keyboard.press('Tab');
  // The next stop after the legend is the chart's slider. Its focus alone has to show the values,
  // although the pointer is outside.
  await page.getByText('Download').nth(1).waitFor();
  const values = chart.getByRole('slider');
  // The text has to end with the download, because the upload has just been hidden.
  assert.match(await values.getAttribute('aria-valuetext'), /Download 61 MB$/);
  await page.keyboard.press('Home');
  assert.match(await values.getAttribute('aria-valuetext'), /Download 141 MB$/);
  await page.keyboard.press('Tab');
  await page.getByText('Download').nth(1).waitFor({ state: 'hidden' });
  // Sends a turn of the wheel to the middle of the drawing. `dispatchEvent` returns false if a
  // listener has called `preventDefault`, so true means that the page may scroll.
  const isForPage = (keys) =>
    chart.locator('svg').evaluate((drawing, wheel) => drawing.dispatchEvent(new WheelEvent('wheel', wheel)), {
      ...{ bubbles: true, cancelable: true, deltaY: 100 },
      ...{ clientX: x + width / 2, clientY: y + height / 2 },
      ...keys,
    });
  assert.ok(await isForPage({}), 'the wheel scrolls the page');
  // Browsers report a pinch on a touch pad as a wheel event with the Ctrl key.
  assert.ok(!(await isForPage({ ctrlKey: true })), 'a pinch on a touch pad zooms the chart');
  await page.setViewportSize({ width: 800, height: 844 });
  await page.waitForFunction(() => {
    // A chart that changes its width is drawn again, and is missing for a moment.
    const [frame, drawing] = ['', ' svg'].map((part) =>
      document.querySelector(`[data-testid=USAGE]${part}`)?.getBoundingClientRect(),
    );
    // In a wide window the height is half of the width, instead of the 0.8 on a phone. The
    // optional access covers the moment without a drawing.
    return frame.width > 600 && drawing?.width === frame.width && drawing.height === frame.width * 0.5;
  });
  // The hidden line stays hidden.
  await chart.getByRole('checkbox', { name: 'Upload', checked: false }).waitFor();
});

inStory('rings and bars', async (page) => {
  const bar = page.getByTestId('SHARES');
  const { width } = await bar.boundingBox();
  const pieces = await bar
    .locator('g rect')
    .evaluateAll((all) => all.map((piece) => piece.width.baseVal.value));
  // The first piece is as wide as the bar, and the others follow their shares: 300 pixels give 138
  // and 15. The last piece still gets one pixel, so that a tiny share stays visible.
  assert.deepEqual(pieces, [width, Math.round(width * 0.46), Math.round(width * 0.05), 1]);
});

inStory('short picker', async (page) => {
  const sheet = page.getByRole('dialog');
  await restingBox(sheet);
  await page.getByTestId('PICKER_OPTION_Every week').click();
  await sheet.waitFor({ state: 'detached' });
  // The button shows the value behind the choice: a week has 7 × 24 = 168 hours.
  await page.getByRole('button', { name: 'Every 168 hours' }).waitFor();
});

inStory('form in a sheet', async (page) => {
  const sheets = page.getByRole('dialog');
  const name = page.getByTestId('NAME');
  await restingBox(sheets);
  await name.fill('Bar');
  await page.getByText('Ask again').click();
  // The picker opens as a second dialog over the form, so `nth(1)` is the upper one. While both
  // are open, `sheets` alone would match two elements.
  await restingBox(sheets.nth(1));
  await page.getByTestId('PICKER_OPTION_Every week').click();
  await sheets.nth(1).waitFor({ state: 'detached' });
  await page.getByTestId('HOURS').getByText('Every week').waitFor();
  assert.equal(await name.inputValue(), 'Bar', 'the sheet below keeps what was typed');
  // With the picker gone, Escape in the field has to close the form itself, and the chosen hours
  // have to reach the button behind it.
  await name.press('Escape');
  await sheets.waitFor({ state: 'detached' });
  await page.getByRole('button', { name: 'Every 168 hours' }).waitFor();
});

inStory('picker with filters', async (page) => {
  await restingBox(page.getByRole('dialog'));
  // A row and its checkbox are one stop of the Tab key.
  await page.getByRole('checkbox', { name: 'Application 1', exact: true }).focus();
  await page.keyboard.press('Tab');
  assert.equal(await page.evaluate(() => document.activeElement?.ariaLabel), 'Application 2');
  // Narrows the list to one tag first. The search below has to work together with this filter.
  await page.getByTestId('APPLICATIONS.Mail').click();
  await page.getByTestId('APPLICATIONS.Mail.SELECTED').waitFor();
  await page.mouse.move(195, 500);
  await page.mouse.wheel(0, 600);
  const search = page.getByTestId('APPLICATIONS_SEARCH');
  await search.click();
  await page.keyboard.type('application 7');
  assert.equal(await search.inputValue(), 'application 7', 'quick typing loses no letter');
  // Waits until the list has applied the search, because the rows move up then.
  await page.getByText('Application 3', { exact: true }).waitFor({ state: 'detached' });
  // The wanted state is part of the locator, so waiting for it means waiting until the checkbox
  // has changed.
  const box = (checked) => page.getByRole('checkbox', { name: 'Application 7', exact: true, checked });
  await box(false).click();
  await box(true).waitFor();
  // A click on the row toggles its checkbox.
  await page.getByText('Application 7', { exact: true }).click();
  await box(false).waitFor();
  assert.equal(
    await page.getByText(/^Application \d+$/).count(),
    4,
    'the others of the tag are out of sight',
  );
});

inStory('filter sheet', async (page) => {
  const sheet = page.getByRole('dialog');
  // Looks for a checkbox by its name and, if given, its state. `tag('Online', true)` waits until
  // the filter is on.
  const tag = (name, checked) => page.getByRole('checkbox', { name, checked });
  await restingBox(sheet);
  await tag('offline').click();
  await page.getByRole('button', { name: 'Cancel' }).click();
  await sheet.waitFor({ state: 'detached' });
  // The button is named after the applied filter as JSON. Finding it under this name proves that
  // the cancelled choice didn't get through.
  await page.getByRole('button', { name: '{"status":["online"]}' }).click();
  await restingBox(sheet);
  // The cancelled choice isn't kept.
  await tag('offline', false).waitFor();
  await tag('Online').click();
  await page.getByRole('button', { name: 'Reset' }).click();
  // Reset has to switch "Online" on again, not clear every filter.
  await tag('Online', true).waitFor();
  await tag('Switches').click();
  await page.getByRole('button', { name: 'Show Results' }).click();
  await sheet.waitFor({ state: 'detached' });
  await page.getByRole('button', { name: '{"status":["online"],"products":["switch"]}' }).waitFor();
});

inStory('drawer selector', async (page) => {
  const selector = page.getByTestId('NETWORK_SELECTOR');
  // The search has to ignore case, for letters with accents too: the entry is written "Café 60".
  await selector.getByRole('searchbox').fill('CAFÉ 60');
  await page.getByTestId('NETWORK_SELECTOR.ITEM.N59').click();
  await selector.getByText('ALL (60)').waitFor();
  // The choice shows on top, and the list stays open.
  await selector.getByText('Café 60').nth(1).waitFor();
});

inStory('photo', async (page) => {
  const sheet = page.getByRole('dialog');
  const choose = async (files) => {
    await page.getByTestId('PHOTO.PRESSABLE').click();
    await restingBox(sheet);
    // The wait has to begin before the click, or the file chooser could open unnoticed.
    const [chooser] = await Promise.all([
      page.waitForEvent('filechooser'),
      page.getByRole('button', { name: 'Library' }).click(),
    ]);
    await chooser.setFiles(files);
    await sheet.waitFor({ state: 'detached' });
  };
  // An empty list stands for leaving the chooser without a file. The sheet closes, and the field
  // still offers the upload.
  await choose([]);
  await page.getByText('Upload Photo', { exact: true }).waitFor();
  const dot = Buffer.from('R0lGODlhAQABAIAAAAAAAP///yH5BAEAAAAALAAAAAABAAEAAAIBRAA7', 'base64');
  await choose([{ name: 'shelf.gif', mimeType: 'image/gif', buffer: dot }]);
  const image = page.getByTestId('PHOTO').locator('img');
  // The picture is shown from a data address, which has to begin with the type and the first
  // characters of the file given above.
  assert.match(await image.getAttribute('src'), /^data:image\/gif;base64,R0lGOD/);
});

inStory('front panels', async (page) => {
  const port = (number) => page.getByTestId('PANEL').getByRole('button', { name: number, exact: true });
  const left = async () => (await port('20').boundingBox()).x;
  // The left edge of port 20 has to be at a quarter of the window, 97.5 pixels, give or take one.
  assert.ok(Math.abs((await left()) - 390 / 4) <= 1, 'the selected port is in sight from the start');
  await port('17').click();
  await page.getByRole('button', { name: '17', exact: true, pressed: true }).waitFor();
  // Choosing another port that is in sight must not scroll the strip, so port 20 stays at the same
  // place.
  assert.ok(Math.abs((await left()) - 390 / 4) <= 1, 'the strip stays where it is');
});

inStory('picker', async (page) => {
  // The picker opens with the choice in the middle of its list.
  await page.waitForFunction(() => {
    const choice = document.querySelector('[role=radio][aria-checked=true]');
    // The choice and the frame of its list, two elements above the group of radio buttons. Their
    // middles have to agree to less than 2 pixels.
    const boxes = [choice, choice?.closest('[role=radiogroup]').parentElement.parentElement];
    const [middle, wanted] = boxes.map((element) => {
      const box = element?.getBoundingClientRect();
      return box && box.y + box.height / 2;
    });
    // While the choice isn't there yet, this is a calculation with undefined, which gives NaN and
    // so false, and the wait goes on.
    return Math.abs(middle - wanted) < 2;
  });
  const next = page.getByRole('radio', { name: 'Country 21' });
  const { y } = await next.boundingBox();
  await next.click();
  await page.getByRole('radio', { name: 'Country 21', checked: true }).waitFor();
  assert.equal((await next.boundingBox()).y, y, 'a choice leaves the list where it is');
});

inStory('long texts', async (page) => {
  await page.setViewportSize({ width: 320, height: 844 });
  // Returns the texts that reach beyond the right edge of the narrow window or are higher than 250
  // pixels, as a word squeezed into a thin column would be.
  const textsOut = () =>
    [...document.querySelectorAll('#root [dir=auto]')]
      .filter((text) => text.getBoundingClientRect().right > 320 || text.clientHeight > 250)
      .map((text) => text.textContent);
  // The page follows the width of its window a moment later.
  await page.waitForFunction(() => document.querySelector('#root > div').clientWidth === 320);
  // Compares the list itself and not its length, so a failure names the texts.
  assert.deepEqual(await page.evaluate(textsOut), []);
});

inStory('modal over a modal', async (page) => {
  // The modal has the focus once it has faded in.
  await page.locator('[aria-label=Close]:focus').waitFor();
  await page.getByRole('button', { name: 'Rename' }).click();
  await page.getByRole('dialog').getByText('New name').waitFor();
  // Types without clicking the field first, which works only if the upper modal has taken the
  // focus from the lower one.
  await page.keyboard.type('Bar');
  assert.equal(await page.getByTestId('INPUT_MODAL.INPUT').inputValue(), 'Bar');
  await page.keyboard.press('Escape');
  await page.getByText('New name').waitFor({ state: 'detached' });
  // Escape has closed just the upper modal, and the lower one with its button is still there.
  assert.ok(await page.getByRole('button', { name: 'Rename' }).isVisible());
});

// Up to three stories run at a time, each in its own page of the shared browser.
describe('components in the browser', { concurrency: 3 }, () => {
  for (const [story, work] of tries)
    test(story, { timeout: 400_000 }, () =>
      tryOut(story, work).catch((error) => {
        // A story that fails gets one more try in a new page, and the result of that one counts.
        // The log keeps the first failure visible. Both tries share the 400 seconds of the test.
        console.log(`second try: ${story} (${error.message.split('\n')[0]})`);
        return tryOut(story, work);
      }),
    );
});
