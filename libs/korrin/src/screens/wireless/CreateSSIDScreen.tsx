/*
 * Chooses between two ways to add a Wi-Fi network by whether a set-up flow passed its callback.
 * Without one, the plain form is shown, with a checkbox for a guest network below it. Both ways
 * share the same form and editor hook.
 */
import { EditorScreen } from '@korrin/components/EditorScreen';
import { useEditorHeader } from '@korrin/components/editorHeader';
import { CancelButton } from '@korrin/components/headerButtons';
import { makeTranslator } from '@korrin/i18n/scoped';
import { CheckBoxRow } from '../home/templates/ExportRows';
import { GuidedCreateSSID, type GuidedParams } from './GuidedCreateSSID';
import { NewSSIDForm, useNewSSID } from './NewSSIDForm';

const t = makeTranslator({ scope: 'SSID_CONFIGURATION.STATUS.GUEST_NETWORK' });

const PlainCreateSSID = () => {
  const editor = useNewSSID();
  // The form's submit uses the function returned here, so it saves and leaves in the same way as
  // the header.
  const saveAndDismiss = useEditorHeader(editor, { LeaveButton: CancelButton, discardsChanges: true });
  const { draft, edit } = editor;
  return (
    <EditorScreen editor={editor}>
      <NewSSIDForm editor={editor} onSubmit={saveAndDismiss} />
      <CheckBoxRow
        selected={draft?.isGuestNetwork ?? false}
        onPress={() => edit({ isGuestNetwork: !draft?.isGuestNetwork })}
        subtitle={t('SUBTITLE')}
        context="guestNetworks"
        testID="CREATE_SSID.GUEST"
      >
        {t('TITLE')}
      </CheckBoxRow>
    </EditorScreen>
  );
};

/**
 * Both parameters are optional, because the screen is also opened outside a set-up flow.
 * `stepObject` has no effect without the callback.
 */
export type CreateSSIDParams = Partial<GuidedParams>;

/** Adds a Wi-Fi network to the site. In a set-up flow, the screen also helps the user to connect the phone to it. */
const CreateSSIDScreen = ({ onboardingCallback, stepObject }: CreateSSIDParams) =>
  onboardingCallback ? (
    <GuidedCreateSSID onboardingCallback={onboardingCallback} stepObject={stepObject} />
  ) : (
    <PlainCreateSSID />
  );

export default CreateSSIDScreen;
