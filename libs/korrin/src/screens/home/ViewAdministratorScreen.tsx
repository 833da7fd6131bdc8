import {
  type Admin,
  useAdmin,
  useDeleteAdmin,
  useDisableClientVPN,
  useEnableClientVPN,
} from '@korrin/api/resources/admins';
import { useIpSecVPN } from '@korrin/api/resources/vpn';
import { FullScreenContainerView } from '@korrin/components/containers';
import { KvoText } from '@korrin/components/KvoText';
import { ListRow } from '@korrin/components/ListRow';
import { type PendingProps, withPendingComponent } from '@korrin/components/pending';
import { ButtonType, RoundedButton } from '@korrin/components/RoundedButton';
import { SummaryList } from '@korrin/components/SummaryList';
import { SwitchRow } from '@korrin/components/switchRows';
import { useCloseButton } from '@korrin/components/useCloseButton';
import { SPACING } from '@korrin/domain/constants';
import { showActionSheet, showFailure } from '@korrin/domain/dialogs';
import { AuthUserType } from '@korrin/domain/enums';
import { isSameEmail } from '@korrin/domain/strings';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useUnsubscribed } from '@korrin/store/alertSettings';
import { useAppSelector } from '@korrin/store/hooks';
import { currentUserState } from '@korrin/store/selectors/root';
import { getIpsecSettings } from '@korrin/store/selectors/vpn';
import { useCurrentNetworkId, useCurrentOrganizationId } from '@korrin/store/session';
import { useRef } from 'react';
import { StyleSheet } from 'react-native';
import { useAuthIdByEmail, useAuthUsersByEmail } from './authUsers';

const t = makeTranslator({ scope: 'ADMIN' });

/** Whether this administrator may use the client VPN of the current network. */
const VpnAccessRow = ({ admin }: { admin?: Admin }) => {
  const networkId = useCurrentNetworkId() ?? '';
  const email = admin?.email ?? '';
  const { data: access } = useAuthUsersByEmail(networkId);
  const { data: authId } = useAuthIdByEmail(email, AuthUserType.CLIENT_VPN, networkId);
  const enable = useEnableClientVPN();
  const disable = useDisableClientVPN();

  // A second press comes before the first has changed what is drawn.
  const isChanging = useRef(false);
  const change = async (isOn: boolean) => {
    if (isChanging.current) return;
    isChanging.current = true;
    try {
      if (isOn) await enable.mutateAsync({ networkId, email, isAdmin: true });
      else if (authId) await disable.mutateAsync({ networkId, id: authId });
    } catch (failure) {
      void showFailure(failure);
    } finally {
      isChanging.current = false;
    }
  };
  return (
    <SwitchRow
      value={access?.[email]?.clientVPNEnabled ?? false}
      onValueChange={(isOn) => void change(isOn)}
      disabled={!admin || !access || enable.isLoading || disable.isLoading}
      testID="VIEW_ADMIN.VPN"
    >
      {t('BUTTON.VPN_ENABLED')}
    </SwitchRow>
  );
};

/** One administrator of the company, who can be sent away by any other. */
const ViewAdministratorScreen = ({
  adminId,
  setReqPending,
  handleError,
}: { adminId: string } & PendingProps) => {
  const navigation = useCloseButton({ side: 'headerLeft' });
  const whileUnsubscribed = useUnsubscribed();
  const organizationId = useCurrentOrganizationId() ?? '';
  const networkId = useCurrentNetworkId();
  const ownEmail = useAppSelector(currentUserState);
  const knownVpn = useAppSelector(getIpsecSettings);
  const { data: vpn } = useIpSecVPN({ networkId });
  const { data: admin } = useAdmin({ organizationId, adminId });
  const { mutateAsync: deleteAdmin } = useDeleteAdmin();
  const isOwn = isSameEmail(admin?.email, ownEmail);

  const remove = async (leaving: Admin) => {
    setReqPending(true);
    try {
      await whileUnsubscribed(networkId, leaving, () => deleteAdmin({ organizationId, adminId }));
      setReqPending(false);
      if (navigation.isFocused()) navigation.goBack();
    } catch (failure) {
      handleError(failure);
    }
  };

  return (
    <FullScreenContainerView withScroll>
      <SummaryList
        disableBottomBorder
        contentRows={[
          { label: t('NAME.TITLE'), value: admin?.name },
          { label: t('EMAIL.TITLE'), value: admin?.email },
        ]}
        customRenderRow={({ label, value }) => (
          <ListRow value={value} rowStyles={styles.row} leftStyle={styles.label} rightStyle={styles.value}>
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
        disabled={!admin || isOwn}
        onPress={() =>
          showActionSheet([I18n.t('DELETE')], () => admin && remove(admin), {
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
  );
};

const styles = StyleSheet.create({
  row: { marginHorizontal: SPACING.default },
  label: { width: 'auto', marginRight: SPACING.default },
  value: { flexShrink: 1 },
  help: { textAlign: 'center', margin: SPACING.default },
  button: { margin: SPACING.default },
});

export default withPendingComponent(ViewAdministratorScreen);
