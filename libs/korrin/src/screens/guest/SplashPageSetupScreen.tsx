/*
 * Edits the hosted landing page through one editor draft and can preview the result. Timeout and
 * logo changes go directly to `edit`, while the welcome message and the redirect URL are first
 * staged in a prompt and enter the applied state on confirming. The logo takes a path of its own:
 * `SplashLogoRow` uploads a new picture at once, and the save here only handles its removal. An
 * upload in progress marks the screen as pending and blocks saving. A preview with unsaved changes
 * requires a save first.
 */
import { EditorScreen } from '@korrin/components/EditorScreen';
import { useEditorHeader } from '@korrin/components/editorHeader';
import { CancelButton } from '@korrin/components/headerButtons';
import { InputModal } from '@korrin/components/InputModal';
import { KvoRowSeparator } from '@korrin/components/KvoRowSeparator';
import { KvoText } from '@korrin/components/KvoText';
import { useScreenNavigation } from '@korrin/components/navigation';
import { PickerModalRow } from '@korrin/components/PickerModal';
import { SimpleDisclosureRow } from '@korrin/components/SimpleDisclosureRow';
import { useEditor } from '@korrin/components/useEditor';
import { useRequiredNetworkId } from '@korrin/components/useRequiredNetworkId';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SECONDS_IN_A_MINUTE } from '@korrin/domain/constants';
import { askToSave } from '@korrin/domain/dialogs';
import { launchUrl } from '@korrin/domain/links';
import { makeTranslator } from '@korrin/i18n/scoped';
import { isWeb } from '@korrin/platform/build';
import type { SplashSettings } from '@korrin/store/records';
import { StackActions } from '@react-navigation/native';
import { useState } from 'react';
import { SplashAddressPrompt } from './SplashAddressPrompt';
import { SplashLogoRow } from './SplashLogoRow';
import { SPLASH_FEATURE_ID, SPLASH_TIMEOUT_OPTIONS, SplashMethods } from './splashConstants';
import { useSplashPagePreview, useStoredLogoURL } from './splashPlace';
import {
  applyStagedStates,
  convertFrequency,
  exitModal,
  getTimeoutOptions,
  isChangedClickthrough,
  openModal,
  redirectText,
  type SplashValues,
  updateStagedStates,
} from './splashState';
import { useLandingPage } from './useLandingPage';
import { useSplashPrompts } from './useSplashPrompts';

const t = makeTranslator({ scope: 'SPLASH_CONFIG' });
const { welcomeMessage, redirectURL, timeout } = SPLASH_FEATURE_ID;

/**
 * The fields that this page uses. `adminSplashURL` and `walledGardenRanges` are absent because
 * they belong to a page hosted elsewhere.
 */
type Draft = Pick<
  SplashValues,
  'welcomeMessage' | 'redirectURL' | 'redirectURLEnabled' | 'timeout' | 'logoURL'
>;

/**
 * Gives no `logoURL`, since that comes from `useStoredLogoURL` and is added by the callers. A
 * timeout of 0 or none becomes the first option, so the picker has a value to select. Other
 * timeouts change from minutes to seconds: 30 becomes 1800.
 */
const draftOf = (settings: SplashSettings): Draft => ({
  welcomeMessage: settings.welcomeMessage,
  redirectURL: settings.redirectUrl,
  redirectURLEnabled: settings.useRedirectUrl,
  timeout: settings.splashTimeout ? settings.splashTimeout * SECONDS_IN_A_MINUTE : SPLASH_TIMEOUT_OPTIONS[0],
});

