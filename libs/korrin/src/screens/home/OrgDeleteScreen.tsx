/*
 * Lets the user delete the current company once it holds no device and no second administrator. On
 * focus, the screen counts administrators, devices and companies for the sites already in the
 * store. A press on the button reads the site list again and counts afresh, and that result
 * decides between an alert with the refusals and the confirmation dialog. After the confirmation,
 * the sites are deleted one after another and the company last. A failure on the way ends the
 * loop, goes to handleError and leads to a reload of the sites.
 */
import { workFor } from '@korrin/api/belonging';
import { fewAtATime } from '@korrin/api/fewAtATime';
import { refresh } from '@korrin/api/mutations';
import { queryClient } from '@korrin/api/queries';
import { useAdmins } from '@korrin/api/resources/admins';
import { useOrgNetworks } from '@korrin/api/resources/organizations';
import { FullScreenContainerView } from '@korrin/components/containers';
import { KvoText } from '@korrin/components/KvoText';
import { type PendingProps, withPendingComponent } from '@korrin/components/pending';
import { ButtonType, RoundedButton } from '@korrin/components/RoundedButton';
import { useCancelablePromise } from '@korrin/components/useCancelablePromise';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { confirmDeleteWarning, showAlert } from '@korrin/domain/dialogs';
import { INVALID_RESPONSE } from '@korrin/domain/failures';
import { launchLumoSiteCompanyManagementDoc } from '@korrin/domain/links';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { countDevices } from '@korrin/store/actions/devices';
import { useActions } from '@korrin/store/actions/index';
import { findNetwork } from '@korrin/store/actions/switchOrganization';
import { useAppDispatch, useAppSelector } from '@korrin/store/hooks';
import { currentOrganizationName, getOrgNetworks } from '@korrin/store/selectors/organizations';
import { useCurrentOrganizationId } from '@korrin/store/session';
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';

const t = makeTranslator({ scope: 'DELETE_LOCATION' });

/** What is left in the company. */
interface Contents {
  admins: number;
  devices: number;
  networkIds: string[];
  /** True for the user's last company. Without a company, the user can't sign in. */
  isLast: boolean;
}

/**
 * The list is empty when nothing stands in the way. One administrator is accepted, while a single
 * device already blocks: 2 administrators and 3 devices give both texts, in this order.
 */
const refusalsFor = ({ admins, devices }: Contents): string[] => [
  ...(admins > 1 ? [t('TOO_MANY_ADMINS')] : []),
  ...(devices > 0 ? [t('HAS_HARDWARE')] : []),
];

