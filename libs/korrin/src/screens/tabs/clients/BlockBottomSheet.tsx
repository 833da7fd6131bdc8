import type { Client } from '@korrin/api/resources/clients';
import { useEditor } from '@korrin/components/useEditor';
import { Form } from '@korrin/design/form';
import { List } from '@korrin/design/List';
import { SSIDRowList } from '@korrin/design/shared/SSIDRowList';
import { makeTranslator } from '@korrin/i18n/scoped';
import { BLOCKED, blockedSsids } from './access';
import { ClientForm, ClientSheet, type SheetRef } from './ClientSheet';
import { useClientAccess } from './useClientAccess';

const t = makeTranslator({ scope: 'BLOCK_CLIENT' });

export interface AccessSheetProps {
  client: Client;
  networkId: string;
  bottomSheetRef: SheetRef;
}

const BlockForm = ({ client, networkId, bottomSheetRef }: AccessSheetProps) => {
  const { held, reading, shownOf, confirm, change } = useClientAccess(client, networkId);
  const before = held && blockedSsids(held);
  const stored = before && { isBlocked: before.length > 0, ssidNumbers: before };
  const chosenIn = ({ isBlocked, ssidNumbers }: NonNullable<typeof stored>) =>
    isBlocked ? shownOf(ssidNumbers) : [];
  const editor = useEditor({
    stored,
    reading,
    save: (draft) => change({ policy: BLOCKED, chosen: chosenIn(draft), before: before ?? [] }),
  });
  const { draft } = editor;
  const isBlocked = draft?.isBlocked ?? false;
  return (
    <ClientForm
      title={t('HEADING')}
      editor={editor}
      confirm={() => confirm('Blocked', draft ? chosenIn(draft) : [])}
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

/** Says on which SSIDs a client is blocked. */
export const BlockBottomSheet = (props: AccessSheetProps) => (
  <ClientSheet bottomSheetRef={props.bottomSheetRef}>
    <BlockForm {...props} />
  </ClientSheet>
);
