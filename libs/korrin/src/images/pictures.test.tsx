// @vitest-environment jsdom
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { cleanup, render } from '@testing-library/react';
import type { ReactElement } from 'react';
import { Provider } from 'react-redux';
import { createStore } from 'redux';
import { afterEach, beforeAll, describe, expect, it, vi } from 'vitest';
import { DeviceIllustration, DeviceIllustrationSVGsByModel } from './DeviceIllustration';
import { selection } from './fonts/selection';
import Gradient from './glyphs/Gradient';
import { fetchPublishedFonts, iconLibraryForIconName } from './iconFonts';
import { iconTable } from './iconTable';

// A glyph is only drawn when its font has loaded. No font loads in this test, so pretend that all of them have.
vi.mock('@korrin/platform/iconFont', () => ({
  isFontThere: () => true,
  // Runs the fetch at once, with no waiting for a font.
  untilFetched: (fetchIt: () => unknown) => fetchIt(),
}));

/**
 * The reducer ignores every action, so all pictures are drawn with the same light theme.
 */
const store = createStore(() => ({ preferences: { lastThemeSet: 'light' } }));
const draw = (element: ReactElement) => render(<Provider store={store}>{element}</Provider>).container;

// Vitest waits for a promise that a hook returns, so the tests start after the fetch has settled.
beforeAll(fetchPublishedFonts);
// Pictures left in the shared document would be found by later tests that search it by id.
afterEach(cleanup);

/** The app's own glyphs, and those of published fonts that screens ask for. */
const glyphNames = [
  ...selection.icons.map(({ properties }) => properties.name),
  ...['add', 'apple', 'arrow-up', 'attach', 'bolt', 'calendar-clock', 'caret-down', 'chevron-back'],
  ...['chevron-down', 'chevron-forward', 'chevron-left', 'chevron-right', 'chevron-up', 'close'],
  ...['done', 'drag-indicator', 'exclamation-circle', 'exclamation-triangle', 'expand-less'],
  ...['expand-more', 'eye', 'eye-slash', 'face', 'file-search', 'fingerprint', 'flashlight'],
  ...['flashlight-off', 'gauge', 'google', 'grid-outline', 'hammer', 'help', 'ios-menu', 'linux'],
  ...['lock', 'mail', 'md-arrow-down', 'md-arrow-forward', 'mobile', 'people', 'phone', 'radio-tower'],
  ...['refresh', 'remove-circle', 'schedule', 'search', 'server-network', 'share', 'sitemap'],
  ...['slow-motion-video', 'vpn', 'vpn-lock', 'warning', 'windows'],
];

/** Models that share one picture. */
const twins: Record<string, string> = { QW17: 'QW15', QW67: 'QW65', QZ55: 'QZ25' };
/**
 * Puts the twin's model in place of the one that a name starts with and keeps the rest: a name
 * starting with QW17 becomes the same name starting with QW15. Other names come back unchanged.
 */
const shelfName = (name: string) => name.replace(/^(QW17|QW67|QZ55)/, (model) => twins[model]);

/**
 * Returns the markup without ids and test ids, so that pictures which differ only in those
 * attributes count as equal. The string is read before `cleanup` empties the container.
 */
const markupOf = (name: string) => {
  const { innerHTML } = draw(<TavrinIcon name={name} color="#123456" size={24} />);
  cleanup();
  return innerHTML.replaceAll(/ (id|data-testid)="[^"]*"/g, '');
};

