import { z } from 'zod';
import { skeldraReportsURL } from '../baseUrls';
import { createChange } from '../changes';
import { createMutation } from '../mutations';
import { createQuery } from '../queries';
import { request } from '../request';
import { buildUrl, type MaybeId } from '../urls';

// Skeldra's status in the organisation, and the token for its reports

const authTokenUrl = '/manage/security/skeldra_oauth2_token';
const skeldraStatusUrl = '/o/{orgEid}/manage/security/lumo_skeldra_status';

export const SkeldraAuthTokenSchema = z.object({ token: z.string() }).describe('SkeldraAuthTokenSchema');
type SkeldraAuthToken = z.output<typeof SkeldraAuthTokenSchema>;

export const LumoSkeldraStatusSchema = z
  .object({
    isSkeldraEnabled: z.boolean(),
    isSkeldraProvisioned: z.boolean(),
    skeldraOrganizationId: z.string().nullable(),
  })
  .describe('LumoSkeldraStatusSchema');

const fetchSkeldraAuthToken = () =>
  request(SkeldraAuthTokenSchema, 'GET', authTokenUrl, { queryParams: { api_key_name: 'reporting' } });

const fetchSkeldraStatus = (variables: { orgEid: string }) =>
  request(LumoSkeldraStatusSchema, 'GET', buildUrl(skeldraStatusUrl, variables));

export const useSkeldraAuthToken = createQuery<SkeldraAuthToken, Record<string, never>>({
  baseQueryKey: authTokenUrl,
  queryFn: fetchSkeldraAuthToken,
});

export const useSkeldraStatus = createQuery({
  baseQueryKey: skeldraStatusUrl,
  queryFn: fetchSkeldraStatus,
  requiredVariables: ['orgEid'],
});

// Reports of blocked requests

const topIpsUrl = '/top-ips/internal';
const totalRequestsUrl = '/total-requests';

export const SkeldraTopIpsSchema = z
  .object({ data: z.array(z.object({ count: z.number(), ip: z.string() })), meta: z.unknown() })
  .describe('SkeldraTopIpsSchema');

export const SkeldraTotalRequestsSchema = z
  .object({ data: z.object({ count: z.number() }), meta: z.unknown() })
  .describe('SkeldraTotalRequestsSchema');

interface ReportVariables {
  accessToken: string;
  timespan: number;
}

const reportOptions = ({ accessToken, timespan }: ReportVariables, limit?: number) => {
  const now = Date.now();
  return {
    baseUrl: skeldraReportsURL(),
    headers: { Authorization: `Bearer ${accessToken}` },
    queryParams: { from: now - timespan * 1000, to: now, limit, verdict: 'blocked' },
    skipCSRF: true,
  };
};

const fetchSkeldraTopIps = (variables: ReportVariables) =>
  request(SkeldraTopIpsSchema, 'GET', topIpsUrl, reportOptions(variables, 5000));

const fetchSkeldraTotalRequests = (variables: ReportVariables) =>
  request(SkeldraTotalRequestsSchema, 'GET', totalRequestsUrl, reportOptions(variables));

export const useSkeldraTopIps = createQuery({
  baseQueryKey: topIpsUrl,
  queryFn: fetchSkeldraTopIps,
  requiredVariables: ['accessToken', 'timespan'],
});

export const useSkeldraTotalRequests = createQuery({
  baseQueryKey: totalRequestsUrl,
  queryFn: fetchSkeldraTotalRequests,
  requiredVariables: ['accessToken', 'timespan'],
});

// Policies of the organisation

const policiesUrl = '/api/v1/organizations/{organizationId}/skeldra/policies';

export const SkeldraPolicyNames = {
  securityOnly: 'Security Filtering Only',
  basicContentOnly: 'Basic Appropriate Use Filtering',
  moderateContentOnly: 'Moderate Appropriate Use Filtering',
  fullContentOnly: 'Full Appropriate Use Filtering',
  securityAndBasicContent: 'Security & Basic Appropriate Use Filtering',
  securityAndModerateContent: 'Security & Moderate Appropriate Use Filtering',
  securityAndFullContent: 'Security & Full Appropriate Use Filtering',
} as const;
export type SkeldraPolicyNames = (typeof SkeldraPolicyNames)[keyof typeof SkeldraPolicyNames];

export const SkeldraPolicyNameSchema = z.enum(SkeldraPolicyNames);

export const SkeldraPolicySchema = z.object({
  name: SkeldraPolicyNameSchema,
  priority: z.number(),
  id: z.number(),
  default: z.boolean(),
  createdAt: z.string(),
  organizationId: z.number(),
});
export type SkeldraPolicy = z.output<typeof SkeldraPolicySchema>;

