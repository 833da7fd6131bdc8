import { on, open, type Routes } from '../router';

/** A speed test first asks for the nearest server, which is always this one. */
export const measurementRoutes: Routes = on(['measurement'], {
  'GET /v2/nearest/ndt/ndt7': open(({ parts }) => {
    const server = parts.origin.replace(/^http/, 'ws');
    const urls = ['download', 'upload'].map((phase) => [
      `wss:///ndt/v7/${phase}`,
      `${server}/measurement/ndt/v7/${phase}?access_token=local`,
    ]);
    return { results: [{ machine: 'local', urls: Object.fromEntries(urls) }] };
  }),
});
