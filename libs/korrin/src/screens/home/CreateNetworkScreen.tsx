/*
 * Shows a form that adds a site to the current company, with the company's present sites listed
 * below it. Pressing the button runs one task: it creates the site, logs the event, and then
 * either hands over to the choice of a site or reports success and closes the screen. The task
 * spans several waits, during which the user may switch company, so it checks again after them
 * whether its company is still the current one.
 */
import { workFor } from '@korrin/api/belonging';
import { readNow } from '@korrin/api/changes';
import { useOrgNetworks } from '@korrin/api/resources/organizations';
import { FullScreenContainerView } from '@korrin/components/containers';
import { DefaultHeader } from '@korrin/components/DefaultHeader';
import { KvoText } from '@korrin/components/KvoText';
import { LoadingSpinner } from '@korrin/components/LoadingSpinner';
import { RoundedButton } from '@korrin/components/RoundedButton';
import { UnderlinedTextInput } from '@korrin/components/UnderlinedTextInput';
import { useAnalytics } from '@korrin/components/useAnalytics';
import { useCloseButton } from '@korrin/components/useCloseButton';
import { useTask } from '@korrin/components/useTask';
import { Waiting } from '@korrin/components/Waiting';
import { SPACING } from '@korrin/domain/constants';
import { ask } from '@korrin/domain/dialogs';
import { isStringEmpty } from '@korrin/domain/formatters';
import { failedOf } from '@korrin/domain/readings';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { FIREBASE_EVENTS } from '@korrin/store/actions/analytics';
import { useActions } from '@korrin/store/actions/index';
import { findNetwork } from '@korrin/store/actions/switchOrganization';
import { useAppDispatch } from '@korrin/store/hooks';
import { useCurrentNetworkId, useCurrentOrganizationId } from '@korrin/store/session';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useMakeOnce } from './useMakeOnce';

const t = makeTranslator({ scope: 'CREATE_SITE' });

const NewSite = () => {
  const navigation = useCloseButton({ side: 'headerLeft' });
  const { createLumoNetwork, fetchOrgNetworks } = useActions();
  const logEvent = useAnalytics();
  const dispatch = useAppDispatch();
  const organizationId = useCurrentOrganizationId();
  // Taken from the site the app is currently on, not from the list of sites, so it doesn't depend
  // on that list having loaded.
  const hasSite = Boolean(useCurrentNetworkId());
  const sites = useOrgNetworks({ organizationId }, { enabled: Boolean(organizationId) });
  const { data: networks, isLoading } = sites;
  const [name, setName] = useState('');
  // Gets both the sites already loaded and a way to read them again, as the material for finding a
  // site that exists before another one is made.
  const makeOnce = useMakeOnce(networks, () =>
    readNow(useOrgNetworks, { organizationId: organizationId ?? '' }),
  );
  // The order matters: if creating the site throws, nothing after it runs, so no event is logged
  // and no success is shown. For a first site the task ends with the dispatch, without the dialog
  // or the step back.
  const creation = useTask(async () => {
    // Must be called before the first `await`, so that `isWanted` refers to the company for which
    // the button was pressed.
    const { isWanted } = workFor('organization');
    // The first function recognises the wanted site by its name, without regard to spaces typed
    // around it: " Office " matches a site called "Office". The second one makes the site.
    await makeOnce(
      (network) => network.name === name.trim(),
      () => createLumoNetwork(name),
    );
    logEvent(FIREBASE_EVENTS.createNetwork);
    // If this is the company's first site, the app moves to it.
    if (!hasSite && isWanted()) return dispatch(findNetwork());
    // If the company is still the current one, loads its sites again, so that the user can switch to the new one.
    if (organizationId && isWanted()) fetchOrgNetworks(organizationId).catch(() => undefined);
    // The dialog is awaited, so the company or the screen in front can change while it is open.
    // That is why both are checked after it, not before.
    await ask(I18n.t('SUCCESS'), t('CREATED', { name }));
    // After a switch to another company, the user may already be adding a site there, so the screen stays open.
    if (isWanted() && navigation.isFocused()) navigation.goBack();
  });

  // A failed reading shows its own notice, but sites that are already loaded stay listed under it.
  // The spinner covers both the first loading and the creation.
  return (
    <View style={styles.fill}>
      <FullScreenContainerView withScroll>
        <DefaultHeader title={t('TITLE')} description={t('DESCRIPTION')} />
        <View style={styles.content}>
          <UnderlinedTextInput
            value={name}
            onChangeText={setName}
            placeholder={t('PLACEHOLDER')}
            accessibilityLabel={t('PLACEHOLDER')}
            testID="CREATE_SITE.NAME"
          />
          <RoundedButton onPress={creation.run} disabled={isStringEmpty(name)} testID="CREATE_SITE.BUTTON">
            {t('BUTTON')}
          </RoundedButton>
          {hasSite && (
            <KvoText textStyle="label" screenStyles={styles.label}>
              {t('SITES')}
            </KvoText>
          )}
          {failedOf(sites).length > 0 && <Waiting reading={sites} />}
          {networks?.map((network) => (
            <KvoText key={network.id} textStyle="secondary" screenStyles={styles.site}>
              {network.name}
            </KvoText>
          ))}
        </View>
      </FullScreenContainerView>
      <LoadingSpinner visible={creation.isPending || isLoading} />
    </View>
  );
};

/** Adds a site to the current company. After a switch to another company, the `key` empties the form. */
const CreateNetworkScreen = () => <NewSite key={useCurrentOrganizationId()} />;

const styles = StyleSheet.create({
  fill: { flex: 1 },
  content: { padding: SPACING.default },
  label: { marginTop: SPACING.large, marginBottom: SPACING.small },
  site: { marginVertical: SPACING.small },
});

export default CreateNetworkScreen;
