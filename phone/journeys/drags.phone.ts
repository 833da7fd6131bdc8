/*
 * Drags a card on the home screen and compares the order of the titles before and after.
 */
import { expect, test } from 'vitest';
import { onBothPhones } from '../person';

onBothPhones((phones) => {
  test('a card of the home screen is dragged to another place', async () => {
    const ada = await phones.pickUp();
    await ada.signIn('ada@fernhill.example');
    await ada.see('Security Measures');
    await ada.see('Quick actions');
    // Other texts are left out, so a change elsewhere on the screen doesn't look like a new order.
    const order = () =>
      ada.phone.texts().filter((text) => ['Security Measures', 'Quick actions', 'Devices'].includes(text));
    const before = order();
    const [handle] = ada.phone.all().filter(({ props }) => props.testID === 'DRAG_HANDLE');
    // The simulated phone has no layout, so every card is as high as the screen.
    await ada.phone.drag(handle, 1200);
    await ada.until('another order', () => order()[0] !== before[0]);
    // Sorted, both lists must be equal: a drag may move a card, but not lose or double one.
    expect(order().toSorted()).toEqual(before.toSorted());
  });
});
