import type { z } from 'zod';
import { type BatchAction, type BatchStatus, buildBatchMutationUrl } from './actionBatches';
import { request } from './request';

/** Changes ports in one batch, however many they are, so that all of them change or the caller hears of it. */
export const sendPortBatch = async <Schema extends z.ZodType<{ status: BatchStatus }>>(
  schema: Schema,
  ports: 'switch' | 'appliance',
  { organizationId, actions }: { organizationId: string; actions: BatchAction[] },
): Promise<z.output<Schema>> => {
  const answer = await request(schema, 'POST', buildBatchMutationUrl({ organizationId }), {
    body: JSON.stringify({ confirmed: true, synchronous: true, actions }),
  });
  // An answer that doesn't fit its schema comes as it is, perhaps without a status.
  const status: BatchStatus | undefined = answer.status;
  if (!status?.completed || status.failed) {
    const reasons = status?.errors?.join(',') ?? '';
    throw new Error(`${reasons} when updating ${ports} ports`, { cause: reasons });
  }
  return answer;
};
