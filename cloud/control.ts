/*
 * Lets another process steer the running cloud: set faults, end sessions, force new handshakes and
 * read sent messages or current codes. `answerControl` looks the method and path up in a table,
 * passes the payload to the handler found there and returns its result as JSON. The handlers work
 * on the cloud's own objects, so a change applies to the requests that follow.
 */
import type { IncomingMessage } from 'node:http';
import { z } from 'zod';
import type { Faults } from './faults';
import type { LiveUpdates } from './live/updates';
import { readPayload } from './payload';
import { json, Refusal, type Reply, refuse } from './router';
import { timeCode } from './timeCodes';
import type { World } from './world';

/**
 * Strict, so a misspelt field is refused with 400 instead of being dropped and leaving a fault
 * that acts differently than asked.
 */
const FaultFields = z.strictObject({
  kind: z.enum([
    'slow',
    'refuse',
    'tooMany',
    'updateRequired',
    'lostSession',
    'idleTimeout',
    'brokenJson',
    'cut',
    'page',
    'lostAnswer',
    'emptied',
    'error200',
    'unsuccessful',
  ]),
  path: z.string().optional(),
  method: z.enum(['GET', 'POST', 'PUT', 'DELETE']).optional(),
  count: z.number().int().positive().optional(),
  delay: z.number().nonnegative().optional(),
  status: z.number().int().min(400).max(599).optional(),
  errors: z.array(z.string()).optional(),
  retryAfter: z.number().nonnegative().optional(),
});

interface Handles {
  world: World;
  faults: Faults;
  live: LiveUpdates;
  endSessions: () => void;
}

/** Requests by which tests and developers control the cloud from outside its process. */
const controls: Record<string, (handles: Handles, payload: unknown) => unknown> = {
  'GET /control/faults': ({ faults }) => faults.list(),
  'POST /control/faults': ({ faults }, payload) => {
    const fault = FaultFields.safeParse(payload);
    if (!fault.success) throw refuse(400, z.prettifyError(fault.error));
    faults.add(fault.data);
    return faults.list();
  },
  'DELETE /control/faults': ({ faults }) => {
    // Answers with an empty list, the same shape as the other requests for faults.
    faults.clear();
    return [];
  },
  'GET /control/outbox': ({ world }) => world.outbox,
  'GET /control/codes': ({ world }) =>
    Object.fromEntries(
      world.users
        .filter(({ twoFactor }) => twoFactor.enabled || twoFactor.pendingSecret)
        .map(({ email, twoFactor }) => [email, timeCode(twoFactor.pendingSecret ?? twoFactor.secret)]),
    ),
  'POST /control/sessions/end': ({ endSessions }) => {
    endSessions();
    return {};
  },
  'POST /control/live/handshake': ({ live }) => {
    live.forceHandshake();
    return {};
  },
};

export const answerControl = async (
  request: IncomingMessage,
  path: string,
  handles: Handles,
): Promise<Reply> => {
  try {
    // The key has to match exactly, as in `POST /control/faults`. A known path with another method
    // is thus unknown too.
    const control = controls[`${request.method} ${path}`];
    if (!control) throw refuse(404, `Known: ${Object.keys(controls).join(', ')}`);
    return json(control(handles, await readPayload(request)));
  } catch (error) {
    // Refusals become ordinary answers, including those thrown above. Any other error goes on to
    // the caller.
    if (error instanceof Refusal) return json(error.body, {}, error.status);
    throw error;
  }
};
