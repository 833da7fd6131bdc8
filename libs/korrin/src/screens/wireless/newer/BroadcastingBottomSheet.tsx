/*
 * Lets the user tick which access points broadcast a network, either all of them or single ones by
 * serial number. The editor's draft is a map of boxes, built from the network and the loaded
 * devices, and each tap passes it through `tick`. Saving turns the map back into two writes: tags
 * on the access points, then the availability fields of the network. The outer component owns the
 * modal and its current height, and the inner one owns the draft and closes the sheet after a
 * successful save.
 */
import { useDevices } from '@korrin/api/resources/devices';
import { type Ssid, useChangeSsid } from '@korrin/api/resources/ssids';
import { useEditor } from '@korrin/components/useEditor';
import { BottomSheet, type BottomSheetMethods } from '@korrin/design/BottomSheet';
import { HANDLE_HEIGHT, useBottomSheetModalMethods } from '@korrin/design/BottomSheet/shared';
import { Button } from '@korrin/design/Button';
import { Checkbox } from '@korrin/design/Checkbox';
import { List } from '@korrin/design/List';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useCurrentNetworkId, useCurrentOrganizationId } from '@korrin/store/session';
import { type Ref, useRef, useState } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { ALL, type Broadcasters, broadcastersOf, broadcastTag, tick } from './broadcasters';
import { accessPointsIn, useOthersChoice, useTagAccessPoints } from './useTagAccessPoints';

const t = makeTranslator({ scope: 'SSID_SCREEN.TABS.SETTINGS.BROADCAST' });

const Choice = ({ ssid, onClose }: { ssid: Ssid; onClose: () => void }) => {
  const { number } = ssid;
  const organizationId = useCurrentOrganizationId() ?? '';
  const networkId = useCurrentNetworkId();
  const devices = useDevices({ organizationId, networkId });
  const tagAccessPoints = useTagAccessPoints(number);
  const withOthersChoice = useOthersChoice(number);
  const { mutateAsync: changeSsid } = useChangeSsid();
  const accessPoints = accessPointsIn(devices.data);

  // `stored` stays undefined until the devices are loaded, because the boxes can't be worked out
  // without them. The list shows its three loading rows until the editor has a draft.
  const editor = useEditor<Broadcasters>({
    stored: devices.data && broadcastersOf(ssid, accessPoints),
    reading: devices,
    savesUnchanged: true,
    save: async (draft, changes) => {
      // If the user touched the box for all access points, or it is ticked, the draft counts as it
      // stands. Otherwise only the edited boxes are handed on: with A and B on the screen and only
      // B changed, `withOthersChoice` receives B alone.
      const chosen = ALL in changes || draft[ALL] ? draft : await withOthersChoice(changes);
      const boxes = { ...chosen, [ALL]: chosen[ALL] ?? false };
      // The tags come before the network's own change, which refers to them. If tagging fails, the
      // error leaves `save` here and the network keeps its settings. With all access points
      // chosen, no tags are touched.
      if (!boxes[ALL]) await tagAccessPoints(boxes);
      await changeSsid({
        networkId,
        ssidNumber: number,
        change: () => ({ availableOnAllAps: boxes[ALL], availabilityTags: [broadcastTag(number)] }),
      });
    },
  });
  const { draft = {}, edit } = editor;

  // The row and its checkbox share one `toggle`. A box missing from the draft counts as unticked,
  // so the first tap ticks it.
  const row = (box: string, title: string) => {
    const toggle = () =>
      edit(
        tick(
          draft,
          box,
          !draft[box],
          accessPoints.map(({ serial }) => serial),
        ),
      );
    return (
      <List.Item
        key={box}
        title={title}
        hidePressable
        isSpokenFor
        onPress={toggle}
        leftAccessory={<Checkbox checked={draft[box]} onValueChange={toggle} />}
      />
    );
  };
  return (
    <>
      <BottomSheet.Header title={t('TITLE')} cancelLabel={I18n.t('CLOSE')} onCancelPress={onClose} />
      <BottomSheet.ScrollView addDefaultPadding>
        <List label={t('SELECT_APS')} loading={!editor.draft && { numberOfRows: 3 }}>
          {row(ALL, t('ALL_AVAILABLE'))}
          {accessPoints.map(({ serial, name }) => row(serial, name || serial))}
        </List>
      </BottomSheet.ScrollView>
      <BottomSheet.Content>
        <Button
          text={I18n.t('SAVE')}
          disabled={!editor.canSave && !editor.isSaving}
          loading={editor.isSaving}
          onPress={async () => {
            if (await editor.save()) onClose();
          }}
        />
      </BottomSheet.Content>
    </>
  );
};

interface BroadcastingBottomSheetProps {
  ref?: Ref<BottomSheetMethods>;
  ssid: Ssid;
}

/** The two heights of the sheet, as parts of the window's. */
const HEIGHTS = [0.4, 0.6];
const snapPoints = HEIGHTS.map((height) => `${height * 100}%`);

/** Selects the access points that broadcast a Wi-Fi network. */
export const BroadcastingBottomSheet = ({ ref, ssid }: BroadcastingBottomSheetProps) => {
  // The sheet needs a ref of its own to dismiss itself, since the caller's `ref` is optional and
  // may be a function.
  const sheet = useRef<BottomSheetMethods>(null);
  useBottomSheetModalMethods(ref, sheet);
  const window = useWindowDimensions();
  // An index into `HEIGHTS`, starting at 0 like the modal's `index`. Negative targets of
  // `onAnimate` are ignored, because `HEIGHTS[-1]` would make the height NaN. In a window 800
  // high, the content gets 320 or 480, less the handle.
  const [step, setStep] = useState(0);
  return (
    <BottomSheet.Modal
      ref={sheet}
      index={0}
      snapPoints={snapPoints}
      onAnimate={(_, to) => to >= 0 && setStep(to)}
    >
      {/* The sheet itself always has its full height, and its lower part is off the screen at first. This is the visible part. */}
      <View style={{ height: window.height * HEIGHTS[step] - HANDLE_HEIGHT }}>
        <Choice ssid={ssid} onClose={() => sheet.current?.dismiss()} />
      </View>
    </BottomSheet.Modal>
  );
};
