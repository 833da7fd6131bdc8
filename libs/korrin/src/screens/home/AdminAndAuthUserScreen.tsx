/*
 * Shows people in one or two tables, depending on where the screen was opened from. The
 * administrators come from one request, and a second one, keyed by e-mail address, tells which of
 * them may use the client VPN. The guests are the site's accounts that match no administrator, so
 * they can be worked out only once the administrators are there. The header's button is set up
 * apart from the lists and leads to the invitation screens, by way of a choice if guests can be
 * invited too.
 */
import { type Admin, type AuthUser, useAdmins, useAuthUsers } from '@korrin/api/resources/admins';
import { useIpSecVPN } from '@korrin/api/resources/vpn';
import { FullScreenContainerView } from '@korrin/components/containers';
import { DropDownRow } from '@korrin/components/DropDownRow';
import { AddButton } from '@korrin/components/headerButtons';
import { KvoText } from '@korrin/components/KvoText';
import { type AnyNavigation, useScreenNavigation } from '@korrin/components/navigation';
import { SimpleDisclosureRow } from '@korrin/components/SimpleDisclosureRow';
import { Table } from '@korrin/components/Table';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { Waiting } from '@korrin/components/Waiting';
import { SPACING } from '@korrin/domain/constants';
import { showActionSheet } from '@korrin/domain/dialogs';
import { AdminAccountStatus, OrgAccess } from '@korrin/domain/enums';
import { failedOf } from '@korrin/domain/readings';
import { isSameEmail } from '@korrin/domain/strings';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { isWeb } from '@korrin/platform/build';
import { useAppSelector } from '@korrin/store/hooks';
import { getNetworkName } from '@korrin/store/selectors/organizations';
import { currentUserState } from '@korrin/store/selectors/root';
import { useCurrentNetworkId, useCurrentOrganizationId } from '@korrin/store/session';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAuthUsersByEmail } from './authUsers';

const t = makeTranslator({ scope: 'CLIENT_VPN' });

/**
 * In milliseconds. It delays the invitation on the web and on phones alike.
 */
const SHEET_DISMISS_DURATION = 500;

interface PersonRowProps {
  /**
   * It continues the name within the same text, so without that space the two would run together.
   */
  name: string;
  /** Starts with a space. */
  suffix?: string;
  color: string;
  hasVpnAccess: boolean;
  onPress: () => void;
  testID?: string;
}

/**
 * The VPN icon is laid over the profile icon in the same colour, so the two look like one and the
 * row keeps its width.
 */
const PersonRow = ({ name, suffix, color, hasVpnAccess, onPress, testID }: PersonRowProps) => (
  <SimpleDisclosureRow
    icon={
      <View>
        <TavrinIcon name="profile" size="s" color={color} />
        {hasVpnAccess && (
          <TavrinIcon
            name="vpnAccess"
            size="s"
            color={color}
            containerStyle={StyleSheet.absoluteFill}
            testID="VPN_ACCESS"
          />
        )}
      </View>
    }
    onPress={onPress}
    testID={testID}
  >
    <KvoText>
      {name}
      {suffix && <KvoText textStyle="secondary">{suffix}</KvoText>}
    </KvoText>
  </SimpleDisclosureRow>
);

/**
 * The first match wins, so a row has at most one suffix. A pending invitation hides the other two,
 * and the user's own row doesn't say that the access is read-only.
 */
const suffixOf = ({ accountStatus, orgAccess }: Admin, isOwn: boolean): string | undefined => {
  if (accountStatus === AdminAccountStatus.unverified) return I18n.t('ADMIN.SUFFIX.WAITING');
  if (isOwn) return I18n.t('ADMIN.SUFFIX.CURRENT_USER');
  return orgAccess === OrgAccess.read ? I18n.t('ADMIN.SUFFIX.READ_ONLY') : undefined;
};

/** Adds the header's button for invitations. If opened from the client VPN's settings, the screen can also invite guests. */
const useInviteButton = (isFromClientVPN: boolean): void => {
  const navigation = useScreenNavigation();
  const stack = useNavigation<AnyNavigation>();
  // A layout effect sets the title and the button before the screen is painted, so the header
  // doesn't visibly change after opening.
  useLayoutEffect(() => {
    // The index is the position in `data` below: 0 is the administrator, 1 the guest. Changing the
    // order there means changing it here.
    const openInvitation = (index: number) =>
      index === 1 ? navigation.navigate('InviteGuest') : navigation.navigate('InviteAdministrator');
    const choose = () => {
      const data = [t('USER.INVITE_ADMIN'), t('USER.INVITE_GUEST')];
      // Wait until the sheet has closed. Otherwise it would close the invitation as well.
      const onPress = (index: number) => setTimeout(() => openInvitation(index), SHEET_DISMISS_DURATION);
      if (isWeb()) showActionSheet(data, onPress);
      else stack.navigate('ActionSheet', { data, onPress });
    };
    navigation.setOptions({
      title: t(isFromClientVPN ? 'USER.TITLE' : 'ADMIN.TITLE'),
      // Without a choice to make, no sheet opens, so the administrator's invitation follows at
      // once, without the delay.
      headerRight: () => <AddButton onPress={isFromClientVPN ? choose : () => openInvitation(0)} />,
    });
  }, [navigation, stack, isFromClientVPN]);
};

