/*
 * Lets the user pick an organisation from `OrgList` and opens it through `useOrgChoice`. The list
 * is taken away while a choice is pending, and a failure returns to the top of the stack and goes
 * to `handleError`. The pending state comes from the wrapper in the export, which also hands the
 * adapter `NewerOrgChooseScreen` as the counterpart of this screen.
 */
import { FullScreenContainerView } from '@korrin/components/containers';
import { CloseButton } from '@korrin/components/headerButtons';
import { type PendingProps, withPendingComponent } from '@korrin/components/pending';
import { withQuellonReplacementAdapter } from '@korrin/design/adapter';
import { PerfScreenNames, usePerfTrace } from '@korrin/design/screenTraces';
import { afterExitQuestions } from '@korrin/domain/exitQuestions';
import { failureText } from '@korrin/domain/failures';
import { I18n } from '@korrin/i18n/translator';
import { isWeb } from '@korrin/platform/build';
import { StackActions } from '@react-navigation/native';
import { useLayoutEffect } from 'react';
import { StyleSheet } from 'react-native';
import { NewerOrgChooseScreen } from './NewerOrgChooseScreen';
import { OrgList } from './OrgList';
import type { ListedOrg } from './OrgRows';
import { type OrgChooseParams, useOrgChoice } from './useOrgChoice';

/** Lets the user choose an organisation after the sign-in, or switch to another one later. */
const OrgChooseScreen = ({
  initialLogin,
  allowClose,
  reqPending,
  setReqPending,
  handleError,
}: OrgChooseParams & PendingProps) => {
  const { navigation, isFirstChoice, isInitialised, isCloseDisabled, choose } = useOrgChoice({
    initialLogin,
    allowClose,
  });
  const [, stopTrace] = usePerfTrace(PerfScreenNames.orgChooseScreen);

  useLayoutEffect(() => {
    const closeButton = () =>
      allowClose ? <CloseButton disabled={isCloseDisabled} onPress={() => navigation.goBack()} /> : null;
    navigation.setOptions({
      // With `undefined`, browsers show the default back button. `closeButton` returns null if the screen must not be closed.
      headerLeft: allowClose === undefined ? undefined : closeButton,
      headerBackVisible: isFirstChoice,
    });
  }, [navigation, allowClose, isCloseDisabled, isFirstChoice]);

  const chooseOrg = async (org: ListedOrg) => {
    // Set before the first await, so the list disappears at once and a second press can't start
    // another choice.
    setReqPending(true);
    try {
      await choose(org);
      // The trace ends only after a successful choice. As this is inside the `try`, an error from
      // stopping it would be reported like a failed choice.
      await stopTrace();
    } catch (failure) {
      // `choose` takes time, so the user may have gone elsewhere. Without the focus check, a late
      // failure would pop a stack that the user is no longer viewing here.
      if (navigation.isFocused()) navigation.dispatch(StackActions.popToTop());
      handleError(failureText(failure, I18n.t('ORGANIZATION.ERROR')));
    }
  };

  // Has to stay below the hooks, since React needs the same hooks to run on each render.
  if (!isInitialised) return null;
  return (
    <FullScreenContainerView
      defaultPadding={isWeb() && initialLogin}
      screenStyles={initialLogin && styles.signIn}
    >
      {!reqPending && (
        <OrgList
          onPress={(org) => afterExitQuestions(() => void chooseOrg(org))}
          setReqPending={setReqPending}
        />
      )}
    </FullScreenContainerView>
  );
};

const styles = StyleSheet.create({
  /** As wide as the other screens of the sign-in. */
  signIn: { width: '100%', maxWidth: 560, alignSelf: 'center' },
});

export default withQuellonReplacementAdapter(withPendingComponent(OrgChooseScreen), NewerOrgChooseScreen);