/** Deletes the current company with its sites. Its hardware and all other administrators have to be removed first. */
const OrgDeleteScreen = ({ reqPending, setReqPending, handleError }: PendingProps) => {
  const { primary } = useThemeColors().navigation;
  const dispatch = useAppDispatch();
  const { loadNodesAndStatuses, deleteNetwork, deleteOrg, fetchOrgNetworks, fetchOrgs } = useActions();
  const { cancelablePromise } = useCancelablePromise();
  const organizationId = useCurrentOrganizationId() ?? '';
  const organization = useAppSelector(currentOrganizationName);
  // The ids are joined into one string because strings compare by value. An array made by map
  // would be a new one on each run, so it would rerender the screen and restart the effect below,
  // which depends on it.
  const networkList = useAppSelector((state) => (getOrgNetworks(state) ?? []).map(({ id }) => id).join());
  const { refetch: readAdmins } = useAdmins({ organizationId });

  /** Counts the devices in the responses, because the store keeps only those of the last response. */
  const countContents = async (networkIds: string[]): Promise<Contents> => {
    // The device counts share this one function, while administrators and companies are requested
    // directly.
    const readFew = fewAtATime();
    // The results keep the order of the requests, so counts holds one number per site. Without
    // sites it is empty and the sum stays 0. One rejected request rejects the whole count, so a
    // failed request can't pass for an empty site.
    const [{ data: admins }, { response: companies }, ...counts] = await Promise.all([
      readAdmins({ throwOnError: true }),
      fetchOrgs(),
      ...networkIds.map((id) => readFew(() => dispatch(countDevices(id)))),
    ]);
    // Without the list, the number of administrators is unknown. Treating it as 0 would let the
    // deletion pass refusalsFor.
    if (!admins) throw new Error(INVALID_RESPONSE);
    const devices = counts.reduce((sum, count) => sum + count, 0);
    // This company still exists at this point and counts as one, so a length of 1 means that none
    // will remain.
    return { admins: admins.length, devices, networkIds, isLast: companies.length <= 1 };
  };

  // Both counts run through here, with the source of the site ids as the parameter. A failure of
  // either step reaches handleError and gives undefined, so callers only have to test for a
  // result.
  const getNodesForOrg = async (readNetworks: () => Promise<string[]>): Promise<Contents | undefined> => {
    setReqPending(true);
    try {
      const found = await cancelablePromise(readNetworks().then(countContents));
      setReqPending(false);
      return found;
    } catch (failure) {
      handleError(failure);
      return undefined;
    }
  };

  // Splitting an empty string gives one empty string, not an empty list. The filter removes it, so
  // that no device count starts for a blank id.
  const knownNetworks = async () => networkList.split(',').filter(Boolean);
  const readNetworks = async () =>
    ((await fetchOrgNetworks(organizationId)).response ?? []).map(({ id }) => id);

  // Effect events read the latest props and state without being dependencies, so the effect below
  // reruns only for a change of focus or of the site ids.
  const load = useEffectEvent(() => void getNodesForOrg(knownNetworks));
  const showOwnDevices = useEffectEvent((networkId: string) => {
    loadNodesAndStatuses(networkId).catch(() => undefined);
  });
  const isFocused = useIsFocused();
  useEffect(() => {
    if (!isFocused) return;
    // Taken before the count starts, so that the cleanup refers to the site of that moment.
    const { place, isWanted } = workFor('network');
    load();
    return () => {
      // The count may have left another site's devices in the store. The app's other tabs need those of the current site.
      if (place.network && isWanted() && workFor('session').place.isSignedIn) showOwnDevices(place.network);
    };
  }, [isFocused, networkList]);

  // Works on the sites that the confirmed count found, and doesn't read the list again.
  const deleteOrganization = async ({ networkIds }: Contents) => {
    setReqPending(true);
    try {
      for (const networkId of networkIds) {
        // Hardware may have been added while the dialog was open, so each site is counted once
        // more right before it goes. With sites A, B and C and a device in B, A is deleted, while
        // B, C and the company stay.
        if ((await dispatch(countDevices(networkId))) > 0) throw new Error(t('HAS_HARDWARE'));
        await deleteNetwork(networkId);
      }
      await deleteOrg(organizationId);
      setReqPending(false);
    } catch (failure) {
      handleError(failure);
      // Some sites may be gone, the current one among them.
      void refresh(queryClient, [useOrgNetworks]);
      // A failed reload is ignored here so that findNetwork still runs.
      await fetchOrgNetworks(organizationId).catch(() => undefined);
      await dispatch(findNetwork());
    }
  };

  const showDeleteConfirmation = async () => {
    // Other administrators may have added a site, hardware or an administrator since the screen was opened.
    const found = await getNodesForOrg(readNetworks);
    // The failure has already been passed to handleError, so there is nothing more to show.
    if (!found) return;
    const refusals = refusalsFor(found);
    if (refusals.length > 0) {
      showAlert(I18n.t('ERROR'), refusals.join('\n\n'));
      return;
    }
    const warnings = [t('CONFIRMATION', { organization }), ...(found.isLast ? [t('LAST_COMPANY')] : [])];
    confirmDeleteWarning(() => deleteOrganization(found), warnings.join('\n\n'));
  };

  return (
    <FullScreenContainerView withScroll contentContainerStyle={styles.content}>
      <View>
        <KvoText textStyle="secondary">{t('MESSAGE')}</KvoText>
        <KvoText
          accessibilityRole="link"
          onPress={launchLumoSiteCompanyManagementDoc}
          screenStyles={[styles.link, { color: primary }]}
        >
          {t('HELP_LINK')}
        </KvoText>
      </View>
      <RoundedButton
        buttonType={ButtonType.destructive}
        disabled={reqPending}
        onPress={showDeleteConfirmation}
        testID="DELETE_LOCATION.BUTTON"
      >
        {t('BUTTON', { organization })}
      </RoundedButton>
    </FullScreenContainerView>
  );
};

const styles = StyleSheet.create({
  content: { flexGrow: 1, justifyContent: 'space-between', padding: SPACING.default },
  link: { marginVertical: SPACING.default, alignSelf: 'flex-start' },
});

export default withPendingComponent(OrgDeleteScreen);
