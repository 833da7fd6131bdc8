/*
 * Collects the details of a new account, has the user accept the terms and then registers the
 * account. All values live in `fields`, and an effect copies them to a draft in the module, which
 * outlives the screen. One button serves two steps: it opens the terms until they are accepted,
 * and after that it runs `submit`. That checks the form, registers, and only then reports to
 * marketing and analytics, so a failure there can't undo a registration. `finish` hands the email
 * address to the caller and goes back.
 */
import { parseActivationError } from '@korrin/api/headers';
import { ConfirmAlert } from '@korrin/components/alerts';
import { CheckBox } from '@korrin/components/CheckBox';
import { FullScreenContainerView } from '@korrin/components/containers';
import { ExitButton } from '@korrin/components/headerButtons';
import { InfoModal } from '@korrin/components/InfoModal';
import { KvoText } from '@korrin/components/KvoText';
import type { KvoTextInputHandle } from '@korrin/components/KvoTextInput';
import { ListRow } from '@korrin/components/ListRow';
import { type PendingProps, withPendingComponent } from '@korrin/components/pending';
import { RoundedButton } from '@korrin/components/RoundedButton';
import { Touchable } from '@korrin/components/Touchable';
import { UnderlinedTextInput, type UnderlinedTextInputProps } from '@korrin/components/UnderlinedTextInput';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { COUNTRIES } from '@korrin/domain/countries';
import { showAlert } from '@korrin/domain/dialogs';
import { INVALID_RESPONSE } from '@korrin/domain/failures';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { getTimeZone } from '@korrin/platform/deviceLocale';
import { sendMilestoneEvent } from '@korrin/store/actions/analytics';
import { useActions } from '@korrin/store/actions/index';
import { onSessionEnd } from '@korrin/store/sessionEnd';
import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { companySizeOptions, countryOptions, industryOptions } from '../home/companyOptions';
import { OptionPickerRow } from '../home/OptionPickerRow';
import { getRegionTimezonesSorted } from '../home/timezones';
import AgreementInfoModal from './AgreementInfoModal';
import { useSignInNavigation } from './navigation';
import { checkSignUp, type FormErrors, type SignUpFields, signUpRequest } from './signUpForm';

const t = makeTranslator({ scope: 'CREATE_ACCOUNT' });

/**
 * These names index the values, the error marks and the input refs alike, so each must also be a
 * key of `SignUpFields`.
 */
type TextFieldName = 'firstName' | 'lastName' | 'email' | 'company' | 'password' | 'confirmPassword';

interface TextFieldEntry extends UnderlinedTextInputProps {
  name: TextFieldName;
  testID: string;
}

interface Option {
  label: string;
  value: string;
}

/**
 * The order here is both the order on the screen and the order in which the keyboard's "next" key
 * moves on. It is a function so that the texts are translated while rendering and not once when
 * the module loads.
 */
const textFields = (): TextFieldEntry[] => [
  {
    name: 'firstName',
    title: t('FIRST_NAME'),
    placeholder: t('PLACEHOLDERS.FIRST_NAME'),
    autoFocus: true,
    autoComplete: 'given-name',
    testID: 'REGISTER.FIRST_NAME',
  },
  {
    name: 'lastName',
    title: t('LAST_NAME'),
    placeholder: t('PLACEHOLDERS.LAST_NAME'),
    autoComplete: 'family-name',
    testID: 'REGISTER.LAST_NAME',
  },
  {
    name: 'email',
    title: t('EMAIL'),
    placeholder: t('PLACEHOLDERS.EMAIL'),
    keyboardType: 'email-address',
    autoCapitalize: 'none',
    autoCorrect: false,
    autoComplete: 'email',
    testID: 'REGISTER.EMAIL',
  },
  {
    name: 'company',
    title: t('COMPANY'),
    placeholder: t('PLACEHOLDERS.COMPANY'),
    autoComplete: 'organization',
    testID: 'REGISTER.COMPANY',
  },
  {
    name: 'password',
    title: t('PASSWORD'),
    secureTextEntry: true,
    autoComplete: 'new-password',
    testID: 'REGISTER.PASSWORD',
  },
  {
    name: 'confirmPassword',
    title: t('CONFIRM_PASSWORD'),
    secureTextEntry: true,
    autoComplete: 'new-password',
    returnKeyType: 'done',
    testID: 'REGISTER.CONFIRM_PASSWORD',
  },
];

/**
 * The values of a form without a draft. The empty time zone is replaced by the device's when the
 * form opens, while industry and company size stay empty until the user picks them.
 */
const noFields: SignUpFields = {
  firstName: '',
  lastName: '',
  email: '',
  company: '',
  password: '',
  confirmPassword: '',
  industry: '',
  companySize: '',
  country: 'US',
  timezone: '',
  sendTips: false,
};

