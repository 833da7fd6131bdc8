/*
 * Draws the account settings from store selectors, once a fetch has brought organizations, network
 * and alert settings up to date. The state kept here is small: which picker is open, the biometric
 * type and the notices of failed renames. The two renames have a pending state of their own,
 * handed to their rows, while email, time zone, language and sign-out share one runner that covers
 * the screen with a spinner. After a new company name, site name or time zone the query cache is
 * refreshed too, since it is a second copy of the same data.
 */
import { refresh } from '@korrin/api/mutations';
import { queryClient } from '@korrin/api/queries';
import { useTimezones } from '@korrin/api/resources/accounts';
import { useAdmins } from '@korrin/api/resources/admins';
import { useOrganizations, useOrgNetworks } from '@korrin/api/resources/organizations';
import { FullScreenContainerView } from '@korrin/components/containers';
import { KvoText } from '@korrin/components/KvoText';
import { LoadingSpinner } from '@korrin/components/LoadingSpinner';
import { openOlder, useScreenNavigation } from '@korrin/components/navigation';
import { PickerModalRow } from '@korrin/components/PickerModal';
import { SimpleDisclosureRow } from '@korrin/components/SimpleDisclosureRow';
import { SwitchRow } from '@korrin/components/switchRows';
import { useOfferRetry } from '@korrin/components/useOfferRetry';
import { useReading } from '@korrin/components/useReading';
import { useTask } from '@korrin/components/useTask';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { KEYBOARD_TYPE, SPACING } from '@korrin/domain/constants';
import { ALERT_BUTTONS, ask } from '@korrin/domain/dialogs';
import { afterExitQuestions } from '@korrin/domain/exitQuestions';
import { failureText, isSessionEnd } from '@korrin/domain/failures';
import { capitalizeFirstLetter } from '@korrin/domain/formatters';
import { isSameEmail } from '@korrin/domain/strings';
import { makeTranslator } from '@korrin/i18n/scoped';
import { getLanguageOptions, I18n } from '@korrin/i18n/translator';
import { platformSelect } from '@korrin/platform/build';
import { type BioAuthType, getBioAuthType } from '@korrin/store/actions/biometrics';
import { useActions } from '@korrin/store/actions/index';
import { isNewerLayout } from '@korrin/store/actions/openRoute';
import { useAppSelector } from '@korrin/store/hooks';
import {
  currentOrganization,
  getNetworkName,
  getNetworkTimezone,
} from '@korrin/store/selectors/organizations';
import { isUserBioAuthEnabled } from '@korrin/store/selectors/preferences';
import { currentUserState, getCurrentLocale } from '@korrin/store/selectors/root';
import { useCurrentNetworkId, useCurrentOrganizationId } from '@korrin/store/session';
import { useHasAlphaFeatures } from '@korrin/store/useNFOs';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { AccountInfoRow } from './AccountInfoRow';
import { useEmailChange } from './useEmailChange';

const t = makeTranslator({ scope: 'ACCOUNT' });

/**
 * The header role lets screen readers announce the text as a heading.
 */
const SectionTitle = ({ children }: { children: string }) => (
  <KvoText textStyle="label" accessibilityRole="header" screenStyles={styles.title}>
    {children}
  </KvoText>
);

/**
 * On iOS the label follows the sensor: 'face-id' gives FACE_ID, and whatever else gives TOUCH_ID.
 * Android and web ignore the type and share one text.
 */
const bioAuthLabel = (type: BioAuthType): string =>
  t(
    platformSelect({
      ios: type === 'face-id' ? 'FACE_ID' : 'TOUCH_ID',
      android: 'ANDROID',
      web: 'ANDROID',
    } as const),
  );

/** The newer screens read companies and sites from the query cache, not from the store. */
const refreshNewerCopies = () => void refresh(queryClient, [useOrganizations, useOrgNetworks]);

/** Renames a company or a site. The dialog stays open, with what was typed, until the cloud has saved the name. */
const useRenaming = (rename: (name: string) => Promise<unknown>) => {
  const [notice, setNotice] = useState<string>();
  // The end of a session sets no notice, because it says nothing about the name that was typed.
  // Other failures become text for the open dialog.
  const { run, isPending } = useTask(rename, (failure) => {
    if (!isSessionEnd(failure)) setNotice(failureText(failure));
  });
  const onSave = async (name: string, close: () => void) => {
    // A falsy result means that the rename did not go through. Returning here skips both the
    // closing and the refresh, so the user can correct the name and save again.
    if (!(await run(name))) return;
    close();
    // Not awaited: the dialog is already closed, and the new name does not depend on how the
    // refetch ends.
    refreshNewerCopies();
  };
  // The names match the props of AccountInfoRow, because the screen spreads this object straight
  // into the row.
  return { onSave, notice, loading: isPending };
};

