import { type Cloud, startCloud } from '@cloud/main';
import { createVisitor } from '@cloud/visitor';
import { vi } from 'vitest';

/** The URLs of the real cloud's services, with the paths where the local cloud serves them. */
const services = {
  'https://n1.tavrin.example': '/shard/1',
  'https://console.tavrin.example': '/main',
  'https://api.tavrin.example': '/lumo-api',
  'https://reporting.skeldra.tavrin.example': '/skeldra',
  'https://account.tavrin.example': '/account',
};

/** Starts a local cloud that answers every `fetch` of the test as if the user had signed in. */
export const startCloudSession = async (email = 'ada@fernhill.example'): Promise<Cloud> => {
  const cloud = await startCloud();
  const visitor = createVisitor(cloud.url);
  await visitor.signIn(email);
  const send = fetch;
  vi.stubGlobal('fetch', (url: string, init: RequestInit) => {
    if (url.startsWith(cloud.url)) return send(url, init);
    const path = Object.entries(services).reduce((text, [host, at]) => text.replace(host, at), url);
    return visitor.fetch(cloud.url + path, init);
  });
  return {
    ...cloud,
    stop: async () => {
      vi.unstubAllGlobals();
      await cloud.stop();
    },
  };
};
