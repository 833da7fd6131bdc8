// @vitest-environment jsdom
import { expect, it } from 'vitest';
import { ignoreStrayDoubleClicks } from './page.web.ts';

ignoreStrayDoubleClicks();

// Each press: the name of the button, its place in pixels, the browser's count of clicks in a row and, for a finger, "touch".
it.each([
  ['finds another button', ['Reboot 0 1', 'Confirm 0 2', 'Confirm 0 1'], ['Reboot', 'Confirm']],
  ['finds the arrow of the next page', ['Next 0 1', 'Next 0 2'], ['Next', 'Next']],
  ['comes after a miss', ['Next 0 1', ' 0 2', 'Next 0 3'], ['Next', 'Next']],
  ['goes to a neighbour', ['1 0 1', '2 48 2'], ['1', '2']],
  // Browsers on phones don't count taps.
  ['is made with a finger', ['Reboot 0 1 touch', 'Confirm 0 1 touch'], ['Reboot']],
  ['is made by keyboard', ['Stop 0 1', 'Restart 0 0'], ['Stop', 'Restart']],
])('a quick second press that %s', (_, presses, heard) => {
  const names: string[] = [];
  for (const press of presses) {
    const [name, clientX, detail, pointerType] = press.split(' ');
    const found = document.createElement(name ? 'button' : 'div');
    found.textContent = name;
    found.onclick = () => names.push(name);
    document.body.replaceChildren(found);
    found.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true, pointerType }));
    found.dispatchEvent(new MouseEvent('click', { bubbles: true, clientX: +clientX, detail: +detail }));
  }
  expect(names).toEqual(heard);
});
