import { expect, it, vi } from 'vitest';
import { filePart } from './uploads.ts';

vi.mock('expo-file-system', () => ({
  File: class {
    constructor(readonly uri: string) {}
    bytes = async () => new TextEncoder().encode(`<${this.uri}>`);
  },
}));

// What phones have in place of the browser's form, and the code with which they send it.
class PhoneForm {
  _parts: unknown[] = [];
}
interface Form {
  append(name: string, value: Blob): void;
}
const { installFormDataPatch } = await vi.importActual<{
  installFormDataPatch(form: typeof PhoneForm): new () => Form;
}>('expo/src/winter/FormData');
const { convertFormDataAsync } = await vi.importActual<{
  convertFormDataAsync(form: Form, boundary: string): Promise<{ body: Uint8Array }>;
}>('expo/src/winter/fetch/convertFormData');

it.each([
  ['file:///cache/1.jpg', '<file:///cache/1.jpg>'],
  [`data:image/jpg;base64,${btoa('picture')}`, 'picture'],
])('a phone can send the picture at %s in a form', async (uri, content) => {
  const form = new (installFormDataPatch(PhoneForm))();
  form.append('image', await filePart(uri, '7-mounting-photo.jpg', 'image/jpeg'));
  const { body } = await convertFormDataAsync(form, 'boundary');
  expect(new TextDecoder().decode(body).split('\r\n')).toEqual([
    '--boundary',
    'content-disposition: form-data; name="image"; filename="7-mounting-photo.jpg"',
    'content-type: image/jpeg',
    '',
    content,
    '--boundary--',
    '',
  ]);
});
