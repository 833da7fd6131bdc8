/*
 * Builds a complete HTML page from a network's name, its password, a message and pictures.
 * `generatePdfHTML` takes a `WifiSheet`, settles on a known font weight, has `styleOf` write the
 * CSS for it and encodes the texts on their way into the markup. Pictures pass through helpers
 * that return an empty string for missing content, so the page then simply lacks them. No state is
 * kept between calls.
 */
import { I18n } from '@korrin/i18n/translator';
import { isWeb } from '@korrin/platform/build';
import { encode } from 'html-entities';
import { sheetLogo } from './sheetLogo';

/**
 * Serves as the source of the type, as the choices in their order, and as the list that a saved
 * weight is checked against when the page is made.
 */
export const FONT_WEIGHTS = ['lighter', 'normal', 'bold'] as const;
export type FontWeight = (typeof FONT_WEIGHTS)[number];

/**
 * The labels are translated once, when the module loads. The key comes from the value, `bold`
 * giving `SSID_SHARE_PDF.FONT_WEIGHT.OPTIONS.BOLD`, so a new weight needs a text under its own
 * key.
 */
export const fontWeightOptions = FONT_WEIGHTS.map((value) => ({
  value,
  label: I18n.t(`SSID_SHARE_PDF.FONT_WEIGHT.OPTIONS.${value.toUpperCase()}`),
}));

export const sheetName = (): string => I18n.t('SSID_SHARE_PDF.PDF_NAME');

export interface WifiSheet {
  organizationName?: string;
  ssidName: string;
  /**
   * If it is missing or empty, the page has no password line at all.
   */
  ssidPassword?: string;
  /** The QR code as `WiFiQRCode` draws it: SVG text in a browser, a PNG in base64 on a phone. */
  qrCode?: string;
  /**
   * An empty string stands for no message: the heading is left out and the code is drawn larger.
   */
  customMessage: string;
  fontWeight: FontWeight;
  base64Logo?: string;
}

/** The logo and the QR code are only ever embedded as pictures, so that no script in them can run. */
const base64Picture = (content = ''): string =>
  /^[\w+/=\s]+$/.test(content) ? `<img alt="" src="data:image/png;base64,${content}">` : '';
/**
 * In a browser the SVG is percent-encoded, so `<` becomes `%3C` and `"` becomes `%22`, and nothing
 * in it can end the `src` attribute. Elsewhere the content has to pass the base64 check.
 */
const codePicture = (code = ''): string => {
  if (!isWeb()) return base64Picture(code);
  return code && `<img alt="" src="data:image/svg+xml,${encodeURIComponent(code)}">`;
};

/**
 * Both arguments shape the CSS: with a message the code is 175 pixels wide with a top margin of
 * 1em, without one 250 pixels and 3em. `weight` is inserted as it is, so callers must pass a
 * checked value.
 */
const styleOf = (weight: FontWeight, hasMessage: boolean): string => `
  @page { margin: 0; }
  * { box-sizing: border-box; }
  html { height: 100%; max-height: 100%; overflow-wrap: anywhere; }
  body {
    height: 100%; margin: 0; display: flex; flex-direction: column; align-items: center;
    background: #eee; color: #555; font: 14px/1.4em georgia, palatino, serif;
  }
  h1, h2, h3, h4, p, a { font-family: ZiriveDuza, helvetica, "helvetica neue", verdana, tahoma, sans-serif; }
  h1 { margin-bottom: 0; color: #555; font-size: 42px; font-weight: ${weight}; line-height: 50px; }
  h2 { font-size: 22px; font-weight: ${weight}; line-height: 1.3em; }
  h3 { display: inline-block; width: 100%; font-size: 16px; font-weight: ${weight}; line-height: 1.4em; }
  h4 { margin: 0; color: #888; font-size: 9px; font-weight: 400; letter-spacing: 1px; }
  p { color: #555; }
  .sheet {
    flex: 1 0 auto; display: flex; flex-direction: column; width: 100%; min-width: 300px;
    ${isWeb() ? '' : 'max-width: 900px;'} background: white; text-align: center;
  }
  header {
    display: flex; align-items: center; justify-content: center; min-height: 25vh; margin-bottom: 2em;
    padding: 2em 0; border-bottom: 1px solid #ddd;
  }
  header img { max-width: 250px; max-height: 250px; }
  main { flex: 1 0 auto; padding: 0 2em; }
  .message { display: flex; align-items: center; justify-content: center; width: 100%; }
  .code { margin: ${hasMessage ? 1 : 3}em 0 3em; }
  .code img { width: ${hasMessage ? 175 : 250}px; height: auto; }
  footer {
    display: flex; flex-direction: column; align-items: center; width: 100%; min-height: 5vh; padding: 2em 0;
    border-top: 1px solid #ddd; background: white;
  }
  footer img { width: 100px; }`;

/** Returns the page that a business prints for its guests. What users have typed is escaped, so it can't add HTML. */
export const generatePdfHTML = (sheet: WifiSheet): string => {
  const { organizationName = '', ssidName, ssidPassword, qrCode, customMessage, base64Logo } = sheet;
  // The type doesn't protect against what was saved earlier, so the value is looked up in the
  // list, and an unknown one becomes `normal`.
  const weight = FONT_WEIGHTS.find((known) => known === sheet.fontWeight) ?? 'normal';
  return `<!doctype html>
<html>
<head>
<meta charset="utf-8">
<title>${encode(sheetName())}</title>
<style>${styleOf(weight, customMessage !== '')}</style>
</head>
<body>
<div class="sheet">
<header>${base64Picture(base64Logo)}</header>
<main>
<h1>Welcome to ${encode(organizationName)}</h1>
<div class="message">${customMessage && `<h3>${encode(customMessage)}</h3>`}</div>
<div class="code">${codePicture(qrCode)}</div>
<p></p>
<h2>WiFi Name: ${encode(ssidName)}</h2>
${ssidPassword ? `<h2>Password: ${encode(ssidPassword)}</h2>` : ''}
</main>
</div>
<footer><h4>POWERED BY</h4>${base64Picture(sheetLogo)}</footer>
</body>
</html>`;
};
