/*
 * Lets the user pick, upload and remove the logo of a landing page. `choose` reports itself as
 * pending, opens the image picker, stages the local URI with the parent, and then sends the
 * picture to the splash settings. Removing only stages an empty URL, which the parent has to save.
 * Failures end in `tellFailure`, and the pending flag is lowered afterwards.
 */
import { useUpdateSsidSplashSettings } from '@korrin/api/resources/ssidPolicies';
import { refuseDeletedSsid } from '@korrin/api/resources/ssids';
import { SimpleDisclosureRow } from '@korrin/components/SimpleDisclosureRow';
import { useCancelablePromise } from '@korrin/components/useCancelablePromise';
import { photoOf } from '@korrin/design/shared/pickedPhoto';
import { SPACING } from '@korrin/domain/constants';
import { askForPermission, showOkayAlert } from '@korrin/domain/dialogs';
import { isSessionEnd } from '@korrin/domain/failures';
import { isRecord, isString } from '@korrin/domain/guards';
import { I18n } from '@korrin/i18n/translator';
import { pickImage } from '@korrin/platform/images';
import { useCurrentNetworkId } from '@korrin/store/session';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { ImageThumbnail } from '../hardware/ImageThumbnail';
import { SPLASH_IMAGE_DIMENSIONS } from './splashConstants';

/**
 * Failure codes that lead to a request for photo access.
 */
const PERMISSION_CODES = ['E_PERMISSION_MISSING', 'E_NO_LIBRARY_PERMISSION'];

/**
 * Sorts failures into three outcomes. The end of a session shows nothing here, a failure without a
 * text code shows the upload error, and a listed code asks for access to photos. Any other code is
 * passed over silently.
 */
const tellFailure = (failure: unknown) => {
  if (isSessionEnd(failure)) return;
  const code = isRecord(failure) && isString(failure.code) ? failure.code : undefined;
  if (code === undefined) showOkayAlert(I18n.t('ERROR'), I18n.t('SPLASH_CONFIG.LOGO_UPLOAD_ERROR_MESSAGE'));
  else if (PERMISSION_CODES.includes(code)) askForPermission('photos');
};

interface SplashLogoRowProps {
  ssidNumber: number;
  /** The URL of the picture to show; an empty text for no picture. */
  logoURL: string;
  /**
   * Receives true before the picker opens, so the pending time covers picking as well as
   * uploading.
   */
  setReqPending: (isPending: boolean) => void;
  setStagedLogoURL: (url: string) => void;
}

/** The logo of a landing page. A new one is uploaded at once, whether or not the rest is saved. */
export const SplashLogoRow = ({
  ssidNumber,
  logoURL,
  setReqPending,
  setStagedLogoURL,
}: SplashLogoRowProps) => {
  const networkId = useCurrentNetworkId();
  const { mutateAsync: changeSettings } = useUpdateSsidSplashSettings();
  const { cancelablePromise } = useCancelablePromise();
  const window = useWindowDimensions();
  // The thumbnail takes at most half of each window side and is never wider than the picture
  // format. A window of 390 by 844 gives 195 and 422, so the width is 195 unless the format is
  // narrower.
  const width = Math.min(window.width / 2, window.height / 2, SPLASH_IMAGE_DIMENSIONS.width);
  // Scaling by the ratio of the format keeps the proportions that the picture was cropped to.
  const height = (width * SPLASH_IMAGE_DIMENSIONS.height) / SPLASH_IMAGE_DIMENSIONS.width;

  const choose = async () => {
    setReqPending(true);
    try {
      const picked = await pickImage({ crop: true, ...SPLASH_IMAGE_DIMENSIONS });
      // If the picker returns nothing, the staged logo stays as it is and no request is sent.
      if (picked) {
        setStagedLogoURL(picked.uri);
        const { content, extension } = photoOf(picked);
        const image = { contents: content, format: extension };
        const body = { splashLogo: { image } };
        // This must come before the upload: if it rejects, control jumps to the `catch` and the
        // picture isn't sent.
        await refuseDeletedSsid({ networkId, ssidNumber });
        await cancelablePromise(changeSettings({ networkId, ssidNumber, body }));
      }
    } catch (failure) {
      tellFailure(failure);
    }
    // Reached after success, after an empty pick and after a caught failure alike, since
    // `tellFailure` handles the error without rethrowing it.
    setReqPending(false);
  };

  return (
    <>
      <SimpleDisclosureRow onPress={() => void choose()}>
        {I18n.t('SPLASH_CONFIG.CUSTOMIZE.CUSTOM_LOGO.ROW_TITLE')}
      </SimpleDisclosureRow>
      {logoURL !== '' && (
        <View style={styles.thumbnail}>
          <ImageThumbnail
            // The new key remounts the thumbnail, which then shows that the new picture is loading.
            key={logoURL}
            show
            source={{ uri: logoURL, width, height }}
            onClose={() => setStagedLogoURL('')}
          />
        </View>
      )}
    </>
  );
};

const styles = StyleSheet.create({ thumbnail: { margin: SPACING.default } });
