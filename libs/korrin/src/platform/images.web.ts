/*
 * Gets a picture through the browser's file chooser and returns it in the same shape as on phones.
 * Both public functions run `choose`, which differs for a photo only by the `capture` hint. The
 * base64 text and the kept URI come from the same file, after any fitting.
 */
import { toBase64 } from './base64';
import type { ImageRequest, PickedImage } from './images.ts';
import { chooseFile, keepFile } from './pageFiles';

export type { ImageRequest, PickedImage } from './images.ts';

export const IMAGE_ERRORS = {
  library: 'E_PERMISSION_MISSING',
  camera: 'E_PICKER_NO_CAMERA_PERMISSION',
} as const;

/** Fits the whole picture into the size, with empty space around it: a browser has no tool to crop with. */
const fitted = async (file: File, width: number, height: number): Promise<File> => {
  const picture = await createImageBitmap(file);
  const canvas = document.createElement('canvas');
  canvas.width = width;
  canvas.height = height;
  // The smaller ratio lets both sides fit. A 400 by 200 picture for a 100 by 100 canvas gets 0.25,
  // so it's drawn 100 by 50, starting 25 pixels from the top.
  const scale = Math.min(width / picture.width, height / picture.height);
  const [w, h] = [picture.width * scale, picture.height * scale];
  canvas.getContext('2d')?.drawImage(picture, (width - w) / 2, (height - h) / 2, w, h);
  picture.close();
  // PNG keeps the space around the picture transparent.
  const blob = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/png'));
  if (!blob) throw new Error('The picture has no content');
  // The content is now PNG, so "photo.jpg" becomes "photo.png".
  return new File([blob], file.name.replace(/\.\w+$/, '.png'), { type: 'image/png' });
};

const choose = async (
  { crop, width, height }: ImageRequest,
  capture?: 'environment',
): Promise<PickedImage | null> => {
  const chosen = await chooseFile('image/*', capture);
  if (!chosen) return null;
  // Without `crop`, or with either size missing or zero, the file stays as chosen.
  const file = crop && width && height ? await fitted(chosen, width, height) : chosen;
  const base64 = toBase64(new Uint8Array(await file.arrayBuffer()));
  return { uri: keepFile(file), base64, mime: file.type, name: file.name };
};

export const pickImage = (request: ImageRequest = {}): Promise<PickedImage | null> => choose(request);

/** A phone's browser opens the camera, a computer's browser the file chooser. */
export const takePhoto = (request: ImageRequest = {}): Promise<PickedImage | null> =>
  choose(request, 'environment');
