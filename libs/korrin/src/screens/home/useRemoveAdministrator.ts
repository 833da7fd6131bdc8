import { fewAtATime } from '@korrin/api/fewAtATime';
import {
  AccountType,
  type Admin,
  fetchAuthUsers,
  useDeleteAdmin,
  useDisableClientVPN,
} from '@korrin/api/resources/admins';
import { ask } from '@korrin/domain/dialogs';
import { failureText, isSessionEnd } from '@korrin/domain/failures';
import { ProductType } from '@korrin/domain/networks';
import { isSameEmail } from '@korrin/domain/strings';
import { I18n } from '@korrin/i18n/translator';
import { useUnsubscribed } from '@korrin/store/alertSettings';
import { useAppSelector } from '@korrin/store/hooks';
import type { OrgNetwork } from '@korrin/store/records';
import { getOrgNetworks } from '@korrin/store/selectors/organizations';
import { useCurrentNetworkId, useCurrentOrganizationId } from '@korrin/store/session';

/** Sends an administrator away, whom each site knows apart from the company: by its alerts and its client VPN. */
export const useRemoveAdministrator = () => {
  const organizationId = useCurrentOrganizationId() ?? '';
  const networkId = useCurrentNetworkId();
  const sites = useAppSelector(getOrgNetworks) ?? [];
  const whileUnsubscribed = useUnsubscribed();
  const { mutateAsync: deleteAdmin } = useDeleteAdmin();
  const { mutateAsync: disableClientVPN } = useDisableClientVPN();

  const leaveSite = async (admin: Admin, site: OrgNetwork) => {
    const users = site.productTypes.includes(ProductType.appliance) ? await fetchAuthUsers(site.id) : [];
    const isOwn = ({ email, accountType }: (typeof users)[number]) =>
      accountType === AccountType.enum['Client VPN'] && isSameEmail(email, admin.email);
    for (const { id } of users.filter(isOwn)) await disableClientVPN({ networkId: site.id, id });
    if (site.id !== networkId) await whileUnsubscribed(site.id, admin, async () => {});
  };
  return async (admin: Admin): Promise<void> => {
    await whileUnsubscribed(networkId, admin, () => deleteAdmin({ organizationId, adminId: admin.id }));
    const takeFew = fewAtATime();
    const failures: string[] = [];
    const leave = (site: OrgNetwork) =>
      takeFew(() => leaveSite(admin, site)).catch((reason: unknown) => {
        if (!isSessionEnd(reason)) failures.push(`${site.name}: ${failureText(reason)}`);
      });
    await Promise.all(sites.map(leave));
    // The administrator is gone all the same, and one site must not keep anybody from that.
    if (failures.length > 0) await ask(I18n.t('ERROR'), failures.join('\n'));
  };
};
