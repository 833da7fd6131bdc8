import { z } from 'zod';
import { workFor } from './belonging';
import { createMutation } from './mutations';
import type { RequestFailure } from './request';
import { request } from './request';
import { buildUrl } from './urls';

const MAX_ACTIONS = 20;

export const actionBatchesUrl = '/api/v1/organizations/{organizationId}/actionBatches';

export const buildBatchMutationUrl = (variables: { organizationId: string }): string =>
  buildUrl(actionBatchesUrl, variables);

export const baseActionBatchSchema = z.object({
  id: z.string(),
  organizationId: z.string(),
  confirmed: z.boolean(),
  synchronous: z.boolean(),
  status: z.object({
    completed: z.boolean(),
    failed: z.boolean(),
    errors: z.array(z.string()),
    createdResources: z.array(z.object({ id: z.number(), uri: z.string() })).optional(),
  }),
});

/** What of the status can be relied on. */
export type BatchStatus = Partial<z.output<typeof baseActionBatchSchema>['status']>;

/** The answer to a batch whose actions carry bodies of one kind. */
export const createActionBatchSchema = <Body extends z.ZodType>(bodySchema: Body) =>
  baseActionBatchSchema
    .extend({
      actions: z.array(z.object({ resource: z.string(), operation: z.string(), body: bodySchema })),
    })
    .describe(`ActionBatchSchema<${bodySchema.description}>`);

export interface BatchAction<Body = unknown> {
  /** A path of the public API, without its version. */
  resource: string;
  operation: string;
  body: Body;
}

export interface ActionBatchVariables {
  organizationId: string;
  actions: BatchAction[];
  /** The schema of one action's body. */
  actionTypeSchema: z.ZodType;
}

const cutIntoBatches = (actions: BatchAction[]): BatchAction[][] =>
  Array.from({ length: Math.max(1, Math.ceil(actions.length / MAX_ACTIONS)) }, (_, i) =>
    actions.slice(i * MAX_ACTIONS, (i + 1) * MAX_ACTIONS),
  );

/**
 * Sends the batches one after another, until the user signs out; gives the bodies of each. What was applied before a
 * failure stays applied.
 */
const sendActionBatches = async (variables: ActionBatchVariables): Promise<unknown[][]> => {
  const { organizationId, actions, actionTypeSchema } = variables;
  const schema = createActionBatchSchema(actionTypeSchema);
  const batches = cutIntoBatches(actions);
  const belongsTo = workFor('session');
  const errors = new Set<string>();
  let isComplete = true;
  for (const batch of batches) {
    const body = JSON.stringify({ confirmed: true, synchronous: true, actions: batch });
    const answer = await request(schema, 'POST', buildBatchMutationUrl({ organizationId }), {
      body,
      belongsTo,
    });
    // An answer that doesn't fit its schema comes as it is, perhaps without a status.
    const status: BatchStatus | undefined = answer.status;
    if (status?.completed && !status.failed) continue;
    isComplete = false;
    for (const error of status?.errors ?? []) errors.add(error);
  }
  // The cloud doesn't always say why a batch didn't complete.
  if (!isComplete) throw { errors: [...errors] } satisfies RequestFailure;
  return batches.map((batch) => batch.map(({ body }) => body));
};

export const useActionBatchMutationWrapper = createMutation({
  baseMutationKey: actionBatchesUrl,
  mutationFn: sendActionBatches,
});
