/*
 * Plays a DNS filtering service for the networks in call.world: protection settings, the jobs that
 * apply them, and a report API. A change is checked, written unless it holds the one domain that
 * must fail, and recorded as a job that moves forward each time it is asked about. Reports have
 * their own access: a token issued for the session's organisation comes back as a bearer token and
 * decides whose data is shown. Blocked look-ups are not stored but worked out on request from
 * half-hour time slots.
 */
import { z } from 'zod';
import { type Call, on, open, type Routes, refuse } from '../router';
import { chance } from '../world/rhythm';
import { networkOf, organizationByEid, organizationOf } from './lookups';
import { setting } from './settings';

const PROTECTION = '/api/v1/networks/{networkId}/appliance/skeldra/protection';

const POLICIES = [
  'Security Filtering Only',
  'Basic Appropriate Use Filtering',
  'Moderate Appropriate Use Filtering',
  'Full Appropriate Use Filtering',
  'Security & Basic Appropriate Use Filtering',
  'Security & Moderate Appropriate Use Filtering',
  'Security & Full Appropriate Use Filtering',
];
/**
 * A policy's id is this number plus its index in POLICIES, so reordering the list changes what
 * stored ids mean. For example, 9103 is index 2, 'Moderate Appropriate Use Filtering'.
 */
const FIRST_POLICY = 9101;

const Protection = z.strictObject({
  skeldraProtectionEnabled: z.boolean(),
  skeldraPolicyId: z.number().nullable(),
  excludedDomains: z.array(z.string().regex(/^[^\s/]+$/, 'is no domain')),
});

const protection = setting({
  path: PROTECTION,
  initial: (call): z.infer<typeof Protection> => {
    // Called only for its check: it throws a 404 when the user can't reach the network.
    networkOf(call);
    return { skeldraProtectionEnabled: true, skeldraPolicyId: FIRST_POLICY, excludedDomains: [] };
  },
});

const JOB_STEPS = ['scheduled', 'running', 'complete'];
/** Excluding this domain shows how a change fails after it was accepted. */
const REFUSED_LATER = 'refused-later.example';

const apply = (call: Call) => {
  const data = call.body(Protection.partial());
  const { skeldraPolicyId: policy } = data;
  // Null passes, as it is a legal value for "no policy". An id outside 9101 to 9107 finds no
  // entry, for example 9108 gives index 7, and is refused before anything is written.
  if (typeof policy === 'number' && !POLICIES[policy - FIRST_POLICY]) throw refuse(400, 'Unknown policy');
  // The settings change now, although the answer still says 'scheduled'. With the refused domain
  // nothing is written, but the job is stored all the same so that its failure can be seen.
  if (!data.excludedDomains?.includes(REFUSED_LATER)) protection.write(call, data);
  const job = { id: call.world.nextId(), data, looks: 0 };
  call.world.jobs.set(job.id, job);
  return { id: job.id, status: JOB_STEPS[0], data };
};

const followJob = (call: Call) => {
  networkOf(call);
  const job = call.world.jobs.get(call.params.jobId);
  if (!job) throw refuse(404, 'Job not found');
  // Polling is what drives a job: the first look gives 'running', the second 'complete', and
  // Math.min keeps it there on later looks.
  job.looks += 1;
  if (Protection.partial().parse(job.data).excludedDomains?.includes(REFUSED_LATER)) {
    return { id: job.id, status: 'failed', data: job.data };
  }
  return { id: job.id, status: JOB_STEPS[Math.min(job.looks, JOB_STEPS.length - 1)], data: job.data };
};

const SITES = [
  { domain: 'free-prize-wheel.example', category: 'Phishing' },
  { domain: 'cdn.badloader.example', category: 'Malware' },
  { domain: 'dice-and-cards.example', category: 'Gambling' },
  { domain: 'c2.quietbot.example', category: 'Command and Control' },
];

interface Blocked {
  timestamp: number;
  internalip: string;
  domain: string;
  category: string;
}

/**
 * Gives undefined for a missing header, another scheme or an unknown token, which report turns
 * into a 401.
 */
const reportedOrganization = (call: Call): string | undefined => {
  const bearer = /^Bearer (.+)$/.exec(call.parts.headers.authorization ?? '')?.[1];
  return bearer && call.world.reportTokens.get(bearer);
};

