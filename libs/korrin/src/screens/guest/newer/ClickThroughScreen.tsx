/*
 * Shows a form for the timeout, message, logo and redirect address of a landing page, and writes
 * them to the cloud. `useLandingPage` supplies the settings, `draftOf` turns them into form
 * fields, and `useEditor` holds the user's changes. On save, those changes are laid over the
 * settings handed to the write function, not over those the form started from, and then converted
 * back to the cloud's fields. The same save switches the SSID to the click-through method.
 * `usePlace` supplies the organisation and the site's eid, which the preview and the stored logo
 * need.
 */
import { useDevices } from '@korrin/api/resources/devices';
import { useOrganization } from '@korrin/api/resources/organizations';
import type { SsidSplashSettings } from '@korrin/api/resources/ssidPolicies';
import { useNewerNavigation, useScreenParams } from '@korrin/components/navigation';
import { useEditorHeader } from '@korrin/components/newer/editorHeader';
import { useEditor } from '@korrin/components/useEditor';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { Card } from '@korrin/design/Card';
import { Form } from '@korrin/design/form';
import { Notification } from '@korrin/design/Notification';
import { Screen } from '@korrin/design/Screen';
import { PhotoSelect } from '@korrin/design/shared/PhotoSelect';
import { errorMessageParser } from '@korrin/domain/failures';
import { launchUrl } from '@korrin/domain/links';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { isWeb } from '@korrin/platform/build';
import { useAppSelector } from '@korrin/store/hooks';
import { getWirelessNodeGroupEid } from '@korrin/store/selectors/organizations';
import { useCurrentNetworkId, useCurrentOrganizationId, useCurrentShardId } from '@korrin/store/session';
import { useSplashPagePreview } from '@korrin/store/splashPreview';
import { useState } from 'react';
import { SplashMethods } from '../splashConstants';
import { isWebAddressOr, logoS3URL, redirectFault, redirectOf } from '../splashState';
import { useLandingPage } from '../useLandingPage';
import { minutesOf, secondsOf, timeoutOptions } from './timeouts';

const t = makeTranslator({ scope: 'CLICK_THROUGH_SCREEN' });

interface Draft {
  timeoutFrequency: number;
  welcomeMessage: string;
  redirectUrl: string;
  /** A new logo, which replaces the stored one; null for no new logo. */
  logo: { contents: string; format: string } | null;
  /**
   * True and a new `logo` exclude each other: picking a photo resets this flag, and deleting sets
   * `logo` to null. So a save sends one `splashLogo` at most, and with neither set it leaves the
   * field out.
   */
  isLogoRemoved: boolean;
}

/**
 * Stands for "no change to the logo". Since the form starts from it, a save that doesn't touch the
 * logo sends nothing about it.
 */
const storedLogo: Pick<Draft, 'logo' | 'isLogoRemoved'> = { logo: null, isLogoRemoved: false };

const draftOf = (settings: SsidSplashSettings): Draft => ({
  timeoutFrequency: secondsOf(settings.splashTimeout),
  welcomeMessage: settings.welcomeMessage ?? '',
  redirectUrl: redirectOf(settings),
  ...storedLogo,
});

/** Loads the organisation and the site's eid, which are part of the URLs of the landing page and its logo. */
const usePlace = () => {
  const organizationId = useCurrentOrganizationId();
  const organization = useOrganization({ organizationId });
  const devices = useDevices({ organizationId, networkId: useCurrentNetworkId() });
  // The first wireless device in the list is enough, as just its `networkEid` is used.
  const accessPoint = devices.data?.find(({ productType }) => productType === 'wireless');
  // Used if no access point is found in `devices`.
  const siteEid = useAppSelector(getWirelessNodeGroupEid);
  return {
    organization: organization.data,
    networkEid: accessPoint?.networkEid ?? siteEid,
    isLoading: organization.isLoading || devices.isLoading,
  };
};

