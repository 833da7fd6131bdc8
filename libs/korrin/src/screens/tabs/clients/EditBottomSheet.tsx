/*
 * Lets the user edit a client's name in a sheet. The editor starts from the client's
 * `description`, the input called `name` changes the draft, and saving sends the draft to the
 * cloud. The network is read first, because the request is addressed by the network's `eid`.
 */
import { type Client, useUpdateClientName } from '@korrin/api/resources/clients';
import { useOrgNetwork } from '@korrin/api/resources/organizations';
import { useEditor } from '@korrin/components/useEditor';
import { Form } from '@korrin/design/form';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useCurrentOrganizationId } from '@korrin/store/session';
import { ClientForm, ClientSheet, type SheetRef } from './ClientSheet';

const t = makeTranslator({ scope: 'CLIENT_DETAILS_SCREEN.EDIT_SCREEN' });

interface EditBottomSheetProps {
  client: Client;
  networkId: string;
  bottomSheetRef: SheetRef;
}

/** Renames a client. If the sheet closes without "Save" or "Cancel", the typed name is still there when it opens again. */
export const EditBottomSheet = ({ client, networkId, bottomSheetRef }: EditBottomSheetProps) => {
  const network = useOrgNetwork({ organizationId: useCurrentOrganizationId(), networkId });
  const { mutateAsync: rename } = useUpdateClientName();
  const editor = useEditor({
    stored: network.isLoading ? undefined : { name: client.description ?? '' },
    save: async ({ name }) => {
      // `stored` is set as soon as the network stops loading, even if that reading failed. The
      // form can then be edited without an `eid`, so saving throws the translated server error and
      // sends no request.
      const encryptedNetworkId = network.data?.eid;
      if (!encryptedNetworkId) throw new Error(I18n.t('SERVER_ERROR_TEXT'));
      await rename({ encryptedNetworkId, clientId: client.id, name });
    },
  });
  return (
    <ClientSheet bottomSheetRef={bottomSheetRef}>
      <ClientForm
        title={t('HEADING')}
        editor={editor}
        hasReset={false}
        onClose={() => bottomSheetRef.current?.dismiss()}
      >
        <Form.Input name="name" label={t('TITLE')} showClear={false} testID="EDIT_CLIENT_NAME_INPUT" />
      </ClientForm>
    </ClientSheet>
  );
};
