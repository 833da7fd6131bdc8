import { refresh } from '@korrin/api/mutations';
import { queryClient } from '@korrin/api/queries';
import { useTimezones } from '@korrin/api/resources/accounts';
import { useAdmins } from '@korrin/api/resources/admins';
import { useOrganizations, useOrgNetworks } from '@korrin/api/resources/organizations';
import { FullScreenContainerView } from '@korrin/components/containers';
import { InputModal } from '@korrin/components/InputModal';
import { KvoText } from '@korrin/components/KvoText';
import { ListRow } from '@korrin/components/ListRow';
import { LoadingSpinner } from '@korrin/components/LoadingSpinner';
import { useScreenNavigation } from '@korrin/components/navigation';
import { PickerModalRow } from '@korrin/components/PickerModal';
import { SimpleDisclosureRow } from '@korrin/components/SimpleDisclosureRow';
import { SwitchRow } from '@korrin/components/switchRows';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { useCancelablePromise } from '@korrin/components/useCancelablePromise';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { KEYBOARD_TYPE, SPACING } from '@korrin/domain/constants';
import { ALERT_BUTTONS, ask, showFailure } from '@korrin/domain/dialogs';
import { LumoStatus } from '@korrin/domain/enums';
import { failureText, isSessionEnd } from '@korrin/domain/failures';
import { capitalizeFirstLetter } from '@korrin/domain/formatters';
import { isSameEmail, noneIfFalsey } from '@korrin/domain/strings';
import { makeTranslator } from '@korrin/i18n/scoped';
import { getLanguageOptions, I18n } from '@korrin/i18n/translator';
import { platformSelect } from '@korrin/platform/build';
import { type BioAuthType, getBioAuthType } from '@korrin/store/actions/biometrics';
import { useActions } from '@korrin/store/actions/index';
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
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useEmailChange } from './useEmailChange';

const t = makeTranslator({ scope: 'ACCOUNT' });

const SectionTitle = ({ children }: { children: string }) => (
  <KvoText textStyle="label" accessibilityRole="header" screenStyles={styles.title}>
    {children}
  </KvoText>
);

interface InfoRowProps {
  label: string;
  value?: string | null;
  editLabel: string;
  onEdit?: () => void;
  testID: string;
}

const InfoRow = ({ label, value, editLabel, onEdit, testID }: InfoRowProps) => (
  <ListRow
    rowStyles={styles.row}
    leftStyle={styles.label}
    rightStyle={styles.value}
    value={
      <KvoText selectable textStyle="secondary" screenStyles={styles.valueText} testID={testID}>
        {value}
      </KvoText>
    }
    accessory={
      onEdit && (
        <TavrinIcon
          name="edit"
          size="s"
          onPress={onEdit}
          accessibilityLabel={editLabel}
          containerStyle={styles.pencil}
          hitSlop={SPACING.small}
        />
      )
    }
  >
    {label}
  </ListRow>
);

const bioAuthLabel = (type: BioAuthType): string =>
  t(
    platformSelect({
      ios: type === 'face-id' ? 'FACE_ID' : 'TOUCH_ID',
      android: 'ANDROID',
      web: 'ANDROID',
    } as const),
  );

/** The newer screens have copies of their own. */
const refreshNewerCopies = () => void refresh(queryClient, [useOrganizations, useOrgNetworks]);

type Field = 'company' | 'site' | 'email';
type Picker = 'timeZone' | 'language';

