/*
 * Lets the user pick a photo in steps: a press on the preview opens a bottom sheet, a button there
 * starts the camera or the library, and the result goes to the caller. The photo isn't kept here;
 * the preview shows the `sourceUri` that the caller passes in. A failure with an error code leads
 * to an alert about permissions instead. The measured width sets the height of what the preview
 * shows.
 */
import { showAlert } from '@korrin/domain/dialogs';
import { appSettingsUrl } from '@korrin/domain/links';
import { I18n } from '@korrin/i18n/translator';
import { platformSelect } from '@korrin/platform/build';
import { useRef, useState } from 'react';
import { Image } from 'react-native';
import { BottomSheet, type BottomSheetMethods } from '../BottomSheet';
import { Box } from '../Box';
import { Button } from '../Button';
import { Icon } from '../Icon';
import { Loader } from '../Loader';
import { PressArea } from '../PressArea';
import { Heading } from '../Text';
import { hasErrorCode, type PhotoSource, type PickedPhoto, pickPhoto } from './pickedPhoto';

export interface PhotoSelectProps {
  loading?: boolean;
  disabled?: boolean;
  sourceUri?: string | null;
  onPhotoSelect?: (photo: PickedPhoto) => void;
  testID?: string;
}

const permissions = { camera: 'CAMERA_PERMISSIONS', library: 'CAMERA_ROLL_PERMISSIONS' } as const;

/**
 * The texts come from keys built from the source and the platform, such as
 * `CAMERA_PERMISSIONS.REQUEST_IOS` for the camera on iOS. The web shares Android's text.
 */
const askForPermission = (source: PhotoSource) => {
  const key = permissions[source];
  const request = platformSelect({ ios: 'REQUEST_IOS', android: 'REQUEST_ANDROID', web: 'REQUEST_ANDROID' });
  showAlert(I18n.t(`${key}.TITLE`), I18n.t(`${key}.${request}`), appSettingsUrl, {
    positiveText: I18n.t('OK'),
    negativeText: I18n.t('CANCEL'),
  });
};

/**
 * Outside the component, so that the sheet gets the same array on every render.
 */
const contentHeight = ['CONTENT_HEIGHT'];

/** The height of a photo as a fraction of its width. */
const SHAPE = 0.6;

/** Shows a photo, and lets the user take or choose another one. */
export const PhotoSelect = ({
  loading = false,
  disabled = false,
  sourceUri,
  onPhotoSelect,
  testID,
}: PhotoSelectProps) => {
  // Zero until the first layout, so the contents start without height. A width of 300 then gives a
  // height of 180.
  const [width, setWidth] = useState(0);
  const height = width * SHAPE;
  const sources = useRef<BottomSheetMethods>(null);
  const title = I18n.t('PHOTO_UPLOAD.TITLE');
  const dismiss = () => sources.current?.dismiss();

  // Prevents a second press from opening the camera twice.
  const isPicking = useRef(false);
  // Clears the guard as well, so a pick that never settled doesn't leave the buttons dead once the
  // sheet is opened again.
  const open = () => {
    isPicking.current = false;
    sources.current?.present();
  };

  const pick = async (source: PhotoSource) => {
    // A ref changes at once, unlike state, so a second press before the next render is already
    // turned away.
    if (isPicking.current) return;
    isPicking.current = true;
    // No rejection of the picker gets past this point: an error with a code brings up the
    // permission alert, others are dropped, and both count as no photo.
    const photo = await pickPhoto(source).catch((error) => {
      if (hasErrorCode(error)) askForPermission(source);
      return null;
    });
    isPicking.current = false;
    // The sheet closes after a cancelled or failed pick too, but the caller hears only of a photo
    // with content.
    dismiss();
    if (photo?.content) onPhotoSelect?.(photo);
  };

  const preview = () => {
    // Loading comes first, so an existing photo is hidden behind the skeleton until loading ends.
    if (loading) return <Loader.Skeleton color="strong" height={height} />;
    if (sourceUri) {
      return <Image source={{ uri: sourceUri }} resizeMode="contain" style={{ width: '100%', height }} />;
    }
    return (
      <Box
        height={height}
        alignItems="center"
        justifyContent="center"
        gap="xs"
        borderRadius="sm"
        borderStyle="dashed"
        borderWidth="strong"
        borderColor="control.border.base"
      >
        <Icon name="UploadSimple" size={height * 0.2} />
        <Heading size="h3">{title}</Heading>
      </Box>
    );
  };

  return (
    <Box testID={testID} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
      <PressArea
        testID={testID && `${testID}.PRESSABLE`}
        aria-label={title}
        // A height that followed the measured width could show a scroll bar, which changes the width, and so on for ever.
        style={{ aspectRatio: 1 / SHAPE, overflow: 'hidden' }}
        disabled={disabled}
        onPress={disabled ? undefined : open}
      >
        {preview()}
      </PressArea>
      <BottomSheet.Modal ref={sources} index={0} snapPoints={contentHeight}>
        <BottomSheet.Header title={title} onCancelPress={dismiss} />
        <BottomSheet.Content>
          <Box gap="sm">
            <Button kind="tertiary" text={I18n.t('PHOTO_UPLOAD.CAMERA')} onPress={() => pick('camera')} />
            <Button kind="tertiary" text={I18n.t('PHOTO_UPLOAD.LIBRARY')} onPress={() => pick('library')} />
          </Box>
        </BottomSheet.Content>
      </BottomSheet.Modal>
    </Box>
  );
};
