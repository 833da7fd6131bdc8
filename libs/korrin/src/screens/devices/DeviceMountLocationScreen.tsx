/*
 * Shows a device's address on a map and its mounting photo, and lets the user change both. The
 * device is read first, and its id then leads to the photo. One editor holds the draft of the
 * address, the marker option and the photo change, while a single header button switches between
 * viewing and saving. Saving runs the address and photo writes side by side, and the form stays
 * open unless the save succeeds.
 */
import {
  type DeviceBySerial,
  useDeleteNodeImages,
  useDeviceBySerial,
  useNodeImages,
  useUpdateDeviceBySerial,
  useUpdateNodeImages,
} from '@korrin/api/resources/devices';
import { useScreenParams } from '@korrin/components/navigation';
import { useEditor } from '@korrin/components/useEditor';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { Card } from '@korrin/design/Card';
import { Form } from '@korrin/design/form';
import { Screen } from '@korrin/design/Screen';
import { Map as PlaceMap } from '@korrin/design/shared/Map';
import { PhotoSelect } from '@korrin/design/shared/PhotoSelect';
import { Heading, Text } from '@korrin/design/Text';
import { failureText } from '@korrin/domain/failures';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useNavigation } from '@react-navigation/native';
import { useEffectEvent, useLayoutEffect, useState } from 'react';

const t = makeTranslator({ scope: 'DEVICE_DETAILS' });
const edits = makeTranslator({ scope: 'EDIT_DEVICE' });

/** The place on the map until the device has loaded. */
const ELSEWHERE = { lat: 37.7749, lng: -122.4194 };

/**
 * Scrolling and zooming are off, so the map is only a picture centred on the marker. The address
 * line stays empty until the device has loaded.
 */
const Place = ({ device }: { device?: DeviceBySerial }) => {
  const { lat, lng } = device ?? ELSEWHERE;
  const coordinate = { latitude: lat, longitude: lng };
  return (
    <>
      <PlaceMap
        region={{ ...coordinate, latitudeDelta: 0.0922, longitudeDelta: 0.0421 }}
        scrollEnabled={false}
        zoomEnabled={false}
      >
        <PlaceMap.Marker coordinate={coordinate} />
      </PlaceMap>
      <Text size="p2">{device?.address}</Text>
    </>
  );
};

/**
 * The names `address` and `moveMapMarker` must match the keys of the editor's `stored` object.
 */
const AddressFields = () => (
  <>
    <Heading size="h4">{edits('ADDRESS.TITLE')}</Heading>
    <Form.Input
      name="address"
      aria-label={edits('ADDRESS.TITLE')}
      placeholder={edits('ADDRESS.PLACEHOLDER')}
      multiline
      height={100}
      autoCapitalize="none"
      autoCorrect={false}
      returnKeyType="next"
    />
    <Box flexDirection="row" alignItems="center" justifyContent="space-between">
      <Heading size="h4">{edits('MOVE_MARKER')}</Heading>
      <Form.Toggle name="moveMapMarker" aria-label={edits('MOVE_MARKER')} />
    </Box>
  </>
);

/** Waits for all writes. If any have failed, throws a single error that names all failures. */
const allOf = async (writes: Promise<unknown>[]) => {
  // `Promise.all` would reject at the first failure while the other write is still running, and a
  // second failure would go unreported.
  const outcomes = await Promise.allSettled(writes);
  const failures = outcomes.flatMap((outcome) => (outcome.status === 'rejected' ? [outcome.reason] : []));
  // The set drops repeated texts. Two writes that both fail with "Network error" give one text, so
  // the first error is thrown as it is; two different texts are joined on separate lines in a new
  // error.
  const texts = new Set(failures.map((failure) => failureText(failure)));
  if (texts.size > 1) throw new Error([...texts].join('\n'));
  if (failures.length > 0) throw failures[0];
};

/** What the user has done to the photo: replaced it, removed it, or neither. */
interface PhotoChange {
  /**
   * At most one of the two is set: picking a photo clears `isRemoved`, and removing one clears
   * `picked`. The content is a data URI, so it can be both shown and uploaded.
   */
  picked: { extension: string; content: string } | null;
  isRemoved: boolean;
}

/**
 * Serves as the photo part of the stored values, as the fallback while there is no draft, and as
 * the reset after a photo is saved.
 */
const unchanged: PhotoChange = { picked: null, isRemoved: false };

