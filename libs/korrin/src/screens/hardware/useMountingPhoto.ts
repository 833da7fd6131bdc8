/*
 * Lets the user add or remove the photo of a device's mounting place. `choose` offers the sources
 * in an action sheet, `add` gets an image from the chosen one and uploads it, and `remove` deletes
 * the present photo. Failures while picking are handled here, before the upload task starts.
 */
import { useTask } from '@korrin/components/useTask';
import { showActionSheet, showFailure, showRequestPermissions } from '@korrin/domain/dialogs';
import { isString } from '@korrin/domain/guards';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { pickImage, takePhoto } from '@korrin/platform/images';
import { useActions } from '@korrin/store/actions/index';
import type { Device } from '@korrin/store/records';
import { isPermissionError, PERMISSION_ERRORS } from './cameraPictures';

const t = makeTranslator({ scope: 'HARDWARE_SETTINGS.MOUNTING_PHOTO.OPTIONS' });

/**
 * The action sheet returns an index into this list, so labels and sources must keep the same
 * order. Each source carries the permission error and the texts that belong to it.
 */
const sources = [
  {
    label: 'SELECT_FROM_GALLERY',
    pick: pickImage,
    code: PERMISSION_ERRORS.CAMERA_ROLL_PERMISSIONS_MISSING,
    texts: makeTranslator({ scope: 'CAMERA_ROLL_PERMISSIONS' }),
  },
  {
    label: 'TAKE_PHOTO',
    pick: takePhoto,
    code: PERMISSION_ERRORS.CAMERA_PERMISSIONS_MISSING,
    texts: makeTranslator({ scope: 'CAMERA_PERMISSIONS' }),
  },
] as const;

type Source = (typeof sources)[number];

/**
 * Only the missing permission of the source in use leads to the request to open the settings. Any
 * other failure, even another permission's, is shown as an ordinary one.
 */
const tellFailure = async (failure: unknown, { code, texts }: Source) => {
  if (!isPermissionError(failure) || failure.code !== code) return showFailure(failure);
  await showRequestPermissions(
    texts('TITLE'),
    texts('REQUEST_IOS'),
    texts('REQUEST_ANDROID'),
    I18n.t('OPEN_APP_SETTINGS.TITLE'),
  );
};

/** The picture of where a device is mounted, and how to change it. */
export const useMountingPhoto = ({ serial, id, images }: Partial<Device>) => {
  const { updateDevicePhoto, deleteDevicePhoto } = useActions();
  const upload = useTask(async (uri: string) => serial && id && updateDevicePhoto(serial, id, uri));
  // Compared with `undefined` so that an image id of 0 still counts.
  const removal = useTask(
    async () => serial && images?.id !== undefined && deleteDevicePhoto(serial, String(images.id)),
  );
  const add = async (source: Source) => {
    // `void` turns a handled failure into `undefined`, so the next line skips the upload.
    const image = await source.pick({ crop: true }).catch((failure) => void tellFailure(failure, source));
    if (image) await upload.run(image.uri);
  };

  return {
    thumbnail: isString(images?.thumbnail) ? images.thumbnail : undefined,
    isBusy: upload.isPending || removal.isPending,
    choose: () =>
      showActionSheet(
        sources.map(({ label }) => t(label)),
        (index) => void add(sources[index]),
      ),
    remove: () => void removal.run(),
  };
};