/** Lists the company's administrators. If opened from the client VPN's settings, also lists the site's guest accounts. */
const AdminAndAuthUserScreen = ({ isFromClientVPN = false }: { isFromClientVPN?: boolean }) => {
  const navigation = useScreenNavigation();
  useInviteButton(isFromClientVPN);
  const organizationId = useCurrentOrganizationId();
  const networkId = useCurrentNetworkId();
  const networkName = useAppSelector(getNetworkName);
  const ownEmail = useAppSelector(currentUserState);
  const adminsQuery = useAdmins({ organizationId });
  const usersQuery = useAuthUsers(networkId);
  const { data: admins = [] } = adminsQuery;
  const { data: access } = useAuthUsersByEmail(networkId);
  const { data: vpn } = useIpSecVPN({ networkId });
  // Until the VPN settings are loaded, the VPN counts as off and no row has the VPN icon.
  const isVpnOn = vpn?.enabled ?? false;

  const isOwn = ({ email }: Admin) => isSameEmail(email, ownEmail);
  // The user's own row comes first. Filtering twice, rather than sorting, keeps the others in the
  // order of the response. The VPN icon needs both the site's VPN to be on and the account to be
  // enabled for it; an administrator without an account in `access` gets none.
  const adminRows = [...admins.filter(isOwn), ...admins.filter((admin) => !isOwn(admin))].map((admin) => ({
    id: admin.id,
    name: admin.name,
    suffix: suffixOf(admin, isOwn(admin)),
    isInvited: admin.accountStatus === AdminAccountStatus.unverified,
    hasVpnAccess: isVpnOn && access?.[admin.email]?.clientVPNEnabled === true,
  }));
  // An administrator can also have a VPN account under the same address. Such a person is left out
  // here and appears only among the administrators.
  const isGuest = ({ email }: AuthUser) => !admins.some((admin) => admin.email === email);
  const guests = (usersQuery.data ?? [])
    .filter(isGuest)
    .map(({ id, name, email }) => ({ id, name, email, isVpnOn }));

  // Until the administrators are loaded, those with a VPN account would be listed as guests.
  if (!adminsQuery.data) return <Waiting reading={adminsQuery} />;
  // Both layouts below use this same table. All hooks have to stay above the early return before
  // it, since React needs the same hooks in each render.
  const adminTable = (
    <Table
      topPadding={false}
      separators={false}
      entries={adminRows}
      renderRow={({ id, isInvited, ...row }) => (
        <PersonRow
          {...row}
          color={isInvited ? LEGACY_COLORS.secondaryButton : LEGACY_COLORS.lumoPurple}
          onPress={() => navigation.navigate('ViewAdministrator', { adminId: id })}
          testID={`ADMIN.${id}`}
        />
      )}
    />
  );
  // This layout leaves out the guests, although their request has been made by then: a hook can't
  // be skipped.
  if (!isFromClientVPN) return <FullScreenContainerView withScroll>{adminTable}</FullScreenContainerView>;
  // A failure to load the guests is shown inside their own section, above an empty table if there
  // are none, so the administrators can still be opened.
  return (
    <FullScreenContainerView withScroll contentContainerStyle={styles.sections}>
      <DropDownRow noMargin title={t('USER.ADMIN')} testID="ADMINS">
        {adminTable}
      </DropDownRow>
      <DropDownRow noMargin title={t('USER.GUEST')} subtitle={networkName} testID="GUESTS">
        {failedOf(usersQuery).length > 0 && <Waiting reading={usersQuery} />}
        <Table
          topPadding={false}
          separators={false}
          entries={guests}
          renderRow={(guest) => (
            <PersonRow
              name={guest.name}
              color={LEGACY_COLORS.secondaryButton}
              hasVpnAccess={guest.isVpnOn}
              onPress={() =>
                navigation.navigate('ViewGuest', { id: guest.id, name: guest.name, email: guest.email })
              }
              testID={`GUEST.${guest.id}`}
            />
          )}
        />
      </DropDownRow>
    </FullScreenContainerView>
  );
};

const styles = StyleSheet.create({ sections: { paddingTop: SPACING.default } });

export default AdminAndAuthUserScreen;
