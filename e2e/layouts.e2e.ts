import { describe, it } from 'vitest';
import { useApp } from './app';
import { shown, signIn } from './steps';

describe('the small-business flavour', () => {
  const app = useApp('lumo');

  it('opens every older tab, and the newer layout once its user has chosen it', async () => {
    const page = await app.visit();
    await signIn(page, 'ada@fernhill.example');
    for (const [tab, hash] of [
      ['Networks', 'networks'],
      ['Health', 'health'],
      ['Hardware', 'hardware'],
      ['Settings', 'settings'],
    ] as const) {
      await shown(page, tab).click();
      await page.waitForURL(`**/#${hash}`);
    }
    await page.getByRole('switch', { name: 'Quellon Theme' }).click();
    await shown(page, 'Monitor').waitFor();
    await shown(page, 'Configure').click();
    await page.waitForURL('**/#configure');
  });
});

describe('the enterprise flavour', () => {
  const app = useApp('enterprise');

  it('has the newer layout, with a drawer that leads to another network', async () => {
    const page = await app.visit();
    await signIn(page, 'ada@fernhill.example');
    await shown(page, 'Monitor').waitFor();
    await shown(page, 'Menu').click();
    await page.getByText('Market stall').filter({ visible: true }).first().click();
    await page.getByTestId('plain-page-Monitor').waitFor();
  });
});
