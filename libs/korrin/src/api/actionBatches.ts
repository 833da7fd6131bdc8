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

/** The fields of a batch's status. Any of them may be missing from the response. */
export type BatchStatus = Partial<z.output<typeof baseActionBatchSchema>['status']>;

/** Returns the schema of the response to a batch. `bodySchema` is that of each action's body. */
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
 * Sends the batches one after another, and returns the bodies of their actions. Throws if a batch fails or the user signs out,
 * but the changes of the successful batches stay.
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
    // `request` also returns a response that doesn't fit its schema, so the status may be missing.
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
