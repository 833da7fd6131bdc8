/*
 * Fails if the stored font file differs in any byte from the font built now.
 */
import { readFileSync } from 'node:fs';
import { expect, it } from 'vitest';
import { font, fontFile } from './glyphFont';

it('has been written anew since the outlines changed last', () => {
  expect(readFileSync(fontFile).equals(font)).toBe(true);
});
