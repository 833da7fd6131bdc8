// Draws the PNG pictures that the app ships (tab bar, logos, app icons) from vector drawings:
// node scripts/pictures.mjs
import { mkdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { chromium } from 'playwright-core';
import { needBrowser, root } from './tools.mjs';

const assets = join(root, 'app/assets');
// Being recursive, this call also makes `app/assets` if need be and accepts folders that exist, so
// the script can run again over its earlier pictures.
mkdirSync(join(assets, 'tabBar'), { recursive: true });

/** Returns the vector path of a pictogram in one of its weights. */
const pictogram = (name, weight) => {
  const source = readFileSync(join(root, `node_modules/phosphor-react-native/src/defs/${name}.tsx`), 'utf8');
  // Finds the quoted weight and takes the first `d` attribute after it, so a pictogram made of
  // several paths would lose all but one. A weight that isn't in the source gives null, and the
  // script ends here before the browser starts.
  return new RegExp(`'${weight}',[\\s\\S]*?d="([^"]+)"`).exec(source)[1];
};

const icon = (name, weight, color) =>
  `<svg viewBox="0 0 256 256"><path fill="${color}" d="${pictogram(name, weight)}"/></svg>`;

/** The logo: a roof for the site, over three waves for its Wi-Fi. */
const mark = (color, wave) => `
  <path d="M14 47 50 17l36 30" fill="none" stroke="${color}" stroke-width="9" stroke-linecap="round" stroke-linejoin="round"/>
  <path d="M27 60a33 33 0 0 1 46 0M38 71a17 17 0 0 1 24 0" fill="none" stroke="${wave}" stroke-width="8" stroke-linecap="round"/>
  <circle cx="50" cy="83" r="5.5" fill="${wave}"/>`;

const logo = (color, wave) => `<svg viewBox="0 0 100 100">${mark(color, wave)}</svg>`;
/** The logo with the product's name beside it. */
const wordmark = (name, color, wave) => `<svg viewBox="0 0 284 100">${mark(color, wave)}
  <text x="112" y="68" fill="${color}" font-family="Nunito" font-weight="700" font-size="46">${name}</text></svg>`;

/**
 * The mark shrinks to 62 of the 100 units and moves to 19 from the left and 18 from the top, which
 * leaves margins of 19 at both sides, 18 above and 20 below.
 */
const appIcon = (from, to) => `<svg viewBox="0 0 100 100"><defs><linearGradient id="g" x2="1" y2="1">
  <stop stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient></defs>
  <rect width="100" height="100" fill="url(#g)"/><g transform="translate(19 18) scale(.62)">${mark('#fff', '#fff')}</g></svg>`;

const PURPLE = '#6665F6';
const GREEN = '#0F6B3C';
const GREY = '#8A8F98';
/**
 * The keys become part of the file names, the values choose the pictograms.
 */
const tabs = {
  Home: 'House',
  Network: 'WifiHigh',
  Health: 'Heartbeat',
  Hardware: 'HardDrives',
  Settings: 'GearSix',
};

/**
 * Each entry has the path below `app/assets` without its ending, the size in pixels (one number
 * for a square) and the drawing. The wordmarks' 375 by 132 keeps the shape of their 284 by 100
 * units: both sides grow about 1.32 times.
 */
const pictures = [
  ...Object.entries(tabs).flatMap(([name, glyph]) => [
    [`tabBar/${name}-default-M`, 90, icon(glyph, 'regular', GREY)],
    [`tabBar/${name}-selected-M`, 90, icon(glyph, 'fill', PURPLE)],
    [`tabBar/${name}-default-M_web`, 90, icon(glyph, 'regular', GREY)],
    [`tabBar/${name}-selected-M_web`, 90, icon(glyph, 'fill', PURPLE)],
  ]),
  ['tabBar/account-M-web', 90, icon('UserCircle', 'regular', GREY)],
  ['logo-beta-large', 180, logo(PURPLE, '#1FB6A6')],
  ['logo-beta-large-white', 180, logo('#fff', '#fff')],
  ['logo-large', [375, 132], wordmark('Lumo', PURPLE, '#1FB6A6')],
  ['logo-medium-white', [375, 132], wordmark('Lumo', '#fff', '#fff')],
  ['enterprise-logo-beta-large', 180, logo(GREEN, GREEN)],
  ['enterprise-logo-large', [375, 132], wordmark('Tavrin', GREEN, GREEN)],
  ['enterprise-logo-medium-white', [375, 132], wordmark('Tavrin', '#fff', '#fff')],
  // White on a transparent ground: it lies on the colour of the start page, and Android draws it beside notifications.
  ['mark', 512, logo('#fff', '#fff')],
  ['tavrin-lumo', 1024, appIcon('#7C7BFF', '#4F46E5')],
  ['tavrin-enterprise', 1024, appIcon('#12805C', '#064E3B')],
];

const browser = await chromium.launch({ executablePath: needBrowser() });
const page = await browser.newPage();
/**
 * The font travels inside the page as base64, so the page needs neither a file nor the network for
 * it.
 */
const font = readFileSync(
  join(root, 'node_modules/@expo-google-fonts/nunito/700Bold/Nunito_700Bold.ttf'),
  'base64',
);
for (const [name, size, svg] of pictures) {
  const [width, height] = Array.isArray(size) ? size : [size, size];
  // The screenshot covers just the viewport, so this sets the size of the picture.
  await page.setViewportSize({ width, height });
  await page.setContent(`<style>
    @font-face{font-family:Nunito;src:url(data:font/ttf;base64,${font})}
    body{margin:0}svg{display:block;width:${width}px;height:${height}px}</style>${svg}`);
  // Without this wait, a wordmark could be drawn in a substitute font. Pictures without text
  // request no font and go on at once.
  await page.evaluate(() => document.fonts.ready);
  // Leaves out the browser's white page, which would otherwise fill the transparent parts.
  await page.screenshot({ path: join(assets, `${name}.png`), omitBackground: true });
}
await browser.close();
console.log(`${pictures.length} pictures drawn.`);
