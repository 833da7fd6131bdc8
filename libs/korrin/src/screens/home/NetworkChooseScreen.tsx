/*
 * Lists the sites of the current organisation and makes the pressed one current. The rows come
 * from the store, while a reading fetches them for the organisation's id. A press on another site
 * passes the exit questions first, and a press on the current site just closes the screen.
 */
import { FullScreenContainerView } from '@korrin/components/containers';
import { DefaultHeader } from '@korrin/components/DefaultHeader';
import { KvoTable } from '@korrin/components/KvoTable';
import { SimpleDisclosureRow } from '@korrin/components/SimpleDisclosureRow';
import { useCloseButton } from '@korrin/components/useCloseButton';
import { useReading } from '@korrin/components/useReading';
import { SPACING } from '@korrin/domain/constants';
import { afterExitQuestions } from '@korrin/domain/exitQuestions';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { getOrgNetworks } from '@korrin/store/selectors/organizations';
import { useCurrentNetworkId, useCurrentOrganizationId } from '@korrin/store/session';
import { StyleSheet } from 'react-native';

const t = makeTranslator({ scope: 'NETWORK_CHOOSE.HEADER' });

/** Moves the app to another site. The whole app restarts with that site. */
const NetworkChooseScreen = () => {
  const navigation = useCloseButton({ side: 'headerLeft' });
  const { fetchOrgNetworks, setCurrentNetwork } = useActions();
  const organizationId = useCurrentOrganizationId();
  const networks = useAppSelector(getOrgNetworks);
  // The last argument says whether the store already holds the sites. Only `undefined` counts as
  // not loaded, so an organisation with an empty list of sites counts as read.
  const reading = useReading(
    () => fetchOrgNetworks(organizationId ?? ''),
    organizationId,
    networks !== undefined,
  );
  const currentId = useCurrentNetworkId();
  const choose = (id: string) => {
    // The early return matters: the restart replaces this screen, so `goBack` below must run only
    // for the current site, where no exit questions are needed either.
    if (id !== currentId) return afterExitQuestions(() => setCurrentNetwork(id));
    setCurrentNetwork(id);
    // For the current site, the app doesn't restart, so this screen has to be closed.
    navigation.goBack();
  };
  return (
    <FullScreenContainerView>
      <DefaultHeader title={t('TITLE')} description={t('DESCRIPTION')} />
      <KvoTable
        data={networks}
        reading={reading}
        contentContainerStyle={styles.list}
        keyExtractor={({ id }) => id}
        renderRow={({ id, name }) => (
          <SimpleDisclosureRow onPress={() => choose(id)} testID={`NETWORK.${name}`}>
            {name}
          </SimpleDisclosureRow>
        )}
      />
    </FullScreenContainerView>
  );
};

const styles = StyleSheet.create({ list: { paddingTop: SPACING.small } });

export default NetworkChooseScreen;
