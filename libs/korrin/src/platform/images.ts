import {
  type ImagePickerOptions,
  type ImagePickerResult,
  launchCameraAsync,
  launchImageLibraryAsync,
  requestCameraPermissionsAsync,
  requestMediaLibraryPermissionsAsync,
} from 'expo-image-picker';

export interface ImageRequest {
  /** Lets the user choose the part of the picture to keep. */
  crop?: boolean;
  /** Size in pixels that the picture is for. */
  width?: number;
  height?: number;
}

export interface PickedImage {
  uri: string;
  base64: string;
  mime: string;
  /** Empty when the system tells none. */
  name: string;
}

/** The codes by which callers know a missing permission from other failures. */
export const IMAGE_ERRORS = {
  library: 'E_PERMISSION_MISSING',
  camera: 'E_PICKER_NO_CAMERA_PERMISSION',
} as const;

const refuse = (code: string): never => {
  throw Object.assign(new Error('Permission missing'), { code });
};

const optionsOf = ({ crop, width, height }: ImageRequest): ImagePickerOptions => ({
  mediaTypes: 'images',
  allowsEditing: crop ?? false,
  aspect: width && height ? [width, height] : undefined,
  base64: true,
});

const imageOf = ({ assets }: ImagePickerResult): PickedImage | null => {
  const picked = assets?.[0];
  if (!picked) return null;
  const { uri, base64, mimeType, fileName } = picked;
  if (!base64) throw new Error('The picture has no content');
  return { uri, base64, mime: mimeType ?? 'image/jpeg', name: fileName ?? '' };
};

/** A picture from the library; null when the user chose none. */
export const pickImage = async (request: ImageRequest = {}): Promise<PickedImage | null> => {
  const { granted } = await requestMediaLibraryPermissionsAsync();
  if (!granted) refuse(IMAGE_ERRORS.library);
  return imageOf(await launchImageLibraryAsync(optionsOf(request)));
};

export const takePhoto = async (request: ImageRequest = {}): Promise<PickedImage | null> => {
  const { granted } = await requestCameraPermissionsAsync();
  if (!granted) refuse(IMAGE_ERRORS.camera);
  return imageOf(await launchCameraAsync(optionsOf(request)));
};
