/*
 * Edits the day and the hour of a network's maintenance window. A request fills the store, the
 * window in the store becomes the editor's stored value, and the picker changes the draft. Saving
 * sends both parts together, so neither is ever stored on its own by this screen.
 */
import { DefaultHeader } from '@korrin/components/DefaultHeader';
import { EditorScreen } from '@korrin/components/EditorScreen';
import { useEditorHeader } from '@korrin/components/editorHeader';
import { CancelButton } from '@korrin/components/headerButtons';
import { useEditor } from '@korrin/components/useEditor';
import { useReading } from '@korrin/components/useReading';
import { useRequiredNetworkId } from '@korrin/components/useRequiredNetworkId';
import { isString } from '@korrin/domain/guards';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { currentMaintenanceWindow } from '@korrin/store/selectors/preferences';
import { MaintenanceWindowPicker } from './MaintenanceWindowPicker';

const t = makeTranslator({ scope: 'FIRMWARE_UPDATES.HEADER' });

const select = makeTranslator({ scope: 'FIRMWARE_UPDATES.SELECT' });

/**
 * Makes anything but a string empty, which `check` and `isComplete` both treat as not chosen.
 * Without a stored window, the form thus starts with two open choices.
 */
const textOf = (value: unknown): string => (isString(value) ? value : '');

/** Lets the user choose the hour of the week at which the hardware may restart with new software. */
const FirmwareUpgradesScreen = () => {
  const { getFirmwareUpgrades, setFirmwareUpgrades } = useActions();
  const networkId = useRequiredNetworkId('FirmwareUpgradesScreen');
  const window = useAppSelector(currentMaintenanceWindow);
  const editor = useEditor({
    stored: { dayOfWeek: textOf(window?.dayOfWeek), hourOfDay: textOf(window?.hourOfDay) },
    reading: useReading(() => getFirmwareUpgrades(networkId), networkId),
    // The header's save button needs both choices, but the dialog on leaving offers to save even if one is missing.
    check: ({ dayOfWeek, hourOfDay }) => {
      // The day is tested first, so if both are missing, the user is asked for the day only.
      if (!dayOfWeek) return select('DAY');
      return hourOfDay ? undefined : select('TIME');
    },
    save: ({ dayOfWeek, hourOfDay }) =>
      setFirmwareUpgrades(networkId, { upgradeWindow: { dayOfWeek, hourOfDay } }),
  });
  const { draft, edit, canSave } = editor;
  // Both parts are strings, so an hour of `'0'` is truthy and counts as chosen.
  const isComplete = Boolean(draft?.dayOfWeek && draft.hourOfDay);
  // `canSave` must follow the spread, or the editor's own value would replace the stricter one.
  // `EditorScreen` gets the editor unchanged.
  useEditorHeader({ ...editor, canSave: canSave && isComplete }, { LeaveButton: CancelButton });
  return (
    <EditorScreen editor={editor}>
      <DefaultHeader title={t('TITLE')} description={t('DESCRIPTION')} />
      {draft && (
        <MaintenanceWindowPicker
          {...draft}
          onChange={(dayOfWeek, hourOfDay) => edit({ dayOfWeek, hourOfDay })}
        />
      )}
    </EditorScreen>
  );
};

export default FirmwareUpgradesScreen;
