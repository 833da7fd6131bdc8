import { InputModal, type InputModalProps } from '@korrin/components/InputModal';
import { PickerModal } from '@korrin/components/PickerModal';
import { SwitchRow } from '@korrin/components/switchRows';
import { useTask } from '@korrin/components/useTask';
import { KEYBOARD_TYPE } from '@korrin/domain/constants';
import { COUNTRIES } from '@korrin/domain/countries';
import { makeTranslator } from '@korrin/i18n/scoped';
import type { Actions } from '@korrin/store/actions/index';
import { useState } from 'react';
import { fitsCode } from './CodeField';
import { CountryIcon } from './CountryIcon';
import { checkOutcome, confirmPassword } from './confirmPassword';
import {
  BackupStatus,
  dialledNumber,
  diallingCountries,
  digitsOfNumber,
  isPhoneNumber,
  isSMSCode,
} from './smsBackupSteps';

const t = makeTranslator({ scope: 'INTRO_TWO_FACTOR' });

interface SMSBackupProps {
  actions: Actions;
  /** The last digits of the number that gets the codes; empty without one. */
  backupTwoFactor: string;
  hasMobileBetaFeatures: boolean;
}

const nothingStaged = { password: '', phoneNumber: '', code: '' };

/** The toggle for a backup phone number, with the steps that add and remove the number. */
export const SMSBackup = ({ actions, backupTwoFactor, hasMobileBetaFeatures }: SMSBackupProps) => {
  const stored = backupTwoFactor ? BackupStatus.enabled : BackupStatus.start;
  const [followed, setFollowed] = useState(backupTwoFactor);
  const [status, setStatus] = useState(stored);
  const [staged, setStaged] = useState(nothingStaged);
  const [isModalShown, setIsModalShown] = useState(false);
  const [country, setCountry] = useState('US');
  // The number to which the code was sent. Closing the modal clears the fields, but not this.
  const [askedNumber, setAskedNumber] = useState('');
  const [isPickerShown, setIsPickerShown] = useState(false);

  if (followed !== backupTwoFactor) {
    setFollowed(backupTwoFactor);
    setStatus(stored);
  }

  const stage = (change: Partial<typeof nothingStaged>) =>
    setStaged((current) => ({ ...current, ...change }));

  const steps: Record<BackupStatus, () => Promise<void>> = {
    [BackupStatus.start]: async () => {
      await confirmPassword(actions, staged.password);
      setStatus(BackupStatus.reauthed);
      stage({ password: '' });
    },
    [BackupStatus.reauthed]: async () => {
      const digits = digitsOfNumber(country, staged.phoneNumber);
      if (!isPhoneNumber(digits)) throw t('BACKUP.ENABLE_MODAL.INVALID_PHONE');
      const number = dialledNumber(country, digits);
      await actions.sendTwoFactorBackupCode(number);
      setAskedNumber(number);
      setStatus(BackupStatus.smsSent);
    },
    [BackupStatus.smsSent]: async () => {
      if (!isSMSCode(staged.code)) throw t('BACKUP.ENABLE_MODAL.INVALID_CODE');
      await actions.verifyTwoFactorWorks(staged.code, askedNumber, true);
      const answer = await actions.enableBackup();
      checkOutcome(answer?.response);
      setStatus(BackupStatus.enabled);
      stage({ phoneNumber: '', code: '' });
      setIsModalShown(false);
      await actions.getTwoFactorInfo();
    },
    [BackupStatus.enabled]: async () => {
      await confirmPassword(actions, staged.password);
      await actions.removeBackup();
      setStatus(BackupStatus.start);
      stage({ password: '' });
      setIsModalShown(false);
      await actions.getTwoFactorInfo();
    },
  };

  const submission = useTask(() => steps[status]());

  const close = () => {
    setStaged(nothingStaged);
    setIsModalShown(false);
  };

  const countryPicker = (
    <PickerModal
      visible={isPickerShown}
      title={t('COUNTRY_CODE_MODAL.TITLE')}
      items={diallingCountries(hasMobileBetaFeatures)}
      selectedValue={country}
      onValueSelect={(code: string) => {
        setCountry(code);
        setIsPickerShown(false);
      }}
      onExit={() => setIsPickerShown(false)}
    />
  );

  const passwordField: InputModalProps = {
    value: staged.password,
    onChangeText: (password) => stage({ password }),
    placeholder: t('PLACEHOLDER.PASSWORD'),
    secureTextEntry: true,
    autoCapitalize: 'none',
    loginStyle: true,
  };
  const enabling = {
    title: t('BACKUP.ENABLE_MODAL.TITLE'),
    primaryButtonText: t('BACKUP.ENABLE_MODAL.PRIMARY_BUTTON'),
  };
  const contents: Record<BackupStatus, InputModalProps> = {
    [BackupStatus.start]: { ...enabling, ...passwordField, subtitle: t('BACKUP.ENABLE_MODAL.REAUTH') },
    [BackupStatus.reauthed]: {
      ...enabling,
      subtitle: t('BACKUP.ENABLE_MODAL.PHONE_NUMBER'),
      value: staged.phoneNumber,
      onChangeText: (phoneNumber) => stage({ phoneNumber }),
      placeholder: t('PLACEHOLDER.PHONE'),
      keyboardType: KEYBOARD_TYPE.numeric,
      // Phones show a second modal only if it's rendered inside the first one.
      icon: (
        <>
          <CountryIcon countryPhoneCode={COUNTRIES[country]} onPress={() => setIsPickerShown(true)} />
          {countryPicker}
        </>
      ),
    },
    [BackupStatus.smsSent]: {
      ...enabling,
      subtitle: t('BACKUP.ENABLE_MODAL.VERIFY'),
      value: staged.code,
      onChangeText: (code) => fitsCode(code) && stage({ code }),
      placeholder: t('PLACEHOLDER.SMS_CODE'),
      keyboardType: KEYBOARD_TYPE.numeric,
    },
    [BackupStatus.enabled]: {
      ...passwordField,
      title: t('BACKUP.DISABLE_MODAL.TITLE'),
      subtitle: t('BACKUP.DISABLE_MODAL.SUBTITLE'),
      primaryButtonText: t('BACKUP.DISABLE_MODAL.PRIMARY_BUTTON'),
    },
  };

  return (
    <>
      <SwitchRow
        value={backupTwoFactor !== ''}
        subtitle={
          backupTwoFactor
            ? t('BACKUP.ENABLED.SUBTITLE', { lastTwoDigits: backupTwoFactor })
            : t('BACKUP.DISABLED.SUBTITLE')
        }
        onValueChange={() => setIsModalShown(true)}
        testID="TWO_FACTOR.SMS_BACKUP"
      >
        {t(backupTwoFactor ? 'BACKUP.ENABLED.TITLE' : 'BACKUP.DISABLED.TITLE')}
      </SwitchRow>
      <InputModal
        {...contents[status]}
        visible={isModalShown}
        onExit={close}
        onPrimaryPress={submission.run}
        onSubmitEditing={submission.run}
        loading={submission.isPending}
        autoFocus
      />
    </>
  );
};