/** Who is signed in and where, with what can be changed about it, and the way out. */
const AccountScreen = () => {
  const { navigate } = useScreenNavigation();
  const { backgroundPrimary } = useThemeColors().navigation;
  const actions = useActions();
  const { cancelablePromise } = useCancelablePromise();
  const organizationId = useCurrentOrganizationId();
  const networkId = useCurrentNetworkId();
  const email = useAppSelector(currentUserState);
  const timeZone = useAppSelector(getNetworkTimezone);
  const locale = useAppSelector(getCurrentLocale);
  const isBioAuthOn = useAppSelector(isUserBioAuthEnabled);
  const canChangeEmail = useHasAlphaFeatures();
  const admins = useAdmins({ organizationId }, { enabled: Boolean(organizationId) });
  const timeZones = useTimezones();
  const changeEmail = useEmailChange(admins.data?.find((admin) => isSameEmail(admin.email, email)));

  const stored: Record<Field, string | null | undefined> = {
    company: useAppSelector(currentOrganization).name,
    site: useAppSelector(getNetworkName),
    email,
  };
  const [typed, setTyped] = useState<Partial<Record<Field, string>>>({});
  const [openField, setOpenField] = useState<Field>();
  const [openPicker, setOpenPicker] = useState<Picker>();
  const [notice, setNotice] = useState<string>();
  const [isSaving, setIsSaving] = useState(false);
  const [isBusy, setIsBusy] = useState(false);
  const [isLoading, setIsLoading] = useState(false);
  const [bioAuthType, setBioAuthType] = useState<BioAuthType>();

  /** Covers the screen while it works, and tells a failure. */
  const isWorking = useRef(false);
  const run = async (work: () => Promise<unknown>) => {
    if (isWorking.current) return;
    isWorking.current = true;
    setIsBusy(true);
    try {
      await work();
    } catch (failure) {
      void showFailure(failure);
    }
    isWorking.current = false;
    setIsBusy(false);
  };

  const load = useEffectEvent(async (network: string) => {
    await actions.fetchOrgs();
    await actions.getNetwork(network);
    await actions.fetchAlertSettings();
    setBioAuthType(await getBioAuthType());
  });
  const start = useEffectEvent(async (network: string) => {
    setIsLoading(true);
    await cancelablePromise(load(network)).catch(showFailure);
    setIsLoading(false);
  });
  // By their ids: the records themselves change with what is loaded here.
  useEffect(() => {
    // The screen stays open in its tab while another site is chosen, which must not get this one's name.
    setTyped({});
    if (networkId && organizationId) void start(networkId);
  }, [networkId, organizationId]);

  const textOf = (field: Field) => typed[field] ?? stored[field] ?? '';
  const save = async (work: () => Promise<unknown>) => {
    if (isSaving) return;
    setIsSaving(true);
    try {
      await work();
      setOpenField(undefined);
      refreshNewerCopies();
    } catch (failure) {
      if (!isSessionEnd(failure)) setNotice(failureText(failure));
    }
    setIsSaving(false);
  };
  const saveCompany = () =>
    organizationId && save(() => actions.changeOrganizationName(organizationId, textOf('company')));
  const saveSite = () => save(() => actions.updateNetwork({ name: textOf('site') }));
  const changeTimeZone = async (zone: string | null | undefined) => {
    if (!zone) return;
    await actions.updateTimeZone(zone);
    refreshNewerCopies();
  };
  const saveEmail = async () => {
    const answer = await ask(I18n.t('WARNING'), t('CHANGE_EMAIL_MODAL.WARNING'), {
      positiveText: ALERT_BUTTONS.ok,
      negativeText: ALERT_BUTTONS.cancel,
    });
    if (answer !== 'positive') return;
    setOpenField(undefined);
    await run(() => changeEmail(textOf('email')));
  };

  const dialogFor = (field: Field) => ({
    visible: openField === field,
    value: textOf(field),
    onChangeText: (text: string) => setTyped((current) => ({ ...current, [field]: text })),
    onExit: () => setOpenField(undefined),
    loading: isSaving,
    alert: notice === undefined ? undefined : { status: LumoStatus.bad, message: notice },
  });
  const pickerFor = (picker: Picker) => ({
    visible: openPicker === picker,
    onPress: () => setOpenPicker(picker),
    onExit: () => setOpenPicker(undefined),
    containerStyles: styles.picker,
    disableBottomBorder: true,
  });
  const choose = (work: () => Promise<unknown>) => {
    setOpenPicker(undefined);
    void run(work);
  };

  const timeZoneOptions = timeZones.data?.options ?? [];
  const languages = getLanguageOptions();
  return (
    <View style={styles.fill}>
      <FullScreenContainerView withScroll screenStyles={{ backgroundColor: backgroundPrimary }}>
        <SectionTitle>{t('SECTIONS.INFO')}</SectionTitle>
        <InfoRow
          label={capitalizeFirstLetter(t('ORGANIZATION'))}
          value={noneIfFalsey(stored.company)}
          editLabel={t('CHANGE_ORG_NAME_MODAL.TITLE')}
          onEdit={() => setOpenField('company')}
          testID="ACCOUNT.COMPANY"
        />
        <InfoRow
          label={capitalizeFirstLetter(t('SITE'))}
          value={noneIfFalsey(stored.site)}
          editLabel={t('CHANGE_NETWORK_NAME_MODAL.TITLE')}
          onEdit={networkId ? () => setOpenField('site') : undefined}
          testID="ACCOUNT.SITE"
        />
        <InfoRow
          label={t('EMAIL')}
          value={email}
          editLabel={t('CHANGE_EMAIL_MODAL.TITLE')}
          onEdit={canChangeEmail ? () => setOpenField('email') : undefined}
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
          // The newer layout can show all sites at once, which have no time zone in common.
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
        <SectionTitle>{t('SECTIONS.ACTIONS')}</SectionTitle>
        <SimpleDisclosureRow hideDisclosureIcon onPress={() => navigate('PasswordReset', {})}>
          {t('CHANGE_PASSWORD')}
        </SimpleDisclosureRow>
        <SimpleDisclosureRow
          hideDisclosureIcon
          onPress={() => run(actions.logoutUser)}
          testID="ACCOUNT.LOG_OUT"
        >
          {capitalizeFirstLetter(I18n.t('LOG_OUT'))}
        </SimpleDisclosureRow>
      </FullScreenContainerView>
      <InputModal
        {...dialogFor('company')}
        title={t('CHANGE_ORG_NAME_MODAL.TITLE')}
        onPrimaryPress={saveCompany}
        onSubmitEditing={saveCompany}
      />
      <InputModal
        {...dialogFor('site')}
        title={t('CHANGE_NETWORK_NAME_MODAL.TITLE')}
        onPrimaryPress={saveSite}
        onSubmitEditing={saveSite}
      />
      <InputModal
        {...dialogFor('email')}
        title={t('CHANGE_EMAIL_MODAL.TITLE')}
        keyboardType={KEYBOARD_TYPE.emailAddress}
        autoCapitalize="none"
        onPrimaryPress={saveEmail}
        onSubmitEditing={saveEmail}
      />
      <LoadingSpinner visible={isBusy || isLoading || admins.isLoading || timeZones.isLoading} />
    </View>
  );
};

const styles = StyleSheet.create({
  fill: { flex: 1 },
  title: { marginTop: SPACING.large, marginBottom: SPACING.small, marginHorizontal: SPACING.default },
  row: { marginHorizontal: SPACING.default },
  label: { width: 'auto', marginRight: SPACING.small },
  value: { flexShrink: 1, alignItems: 'center' },
  // A name without blanks goes on in the next line, too.
  valueText: { flexShrink: 1, minWidth: 0, textAlign: 'right' },
  pencil: { marginLeft: SPACING.small },
  picker: { marginTop: 0 },
});

export default AccountScreen;
