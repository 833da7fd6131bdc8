import { isRecord, isString } from '@korrin/domain/guards';
import { isWeb } from '@korrin/platform/build';
import { type PickedImage, pickImage, takePhoto } from '@korrin/platform/images';

export interface PickedPhoto {
  /** The file's bytes as base64 text. */
  content: string;
  extension: string;
  name: string;
}

export type PhotoSource = 'camera' | 'library';

const pickers = { camera: takePhoto, library: pickImage };

export const photoOf = ({ uri, base64, name }: PickedImage): PickedPhoto => {
  // In a browser, the URI of a file doesn't contain the file's name.
  const path = isWeb() ? name : uri;
  const [, extension = 'png'] = /\.([^./]+)$/.exec(path) ?? [];
  return { content: base64, extension, name: name || 'SelectedImage' };
};

/** Lets the user take or choose a photo; null if the user cancelled. */
export const pickPhoto = async (source: PhotoSource): Promise<PickedPhoto | null> => {
  const image = await pickers[source]({ crop: true });
  return image && photoOf(image);
};

/** Whether the camera or the photo library failed with a code. The user can fix such a failure in the system settings. */
export const hasErrorCode = (error: unknown): boolean => isRecord(error) && isString(error.code);