/** Where a device is mounted, and what it looks like there. */
export const DeviceMountLocationScreen = () => {
  const { serialNumber: serial } = useScreenParams<'DeviceMountLocation'>();
  const navigation = useNavigation();
  const reading = useDeviceBySerial({ serial });
  const device = reading.data;
  const nodeId = device?.id;
  const images = useNodeImages({ nodeId });
  // A response without an `id` counts as no photo.
  const stored = images.data && 'id' in images.data ? images.data : undefined;
  const { mutateAsync: updateDevice } = useUpdateDeviceBySerial();
  const { mutateAsync: upload } = useUpdateNodeImages();
  const { mutateAsync: remove } = useDeleteNodeImages();

  // Refers to `editor`, which is declared further down. That works because the function runs only
  // during a save, after the render has finished.
  const savePhoto = async ({ picked, isRemoved }: PhotoChange) => {
    if (!nodeId) return;
    // A removal reaches the cloud only if it holds a photo. Deleting a picture that was just
    // picked, with none stored, leaves both conditions false and sends nothing.
    if (stored && isRemoved) await remove({ nodeId, imageId: stored.id });
    else if (picked) await upload({ nodeId, image: picked });
    // Reached only when the photo write hasn't failed. If the address write fails, the next save
    // then doesn't send the same photo again; if the photo write fails, the choice stays in the
    // draft.
    editor.edit(unchanged);
  };
  const editor = useEditor({
    stored: device && { address: device.address, moveMapMarker: false, ...unchanged },
    reading,
    savesUnchanged: true,
    // The rest, `photo`, holds `picked` and `isRemoved`. An emptied or unaltered address isn't
    // sent, and `moveMapMarker` travels only with a changed one.
    save: ({ address, moveMapMarker, ...photo }) =>
      allOf([
        ...(address && address !== device?.address
          ? [updateDevice({ serial, body: { address, moveMapMarker } })]
          : []),
        savePhoto(photo),
      ]),
  });

  const [isEditing, setIsEditing] = useState(false);
  // The header button uses `canSave` under both of its labels, so it also decides whether editing
  // can begin.
  const { canSave, isSaving } = editor;
  // An effect event sees the values of the latest render. The header button can therefore call it
  // without being set again at each keystroke. Editing ends only if `save` returns a truthy value.
  const press = useEffectEvent(async () => {
    if (!isEditing) setIsEditing(true);
    else if (await editor.save()) setIsEditing(false);
  });
  // A layout effect sets the button before the screen is painted, so its label doesn't lag behind
  // the mode. The dependencies are just the values that the button shows.
  useLayoutEffect(() => {
    navigation.setOptions({
      headerRight: () => (
        <Button.Nav
          text={I18n.t(isEditing ? 'SAVE' : 'EDIT')}
          disabled={!canSave}
          loading={isSaving}
          onPress={() => press()}
        />
      ),
    });
  }, [navigation, isEditing, canSave, isSaving]);

  const { picked, isRemoved } = editor.draft ?? unchanged;
  // A removal hides even the stored photo, and a newly picked one takes precedence over it.
  const shownPhoto = isRemoved ? undefined : (picked?.content ?? stored?.image_urls.medium);
  return (
    <Screen addDefaultPadding>
      <Heading>{t('LOCATION')}</Heading>
      {isEditing ? (
        <Form {...editor.form}>
          <AddressFields />
        </Form>
      ) : (
        <Place device={device} />
      )}
      <Heading>{t('MOUNTING_PHOTO')}</Heading>
      <Card>
        <Box opacity={isEditing || shownPhoto ? 1 : 0.5}>
          <PhotoSelect
            loading={images.isLoading || !device}
            disabled={!isEditing}
            sourceUri={shownPhoto}
            onPhotoSelect={({ content, extension }) =>
              editor.edit({
                picked: { extension, content: `data:image/${extension};base64,${content}` },
                isRemoved: false,
              })
            }
          />
        </Box>
        {isEditing && shownPhoto && (
          <Box position="absolute" top={4} right={4}>
            <Button.Icon
              icon="XCircle"
              aria-label={I18n.t('DELETE')}
              onPress={() => editor.edit({ picked: null, isRemoved: stored !== undefined })}
            />
          </Box>
        )}
      </Card>
    </Screen>
  );
};

export default DeviceMountLocationScreen;
