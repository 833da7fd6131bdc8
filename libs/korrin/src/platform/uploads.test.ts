/*
 * Checks that the phone's `filePart` resolves to an object with the URI, name and type it was
 * given.
 */
import { expect, it } from 'vitest';
import { filePart } from './uploads.ts';

it("a phone's form holds plain data on the picture, which alone reaches its network code", async () => {
  const part = await filePart('file:///cache/1.jpg', '7-mounting-photo.jpg', 'image/jpeg');
  expect(part).toEqual({ uri: 'file:///cache/1.jpg', name: '7-mounting-photo.jpg', type: 'image/jpeg' });
});
