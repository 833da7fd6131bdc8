import { FullScreenContainerView } from '@korrin/components/containers';
import { DefaultHeader } from '@korrin/components/DefaultHeader';
import { KvoTable } from '@korrin/components/KvoTable';
import { SimpleDisclosureRow } from '@korrin/components/SimpleDisclosureRow';
import { useCloseButton } from '@korrin/components/useCloseButton';
import { SPACING } from '@korrin/domain/constants';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { getOrgNetworks } from '@korrin/store/selectors/organizations';
import { StyleSheet } from 'react-native';

const t = makeTranslator({ scope: 'NETWORK_CHOOSE.HEADER' });

/** Moves the app to another site. It doesn't close itself: the whole app starts anew with the site. */
const NetworkChooseScreen = () => {
  useCloseButton({ side: 'headerLeft' });
  const { setCurrentNetwork } = useActions();
  const networks = useAppSelector(getOrgNetworks);
  return (
    <FullScreenContainerView>
      <DefaultHeader title={t('TITLE')} description={t('DESCRIPTION')} />
      <KvoTable
        data={networks}
        contentContainerStyle={styles.list}
        keyExtractor={({ id }) => id}
        renderRow={({ id, name }) => (
          <SimpleDisclosureRow onPress={() => setCurrentNetwork(id)} testID={`NETWORK.${name}`}>
            {name}
          </SimpleDisclosureRow>
        )}
      />
    </FullScreenContainerView>
  );
};

const styles = StyleSheet.create({ list: { paddingTop: SPACING.small } });

export default NetworkChooseScreen;
