/*
 * Turns alerts for one client on or off. The toggle changes the draft `isTracked`, and saving
 * turns that draft into a change to the alert settings of the client's site. `isTracked` comes
 * from the parent, so this sheet doesn't read the settings itself.
 */
import type { Client } from '@korrin/api/resources/clients';
import { useEditor } from '@korrin/components/useEditor';
import { Form } from '@korrin/design/form';
import { List } from '@korrin/design/List';
import { Text } from '@korrin/design/Text';
import { makeTranslator } from '@korrin/i18n/scoped';
import { followClient, unfollowClients, useChangeAlertSettings } from '@korrin/store/alertSettings';
import { ClientForm, ClientSheet, type SheetRef } from './ClientSheet';

const t = makeTranslator({ scope: 'TRACK_CLIENT' });

interface TrackBottomSheetProps {
  client: Client;
  networkId: string;
  /** `undefined` until the site's alert settings are loaded. */
  isTracked: boolean | undefined;
  bottomSheetRef: SheetRef;
}

/** Selects whether an alert is sent when a client connects or disconnects. */
export const TrackBottomSheet = ({ client, networkId, isTracked, bottomSheetRef }: TrackBottomSheetProps) => {
  const { mutateAsync } = useChangeAlertSettings();
  const { mac, description } = client;
  const editor = useEditor({
    stored: isTracked === undefined ? undefined : { isTracked },
    // Following stores the client's name along with its MAC address, with an empty name if it has
    // no description. Unfollowing needs the MAC address alone, but takes a list of them.
    save: (draft) =>
      mutateAsync({
        networkId,
        change: draft.isTracked ? followClient({ mac, name: description ?? '' }) : unfollowClients([mac]),
      }),
  });
  // Follows the draft and not the saved setting, so the test ID changes as soon as the toggle is
  // moved. Before there is a draft it ends in `UNSELECTED`.
  const state = editor.draft?.isTracked ? 'SELECTED' : 'UNSELECTED';
  return (
    <ClientSheet bottomSheetRef={bottomSheetRef}>
      <ClientForm title={t('HEADING')} editor={editor} onClose={() => bottomSheetRef.current?.dismiss()}>
        <Text size="p1">{t('SUBTITLE')}</Text>
        <Text size="p2" color="light">
          {t('NOTE')}
        </Text>
        <List>
          <List.Item
            title={t('TITLE')}
            rightAccessory={<Form.Toggle name="isTracked" testID={`TRACK_CLIENT_TOGGLE.${state}`} />}
          />
        </List>
      </ClientForm>
    </ClientSheet>
  );
};
