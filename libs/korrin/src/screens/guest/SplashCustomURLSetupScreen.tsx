/*
 * Edits the settings of an externally hosted landing page through one editor draft, filled from
 * two readings: the splash settings and the SSID record. Rows and prompts never write to the
 * server themselves. A prompt stages its text in the state of `useSplashPrompts`, which is built
 * on the editor, while the timeout and the walled garden go straight to `edit`. Saving then splits
 * the draft again, into changes for the SSID and changes for the settings. Times are seconds in
 * the draft and minutes in the stored settings.
 */
import { EditorScreen } from '@korrin/components/EditorScreen';
import { useEditorHeader } from '@korrin/components/editorHeader';
import { CancelButton, CloseButton } from '@korrin/components/headerButtons';
import { KvoRowSeparator } from '@korrin/components/KvoRowSeparator';
import { useScreenNavigation } from '@korrin/components/navigation';
import { useEditor } from '@korrin/components/useEditor';
import { useRequiredNetworkId } from '@korrin/components/useRequiredNetworkId';
import { SECONDS_IN_A_MINUTE } from '@korrin/domain/constants';
import { I18n } from '@korrin/i18n/translator';
import type { SplashSettings } from '@korrin/store/records';
import { decode } from 'html-entities';
import { LiveEditInputRow } from './LiveEditInputRow';
import { SplashAddressPrompt } from './SplashAddressPrompt';
import { SplashConfigureRows } from './SplashConfigureRows';
import { errorAlerts, SPLASH_FEATURE_ID, SPLASH_PAGE_ID, SplashMethods } from './splashConstants';
import {
  exitModal,
  getWalledGardenRanges,
  isChangedCustomURL,
  mergeWalledGarden,
  openModal,
  type SplashValues,
  updateStagedStates,
  type WalledGardenRange,
} from './splashState';
import { useLandingPage } from './useLandingPage';
import { useSplashPrompts } from './useSplashPrompts';

const { redirectURL, customURL, timeout } = SPLASH_FEATURE_ID;

/**
 * A missing list counts as an empty one.
 */
const textsOf = (ranges: readonly WalledGardenRange[] = []) => ranges.map(({ range }) => range);

/**
 * Converts stored settings to draft fields. The save below runs it again on the held settings, so
 * both uses must agree on units: with 60 seconds to a minute, a stored 30 becomes 1800, and a
 * missing timeout becomes 0.
 */
const draftOf = (settings: SplashSettings): SplashValues => ({
  redirectURL: settings.redirectUrl,
  redirectURLEnabled: settings.useRedirectUrl,
  adminSplashURL: settings.splashUrl,
  timeout: (settings.splashTimeout ?? 0) * SECONDS_IN_A_MINUTE,
});

