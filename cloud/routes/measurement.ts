import { on, open, type Routes } from '../router';

/** The platform that measures the speed of lines names its nearest server: this one. */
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
