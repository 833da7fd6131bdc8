/** Rules that decide which traffic the switches let pass first. */

import { isSameContent } from '@korrin/domain/sameContent';
import { z } from 'zod';
import { createChange, inTurn, readNow } from '../changes';
import { createMutation } from '../mutations';
import { createQuery } from '../queries';
import { request } from '../request';
import { buildUrl, type MaybeId } from '../urls';

const qosRulesUrl = '/api/v1/networks/{networkId}/switch/qosRules';
/**
 * `ruleId` must be the name of the variable in each function that builds this address.
 */
const qosRuleUrl = '/api/v1/networks/{networkId}/switch/qosRules/{ruleId}';

/**
 * The rule without its id, as it is sent. Ports can be given as a number or as a range in a
 * string, in separate fields; the schema does not check that just one of the two is set.
 */
export const SwitchQoSRuleBodySchema = z.object({
  vlan: z.number().nullish(),
  protocol: z.string(),
  srcPort: z.number().nullish(),
  srcPortRange: z.string().nullish(),
  dstPort: z.number().nullish(),
  dstPortRange: z.string().nullish(),
  /** -1 for none. */
  dscp: z.number().nullish(),
});
export type SwitchQoSRuleBody = z.output<typeof SwitchQoSRuleBodySchema>;

export const CreateSwitchQoSRuleSchema = SwitchQoSRuleBodySchema;

/**
 * Built from the body's shape, so a field added to the body schema appears here as well.
 */
export const SwitchQoSRuleSchema = z.object({ id: z.string(), ...SwitchQoSRuleBodySchema.shape });
export type SwitchQoSRule = z.output<typeof SwitchQoSRuleSchema>;

export const SwitchQoSRulesSchema = z.array(SwitchQoSRuleSchema);

const fetchSwitchQoSRules = (variables: { networkId: string }) =>
  request(SwitchQoSRulesSchema, 'GET', buildUrl(qosRulesUrl, variables));

const fetchSwitchQoSRule = (variables: { networkId: MaybeId; ruleId: MaybeId }) =>
  request(SwitchQoSRuleSchema, 'GET', buildUrl(qosRuleUrl, variables));

const createSwitchQoSRule = (variables: { networkId: string; body: SwitchQoSRuleBody }) =>
  request(SwitchQoSRuleSchema, 'POST', buildUrl(qosRulesUrl, variables), {
    body: JSON.stringify(variables.body),
  });

/**
 * The answer is parsed without an `id`, even if one is sent, so the result alone does not tell
 * which rule it was. `useChangeSwitchQoSRule` takes the id from the earlier rule for this reason.
 */
const updateSwitchQoSRule = (variables: {
  networkId: string;
  ruleId: string;
  body: Partial<SwitchQoSRuleBody>;
}) =>
  request(SwitchQoSRuleBodySchema, 'PUT', buildUrl(qosRuleUrl, variables), {
    body: JSON.stringify(variables.body),
  });

/**
 * Succeeds just when the answer is read as null; a body with content would fail validation.
 */
const deleteSwitchQoSRule = (variables: { networkId: string; ruleId: string }) =>
  request(z.null(), 'DELETE', buildUrl(qosRuleUrl, variables));

export const useSwitchQoSRules = createQuery({
  baseQueryKey: qosRulesUrl,
  queryFn: fetchSwitchQoSRules,
  requiredVariables: ['networkId'],
});

export const useSwitchQoSRule = createQuery({
  baseQueryKey: qosRuleUrl,
  queryFn: fetchSwitchQoSRule,
});

export const useCreateSwitchQoSRule = createMutation({
  baseMutationKey: qosRulesUrl,
  mutationFn: createSwitchQoSRule,
  // The list and the single rules have separate queries, so both are named.
  refreshes: () => [useSwitchQoSRules, useSwitchQoSRule],
});

/**
 * Reduces a rule to what can be compared. The id is dropped because a new rule has none, and null
 * and undefined are dropped because both stand for an absent value: `{ id: '7', protocol: 'TCP',
 * vlan: null }` and `{ protocol: 'TCP' }` give the same parts. Values such as 0 or a `dscp` of -1
 * are kept, so -1 and a missing `dscp` still differ.
 */
const partsOf = (rule: SwitchQoSRuleBody & { id?: string }) =>
  Object.fromEntries(
    Object.entries(rule).filter(([name, value]) => name !== 'id' && (value ?? null) !== null),
  );

/**
 * Creates a rule, or returns an equal one that exists: an earlier attempt may have created it, and only its response was lost.
 */
export const useAddSwitchQoSRule = createMutation({
  baseMutationKey: ['add', qosRulesUrl],
  // Reading, comparing and creating form one turn for the network. If the creation were outside
  // it, two calls with equal bodies could both read a list without the rule and both create it.
  mutationFn: ({ networkId, body }: { networkId: string; body: SwitchQoSRuleBody }) =>
    inTurn(useSwitchQoSRules, networkId, async () => {
      const rules = await readNow(useSwitchQoSRules, { networkId });
      // Both sides go through `partsOf`, since a saved rule has an id and may spell absent fields
      // differently from the body.
      const saved = rules.find((rule) => isSameContent(partsOf(rule), partsOf(body)));
      return saved ?? createSwitchQoSRule({ networkId, body });
    }),
  refreshes: () => [useSwitchQoSRules, useSwitchQoSRule],
});

export const useUpdateSwitchQoSRule = createMutation({
  baseMutationKey: qosRuleUrl,
  mutationFn: updateSwitchQoSRule,
  refreshes: () => [useSwitchQoSRules, useSwitchQoSRule],
});

/** The cloud accepts a rule only as a whole. */
export const useChangeSwitchQoSRule = createChange(
  useSwitchQoSRule,
  async (place: { networkId: string; ruleId: string }, body: SwitchQoSRuleBody, before) => ({
    ...before,
    ...(await updateSwitchQoSRule({ ...place, body })),
  }),
  () => [useSwitchQoSRules],
);

export const useDeleteSwitchQoSRule = createMutation({
  baseMutationKey: qosRuleUrl,
  mutationFn: deleteSwitchQoSRule,
  refreshes: () => [useSwitchQoSRules, useSwitchQoSRule],
});