export const SkeldraPoliciesSchema = z.array(SkeldraPolicySchema);

const fetchSkeldraPolicies = (variables: { organizationId: MaybeId }) =>
  request(SkeldraPoliciesSchema, 'GET', buildUrl(policiesUrl, variables));

export const useSkeldraPolicies = createQuery({
  baseQueryKey: policiesUrl,
  queryFn: fetchSkeldraPolicies,
});

// Protection of a network. A change starts a job in the cloud, whose status is polled until the job has ended.

const protectionUrl = '/api/v1/networks/{networkId}/appliance/skeldra/protection';
const updateJobsUrl = '/api/v1/networks/{networkId}/appliance/skeldra/protection/applyProtectionAttempts';
const updateJobUrl =
  '/api/v1/networks/{networkId}/appliance/skeldra/protection/applyProtectionAttempts/{updateJobId}';

export const SkeldraProtectionSchema = z
  .object({
    skeldraProtectionEnabled: z.boolean(),
    skeldraPolicyId: z.number().nullable(),
    excludedDomains: z.array(z.string()),
  })
  .describe('SkeldraProtectionSchema');
export type SkeldraProtection = z.output<typeof SkeldraProtectionSchema>;

export const SkeldraProtectionUpdateJobStatus = {
  scheduled: 'scheduled',
  new: 'new',
  ready: 'ready',
  running: 'running',
  complete: 'complete',
  failed: 'failed',
} as const;
export type SkeldraProtectionUpdateJobStatus =
  (typeof SkeldraProtectionUpdateJobStatus)[keyof typeof SkeldraProtectionUpdateJobStatus];

export const SkeldraProtectionUpdateJobStatusSchema = z.enum(SkeldraProtectionUpdateJobStatus);

export const SkeldraProtectionUpdateJobSchema = z
  .object({
    id: z.string(),
    status: SkeldraProtectionUpdateJobStatusSchema,
    data: SkeldraProtectionSchema.partial(),
  })
  .describe('SkeldraProtectionUpdateJobSchema');
export type SkeldraProtectionUpdateJob = z.output<typeof SkeldraProtectionUpdateJobSchema>;

const fetchSkeldraProtection = (variables: { networkId: string }) =>
  request(SkeldraProtectionSchema, 'GET', buildUrl(protectionUrl, variables));

const updateSkeldraProtection = (variables: {
  networkId: string;
  skeldraProtection: Partial<SkeldraProtection>;
}) =>
  request(SkeldraProtectionUpdateJobSchema, 'POST', buildUrl(updateJobsUrl, variables), {
    body: JSON.stringify(variables.skeldraProtection),
  });

const fetchSkeldraProtectionUpdateJob = (variables: { networkId: MaybeId; updateJobId: MaybeId }) =>
  request(SkeldraProtectionUpdateJobSchema, 'GET', buildUrl(updateJobUrl, variables));

export const useSkeldraProtection = createQuery({
  baseQueryKey: protectionUrl,
  queryFn: fetchSkeldraProtection,
  requiredVariables: ['networkId'],
});

export const useUpdateSkeldraProtection = createMutation({
  baseMutationKey: protectionUrl,
  mutationFn: updateSkeldraProtection,
});

export const useSkeldraProtectionUpdateJob = createQuery({
  baseQueryKey: updateJobUrl,
  queryFn: fetchSkeldraProtectionUpdateJob,
});

const LOOK_EVERY = 500;
const PATIENCE = 2 * 60 * 1000;

const applyProtection = async (
  { networkId }: { networkId: string },
  skeldraProtection: SkeldraProtection,
) => {
  const { id } = await updateSkeldraProtection({ networkId, skeldraProtection });
  for (let waited = 0; waited < PATIENCE; waited += LOOK_EVERY) {
    await new Promise((resolve) => setTimeout(resolve, LOOK_EVERY));
    const { status } = await fetchSkeldraProtectionUpdateJob({ networkId, updateJobId: id });
    if (status === 'complete') return skeldraProtection;
    if (status === 'failed') break;
  }
  // There is no message, since the cloud gives no reason.
  throw new Error();
};

/**
 * Ends when the cloud's job does, since the next change has to wait for that. It waits up to twice `PATIENCE`, because the
 * requests for the job's status take time, too.
 */
export const useChangeSkeldraProtection = createChange(
  useSkeldraProtection,
  applyProtection,
  () => [],
  2 * PATIENCE,
);
