/*
 * Loads the palettes once without a given flavour and once as enterprise, and compares the colours
 * that depend on it.
 */
import { loadBuild } from '@test/loadBuild';
import { expect, it } from 'vitest';

it('fixes the colours of the older screens by flavour', async () => {
  const lumo = await loadBuild({}, () => import('./palettes'));
  const enterprise = await loadBuild({ flavour: 'enterprise' }, () => import('./palettes'));
  expect(lumo.LEGACY_COLORS.primaryButton).toBe('#6665F6');
  expect(enterprise.LEGACY_COLORS.primaryButton).toBe(enterprise.TEXT_COLORS.link);
  expect(enterprise.LEGACY_COLORS.androidSwitchBackgroundInactive).toBe('');
  // Compares by content, because the two loads needn't share an object.
  expect(enterprise.LEGACY_COLORS.darkModePorts).toEqual(lumo.LEGACY_COLORS.darkModePorts);
  expect(lumo.BUTTON_COLORS.tertiary.background).toBe('rgba(20, 112, 204, 0.05)');
});
