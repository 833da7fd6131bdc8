/*
 * Reads an organisation's login security with GET and replaces it with PUT at the same URL. Both
 * answers go through one schema, and the URL template is also the base key of the query and the
 * mutation.
 */
import { createMutation } from '../mutations';
import { createQuery } from '../queries';
import { request } from '../request';
import { LoginSecuritySchema, type NewLoginSecurity } from '../schemas';
import { buildUrl } from '../urls';

// Sign-in rules of an organisation

const loginSecurityUrl = '/api/v1/organizations/{organizationId}/loginSecurity';

export const fetchLoginSecurity = (variables: { organizationId: string }) =>
  request(LoginSecuritySchema, 'GET', buildUrl(loginSecurityUrl, variables));

export const mutateLoginSecurity = (variables: {
  organizationId: string;
  newLoginSecurity: NewLoginSecurity;
}) =>
  request(LoginSecuritySchema, 'PUT', buildUrl(loginSecurityUrl, variables), {
    body: JSON.stringify(variables.newLoginSecurity),
  });

export const useLoginSecurity = createQuery({
  baseQueryKey: loginSecurityUrl,
  queryFn: fetchLoginSecurity,
  requiredVariables: ['organizationId'],
});
export default useLoginSecurity;

export const useLoginSecurityMutation = createMutation({
  baseMutationKey: loginSecurityUrl,
  mutationFn: mutateLoginSecurity,
  // Names the query whose data is out of date after a PUT, so that it shows the new rules.
  refreshes: () => [useLoginSecurity],
});
