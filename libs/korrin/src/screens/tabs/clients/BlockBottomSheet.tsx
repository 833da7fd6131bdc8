/*
 * Holds the form that blocks a client or lifts its block. useClientAccess supplies the current
 * access and the functions that confirm and save, useEditor keeps the draft, and ClientForm shows
 * the buttons. The cable connection is kept out of the draft and added again when the choice is
 * worked out.
 */
import type { Client } from '@korrin/api/resources/clients';
import { useEditor } from '@korrin/components/useEditor';
import { Form } from '@korrin/design/form';
import { List } from '@korrin/design/List';
import { SSIDRowList } from '@korrin/design/shared/SSIDRowList';
import { makeTranslator } from '@korrin/i18n/scoped';
import { BLOCKED, blockedOn, CABLE } from './access';
import { ClientForm, ClientSheet, type SheetRef } from './ClientSheet';
import { useClientAccess } from './useClientAccess';

const t = makeTranslator({ scope: 'BLOCK_CLIENT' });

export interface AccessSheetProps {
  client: Client;
  networkId: string;
  bottomSheetRef: SheetRef;
}

const BlockForm = ({ client, networkId, bottomSheetRef }: AccessSheetProps) => {
  const { held, reading, isOnCable, shownOf, confirm, change } = useClientAccess(client, networkId);
  // Empty while the access is still unknown, but then stored is undefined too, so the form has no
  // draft yet.
  const before = (held && blockedOn(held)) ?? [];
  const stored = held && {
    isBlocked: before.length > 0,
    ssidNumbers: before.filter((number) => number !== CABLE),
  };
  // If the client is connected by cable, the block includes that connection.
  const cable = isOnCable || before.includes(CABLE) ? [CABLE] : [];
  // The list that is both confirmed and saved. If before is [CABLE, 2], the draft holds just 2.
  // With the toggle on, the result is CABLE plus shownOf([2]). With it off, the result is empty,
  // which lifts the block.
  const chosenIn = ({ isBlocked, ssidNumbers }: NonNullable<typeof stored>) =>
    isBlocked ? [...cable, ...shownOf(ssidNumbers)] : [];
  const editor = useEditor({
    stored,
    reading,
    // before goes along with the new choice, so that change gets both states.
    save: (draft) => change({ policy: BLOCKED, chosen: chosenIn(draft), before }),
  });
  const { draft } = editor;
  const isBlocked = draft?.isBlocked ?? false;
  const chosen = draft ? chosenIn(draft) : [];
  return (
    <ClientForm
      title={t('HEADING')}
      editor={editor}
      // A new block needs an SSID or the cable. An existing block may be saved without either, which lifts it.
      isComplete={!isBlocked || chosen.length > 0 || before.length > 0}
      confirm={() => confirm('Blocked', chosen)}
      onClose={() => bottomSheetRef.current?.dismiss()}
    >
      <List label={t('VARAz3.DESCRIPTION')}>
        <List.Item
          title={t('VARAz3.HEADER')}
          rightAccessory={
            <Form.Toggle
              name="isBlocked"
              testID={`BLOCK_CLIENT_TOGGLE.${isBlocked ? 'SELECTED' : 'UNSELECTED'}`}
            />
          }
        />
      </List>
      {isBlocked && <SSIDRowList networkId={networkId} />}
    </ClientForm>
  );
};

/** Blocks a client on the chosen SSIDs, or unblocks it. */
export const BlockBottomSheet = (props: AccessSheetProps) => (
  <ClientSheet bottomSheetRef={props.bottomSheetRef}>
    <BlockForm {...props} />
  </ClientSheet>
);
