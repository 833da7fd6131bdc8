/*
 * Collects the details of a new company, creates it and moves the app to it. The form is one
 * object in state, and each field's change replaces that object, so its identity stands for one
 * exact set of entries. The submit step relies on this: it remembers which object a company was
 * created from, and a repeated press with unchanged entries continues with that company. After the
 * creation it reads the list of companies again, and opens the new one only if it is in that list.
 */
import { workFor } from '@korrin/api/belonging';
import { useTimezones } from '@korrin/api/resources/accounts';
import { type Admin, useCurrentAdminUser } from '@korrin/api/resources/admins';
import { FullScreenContainerView } from '@korrin/components/containers';
import { type PendingProps, withPendingComponent } from '@korrin/components/pending';
import { ButtonType, RoundedButton } from '@korrin/components/RoundedButton';
import { UnderlinedTextInput } from '@korrin/components/UnderlinedTextInput';
import { useCloseButton } from '@korrin/components/useCloseButton';
import { PerfScreenNames, usePerfTrace } from '@korrin/design/screenTraces';
import { SPACING } from '@korrin/domain/constants';
import { COUNTRIES } from '@korrin/domain/countries';
import { ask } from '@korrin/domain/dialogs';
import { isStringEmpty } from '@korrin/domain/formatters';
import { COMPANY_SIZE_RANGES, INDUSTRIES } from '@korrin/domain/industries';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { getTimeZone } from '@korrin/platform/deviceLocale';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { currentOrganization, getOrgs } from '@korrin/store/selectors/organizations';
import { currentUserState } from '@korrin/store/selectors/root';
import { useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { companySizeOptions, countryOptions, industryOptions } from './companyOptions';
import { OptionPickerRow } from './OptionPickerRow';
import { getRegionTimezonesSorted } from './timezones';
import { useMakeOnce } from './useMakeOnce';

const t = makeTranslator({ scope: 'CREATE_ACCOUNT' });

/**
 * Built once when the module loads, so every render passes the same arrays to the pickers.
 */
const industries = industryOptions();
const companySizes = companySizeOptions();
const countries = countryOptions();

/**
 * All fields are strings, which lets one `change` function serve the text input and every picker.
 */
interface Company {
  name: string;
  industry: string;
  size: string;
  country: string;
  timezone: string;
}

/**
 * Passed to `useState` as a function, so it runs for the first render only and the device's time
 * zone is read then.
 */
const newCompany = (): Company => ({
  name: '',
  industry: INDUSTRIES[0].value,
  size: COMPANY_SIZE_RANGES[0].value,
  country: 'US',
  timezone: getTimeZone(),
});

/** Returns what the maker's marketing service is told about a new company whose owner is already a customer. */
const leadFor = ({ name, industry, size, country }: Company, owner: Admin) => {
  // The first word is the first name and the rest is the last name: "One Two Three" gives "One"
  // and "Two Three". A name of a single word gives an empty last name.
  const [firstName, ...others] = owner.name.split(' ');
  return {
    company: name,
    industry,
    country,
    company_size: size,
    email: owner.email,
    first_name: firstName,
    last_name: others.join(' '),
    tips: false,
  };
};

/** Creates a company and moves the app to it. */
const CreateOrganizationScreen = ({ setReqPending, handleError }: PendingProps) => {
  const navigation = useCloseButton({ side: 'headerLeft' });
  const { createLumoOrg, sendToMarketo, fetchOrgs, orgOverview } = useActions();
  const [, stopTrace] = usePerfTrace(PerfScreenNames.orgChooseScreen);
  const { id: organizationId } = useAppSelector(currentOrganization);
  const email = useAppSelector(currentUserState);
  // Stays undefined until it has loaded. The company can be created without it, but then no lead
  // is sent.
  const { data: owner } = useCurrentAdminUser({ organizationId, email });
  const { data: timezones } = useTimezones();
  const [company, setCompany] = useState(newCompany);
  // Always makes a new object, even if the value is the same. `createOnce` compares objects by
  // identity, so any change counts as a different company. Mutating the object in place would
  // break that.
  const change = (field: keyof Company) => (value: string) =>
    setCompany((current) => ({ ...current, [field]: value }));

  // The company that an earlier, failed attempt has created. A retry opens it instead of creating a second one.
  const created = useRef<{ from: Company; eid?: string }>(undefined);

  const makeOnce = useMakeOnce(useAppSelector(getOrgs), async () => (await fetchOrgs()).response);

  // Returns the company's `eid` from one of three sources: an earlier attempt with the same
  // entries, a company that `makeOnce` finds by name, or a new one. The result is kept in the ref
  // in each case.
  const createOnce = async (): Promise<string | undefined> => {
    // Example: the company is created, but the following `fetchOrgs` fails. On the next press
    // `company` is still the same object, so the stored `eid` is returned and no second creation
    // is requested.
    if (created.current?.from === company) return created.current.eid;
    const make = async () => {
      const { response } = await createLumoOrg(company.name, company.timezone, company.country);
      const { marketo_api_token: token, eid } = response;
      // Stored as soon as the response arrives, before any later step can fail, because a retry
      // depends on it.
      created.current = { from: company, eid };
      // Not awaited, and a rejection is swallowed, so a failure of this message neither delays nor
      // fails the creation.
      if (token && owner) sendToMarketo(leadFor(company, owner), token, true).catch(() => undefined);
    };
    const made = await makeOnce(({ name }) => name === company.name.trim(), make);
    // A returned record means that a company with this name was found, so its `eid` is the one to
    // open. Otherwise the ref keeps what `make` stored.
    if (made) created.current = { from: company, eid: made.eid };
    return created.current?.eid;
  };

  const create = async () => {
    // Must come before the first `await`, so that it refers to the company that was current when
    // the button was pressed.
    const { isWanted } = workFor('organization');
    setReqPending(true);
    try {
      const eid = await createOnce();
      // Read after the creation so that the list can contain the new company.
      const { response: listed } = await fetchOrgs();
      // If the user has switched to another company meanwhile, stay there.
      if (!isWanted()) return;
      if (eid && listed.some((organization) => organization.eid === eid)) {
        // The app restarts with the new company, which also closes this screen.
        await orgOverview(eid);
        await stopTrace();
      } else {
        // Ends the pending state before the dialog opens, since this branch stays on the screen
        // until the user answers.
        setReqPending(false);
        await ask(I18n.t('SUCCESS'));
        if (navigation.isFocused()) navigation.goBack();
      }
    } catch (failure) {
      // Failures of all steps above end here. The ref outlives them, so the user can simply press
      // the button again.
      handleError(failure);
    }
  };

  return (
    <FullScreenContainerView withScroll contentContainerStyle={styles.content}>
      <UnderlinedTextInput
        showClearButton
        title={t('COMPANY')}
        placeholder={t('PLACEHOLDERS.COMPANY')}
        returnKeyType="next"
        value={company.name}
        onChangeText={change('name')}
        testID="CREATE_ORG.NAME"
      />
      <OptionPickerRow
        label={t('SELECT_INDUSTRY')}
        options={industries}
        value={company.industry}
        onChange={change('industry')}
        testID="CREATE_ORG.INDUSTRY"
      />
      <OptionPickerRow
        label={t('SELECT_COMPANY_SIZE')}
        options={companySizes}
        value={company.size}
        onChange={change('size')}
        testID="CREATE_ORG.SIZE"
      />
      <OptionPickerRow
        label={t('SELECT_COUNTRY')}
        options={countries}
        value={company.country}
        onChange={change('country')}
        testID="CREATE_ORG.COUNTRY"
      />
      <OptionPickerRow
        label={t('SELECT_TIMEZONE')}
        options={getRegionTimezonesSorted(timezones?.options ?? [], COUNTRIES[company.country]?.region)}
        value={company.timezone}
        onChange={change('timezone')}
        testID="CREATE_ORG.TIMEZONE"
      />
      <RoundedButton
        buttonType={ButtonType.tertiary}
        onPress={create}
        disabled={isStringEmpty(company.name)}
        containerStyles={styles.button}
        testID="CREATE_ORG.BUTTON"
      >
        {I18n.t('SETTINGS.ADVANCED.CREATE_ORG.TITLE')}
      </RoundedButton>
    </FullScreenContainerView>
  );
};

const styles = StyleSheet.create({
  content: { padding: SPACING.default },
  button: { marginTop: SPACING.default },
});

/**
 * The wrapper supplies `setReqPending` and `handleError`, so the screen has to be used through
 * this export.
 */
export default withPendingComponent(CreateOrganizationScreen);
