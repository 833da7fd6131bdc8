/*
 * Lists the organisations with a search field and a status mark, and opens the one that is
 * pressed. The outer component gets the session state and `choose` from `useOrgChoice`, sets up
 * the header and mounts the list once the session is ready. Organisations and statuses are loaded
 * separately, so the names don't depend on the statuses. A modal covers the list during a choice
 * and goes away only if the choice fails.
 */
import { useReading } from '@korrin/components/useReading';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { List } from '@korrin/design/List';
import { Modal } from '@korrin/design/Modal';
import { Screen } from '@korrin/design/Screen';
import { SearchBar } from '@korrin/design/SearchBar';
import { Status } from '@korrin/design/Status';
import { Heading } from '@korrin/design/Text';
import { showAlert } from '@korrin/domain/dialogs';
import { GeneralStatus } from '@korrin/domain/enums';
import { afterExitQuestions } from '@korrin/domain/exitQuestions';
import { failureText } from '@korrin/domain/failures';
import { I18n } from '@korrin/i18n/translator';
import { useActions } from '@korrin/store/actions/index';
import { StackActions } from '@react-navigation/native';
import { useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useListedOrgs } from './OrgList';
import type { ListedOrg } from './OrgRows';
import { useOrgStatuses, useOrgs } from './orgQueries';
import { type OrgChooseParams, useOrgChoice } from './useOrgChoice';

const tones = {
  [GeneralStatus.good]: 'positive',
  [GeneralStatus.alerting]: 'warning',
  [GeneralStatus.bad]: 'negative',
  [GeneralStatus.dormant]: 'neutral',
} as const;

type OrgChoice = ReturnType<typeof useOrgChoice>;

interface OrgSearchListProps extends Pick<OrgChoice, 'navigation' | 'choose'> {
  isSignIn?: boolean;
}

const OrgSearchList = ({ navigation, choose, isSignIn }: OrgSearchListProps) => {
  const { setSearchText } = useActions();
  const [orgs, reloadOrgs] = useOrgs();
  const listed = useListedOrgs(orgs);
  const reading = useReading(reloadOrgs, 'organizations');
  const { data: statuses, refetch } = useOrgStatuses();
  const [isChoosing, setIsChoosing] = useState(false);
  const [search, setSearch] = useState('');

  const handleOrgChoose = async (org: ListedOrg) => {
    // Not reset after a success, so the modal goes on blocking further presses while the app moves
    // to the organisation.
    setIsChoosing(true);
    try {
      await choose(org);
    } catch (failure) {
      // The modal has to go before the alert appears, and the list must be usable again. The focus
      // check keeps a late failure from popping the stack when the user is already on another
      // screen.
      setIsChoosing(false);
      if (navigation.isFocused()) navigation.dispatch(StackActions.popToTop());
      showAlert(failureText(failure, I18n.t('ORGANIZATION.ERROR')));
    }
  };

  // The local copy drives the field. The store gets the same text because `useListedOrgs` isn't
  // handed the search from here.
  const changeSearch = (text: string) => {
    setSearch(text);
    setSearchText('ORGANIZATIONS', text);
  };

  return (
    <Screen.View>
      <View style={[styles.column, isSignIn && styles.signIn]}>
        <Box paddingHorizontal="sm" paddingTop="sm">
          <SearchBar
            placeholder={I18n.t('ORGANIZATION.SEARCH_PLACEHOLDER')}
            value={search}
            onChangeText={changeSearch}
          />
        </Box>
        <List.FlashList
          data={listed}
          reading={reading}
          refreshing={reading.isFetching}
          onRefresh={() => {
            // The two reads are independent, so a refresh has to start both. The refresh indicator
            // follows the organisations only.
            void reading.refetch();
            void refetch();
          }}
          emptyState={{ title: 'No Organizations Found' }}
          getItemData={(org: ListedOrg) => {
            // Dormant is the fallback while the statuses are loading and for an organisation
            // without one, so such a row shows the neutral mark.
            const tone = tones[statuses?.[org.id] ?? GeneralStatus.dormant];
            return {
              title: org.name,
              leftAccessory: <Status status={tone} testID={`${tone} organization`} />,
              // The choice starts only after the exit questions. Its promise can be dropped
              // because `handleOrgChoose` catches a failed `choose` itself.
              onPress: () => afterExitQuestions(() => void handleOrgChoose(org)),
            };
          }}
        />
      </View>
      <Modal visible={isChoosing} dismissOnOverlayPress={false}>
        <Heading>Loading...</Heading>
      </Modal>
    </Screen.View>
  );
};

const styles = StyleSheet.create({
  column: { flex: 1 },
  /** As wide as the other forms of the sign-in. */
  signIn: { width: '100%', maxWidth: 480, alignSelf: 'center' },
});

/** Lets the user choose an organisation after the sign-in, or switch to another one later. */
export const NewerOrgChooseScreen = ({ initialLogin, allowClose }: OrgChooseParams) => {
  const { navigation, isFirstChoice, isInitialised, isCloseDisabled, close, choose } = useOrgChoice({
    initialLogin,
    allowClose,
  });

  useLayoutEffect(() => {
    // Without `allowClose` there is no button of our own on the left. The native back button is
    // shown only for a first choice, independently of that.
    navigation.setOptions({
      headerLeft: allowClose
        ? () => <Button.Nav text={I18n.t('CLOSE')} disabled={isCloseDisabled} onPress={close} />
        : undefined,
      headerBackVisible: isFirstChoice,
      headerShadowVisible: false,
    });
  }, [navigation, allowClose, isCloseDisabled, isFirstChoice]);

  // The list can't load before `useOrgChoice` has opened a session.
  return isInitialised ? (
    <OrgSearchList navigation={navigation} choose={choose} isSignIn={initialLogin} />
  ) : null;
};