describe('pictures by name', () => {
  const names = [...Object.keys(iconTable), ...glyphNames];

  it('draws something for every name', () => {
    // Ink is either an SVG shape or a character right before a closing div, which is how a glyph
    // from a font ends up in the markup.
    const hasInk = (markup: string) => /<(path|rect|circle)\b/.test(markup) || /[^\s<>]<\/div>/.test(markup);
    expect(names.filter((name) => !hasInk(markupOf(name)))).toEqual([]);
  });

  it('draws something else for each, save for twins', () => {
    const drawn = new Map<string, string>();
    // A name is a double if an earlier name gave the same markup and isn't its twin. A name that
    // occurs twice in the list passes, since `first` is then the name itself. Twins only pass if
    // the model they borrow from comes first: QW15 before QW17 is fine, the reverse would be
    // reported.
    const doubles = names.filter((name) => {
      const markup = markupOf(name);
      const first = drawn.get(markup);
      // Keeps the first name for a markup, so that all later ones are compared with the same name.
      drawn.set(markup, first ?? name);
      return first !== undefined && first !== shelfName(name);
    });
    expect(doubles).toEqual([]);
  });

  // The second name differs from the known `check-thick` only in its capital, so this also fixes
  // that names are case-sensitive.
  it('draws nothing for a name that nobody knows', () => {
    expect(markupOf('no-such-icon')).toBe('');
    expect(markupOf('Check-thick')).toBe('');
  });

  // Several fonts may hold the same name, so these rows fix which one wins. A change in the order
  // of the fonts would change the glyph that a screen shows.
  it.each([
    ['android', 'IcoMoon'],
    ['check-thick', 'IcoMoon'],
    ['chevron-right', 'MaterialIcon'],
    ['chevron-down', 'FontAwesomeIcon'],
    ['md-arrow-forward', 'IonIcon'],
    ['server-network', 'MaterialCommunityIcon'],
    ['', null],
  ])('takes the glyph "%s" from the first font that holds it: %s', (name, library) => {
    expect(iconLibraryForIconName(name)).toBe(library);
  });
});

// Models may borrow a picture, as QW17 does from QW15, yet the box follows from the model asked
// for. At the large size an upright QW67 gets 120 by 120 where others get 120 by 80. A model
// without a picture, or one written in lower case, gets the placeholder in a box of the usual
// size.
it.each([
  ['QW17', 'large', 'QW15_PERSPECTIVE', [120, 80]],
  ['QW67', 'large', 'QW65_PERSPECTIVE', [120, 120]],
  ['QH115-24P', 'medium', 'QH115-24_PERSPECTIVE', [68, 68]],
  ['QH115-8', 'large', 'UNKNOWN_MODEL_ICON', [120, 80]],
  ['qw15', 'small', 'UNKNOWN_MODEL_ICON', [46, 46]],
] as const)('shows a %s of the %s size as %s', (model, size, testID, [width, height]) => {
  const container = draw(<DeviceIllustration model={model} size={size} />);
  expect(container.querySelector(`[data-testid="${testID}"]`)).not.toBeNull();
  // The first div in the container is taken as the picture's box, and its inline style holds the
  // lengths as text with a unit.
  const { style } = container.querySelector<HTMLElement>('div') ?? container;
  expect([style.width, style.height]).toEqual([`${width}px`, `${height}px`]);
});

it('puts the logo on every device, and the ports of the small switch over all', () => {
  for (const pictures of Object.values(DeviceIllustrationSVGsByModel)) {
    for (const picture of [pictures?.perspective, pictures?.profile]) {
      // A missing picture has to fail here, as there would be nothing to count the logo's paths
      // in.
      if (!picture) throw new Error('A picture is missing');
      expect(draw(picture).querySelectorAll('[id$="-logo"] path')).toHaveLength(14);
      // Each picture is removed before the next is drawn, so they don't pile up in the document
      // within this one test.
      cleanup();
    }
  }
  draw(<DeviceIllustration model="QH115-8P" size="large" />);
  const ports = document.getElementById('qh115-8p-perspective-ports');
  expect(ports?.tagName).toBe('polygon');
  // SVG paints in document order, so an element without a next sibling lies over all its siblings.
  expect(ports?.nextElementSibling).toBeNull();
});

it('gives every gradient a name of its own, for as long as it is shown', () => {
  // Both gradients have the same props and stand in one document, where a shared id would make
  // both fills point to the first gradient.
  const both = (color: string) => (
    <Provider store={store}>
      <Gradient path="M0 0h9v9z" size={24} hasGradient color={color} />
      <Gradient path="M0 0h9v9z" size={24} hasGradient color={color} />
    </Provider>
  );
  const { container, rerender } = render(both('red'));
  const ids = () => [...container.querySelectorAll('linearGradient')].map(({ id }) => id);
  const before = ids();
  // The new colour forces another render of the same components. The ids must survive it, and the
  // fill must still refer to the first of them.
  rerender(both('blue'));
  expect(new Set(before).size).toBe(2);
  expect(ids()).toEqual(before);
  expect(container.querySelector('g')?.getAttribute('fill')).toBe(`url(#${before[0]})`);
});
