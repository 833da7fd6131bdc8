// @vitest-environment jsdom
import { loadBuild } from '@test/loadBuild';
import { expect, it } from 'vitest';

const page = window.location.origin;

it.each([
  ['web', `${page}/shard/2/n/cafe/manage/nodes/json`, true],
  ['web', `${page}/main/mobile/token`, true],
  ['web', `${page}/lumo-api/api/v1/organizations`, true],
  ['web', `${page}/community/search`, false],
  ['web', 'http://my.gateway.example/index.json', false],
  ['ios', 'https://n25.tavrin.example/users', true],
  ['ios', 'https://account.lumo.tavrin.example/lumo/tz_data', true],
  ['ios', 'https://n25.tavrin.example.thief.example/users', false],
  ['ios', 'https://reporting.skeldra.tavrin.example/reports/v2', false],
] as const)('%s: an expired session that %s tells of ends the session: %s', async (os, url, ends) => {
  const { handleIdleTimeoutResponse, store } = await loadBuild({ os }, async () => ({
    ...(await import('./apiMigration')),
    ...(await import('@korrin/store/store')),
  }));
  const answer = Response.json({ errors: ['idle_timeout_session_expired'] }, { status: 401 });
  Object.defineProperty(answer, 'url', { value: url });
  await handleIdleTimeoutResponse(answer);
  expect(store.getState().auth.idleTimeoutSessionExpired).toBe(ends);
});
