import useAndroidBackButtonOverride from '@korrin/components/useAndroidBackButtonOverride';
import { showAlert } from '@korrin/domain/dialogs';
import { failureText } from '@korrin/domain/failures';
import { I18n } from '@korrin/i18n/translator';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { currentOrganization } from '@korrin/store/selectors/organizations';
import { getLoginOrgs, getSSOAccessOrg } from '@korrin/store/selectors/root';
import {
  type NavigationProp,
  type ParamListBase,
  StackActions,
  useIsFocused,
  useNavigation,
} from '@react-navigation/native';
import { useEffect, useState } from 'react';
import type { ListedOrg } from './OrgRows';

export interface OrgChooseParams {
  /** True if the user has to choose an organisation to sign in. */
  initialLogin?: boolean;
  /** False keeps the screen open until a choice is made. */
  allowClose?: boolean;
  /** Has no effect, but some callers pass it. */
  showLocationTitle?: boolean;
}

/** What the older and the newer screen for choosing an organisation have in common. */
export const useOrgChoice = ({ initialLogin, allowClose }: OrgChooseParams) => {
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const actions = useActions();
  const current = useAppSelector(currentOrganization);
  const accessOrg = useAppSelector(getSSOAccessOrg);
  const [firstLoginOrg] = useAppSelector(getLoginOrgs);
  const [isInitialised, setIsInitialised] = useState(false);
  const [isCloseDisabled, setIsCloseDisabled] = useState(false);
  const isFirstChoice = Object.keys(current).length === 0 || initialLogin === true;
  const firstEid = firstLoginOrg?.eid;

  useEffect(() => {
    if (isInitialised) return;
    const prepare = async () => {
      // The list can only be read in the session of an organisation, so the first one is chosen for now.
      if (isFirstChoice && firstEid) await actions.initialOrgChoose(firstEid);
      setIsInitialised(true);
    };
    prepare().catch((failure) => {
      // Without a session, the list can't be read, and this screen would stay empty.
      navigation.dispatch(StackActions.popToTop());
      showAlert(I18n.t('ERROR'), failureText(failure, I18n.t('ORGANIZATION.ERROR')));
    });
  }, [isInitialised, isFirstChoice, firstEid, actions, navigation]);

  // The search field starts empty: an earlier search would hide organisations without a visible reason.
  useEffect(() => {
    actions.clearSearchText('ORGANIZATIONS');
  }, [actions]);

  const close = () => navigation.goBack();
  // While another tab is shown, Android's back key belongs to the screen there.
  useAndroidBackButtonOverride(isFirstChoice || allowClose === false ? undefined : close, useIsFocused());

  const openFoundOrg = async (org: ListedOrg) => {
    let hasArrived = false;
    await actions.setSSOAccessOrg(org);
    await actions.setEntitiesAdmin(org.id, org.eid, org.shardId, org.networkId, () => {
      hasArrived = true;
    });
    if (hasArrived) return;
    actions.setSSOAccessOrg(accessOrg);
    throw undefined;
  };

  const choose = async (org: ListedOrg) => {
    if (isFirstChoice) {
      const answer = await actions.orgChoose(org.eid);
      // The app opens automatically, unless the user still has to confirm the e-mail address.
      if (answer) navigation.dispatch(StackActions.replace('VerifyEmail', { response: answer }));
      return;
    }
    setIsCloseDisabled(true);
    await (org.url === undefined ? openFoundOrg(org) : actions.orgOverview(org.eid));
    // If the user has already gone back, don't go back any further.
    if (navigation.isFocused()) close();
  };

  return { navigation, isFirstChoice, isInitialised, isCloseDisabled, close, choose };
};
