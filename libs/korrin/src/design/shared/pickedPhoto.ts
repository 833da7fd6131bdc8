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
  // A file in a browser has an address without its name.
  const path = isWeb() ? name : uri;
  const [, extension = 'png'] = /\.([^./]+)$/.exec(path) ?? [];
  return { content: base64, extension, name: name || 'SelectedImage' };
};

/** Lets the user take or choose a photo; null when they think better of it. */
export const pickPhoto = async (source: PhotoSource): Promise<PickedPhoto | null> => {
  const image = await pickers[source]({ crop: true });
  return image && photoOf(image);
};

/** Failures of the camera and of the library that carry a code can be put right in the system settings. */
export const hasErrorCode = (error: unknown): boolean => isRecord(error) && isString(error.code);
