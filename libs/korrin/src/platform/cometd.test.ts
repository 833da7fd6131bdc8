// @vitest-environment jsdom
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { createCometDServer } from 'cometd-nodejs-server';
import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { type CometMessage, createCometClient } from './cometd';

/**
 * An idle long poll is held for half a second at most, which keeps the test short.
 */
const comet = createCometDServer({ timeout: 500 });
const server = createServer((request, response) => {
  // The jsdom page has another origin than this server. A browser accepts no `*` for requests with
  // credentials, so the caller's own origin is returned.
  response.setHeader('Access-Control-Allow-Origin', request.headers.origin ?? '*');
  response.setHeader('Access-Control-Allow-Credentials', 'true');
  response.setHeader('Access-Control-Allow-Headers', 'content-type');
  // Preflight requests carry no Bayeux messages, so they end here.
  if (request.method === 'OPTIONS') response.end();
  else comet.handle(request, response);
});

// Port 0 lets the system pick a free port, which `urlOf` reads later.
beforeAll(() => new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve)));
afterAll(() => {
  comet.close();
  // A long poll that is still open would otherwise hold up `close`.
  server.closeAllConnections();
  server.close();
});

const urlOf = ({ port }: AddressInfo): string => `http://127.0.0.1:${port}/cometd`;

it('asks for a feed, hears it, and drops a subscription whose callback throws', async () => {
  const address = server.address();
  if (typeof address !== 'object' || !address) throw new Error('No server');
  // The cloud answers a request on the channel that the request names.
  comet.createServerChannel('/requests').addListener('message', (_session, _channel, message, next) => {
    // The name inside `data` keeps its colon. It matches the subscriptions because the client's
    // extension turns `~` back into `:` in what it sends.
    comet.getServerChannel(message.data.channel)?.publish(null, { status: 'online' });
    next();
  });

  const client = createCometClient();
  // Nothing has created the library's client yet, so this is the wrapper's fallback.
  expect(client.getStatus()).toBe('disconnected');
  const greeted = vi.fn();
  client.addListener('/meta/handshake', greeted);
  client.configure({ url: urlOf(address) });
  await new Promise<CometMessage>((resolve) => client.handshake(resolve));
  expect(greeted).toHaveBeenCalledWith(expect.objectContaining({ successful: true }));

  const heard: unknown[] = [];
  // The handle is that of the subscription that threw, so the other one stays.
  client.onListenerException = vi.fn((_exception, handle) => client.unsubscribe(handle));
  // One batch keeps the order: both subscriptions reach the server before the request whose answer
  // they wait for.
  client.batch(() => {
    client.subscribe('/client/aa:01/Association2', ({ data }) => heard.push(data));
    client.subscribe('/client/aa:01/Association2', () => {
      throw new Error('screen gone');
    });
    client.publish('/requests', { channel: '/client/aa:01/Association2' });
  });
  await vi.waitFor(() => expect(heard).toEqual([{ status: 'online' }]));
  expect(client.onListenerException).toHaveBeenCalledOnce();

  client.publish('/requests', { channel: '/client/aa:01/Association2' });
  // The second answer reaches the remaining callback, while the exception count stays at one.
  await vi.waitFor(() => expect(heard).toHaveLength(2));
  expect(client.onListenerException).toHaveBeenCalledOnce();

  await new Promise<CometMessage>((resolve) => client.disconnect(resolve));
  expect(client.isDisconnected()).toBe(true);
});