/** Sets up the landing page that the cloud hosts for the guests of a Wi-Fi network. */
const SplashPageSetupScreen = ({ ssidNumber }: { ssidNumber: number }) => {
  const navigation = useScreenNavigation();
  useRequiredNetworkId('SplashPageSetupScreen');
  const { settings: reading, save } = useLandingPage(ssidNumber);
  const settings = reading.data;
  const storedLogoURL = useStoredLogoURL(settings, 'SplashPageSetupScreen');
  const previewURL = useSplashPagePreview(ssidNumber);
  // Set by `SplashLogoRow` from before the picker opens until its work has ended.
  const [isUploading, setIsUploading] = useState(false);

  // An empty URL alone isn't enough: without a stored logo, the draft starts out empty too, and
  // there is nothing to remove.
  const isLogoRemoved = ({ logoURL }: Draft) => logoURL === '' && storedLogoURL !== '';
  const editor = useEditor<Draft>({
    stored: settings && { ...draftOf(settings), logoURL: storedLogoURL },
    reading,
    // `logoURL` is taken from the whole draft, because neither the held settings nor an untouched
    // `edited` would supply it.
    save: ({ logoURL }, edited) =>
      save(
        { ssid: () => ({ splashPage: SplashMethods.clickThrough }) },
        {
          settings: (held) => {
            // The order matters: edited fields override the held settings, and fields the user
            // left alone follow what is held at the time of saving.
            const draft = { ...draftOf(held), ...edited, logoURL };
            // Minutes are restored from seconds, so 1800 is sent as 30. Turning `useSplashUrl` off
            // switches the network from an external page to the hosted one. The null `md5` goes
            // out only when a stored logo was removed; otherwise the logo isn't mentioned in the
            // request.
            return {
              splashTimeout: (draft.timeout ?? 0) / SECONDS_IN_A_MINUTE,
              welcomeMessage: draft.welcomeMessage,
              useRedirectUrl: draft.redirectURLEnabled,
              ...(draft.redirectURLEnabled && { redirectUrl: draft.redirectURL }),
              useSplashUrl: false,
              ...(isLogoRemoved(draft) && { splashLogo: { md5: null } }),
            };
          },
        },
      ),
    savesUnchanged: true,
  });
  const { draft, edit } = editor;

  // The last argument equals the draft except for its logo, which is the stored one, so those two
  // can differ only by a change of logo. The other fields have `settings` to be compared with.
  const isChanged =
    draft !== undefined && isChangedClickthrough(settings, draft, { ...draft, logoURL: storedLogoURL });
  // An unchanged draft can't be saved from the header, and neither can one whose logo is still
  // being uploaded.
  useEditorHeader(
    { ...editor, isChanged, canSave: editor.canSave && isChanged && !isUploading },
    { LeaveButton: CancelButton },
  );

  // Opens the preview at once if nothing has changed. Otherwise the user must agree to save, the
  // save must succeed, and this screen must still be in front. The last check comes after both
  // waits, because the user may have left in the meantime, and navigating then would disturb
  // another screen.
  const preview = async () => {
    const open = () => {
      // On the web the URL is launched as a link; elsewhere the preview is pushed on top, so
      // closing it leads back to this screen.
      if (isWeb()) launchUrl(previewURL);
      else navigation.navigate('SplashPagePreview', { previewURL });
    };
    if (!isChanged) return open();
    if ((await askToSave()) !== 'positive' || !(await editor.save()) || !navigation.isFocused()) return;
    // After a save this screen is finished, so both branches remove it: the web goes back, and the
    // others replace it with the preview.
    if (isWeb()) {
      open();
      navigation.goBack();
    } else {
      // When the user closes the preview, the choice of landing pages is shown again.
      navigation.dispatch(StackActions.replace('SplashPagePreview', { previewURL }));
    }
  };

  const prompts = useSplashPrompts(editor);
  const { state, change } = prompts;
  /** Opens a prompt. It still contains what the user has typed there before without applying it. */
  const openPrompt = (feature: typeof welcomeMessage | typeof redirectURL) =>
    change((current) => ({
      ...openModal(feature)(current),
      ...(current.stagedStates[feature] === undefined &&
        updateStagedStates(feature, current.customStates[feature])(current)),
    }));
  // Shared by the button and the submit key of the keyboard. The message is applied as staged,
  // with no validator in between, unlike the addresses.
  const applyMessage = () => change(applyStagedStates(welcomeMessage));

  const { primary } = useThemeColors().navigation;
  return (
    <EditorScreen editor={{ isPending: editor.isPending || isUploading }}>
      <KvoRowSeparator />
      <SimpleDisclosureRow onPress={() => void preview()}>
        <KvoText uppercase screenStyles={{ color: primary }}>
          {t('SPLASH_PREVIEW_BUTTON')}
        </KvoText>
      </SimpleDisclosureRow>
      <KvoRowSeparator />
      <SplashLogoRow
        ssidNumber={ssidNumber}
        logoURL={draft && isLogoRemoved(draft) ? '' : storedLogoURL}
        setReqPending={setIsUploading}
        setStagedLogoURL={(logoURL) => edit({ logoURL })}
      />
      <PickerModalRow
        label={t('CONFIGURE.TIMEOUT_FREQUENCY.PICKER_TITLE')}
        title={t('CONFIGURE.TIMEOUT_FREQUENCY.PICKER_TITLE')}
        subtitle={convertFrequency(draft?.timeout ?? 0, false)}
        items={getTimeoutOptions()}
        selectedValue={draft?.timeout}
        visible={state.showModalStates.timeout ?? false}
        onPress={() => change(openModal(timeout))}
        onExit={() => change(exitModal(timeout))}
        onValueSelect={(seconds) => {
          // Picker values may arrive as text, and the draft needs a number of seconds to divide on
          // saving.
          edit({ timeout: Number(seconds) });
          change(exitModal(timeout));
        }}
        disableBottomBorder
      />
      <SimpleDisclosureRow subtitle={draft?.welcomeMessage ?? ''} onPress={() => openPrompt(welcomeMessage)}>
        {t('CUSTOMIZE.SUBHEADER.ROW_TITLE')}
      </SimpleDisclosureRow>
      <SimpleDisclosureRow subtitle={redirectText(draft)} onPress={() => openPrompt(redirectURL)}>
        {t('CONFIGURE.REDIRECT_URL.TOGGLE_ROW_TITLE')}
      </SimpleDisclosureRow>

      <InputModal
        visible={state.showModalStates.welcomeMessage}
        title={t('CUSTOMIZE.SUBHEADER.EDIT_MESSAGE_TITLE')}
        value={state.stagedStates.welcomeMessage ?? ''}
        onChangeText={(text) => change(updateStagedStates(welcomeMessage, text))}
        primaryButtonText={t('PROMPT_BUTTON')}
        onPrimaryPress={applyMessage}
        onSubmitEditing={applyMessage}
        onExit={() => change(exitModal(welcomeMessage))}
      />
      <SplashAddressPrompt feature={redirectURL} prompts={prompts} />
    </EditorScreen>
  );
};

export default SplashPageSetupScreen;
