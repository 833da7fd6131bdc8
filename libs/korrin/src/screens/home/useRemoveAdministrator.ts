import { type Work, workFor } from '@korrin/api/belonging';
import { readNow } from '@korrin/api/changes';
import { fewAtATime } from '@korrin/api/fewAtATime';
import {
  AccountType,
  type Admin,
  fetchAuthUsers,
  useDeleteAdmin,
  useDisableClientVPN,
} from '@korrin/api/resources/admins';
import { type OrgNetwork, useOrgNetworks } from '@korrin/api/resources/organizations';
import { ALERT_BUTTONS, ask } from '@korrin/domain/dialogs';
import { failureText, isSessionEnd } from '@korrin/domain/failures';
import { ProductType } from '@korrin/domain/networks';
import { isSameEmail } from '@korrin/domain/strings';
import { I18n } from '@korrin/i18n/translator';
import { useUnsubscribed } from '@korrin/store/alertSettings';
import { useAppSelector } from '@korrin/store/hooks';
import { getOrgNetworks } from '@korrin/store/selectors/organizations';
import { useCurrentOrganizationId } from '@korrin/store/session';

type Site = Pick<OrgNetwork, 'id' | 'name' | 'productTypes'>;

/**
 * Removes an administrator from the company, and ends their alerts and their client VPN at each of its sites. If the alerts of
 * `firstSite` can't be ended, the administrator isn't removed.
 */
export const useRemoveAdministrator = (firstSite?: string) => {
  const organizationId = useCurrentOrganizationId() ?? '';
  const knownSites: readonly Site[] = useAppSelector(getOrgNetworks) ?? [];
  const whileUnsubscribed = useUnsubscribed();
  const { mutateAsync: deleteAdmin } = useDeleteAdmin();
  const { mutateAsync: disableClientVPN } = useDisableClientVPN();

  const endClientVPN = async (admin: Admin, site: Site) => {
    const users = site.productTypes.includes(ProductType.appliance) ? await fetchAuthUsers(site.id) : [];
    const isOwn = ({ email, accountType }: (typeof users)[number]) =>
      accountType === AccountType.enum['Client VPN'] && isSameEmail(email, admin.email);
    for (const { id } of users.filter(isOwn)) await disableClientVPN({ networkId: site.id, id });
  };
  const endAlerts = async (admin: Admin, site: Site) => {
    if (site.id !== firstSite) await whileUnsubscribed(site.id, admin, async () => {});
  };
  const leaveSites = async (admin: Admin, sites: readonly Site[], work: Work): Promise<void> => {
    if (work.hasSessionEnded()) return;
    const takeFew = fewAtATime();
    const failures = new Map<Site, string>();
    const leave = (site: Site) =>
      [endClientVPN, endAlerts].map((end) =>
        takeFew(() => end(admin, site)).catch((reason: unknown) => {
          // After a move to another company, the sites that still waited for their turn fail as if the session had ended.
          failures.set(site, failureText(isSessionEnd(reason) ? undefined : reason));
        }),
      );
    await Promise.all(sites.flatMap(leave));
    if (failures.size === 0 || work.hasSessionEnded()) return;
    const texts = Array.from(failures, ([{ name }, text]) => `${name}: ${text}`);
    // The administrator is no longer in any list, so this is the only place for a retry. It would fail from another company.
    const retry = { positiveText: ALERT_BUTTONS.retry, negativeText: ALERT_BUTTONS.cancel };
    const answer = await ask(I18n.t('ERROR'), texts.join('\n'), work.isWanted() ? retry : {});
    if (answer === 'positive' && work.isWanted()) await leaveSites(admin, [...failures.keys()], work);
  };

  return async (admin: Admin): Promise<void> => {
    const work = workFor('organization');
    await whileUnsubscribed(firstSite, admin, () => deleteAdmin({ organizationId, adminId: admin.id }));
    // Another administrator may have added a site since the sign-in.
    const sites: readonly Site[] = await readNow(useOrgNetworks, { organizationId }).catch(() => knownSites);
    await leaveSites(admin, sites, work);
  };
};
