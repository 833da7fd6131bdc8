import { showAlert } from '@korrin/domain/dialogs';
import { I18n } from '@korrin/i18n/translator';
import { useActions } from '@korrin/store/actions/index';
import { readable } from '@korrin/store/callAnswer';
import { useAppSelector } from '@korrin/store/hooks';
import { currentOrganization } from '@korrin/store/selectors/organizations';
import { getLoginOrgs } from '@korrin/store/selectors/root';
import {
  type NavigationProp,
  type ParamListBase,
  StackActions,
  useNavigation,
} from '@react-navigation/native';
import { useEffect, useState } from 'react';
import type { ListedOrg } from './OrgRows';

export interface OrgChooseParams {
  /** The sign-in asks for an organisation. */
  initialLogin?: boolean;
  allowClose?: boolean;
}

/** What both looks of the chooser have in common: whether it is a first choice, and how one is made. */
export const useOrgChoice = ({ initialLogin }: OrgChooseParams) => {
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const actions = useActions();
  const current = useAppSelector(currentOrganization);
  const [firstLoginOrg] = useAppSelector(getLoginOrgs);
  const [isInitialised, setIsInitialised] = useState(false);
  const [isCloseDisabled, setIsCloseDisabled] = useState(false);
  const isFirstChoice = Object.keys(current).length === 0 || initialLogin === true;
  const firstEid = firstLoginOrg?.eid;

  useEffect(() => {
    if (isInitialised) return;
    const prepare = async () => {
      // The list can be read only with an organisation's session, so one is chosen for the time being.
      if (isFirstChoice && firstEid) await actions.initialOrgChoose(firstEid);
      setIsInitialised(true);
    };
    prepare().catch((failure) => {
      // Nothing but the way back would be left on this screen.
      navigation.dispatch(StackActions.popToTop());
      showAlert(I18n.t('ERROR'), readable(failure) || I18n.t('ORGANIZATION.ERROR'));
    });
  }, [isInitialised, isFirstChoice, firstEid, actions, navigation]);

  const close = () => navigation.goBack();

  const choose = async (org: ListedOrg) => {
    if (isFirstChoice) {
      const answer = await actions.orgChoose(org.eid);
      // The app opens by itself, unless the address has yet to be confirmed.
      if (answer) navigation.dispatch(StackActions.replace('VerifyEmail', { response: answer }));
      return;
    }
    setIsCloseDisabled(true);
    if (org.url !== undefined) {
      await actions.orgOverview(org.eid);
    } else {
      await actions.setSSOAccessOrg(org);
      await actions.setEntitiesAdmin(org.id, org.eid, org.shardId, org.networkId);
    }
    close();
  };

  return { navigation, isFirstChoice, isInitialised, isCloseDisabled, close, choose };
};
