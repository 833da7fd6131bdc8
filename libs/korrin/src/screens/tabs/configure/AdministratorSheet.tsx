/*
 * Renames or deletes one administrator. Both actions end in `finish`, which hands a notice to the
 * parent and closes the sheet, and both report failures through `showError`. Neither can start
 * while the other is running: `rename` checks `isBusy`, and the delete button is disabled during a
 * save.
 */
import { type Admin, useUpdateAdmin } from '@korrin/api/resources/admins';
import { useEditor } from '@korrin/components/useEditor';
import { useTask } from '@korrin/components/useTask';
import { BottomSheet, useKeepSheet } from '@korrin/design/BottomSheet';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { Card } from '@korrin/design/Card';
import { Form } from '@korrin/design/form';
import { Notification } from '@korrin/design/Notification';
import { showDeleteConfirmAlert, showFailure } from '@korrin/domain/dialogs';
import { errorMessageParser } from '@korrin/domain/failures';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useCurrentOrganizationId } from '@korrin/store/session';
import { useEffect, useRef, useState } from 'react';
import { useRemoveAdministrator } from '../../home/useRemoveAdministrator';

const t = makeTranslator({ scope: 'ADMIN' });

interface AdministratorSheetProps {
  admin: Admin;
  /** True for the signed-in user, who can't delete themselves. */
  isSelf: boolean;
  /**
   * Gets the translated message of a success, even if the sheet is gone by then.
   */
  onDone: (notice: string) => void;
  onClose: () => void;
}

/** The content of a sheet that renames or deletes an administrator. */
export const AdministratorSheet = ({ admin, isSelf, onDone, onClose }: AdministratorSheetProps) => {
  const organizationId = useCurrentOrganizationId() ?? '';
  const adminId = admin.id;
  const { mutateAsync: update } = useUpdateAdmin();
  const [error, setError] = useState<string>();
  // A response may arrive after the sheet was closed, or opened for another administrator.
  const isOpen = useRef(false);
  // Set in the effect rather than as the initial value: strict mode runs the cleanup once and then
  // the effect again, which would otherwise leave false for a mounted sheet.
  useEffect(() => {
    isOpen.current = true;
    return () => {
      isOpen.current = false;
    };
  }, []);
  // Once the sheet is unmounted, `setError` would have no visible effect, so the failure is then
  // shown outside of it.
  const showError = (reason: unknown) =>
    isOpen.current ? setError(errorMessageParser(reason)) : void showFailure(reason);
  // Closing depends on `isOpen` because the parent uses one sheet for all administrators: a late
  // response would dismiss the sheet that now shows someone else.
  const finish = (notice: string) => {
    onDone(notice);
    if (isOpen.current) onClose();
  };
  const remove = useRemoveAdministrator();
  // If `remove` rejects, `finish` is skipped and the reason goes to `showError`.
  const deletion = useTask(async () => {
    await remove(admin);
    finish(t('DELETE.SUCCESS'));
  }, showError);
  const { draft, save, isChanged, isSaving, form } = useEditor({
    stored: { name: admin.name },
    save: ({ name }) => update({ organizationId, adminId, params: { name } }),
    tellFailure: showError,
  });
  const name = draft?.name ?? '';
  const isBusy = isSaving || deletion.isPending;
  // Returns whether the name was saved. The header, the keyboard and `useKeepSheet` all call this,
  // so the checks are made here; an empty name or a running action gives false without a request.
  const rename = async () => {
    if (!name || isBusy) return false;
    setError(undefined);
    const isSaved = await save();
    if (isSaved) finish(t('EDIT.UPDATED', { name }));
    return isSaved;
  };
  // Takes `rename` rather than `save`, so that a save started from there passes the same checks
  // and gives the same notice.
  useKeepSheet(isChanged, rename);
  // The header's reset action serves as the save button. Deletion starts only from the
  // confirmation's callback.
  return (
    <>
      <BottomSheet.Header
        title={t('EDIT.TITLE')}
        onCancelPress={onClose}
        resetLabel={I18n.t('SAVE')}
        onResetPress={() => void rename()}
      />
      <BottomSheet.Content>
        <Box gap="sm">
          <Card gap="sm">
            {error && (
              <Notification.Inline status="negative" message={error} onDismiss={() => setError(undefined)} />
            )}
            <Form {...form}>
              <Form.Input
                name="name"
                label={t('EDIT.NAME')}
                placeholder={admin.name}
                disabled={isBusy}
                onSubmitEditing={() => void rename()}
              />
            </Form>
          </Card>
          <Button
            kind="secondaryDestructive"
            text={t('DELETE.BUTTON')}
            disabled={isSelf || isSaving}
            loading={deletion.isPending}
            onPress={() =>
              showDeleteConfirmAlert(
                t('DELETE.CONFIRMATION.TITLE'),
                t('DELETE.CONFIRMATION.DESCRIPTION'),
                () => void deletion.run(),
              )
            }
          />
        </Box>
      </BottomSheet.Content>
    </>
  );
};
