import { File } from 'expo-file-system';
import {
  type ImagePickerOptions,
  type ImagePickerResult,
  launchCameraAsync,
  launchImageLibraryAsync,
  requestCameraPermissionsAsync,
  requestMediaLibraryPermissionsAsync,
  UIImagePickerPreferredAssetRepresentationMode,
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
  /** Empty if the system doesn't report a name. */
  name: string;
}

/** The error codes by which callers recognise a missing permission. */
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
  // iPhones store photos in a format that few other systems can open. This asks for a common one.
  preferredAssetRepresentationMode: UIImagePickerPreferredAssetRepresentationMode.Compatible,
});

const imageOf = async ({ assets }: ImagePickerResult): Promise<PickedImage | null> => {
  const picked = assets?.[0];
  if (!picked) return null;
  const { uri, mimeType, fileName } = picked;
  // On iPhones, the picker's own `base64` is always a JPEG, whatever the file is. A logo would lose its transparent background,
  // and its file name would have the wrong ending.
  const base64 = await new File(uri).base64();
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