/** Blocked look-ups, newest first, about two an hour during the opening hours. */
const blocked = (call: Call): Blocked[] => {
  const to = call.number('to', Date.now());
  const from = call.number('from', to - 86_400_000);
  const ip = call.text('ip');
  const step = 1_800_000;
  const organizationId = reportedOrganization(call);
  const networks = call.world.networks.filter((network) => network.organizationId === organizationId);
  const clients = call.world.clients.filter(({ networkId }) => networks.some(({ id }) => id === networkId));
  // Without this return, the draw below would find no client and reading its ip would throw.
  if (clients.length === 0) return [];
  const events: Blocked[] = [];
  // Slots sit on whole half hours, so a window ending at 10:47 starts with 10:30 and overlapping
  // windows share their timestamps. Slots outside 07:00 to 19:59 UTC are skipped and don't count
  // towards the 5000, which leaves 26 events for a full day.
  for (let time = Math.floor(to / step) * step; time >= from && events.length < 5000; time -= step) {
    const hour = new Date(time).getUTCHours();
    if (hour < 7 || hour > 19) continue;
    const site = SITES[Math.floor(chance(`site${time}`) * SITES.length)];
    // Squaring favours the clients at the front of the list, so that the top lists have clear
    // leaders. With 8 clients a draw of 0.5 becomes 0.25 and picks index 2 instead of 4.
    const client = clients[Math.floor(chance(`who${time}`) ** 2 * clients.length)];
    events.push({ timestamp: time, internalip: client.ip, ...site });
  }
  // The address filter runs after the cap, so it narrows the 5000 events and doesn't reach further
  // back.
  return events.filter((event) => !ip || event.internalip === ip);
};

const report = (answer: (call: Call) => unknown) =>
  open((call) => {
    if (!reportedOrganization(call)) throw refuse(401, 'The token is missing or unknown');
    return { data: answer(call), meta: {} };
  });

const count = (keys: string[]) => {
  const counts = new Map<string, number>();
  for (const key of keys) counts.set(key, (counts.get(key) ?? 0) + 1);
  // The sort is stable and a Map keeps insertion order, so keys with equal counts stay in the
  // order they were first seen.
  return [...counts].sort(([, a], [, b]) => b - a);
};

const reports: Routes = {
  'GET /reports/v2/total-requests': report((call) => ({ count: blocked(call).length })),
  'GET /reports/v2/top-ips/internal': report((call) =>
    count(blocked(call).map(({ internalip }) => internalip)).map(([ip, requests]) => ({
      ip,
      count: requests,
    })),
  ),
  'GET /reports/v2/activity': report((call) => {
    const offset = call.number('offset', 0);
    return blocked(call)
      .slice(offset, offset + call.number('limit', 100))
      .map(({ timestamp, internalip, domain, category }) => ({
        timestamp,
        internalip,
        domain,
        verdict: 'blocked',
        policycategories: [{ type: category === 'Gambling' ? 'content' : 'security', label: category }],
        querytype: 'A',
      }));
  }),
  'GET /reports/v2/top-destinations/dns': report((call) =>
    count(blocked(call).map(({ domain }) => domain)).map(([domain, requests]) => ({
      domain,
      count: requests,
    })),
  ),
};

export const dnsSecurityRoutes: Routes = {
  'GET /manage/security/skeldra_oauth2_token': (call) => {
    if (call.text('api_key_name') !== 'reporting') throw refuse(400, 'Unknown key');
    const token = call.world.nextId();
    // The token keeps the organisation that the session has at this moment; opening another one
    // later doesn't change it.
    call.world.reportTokens.set(token, call.session.organizationId ?? '');
    return { token };
  },
  'GET /o/{orgEid}/manage/security/lumo_skeldra_status': (call) => {
    const { id, shardId } = organizationByEid(call);
    const ready = shardId === 1;
    return {
      isSkeldraEnabled: ready,
      isSkeldraProvisioned: ready,
      skeldraOrganizationId: ready ? `8${id}` : null,
    };
  },
  'GET /api/v1/organizations/{organizationId}/skeldra/policies': (call) => {
    const { id } = organizationOf(call);
    return POLICIES.map((name, i) => ({
      name,
      priority: i + 1,
      id: FIRST_POLICY + i,
      default: i === 0,
      createdAt: '2026-03-02T09:30:00Z',
      organizationId: Number(id),
    }));
  },
  ...protection.routes,
  [`POST ${PROTECTION}/applyProtectionAttempts`]: apply,
  [`GET ${PROTECTION}/applyProtectionAttempts/{jobId}`]: followJob,
  ...on(['security'], reports),
};
