/*
 * Edits a landing page that is reached by its own URL, together with the addresses guests may
 * visit beforehand. The form fields belong to the splash settings, while the addresses belong to
 * the SSID, so a save writes the two in turn. The address list is not kept in the draft as a
 * whole: the draft holds what was added and removed, and `changed` applies that to whichever list
 * is current, both for display and for saving. New addresses come from `WalledGardenSheet`, and
 * they reach the cloud when the user saves the screen.
 */
import type { SsidSplashSettings } from '@korrin/api/resources/ssidPolicies';
import { useScreenParams } from '@korrin/components/navigation';
import { useEditorHeader } from '@korrin/components/newer/editorHeader';
import { useEditor } from '@korrin/components/useEditor';
import type { BottomSheetMethods } from '@korrin/design/BottomSheet';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { Form } from '@korrin/design/form';
import { List } from '@korrin/design/List';
import { Notification } from '@korrin/design/Notification';
import { Screen } from '@korrin/design/Screen';
import { Heading, Text } from '@korrin/design/Text';
import { errorMessageParser } from '@korrin/domain/failures';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useRef, useState } from 'react';
import { SplashMethods } from '../splashConstants';
import { isWebAddressOr, pageAddressFault, redirectFault, redirectOf } from '../splashState';
import { useLandingPage } from '../useLandingPage';
import { minutesOf, secondsOf, timeoutOptions } from './timeouts';
import { WalledGardenSheet } from './WalledGardenSheet';

const t = makeTranslator({ scope: 'EXTERNALLY_HOSTED_SCREEN' });

interface Draft {
  splashUrl: string;
  redirectUrl: string;
  timeoutFrequency: number;
  added: readonly string[];
  removed: readonly string[];
}

/** The user's changes to the list of addresses that guests can reach before they are let in. */
type AddressChanges = Pick<Draft, 'added' | 'removed'>;

const unchanged: AddressChanges = { added: [], removed: [] };

const draftOf = (settings: SsidSplashSettings): Draft => ({
  splashUrl: settings.splashUrl ?? '',
  redirectUrl: redirectOf(settings),
  timeoutFrequency: secondsOf(settings.splashTimeout),
  ...unchanged,
});

/** Returns the list without duplicates: an earlier save may have added an address although its response was lost. */
const changed = (addresses: readonly string[] = [], { added, removed }: AddressChanges) => [
  ...new Set([...addresses.filter((address) => !removed.includes(address)), ...added]),
];

/** Sets up a landing page that is hosted elsewhere. */
export const ExternallyHostedScreen = () => {
  const { ssidNumber } = useScreenParams<'ExternallyHosted'>();
  const { settings, ssid, save } = useLandingPage(ssidNumber);
  const { data } = settings;
  const sheet = useRef<BottomSheetMethods>(null);
  const [error, setError] = useState<string>();
  const stored = data && draftOf(data);
  // Both reads are passed on, because a save builds on the settings and on the SSID's address
  // list.
  const editor = useEditor<Draft>({
    stored,
    reading: [settings, ssid],
    // Saving is possible without a change, because guests may currently see another kind of page.
    savesUnchanged: true,
    // The page address is checked first, and `??` goes on to the redirect address if no fault was
    // found, so one message shows at a time. Each stored address is passed along so that it can be
    // kept as it is.
    check: ({ splashUrl, redirectUrl }) =>
      (
        pageAddressFault(splashUrl, isWebAddressOr(stored?.splashUrl)) ??
        redirectFault(redirectUrl, isWebAddressOr(stored?.redirectUrl))
      )?.message,
    save: async ({ added, removed }, edited) => {
      setError(undefined);
      // This is a `save` of its own, so that the draft can be reset between the two writes. If the
      // address changes stayed in the draft after a failure of the second write, the next try
      // would apply them again and take out an address that someone else had put back meanwhile.
      await save({
        ssid: (held) => {
          // With `old.example` and `elsewhere.example` held, `old.example` removed and
          // `menu.example.com` added, the result is `elsewhere.example`, `menu.example.com`. A
          // missing list counts as empty, and an empty result turns the walled garden off.
          const walledGardenRanges = changed(held.walledGardenRanges, { added, removed });
          return {
            splashPage: SplashMethods.clickThrough,
            walledGardenEnabled: walledGardenRanges.length > 0,
            walledGardenRanges,
          };
        },
      });
      // The changed addresses are saved now, even if saving the other settings fails.
      editor.edit(unchanged);
      await save({
        settings: (held) => {
          // `draft` still carries `added` and `removed` here, so the object below names its fields
          // instead of spreading it.
          const { timeoutFrequency, ...draft } = { ...draftOf(held), ...edited };
          const redirectUrl = draft.redirectUrl.trim();
          return {
            redirectUrl,
            splashUrl: draft.splashUrl.trim(),
            useRedirectUrl: redirectUrl !== '',
            useSplashUrl: true,
            splashTimeout: minutesOf(timeoutFrequency),
          };
        },
      });
    },
    tellFailure: (reason) => setError(errorMessageParser(reason)),
  });
  useEditorHeader(editor);
  const { draft = unchanged, edit } = editor;

  // The same function builds the list for the save, so the screen shows what would be written if
  // the SSID's list stayed as it was read.
  const addresses = changed(ssid.data?.walledGardenRanges, draft);
  // The address goes into `removed` even if the user has just added it, since the cloud's list may
  // hold it too. Entering it again still works, because `changed` appends `added` after it has
  // filtered out `removed`.
  const remove = (address: string) =>
    edit({
      added: draft.added.filter((other) => other !== address),
      removed: [...draft.removed, address],
    });
  return (
    <Screen addDefaultPadding>
      {error && (
        <Notification.Inline status="negative" message={error} onDismiss={() => setError(undefined)} />
      )}
      {editor.draft && (
        <Form {...editor.form}>
          <Form.Input
            name="splashUrl"
            label={t('SPLASH_URL.LABEL')}
            helperText={t('SPLASH_URL.HELPER_TEXT')}
            autoCapitalize="none"
          />
          <Form.PickerCard
            name="timeoutFrequency"
            title={t('TIMEOUT_FREQUENCY')}
            options={timeoutOptions()}
          />
          <Form.Input name="redirectUrl" label={t('REDIRECT_URL')} autoCapitalize="none" />
        </Form>
      )}
      <Box flexDirection="row" alignItems="center" justifyContent="space-between">
        <Heading>{t('WALLED_GARDEN.TITLE')}</Heading>
        <Button.Icon icon="Plus" aria-label={I18n.t('ADD')} onPress={() => sheet.current?.present()} />
      </Box>
      <Text>{t('WALLED_GARDEN.DESCRIPTION')}</Text>
      {addresses.length > 0 && (
        <List>
          {addresses.map((address, index) => (
            <List.Item
              key={index}
              title={address}
              rightAccessory={
                <Button.Icon
                  icon="Trash"
                  aria-label={`${I18n.t('DELETE')} ${address}`}
                  onPress={() => remove(address)}
                />
              }
            />
          ))}
        </List>
      )}
      <WalledGardenSheet ref={sheet} onEnter={(address) => edit({ added: [...draft.added, address] })} />
    </Screen>
  );
};

export default ExternallyHostedScreen;