/** Sets up the landing page on which guests read a message and press a button to continue. */
export const ClickThroughScreen = () => {
  const { ssidNumber } = useScreenParams<'ClickThrough'>();
  const navigation = useNewerNavigation();
  const { organization, networkEid, isLoading } = usePlace();
  const shardId = useCurrentShardId();
  const { settings, save } = useLandingPage(ssidNumber);
  const { data } = settings;
  // The empty strings fill in until the organisation and eid are known, because a hook has to run
  // on each render. An address built from them can't be opened, as the preview button stays
  // disabled while either is missing. It is also disabled during unsaved changes, which the saved
  // page wouldn't show.
  const previewURL = useSplashPagePreview(organization?.name ?? '', networkEid ?? '', ssidNumber);

  const [error, setError] = useState<string>();
  // Stays undefined until the settings are read, and the form is not rendered without a draft.
  const stored = data && draftOf(data);
  const editor = useEditor<Draft>({
    stored,
    reading: settings,
    // Saving is possible without a change, because guests may currently see another kind of page.
    savesUnchanged: true,
    // The stored address is passed along so that it can be kept even if it would not pass as a new
    // one, such as `fernhill.example/menu`, which has no scheme.
    check: ({ redirectUrl }) => redirectFault(redirectUrl, isWebAddressOr(stored?.redirectUrl))?.message,
    save: async (_, changes) => {
      setError(undefined);
      await save(
        {
          settings: (held) => {
            // Fields the user didn't touch come from `held`. If `held` has a timeout of 240
            // minutes, it is 14400 seconds in the draft and 240 again in the write.
            const draft = { ...draftOf(held), ...changes };
            const { timeoutFrequency, welcomeMessage, logo, isLogoRemoved } = draft;
            // Trimmed before the test for emptiness, so mere spaces count as no redirect. Then
            // `useRedirectUrl` is false and `redirectUrl` is left out, because spreading an empty
            // string adds no keys.
            const redirectUrl = draft.redirectUrl.trim();
            return {
              useSplashUrl: false,
              useRedirectUrl: redirectUrl !== '',
              splashTimeout: minutesOf(timeoutFrequency),
              welcomeMessage,
              ...(redirectUrl && { redirectUrl }),
              ...(logo && { splashLogo: { image: logo } }),
              ...(isLogoRemoved && { splashLogo: { md5: null } }),
            };
          },
        },
        { ssid: () => ({ splashPage: SplashMethods.clickThrough }) },
      );
    },
    tellFailure: (reason) => setError(errorMessageParser(reason)),
  });
  useEditorHeader(editor);
  const { draft, edit, isSaving } = editor;

  const storedURL = logoS3URL(data, shardId, organization, networkEid);
  const pickedURL = draft?.logo && `data:image/${draft.logo.format};base64,${draft.logo.contents}`;
  // A picked photo comes first, then the empty string for a removed logo, then the stored one.
  // `pickedURL` is undefined without a draft and null without a new photo, and `??` passes over
  // both. The empty string also hides the delete button.
  const logoURL = pickedURL ?? (draft?.isLogoRemoved ? '' : storedURL);
  const preview = () => {
    // In a browser the page is opened by its URL; elsewhere the preview screen shows it inside the
    // app.
    if (isWeb()) launchUrl(previewURL);
    else navigation.navigate('ClickThroughPreview', { previewURL });
  };
  return (
    <Screen addDefaultPadding>
      {error && (
        <Notification.Inline status="negative" message={error} onDismiss={() => setError(undefined)} />
      )}
      <Button
        kind="secondary"
        text={t('PREVIEW_BUTTON')}
        disabled={editor.isChanged || !organization || !networkEid}
        onPress={preview}
      />
      <Card>
        <PhotoSelect
          loading={isLoading || isSaving}
          sourceUri={logoURL}
          onPhotoSelect={({ content, extension }) =>
            edit({ logo: { contents: content, format: extension }, isLogoRemoved: false })
          }
        />
        {logoURL !== '' && !isSaving && (
          <Box position="absolute" top={4} right={4}>
            <Button.Icon
              icon="XCircle"
              aria-label={I18n.t('DELETE')}
              onPress={() => edit({ logo: null, isLogoRemoved: storedURL !== '' })}
            />
          </Box>
        )}
      </Card>
      {draft && (
        <Form {...editor.form}>
          <Form.PickerCard
            name="timeoutFrequency"
            title={I18n.t('EXTERNALLY_HOSTED_SCREEN.TIMEOUT_FREQUENCY')}
            options={timeoutOptions()}
          />
          <Form.Input name="welcomeMessage" label={t('CUSTOM_MESSAGE')} disabled={isSaving} />
          <Form.Input
            name="redirectUrl"
            label={t('REDIRECT_URL')}
            autoCapitalize="none"
            disabled={isSaving}
          />
        </Form>
      )}
    </Screen>
  );
};

export default ClickThroughScreen;
