import { readNow } from '@korrin/api/changes';
import { type AdminPostParams, useAdmins, useCreateAdmin } from '@korrin/api/resources/admins';
import { isSameEmail } from '@korrin/domain/strings';
import { useCurrentOrganizationId } from '@korrin/store/session';
import { useMakeOnce } from './useMakeOnce';

/** Invites an administrator to the current company. If only the response was lost, a retry doesn't invite a second time. */
export const useInvite = (options?: Parameters<typeof useCreateAdmin>[0]) => {
  const organizationId = useCurrentOrganizationId() ?? '';
  const { mutateAsync: create } = useCreateAdmin(options);
  const { data: admins } = useAdmins({ organizationId });
  const makeOnce = useMakeOnce(admins, () => readNow(useAdmins, { organizationId }));
  return (params: AdminPostParams) =>
    makeOnce(
      // Only an administrator with the same rights counts as the one that was invited.
      ({ email, orgAccess }) => isSameEmail(email, params.email) && orgAccess === params.orgAccess,
      () => create({ organizationId, params }),
    );
};