/** Shows the user's account, company and site, lets the user change them, and has the button for signing out. */
const AccountScreen = () => {
  const { navigate } = useScreenNavigation();
  const { backgroundPrimary } = useThemeColors().navigation;
  const actions = useActions();
  const organizationId = useCurrentOrganizationId();
  const networkId = useCurrentNetworkId();
  const { name: companyName } = useAppSelector(currentOrganization);
  const siteName = useAppSelector(getNetworkName);
  const email = useAppSelector(currentUserState);
  const canChangeEmail = useHasAlphaFeatures();
  const timeZone = useAppSelector(getNetworkTimezone);
  const locale = useAppSelector(getCurrentLocale);
  const isBioAuthOn = useAppSelector(isUserBioAuthEnabled);
  const isNewer = useAppSelector(isNewerLayout);
  // Stays undefined until the last step of the reading below, and the biometric switch is left out
  // for as long as it is. If an earlier fetch fails, that step is not reached and the switch does
  // not appear.
  const [bioAuthType, setBioAuthType] = useState<BioAuthType>();
  // One value serves both pickers, so opening one can never leave the other open. `undefined`
  // means that both are closed.
  const [openPicker, setOpenPicker] = useState<'timeZone' | 'language'>();

  // Needs an organization to ask about, so the query is off until there is an id. The list serves
  // to find the user's own admin record for the email change.
  const admins = useAdmins({ organizationId }, { enabled: Boolean(organizationId) });
  const timeZones = useTimezones();
  // The steps run one after another, and a failure skips those that follow. The key after the
  // function is the network id if both ids are there, otherwise the missing one: organization 'a'
  // with network 'b' gives 'b', and no network gives an empty key.
  const records = useReading(async () => {
    await actions.fetchOrgs();
    await actions.getNetwork(networkId ?? '');
    await actions.fetchAlertSettings();
    setBioAuthType(await getBioAuthType());
  }, organizationId && networkId);
  // Takes the two readings that fill the rows and the pickers. The admins query is not among them.
  useOfferRetry([records, timeZones]);

  /** While the work runs, a spinner covers the screen. */
  const { run, isPending } = useTask((work: () => Promise<unknown>) => work());
  // The row gets `canEdit` as false while there is no organization id, so the fallback here mainly
  // satisfies the type.
  const company = useRenaming((name) => actions.changeOrganizationName(organizationId ?? '', name));
  const site = useRenaming((name) => actions.updateNetwork({ name }));
  // Looks for the admin whose email matches the signed-in user's. The hook gets undefined while
  // the list is loading, and also if no admin matches.
  const changeEmail = useEmailChange(admins.data?.find((admin) => isSameEmail(admin.email, email)));
  // Works in another order than the renames: the user confirms first, then the dialog closes, and
  // the request starts last, under the spinner of the whole screen. A failure therefore does not
  // bring back the typed address.
  const saveEmail = async (address: string, close: () => void) => {
    const answer = await ask(I18n.t('WARNING'), t('CHANGE_EMAIL_MODAL.WARNING'), {
      positiveText: ALERT_BUTTONS.ok,
      negativeText: ALERT_BUTTONS.cancel,
    });
    // Any answer but the positive one leaves the dialog open with the address still in it.
    if (answer !== 'positive') return;
    close();
    await run(() => changeEmail(address));
  };
  // The picker can hand over null or undefined, and then nothing is sent. The refresh waits for
  // the action, so a failed change does not trigger a refetch.
  const changeTimeZone = async (zone: string | null | undefined) => {
    if (!zone) return;
    await actions.updateTimeZone(zone);
    refreshNewerCopies();
  };

  // Builds the props that both picker rows share. They are spread first in each row, so props
  // written after the spread win.
  const pickerFor = (picker: typeof openPicker) => ({
    visible: openPicker === picker,
    // The time zone row replaces this handler with its own, which is undefined without a network
    // id.
    onPress: () => setOpenPicker(picker),
    onExit: () => setOpenPicker(undefined),
    containerStyles: styles.picker,
    disableBottomBorder: true,
  });
  // Closes the picker before the work starts, even if the work turns out to have nothing to do, as
  // with an empty time zone. The result is dropped on purpose, because the shared runner deals
  // with failures.
  const choose = (work: () => Promise<unknown>) => {
    setOpenPicker(undefined);
    void run(work);
  };

  // Empty until the time zones have loaded. The search for the current zone then finds nothing,
  // and the row has no subtitle.
  const timeZoneOptions = timeZones.data?.options ?? [];
  const languages = getLanguageOptions();
  // The spinner at the end combines the shared runner with the three readings. The renames are
  // absent from it, because their rows show their own loading. Sign-out reaches the runner through
  // `afterExitQuestions`, so no spinner appears while those questions are open.
  return (
    <View style={styles.fill}>
      <FullScreenContainerView withScroll screenStyles={{ backgroundColor: backgroundPrimary }}>
        <SectionTitle>{t('SECTIONS.INFO')}</SectionTitle>
        <AccountInfoRow
          {...company}
          label={capitalizeFirstLetter(t('ORGANIZATION'))}
          stored={companyName}
          title={t('CHANGE_ORG_NAME_MODAL.TITLE')}
          canEdit={Boolean(organizationId)}
          testID="ACCOUNT.COMPANY"
        />
        <AccountInfoRow
          {...site}
          label={capitalizeFirstLetter(t('SITE'))}
          stored={siteName}
          title={t('CHANGE_NETWORK_NAME_MODAL.TITLE')}
          canEdit={Boolean(networkId)}
          testID="ACCOUNT.SITE"
        />
        <AccountInfoRow
          onSave={saveEmail}
          label={t('EMAIL')}
          stored={email}
          title={t('CHANGE_EMAIL_MODAL.TITLE')}
          canEdit={canChangeEmail}
          keyboardType={KEYBOARD_TYPE.emailAddress}
          autoCapitalize="none"
          testID="ACCOUNT.EMAIL"
        />
        <SectionTitle>{t('SECTIONS.SETTINGS')}</SectionTitle>
        {bioAuthType && (
          <SwitchRow
            value={isBioAuthOn}
            onValueChange={(enabled) => actions.setBiometricAuth({ enabled })}
            testID="ACCOUNT.BIO_AUTH"
          >
            {bioAuthLabel(bioAuthType)}
          </SwitchRow>
        )}
        <PickerModalRow
          {...pickerFor('timeZone')}
          // If the user has chosen all sites, which only the newer layout allows, there is no single time zone to change.
          onPress={networkId ? () => setOpenPicker('timeZone') : undefined}
          label={t('TIME_ZONE')}
          subtitle={timeZoneOptions.find(({ value }) => value === timeZone)?.label}
          title={t('SELECT_TIME_ZONE')}
          items={timeZoneOptions}
          selectedValue={timeZone}
          onValueSelect={(zone) => choose(() => changeTimeZone(zone))}
          testID="ACCOUNT.TIME_ZONE"
        />
        <PickerModalRow<string>
          {...pickerFor('language')}
          label={t('LANGUAGE')}
          subtitle={languages.find(({ value }) => value === locale)?.label}
          title={t('SELECT_LANGUAGE')}
          items={languages}
          selectedValue={locale}
          onValueSelect={(language) => choose(() => actions.setCurrentLocale(language ?? undefined))}
          testID="ACCOUNT.LANGUAGE"
        />
        {/* In the older layout, these rows are on the settings page. */}
        {isNewer && (
          <>
            <SimpleDisclosureRow onPress={() => openOlder('IntroTwoFactor', { isOnboarding: false })}>
              {I18n.t('SETTINGS.ACCOUNT.TWO_FACTOR_AUTH.TITLE')}
            </SimpleDisclosureRow>
            <SimpleDisclosureRow onPress={() => openOlder('ThemeSelect')}>
              {I18n.t('SETTINGS.GENERAL.THEME_SELECT.TITLE')}
            </SimpleDisclosureRow>
          </>
        )}
        <SectionTitle>{t('SECTIONS.ACTIONS')}</SectionTitle>
        <SimpleDisclosureRow hideDisclosureIcon onPress={() => navigate('PasswordReset', {})}>
          {t('CHANGE_PASSWORD')}
        </SimpleDisclosureRow>
        <SimpleDisclosureRow
          hideDisclosureIcon
          onPress={() => afterExitQuestions(() => void run(actions.logoutUser))}
          testID="ACCOUNT.LOG_OUT"
        >
          {capitalizeFirstLetter(I18n.t('LOG_OUT'))}
        </SimpleDisclosureRow>
      </FullScreenContainerView>
      <LoadingSpinner visible={isPending || records.isFetching || admins.isLoading || timeZones.isLoading} />
    </View>
  );
};

const styles = StyleSheet.create({
  fill: { flex: 1 },
  title: { marginTop: SPACING.large, marginBottom: SPACING.small, marginHorizontal: SPACING.default },
  picker: { marginTop: 0 },
});

export default AccountScreen;
