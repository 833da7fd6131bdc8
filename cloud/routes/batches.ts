/*
 * Runs the actions of a batch one after another through `call.again`, so the handlers of the other
 * routes do the work. The parts of the world named in `KEPT` are copied beforehand, and one
 * refused action is enough to put that copy back. Later actions still run after a refusal, so the
 * answer gathers errors from the whole batch.
 */
import { z } from 'zod';
import { type Call, Refusal, type Routes } from '../router';
import type { World } from '../world';
import { organizationOf } from './lookups';

const METHODS = { create: 'POST', update: 'PUT', destroy: 'DELETE' } as const;
const MOST = 100;

const Batch = z.strictObject({
  confirmed: z.literal(true),
  synchronous: z.boolean(),
  actions: z
    .array(
      z.looseObject({
        resource: z.string().startsWith('/'),
        operation: z.enum(['create', 'update', 'destroy']),
        body: z.unknown().optional(),
      }),
    )
    .max(MOST),
});

const KEPT = [
  'devices',
  'networks',
  'settings',
  'ssids',
  'switchPorts',
  'appliancePorts',
  'vlans',
  'groupPolicies',
] as const;
const copy = (world: World) => structuredClone(Object.fromEntries(KEPT.map((name) => [name, world[name]])));

/** Carries out all actions of a batch, or none. */
const runBatch = async (call: Call) => {
  const { id } = organizationOf(call);
  const { actions, ...flags } = call.body(Batch);
  // Must come before the loop: handlers change the world's objects in place, so a later copy would
  // already hold their changes.
  const before = copy(call.world);
  const errors: string[] = [];
  for (const { resource, operation, body } of actions) {
    try {
      await call.again(METHODS[operation], `/api/v1${resource}`, body);
    } catch (error) {
      if (!(error instanceof Refusal)) throw error;
      const { data } = z.object({ errors: z.array(z.string()) }).safeParse(error.body);
      // A refusal without a list of error strings still adds an entry, because `failed` depends on
      // the length of `errors`.
      errors.push(...(data?.errors ?? ['The operation failed']));
    }
  }
  const failed = errors.length > 0;
  if (failed) Object.assign(call.world, before);
  return {
    id: call.world.nextId(),
    organizationId: id,
    ...flags,
    // Reports an asynchronous batch as still running, like the real cloud, although all its actions are already done.
    status: { completed: !failed && flags.synchronous, failed, errors, createdResources: [] },
    actions,
  };
};

export const batchRoutes: Routes = {
  'POST /api/v1/organizations/{organizationId}/actionBatches': runBatch,
};