/** Sets up a landing page that is hosted elsewhere, for the guests of a Wi-Fi network. */
export const SplashCustomURLSetupScreenComponent = ({ ssidNumber }: { ssidNumber: number }) => {
  const { navigate } = useScreenNavigation();
  useRequiredNetworkId('SplashCustomURLSetupScreen');
  const { settings: reading, ssid, save } = useLandingPage(ssidNumber);
  const settings = reading.data;
  // These ranges serve three times: as the starting value of the draft, as the base for
  // `isChanged`, and as the `loaded` side of the merge on saving.
  const loadedRanges = getWalledGardenRanges(ssid.data?.walledGardenRanges);

  /** Returns no changes if the list was empty and still is. */
  const walledGardenChanges = (edited: string[], current: string[] = []) => {
    const loaded = textsOf(loadedRanges);
    // Leaving both keys out keeps the ranges in `current` untouched. If only `edited` is empty,
    // the user has removed the loaded ranges, so the merge must still run.
    if (loaded.length === 0 && edited.length === 0) return {};
    const walledGardenRanges = mergeWalledGarden({ loaded, edited, current });
    // The switch follows the merged list and not the edited one, so it stays on while the merge
    // leaves at least one range.
    return { walledGardenRanges, walledGardenEnabled: walledGardenRanges.length > 0 };
  };
  const editor = useEditor<SplashValues>({
    stored: settings && ssid.data && { ...draftOf(settings), walledGardenRanges: loadedRanges },
    reading: [reading, ssid],
    // Only a missing URL is refused. A typed one was already checked by its prompt, and the stored one is accepted.
    check: ({ adminSplashURL }) => (adminSplashURL ? undefined : errorAlerts().emptyCustomURLError.message),
    save: ({ walledGardenRanges }, edited) =>
      save(
        {
          // Choosing this page also sets the splash method of the SSID. The merge gets the ranges
          // of `held` as its `current` side, next to the loaded and the edited ones.
          ssid: (held) => ({
            splashPage: SplashMethods.clickThrough,
            ...walledGardenChanges(textsOf(walledGardenRanges), held.walledGardenRanges),
          }),
        },
        {
          settings: (held) => {
            // Edited fields are laid over the held settings, so a field the user didn't touch
            // keeps the held value and not the one from when the screen opened.
            const draft = { ...draftOf(held), ...edited };
            // Seconds go back to minutes here, so 1800 is sent as 30. The redirect URL is sent
            // only while redirecting is on; otherwise the spread of a falsy value adds no key.
            return {
              splashUrl: draft.adminSplashURL,
              useSplashUrl: true,
              splashTimeout: (draft.timeout ?? 0) / SECONDS_IN_A_MINUTE,
              useRedirectUrl: draft.redirectURLEnabled,
              ...(draft.redirectURLEnabled && { redirectUrl: draft.redirectURL }),
            };
          },
        },
      ),
    savesUnchanged: true,
  });
  const { draft, edit } = editor;

  // Without a draft, as before both readings have data, nothing counts as changed.
  const isChanged =
    draft !== undefined && isChangedCustomURL(settings, { walledGardenRanges: loadedRanges }, draft);
  // Saving needs a real change on top of the editor's own conditions. The leave button offers to
  // cancel only when there is something to lose.
  useEditorHeader(
    { ...editor, isChanged, canSave: editor.canSave && isChanged },
    { LeaveButton: isChanged ? CancelButton : CloseButton },
  );

  const prompts = useSplashPrompts(editor);
  const { state, change } = prompts;
  /** The console stores some URLs with HTML entities, so they are decoded for the prompt. */
  const openPrompt = (feature: typeof redirectURL | typeof customURL) =>
    change((current) => {
      // The applied address replaces whatever was staged before, so text left in a dismissed
      // prompt doesn't come back. An empty or missing address skips `decode`. Both alerts are
      // cleared, so an old error isn't shown on opening.
      const address = current.customStates[feature];
      return {
        ...openModal(feature)(current),
        ...updateStagedStates(feature, address && decode(address))(current),
        redirectURLAlert: undefined,
        customURLAlert: undefined,
      };
    });

  return (
    <EditorScreen editor={editor}>
      <LiveEditInputRow
        label={I18n.t('TEST_CONNECTION.CUSTOM_WEBSITE_INPUT.TITLE')}
        value={draft?.adminSplashURL || I18n.t('SPLASH_CONFIG.NONE_OPT')}
        onPress={() => openPrompt(customURL)}
      />
      <KvoRowSeparator />
      <SplashConfigureRows
        splashPage={SPLASH_PAGE_ID.customURL}
        isCustomURLValid={state.isCustomURLValid}
        customStates={state.customStates}
        frequencyProps={{
          visible: state.showModalStates.timeout ?? false,
          selectedValue: draft?.timeout ?? 0,
          // The picker may deliver text, so '1800' becomes 1800 before it enters the draft.
          // Choosing a value also closes the picker.
          onValueSelect: (seconds) => {
            edit({ timeout: Number(seconds) });
            change(exitModal(timeout));
          },
        }}
        onPressFrequency={() => change(openModal(timeout))}
        onExitFrequency={() => change(exitModal(timeout))}
        onPressRedirectURL={() => openPrompt(redirectURL)}
        onPressWalledGarden={() =>
          navigate('SplashWalledGarden', {
            ssidName: ssid.data?.name ?? '',
            currentRanges: draft?.walledGardenRanges ?? [],
            // The walled garden screen hands its result back through this callback, which changes
            // only the draft. The ranges reach the server when this screen is saved.
            updateWalledGardenRanges: (walledGardenRanges: WalledGardenRange[]) =>
              edit({ walledGardenRanges }),
          })
        }
      />
      <SplashAddressPrompt feature={customURL} prompts={prompts} />
      <SplashAddressPrompt feature={redirectURL} prompts={prompts} />
    </EditorScreen>
  );
};

export default SplashCustomURLSetupScreenComponent;
