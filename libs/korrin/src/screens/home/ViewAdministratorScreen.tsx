/*
 * Shows the name and e-mail address of one administrator, with a switch for VPN access and a
 * button for the removal. The screen works from a held copy of the loaded administrator, so it
 * stays usable when the query no longer has one. The VPN switch appears only if the VPN settings
 * of the site are enabled. The button is disabled for the user's own entry, and for others an
 * action sheet asks before the removal starts.
 */
import { type Admin, useAdmin, useDisableClientVPN, useEnableClientVPN } from '@korrin/api/resources/admins';
import { useIpSecVPN } from '@korrin/api/resources/vpn';
import { FullScreenContainerView } from '@korrin/components/containers';
import { KvoText } from '@korrin/components/KvoText';
import { ListRow } from '@korrin/components/ListRow';
import { LoadingSpinner } from '@korrin/components/LoadingSpinner';
import { ButtonType, RoundedButton } from '@korrin/components/RoundedButton';
import { SummaryList } from '@korrin/components/SummaryList';
import { SwitchRow } from '@korrin/components/switchRows';
import { useCloseButton } from '@korrin/components/useCloseButton';
import { useDeletion } from '@korrin/components/useDeletion';
import { useTask } from '@korrin/components/useTask';
import { Waiting } from '@korrin/components/Waiting';
import { SPACING } from '@korrin/domain/constants';
import { showActionSheet } from '@korrin/domain/dialogs';
import { AuthUserType } from '@korrin/domain/enums';
import { isSameEmail } from '@korrin/domain/strings';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useAppSelector } from '@korrin/store/hooks';
import { currentUserState } from '@korrin/store/selectors/root';
import { getIpsecSettings } from '@korrin/store/selectors/vpn';
import { useCurrentNetworkId, useCurrentOrganizationId } from '@korrin/store/session';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAuthIdByEmail, useAuthUsersByEmail } from './authUsers';
import { useRemoveAdministrator } from './useRemoveAdministrator';

const t = makeTranslator({ scope: 'ADMIN' });

/** Turns an administrator's access to the site's client VPN on or off. */
const VpnAccessRow = ({ admin: { email } }: { admin: Admin }) => {
  const networkId = useCurrentNetworkId() ?? '';
  const { data: access } = useAuthUsersByEmail(networkId);
  // Needed only for turning access off, which goes by id. Turning it on goes by e-mail address.
  const { data: authId } = useAuthIdByEmail(email, AuthUserType.CLIENT_VPN, networkId);
  const enable = useEnableClientVPN();
  const disable = useDisableClientVPN();

  const change = useTask(async (isOn: boolean) => {
    if (isOn) await enable.mutateAsync({ networkId, email, isAdmin: true });
    else if (authId) await disable.mutateAsync({ networkId, id: authId });
  });
  // The switch shows the loaded access and keeps no state of its own. Until the access is loaded,
  // off is only a default and not a known state, so the switch is disabled. It is also disabled
  // during a change, so that a second one can't overlap the first.
  return (
    <SwitchRow
      value={access?.[email]?.clientVPNEnabled ?? false}
      onValueChange={(isOn) => void change.run(isOn)}
      disabled={!access || change.isPending}
      testID="VIEW_ADMIN.VPN"
    >
      {t('BUTTON.VPN_ENABLED')}
    </SwitchRow>
  );
};

/** Shows an administrator of the company. Users can remove any administrator but themselves. */
const ViewAdministratorScreen = ({ adminId }: { adminId: string }) => {
  useCloseButton({ side: 'headerLeft' });
  const organizationId = useCurrentOrganizationId() ?? '';
  const networkId = useCurrentNetworkId();
  const removeAdministrator = useRemoveAdministrator(networkId);
  const ownEmail = useAppSelector(currentUserState);
  // Fills in until the query has data, so that the VPN row doesn't have to wait for the response.
  // Once there is data, the query's settings take precedence.
  const knownVpn = useAppSelector(getIpsecSettings);
  const { data: vpn } = useIpSecVPN({ networkId });
  const query = useAdmin({ organizationId, adminId });
  // Kept for a retry of the removal: if only its response was lost, the list no longer contains the administrator.
  const [admin, hold] = useState(query.data);
  // Setting state while rendering makes React render again at once with the new value. The
  // comparison ends this after one round, because the held copy then equals the data. Missing data
  // never replaces the copy.
  if (query.data && query.data !== admin) hold(query.data);
  // Hooks have to run in the same order on each rendering, so this one stands before the early
  // return and has to allow for a missing administrator itself.
  const { remove, isDeleting } = useDeletion(async () => admin && removeAdministrator(admin));
  // Reached with nothing held, that is, before the first successful read. Later a failed or empty
  // query doesn't lead back here.
  if (!admin) return <Waiting reading={query} />;

  // Compares addresses, as the store's user state is no administrator id. The result both disables
  // the button and shows the text about deleting oneself.
  const isOwn = isSameEmail(admin.email, ownEmail);
  // The spinner stands beside the scrolling container and not in it, so it doesn't move with the
  // content. In the action sheet, index 0 marks the only entry, DELETE, as destructive.
  return (
    <View style={styles.fill}>
      <FullScreenContainerView withScroll>
        <SummaryList
          disableBottomBorder
          contentRows={[
            { label: t('NAME.TITLE'), value: admin.name },
            { label: t('EMAIL.TITLE'), value: admin.email },
          ]}
          customRenderRow={({ label, value }) => (
            <ListRow
              value={value}
              rowStyles={styles.row}
              leftStyle={styles.label}
              rightStyle={styles.value}
              rightTextStyle={styles.valueText}
            >
              {label}
            </ListRow>
          )}
        />
        {(vpn ?? knownVpn)?.enabled === true && <VpnAccessRow admin={admin} />}
        {isOwn && (
          <KvoText textStyle="secondary" screenStyles={styles.help}>
            {t('HELP.SELF_DELETION')}
          </KvoText>
        )}
        <RoundedButton
          buttonType={ButtonType.destructive}
          disabled={isOwn}
          onPress={() =>
            showActionSheet([I18n.t('DELETE')], remove, {
              title: t('DELETE_CONFIRMATION'),
              destructiveButtonIndex: 0,
            })
          }
          containerStyles={styles.button}
          testID="VIEW_ADMIN.DELETE"
        >
          {I18n.t('DELETE')}
        </RoundedButton>
      </FullScreenContainerView>
      <LoadingSpinner visible={isDeleting} />
    </View>
  );
};

/**
 * The label is as wide as its text, and the value may shrink to the space that is left.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  row: { marginHorizontal: SPACING.default },
  label: { width: 'auto', marginRight: SPACING.default },
  value: { flexShrink: 1 },
  // An e-mail address is one long word, which would run over its label.
  valueText: { minWidth: 0 },
  help: { textAlign: 'center', margin: SPACING.default },
  button: { margin: SPACING.default },
});

export default ViewAdministratorScreen;