/**
 * What the user had typed when they left with the system's back button. The screen's own buttons discard it. Passwords aren't
 * kept, since another person may open the form next.
 */
let draft: SignUpFields | undefined;
const discardDraft = () => {
  draft = undefined;
};
// The draft belongs to the module and survives the screen, so the end of a session has to clear it
// explicitly.
onSessionEnd(discardDraft);

interface CreateAccountProps extends PendingProps {
  /** Called with the email address of the new account. */
  onCreatedAccount?: (email: string) => void;
}

const CreateAccountScreen = ({
  onCreatedAccount,
  reqPending,
  setReqPending,
  handleError,
}: CreateAccountProps) => {
  const navigation = useSignInNavigation();
  const { navigation: colors } = useThemeColors();
  const { getTimezones, register, sendToMarketo } = useActions();
  // The function runs for the first render only, so a draft is picked up just when the screen
  // opens. A restored draft brings its own time zone but empty passwords, which the user has to
  // type again.
  const [fields, setFields] = useState<SignUpFields>(() => draft ?? { ...noFields, timezone: getTimeZone() });
  const [errors, setErrors] = useState<FormErrors>({});
  const [timezones, setTimezones] = useState<Option[]>([]);
  const [isTermsShown, setIsTermsShown] = useState(false);
  // Not part of the draft, so the terms must be accepted again whenever the form is reopened.
  const [hasAccepted, setHasAccepted] = useState(false);
  const [isCreated, setIsCreated] = useState(false);
  // The mounted inputs by name, so that one field can move the focus to another.
  const inputs = useRef<Partial<Record<TextFieldName, KvoTextInputHandle | null>>>({});

  // Merges into the latest state and not into the `fields` of this render, so two changes in quick
  // succession don't overwrite each other.
  const update = (changes: Partial<SignUpFields>) => setFields((current) => ({ ...current, ...changes }));
  // Saving at each change means that nothing has to be done when the screen closes, however that
  // happens.
  useEffect(() => {
    draft = { ...fields, password: '', confirmPassword: '' };
  }, [fields]);

  useLayoutEffect(() => {
    const exit = () => {
      // Going back changes no field, so the effect above doesn't store the draft again after this.
      discardDraft();
      navigation.goBack();
    };
    navigation.setOptions({ headerLeft: () => <ExitButton onPress={exit} /> });
  }, [navigation]);

  // Runs once, when the screen opens. Until it succeeds, the list of time zones is empty.
  useEffect(() => {
    const load = async () => {
      setReqPending(true);
      try {
        const { response } = await getTimezones();
        // This only shows an alert. The form works without the list, since the user's own time zone is already selected.
        if (!Array.isArray(response.options)) throw new Error(INVALID_RESPONSE);
        setTimezones(response.options);
        setReqPending(false);
      } catch (failure) {
        handleError(failure);
      }
    };
    void load();
  }, []);

  const submit = async () => {
    // Also true while the time zones are loading. A press in that time does nothing, and neither
    // does a second press during a registration.
    if (reqPending) return;
    const { errors: found, message } = checkSignUp(fields);
    // Set before the message is looked at, so a form that now passes also loses its old error
    // marks.
    setErrors(found);
    if (message) {
      showAlert(I18n.t('ERROR'), message);
      return;
    }
    setReqPending(true);
    // Built once, so the registration and the marketing call send the same data.
    const form = signUpRequest(fields);
    // Declared outside the `try` because it is used after it. Without a token, the marketing call
    // is left out.
    let token: string | undefined;
    try {
      const { response } = await register(form);
      token = response.marketo_api_token;
    } catch (failure) {
      // If no specific message can be read from the failure, the user gets the generic one. The
      // fields and the draft stay, so the form can be corrected and sent again.
      handleError(parseActivationError(failure) || I18n.t('ENDPOINT_ERRORS.GENERIC_ERROR_MESSAGE'));
      return;
    }
    // The account exists now, so the user isn't told about later errors.
    if (token) sendToMarketo(form, token).catch(() => undefined);
    sendMilestoneEvent('created_new_account');
    // `fields` doesn't change after this, so the saving effect won't bring the draft back.
    discardDraft();
    setReqPending(false);
    // The user may have left during the request. The modal belongs to this screen, so in that case
    // an alert tells them to verify the address.
    if (navigation.isFocused()) setIsCreated(true);
    else showAlert(I18n.t('VERIFY_EMAIL.TITLE'), I18n.t('VERIFY_EMAIL.MESSAGE'));
  };

  // Runs when the user confirms or closes the message about verifying the address. The caller gets
  // the address as it was typed, before the screen goes back.
  const finish = () => {
    onCreatedAccount?.(fields.email);
    setIsCreated(false);
    navigation.goBack();
  };

  // The props placed before the spread are defaults: the last entry replaces the "next" key with
  // "done". Those placed after it, such as the value, can't be overridden by an entry.
  const renderTextField = ({ name, ...field }: TextFieldEntry, index: number, all: TextFieldEntry[]) => {
    // Undefined for the last field. The email at index 2 passes the focus to the company at index
    // 3, whereas the password's confirmation at index 5 finds nothing at 6 and closes the keyboard
    // instead.
    const next = all[index + 1];
    return (
      <UnderlinedTextInput
        key={name}
        ref={(input) => {
          // React passes null when the input unmounts, which is why the record allows null and the
          // focus call is optional.
          inputs.current[name] = input;
        }}
        showClearButton
        returnKeyType="next"
        submitBehavior={next ? 'submit' : 'blurAndSubmit'}
        {...field}
        value={fields[name]}
        isError={errors[name]}
        onChangeText={(text) => {
          update({ [name]: text });
          // Typing removes the mark from this field only. The others keep theirs until the next
          // check.
          setErrors({ ...errors, [name]: false });
        }}
        onSubmitEditing={() => next && inputs.current[next.name]?.focus()}
      />
    );
  };

  // Kept in a variable because the picker needs the list and also its first value as the fallback,
  // so the list must not be empty.
  const industries = industryOptions();
  const companySizes = companySizeOptions();
  return (
    <View style={[styles.fill, { backgroundColor: colors.backgroundPrimary }]}>
      <FullScreenContainerView withScroll testID="REGISTER.SCROLL" contentContainerStyle={styles.content}>
        {textFields().map(renderTextField)}
        <KvoText textStyle="smallSecondary" screenStyles={styles.hint}>
          {t('PASSWORD_REQUIREMENTS')}
        </KvoText>
        <OptionPickerRow
          label={t('SELECT_INDUSTRY')}
          options={industries}
          value={fields.industry}
          fallback={industries[0].value}
          onChange={(industry) => update({ industry })}
          isError={errors.industry}
          testID="REGISTER.INDUSTRY"
        />
        <OptionPickerRow
          label={t('SELECT_COMPANY_SIZE')}
          options={companySizes}
          value={fields.companySize}
          fallback={companySizes[0].value}
          onChange={(companySize) => update({ companySize })}
          isError={errors.companySize}
          testID="REGISTER.COMPANY_SIZE"
        />
        <OptionPickerRow
          label={t('SELECT_COUNTRY')}
          options={countryOptions()}
          value={fields.country}
          onChange={(country) => update({ country })}
          testID="REGISTER.COUNTRY"
        />
        <OptionPickerRow
          label={t('SELECT_TIMEZONE')}
          options={getRegionTimezonesSorted(timezones, COUNTRIES[fields.country]?.region)}
          value={fields.timezone}
          onChange={(timezone) => update({ timezone })}
          testID="REGISTER.TIMEZONE"
        />
        <Touchable
          transparentBackground
          isChecked={fields.sendTips}
          onPress={() => update({ sendTips: !fields.sendTips })}
        >
          <View>
            <ListRow
              icon={<CheckBox selected={fields.sendTips} screenStyles={styles.box} />}
              leftStyle={styles.tips}
            >
              {t('SEND_TIPS')}
            </ListRow>
          </View>
        </Touchable>
        <RoundedButton
          onPress={hasAccepted ? submit : () => setIsTermsShown(true)}
          testID="SIGNUP_BUTTON"
          containerStyles={styles.button}
        >
          {t(hasAccepted ? 'CREATE_ACCOUNT_BUTTON' : 'VIEW_TERMS_BUTTON')}
        </RoundedButton>
      </FullScreenContainerView>
      <AgreementInfoModal
        visible={isTermsShown}
        title={I18n.t('TERMS_AND_CONDITIONS.TITLE')}
        buttonText={I18n.t('TERMS_AND_CONDITIONS.ACCEPT_TERMS')}
        onPress={() => {
          // Accepting doesn't submit the form. It changes the button's text and action, and the
          // user then has to press it.
          setHasAccepted(true);
          setIsTermsShown(false);
        }}
        onExit={() => setIsTermsShown(false)}
      />
      <InfoModal visible={isCreated} onExit={finish}>
        <ConfirmAlert
          title={I18n.t('VERIFY_EMAIL.TITLE')}
          subtitle={I18n.t('VERIFY_EMAIL.MESSAGE')}
          primaryButtonText={I18n.t('OK')}
          onPrimaryPress={finish}
        />
      </InfoModal>
    </View>
  );
};

const styles = StyleSheet.create({
  fill: { flex: 1 },
  content: { width: '100%', maxWidth: 560, alignSelf: 'center', padding: SPACING.default },
  hint: { marginVertical: SPACING.small },
  tips: { width: '100%' },
  box: { marginRight: SPACING.small },
  button: { marginTop: SPACING.default },
});

/**
 * The wrapper provides the pending state and the error handler, which leaves `onCreatedAccount` as
 * the only prop for the caller.
 */
export default withPendingComponent(CreateAccountScreen);
