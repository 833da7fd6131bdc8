import type { z } from 'zod';
import { type BatchAction, type BatchStatus, buildBatchMutationUrl } from './actionBatches';
import { request } from './request';

/** Changes any number of ports in a single batch, so that either all of them change or the caller gets an error. */
export const sendPortBatch = async <Schema extends z.ZodType<{ status: BatchStatus }>>(
  schema: Schema,
  ports: 'switch' | 'appliance',
  { organizationId, actions }: { organizationId: string; actions: BatchAction[] },
): Promise<z.output<Schema>> => {
  const answer = await request(schema, 'POST', buildBatchMutationUrl({ organizationId }), {
    body: JSON.stringify({ confirmed: true, synchronous: true, actions }),
  });
  // `request` also returns a response that doesn't fit its schema, so the status may be missing.
  const status: BatchStatus | undefined = answer.status;
  if (!status?.completed || status.failed) {
    const reasons = status?.errors?.join(',') ?? '';
    throw new Error(`${reasons} when updating ${ports} ports`, { cause: reasons });
  }
  return answer;
};
