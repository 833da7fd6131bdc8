/*
 * Goes through the sheet's stories one by one and collects those that draw next to nothing, so
 * that a single run names them all.
 */
import { expect, test } from 'vitest';
import { onBothPhones } from '../person';
import type { SheetControl } from '../Sheet';

onBothPhones((phones) => {
  test('every component can be drawn', async () => {
    const ada = await phones.pickUp({ app: 'sheet' });
    const sheet = await ada.until('the sheet', () => ada.scope.sheet as SheetControl | undefined);
    const empty: string[] = [];
    for (const name of sheet.names) {
      sheet.show(name);
      await ada.see(`The sheet shows ${name}`);
      if (ada.phone.all().length < 12) empty.push(name);
      // The lines may come later than the first views, so they get a wait of their own.
      if (name === 'lines in a card') {
        await ada.until(
          'the lines',
          () => ada.phone.all().filter((view) => view.name === 'RNSVGPath').length > 5,
        );
      }
    }
    expect(empty).toEqual([]);
    // Without this, a renamed story would silently skip the special case above.
    expect(sheet.names).toContain('lines in a card');
  });
});
