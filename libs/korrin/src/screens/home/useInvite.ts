import { readNow } from '@korrin/api/changes';
import { type AdminPostParams, useAdmins, useCreateAdmin } from '@korrin/api/resources/admins';
import { isSameEmail } from '@korrin/domain/strings';
import { useCurrentOrganizationId } from '@korrin/store/session';
import { useMakeOnce } from './useMakeOnce';

/** Invites somebody to the current company, once: when an answer was lost, the next try finds the invitation. */
export const useInvite = (options?: Parameters<typeof useCreateAdmin>[0]) => {
  const organizationId = useCurrentOrganizationId() ?? '';
  const { mutateAsync: create } = useCreateAdmin(options);
  const { data: admins } = useAdmins({ organizationId });
  const makeOnce = useMakeOnce(admins, () => readNow(useAdmins, { organizationId }));
  return (params: AdminPostParams) =>
    makeOnce(
      // Whoever was let in to do more, or less, than is wanted now isn't the one who is invited.
      ({ email, orgAccess }) => isSameEmail(email, params.email) && orgAccess === params.orgAccess,
      () => create({ organizationId, params }),
    );
};
