// @vitest-environment jsdom

import { CAFE } from '@cloud/world/business';
import { setSelectedVlanId } from '@korrin/store/actions/localState';
import { store } from '@korrin/store/store';
import { openScreen } from '@test/openScreen';
import { press } from '@test/press';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it } from 'vitest';
import type { DHCPOptionParams } from './DHCPOptionsScreen';
import './DHCPOptionsScreen';
import './DHCPServerScreen';
import './DNSServersScreen';
import './LocalAddressingScreen';

let app: Awaited<ReturnType<typeof openScreen>>;
afterEach(() => app.close());

it('shows how the addresses are given out, and the part of the IPv6 prefix', async () => {
  app = await openScreen('LocalAddressing', undefined, {
    prepare: ({ world }) => {
      // The change is made before the screen reads the VLAN. If the network had no VLAN, it would
      // go to a throwaway object, and the test would fail only at the texts below.
      Object.assign(world.vlans.get(world.networks[0].id)?.[0] ?? {}, { ipv6: { enabled: true } });
    },
  });
  // The prefix and its length are separate texts on the screen, so each is looked up by itself.
  await screen.findByText('2001:db8:7:1::');
  screen.getByText('64');
  // The nine addresses are one client's and a range of eight.
  screen.getByRole('button', { name: /^9\s*Reserved IP addresses$/ });
  fireEvent.click(screen.getByRole('button', { name: 'Edit' }));
  await screen.findByRole('button', { name: 'Configure VLAN' });
  // This VLAN can be configured but not deleted. The last test deletes VLAN 20 from the same
  // place.
  expect(screen.queryByRole('button', { name: 'Delete network' })).toBeNull();
});

it('shows the rest when the gateway does not say how many addresses are taken', async () => {
  app = await openScreen('LocalAddressing', undefined, {
    prepare: ({ faults }) => {
      // Refuses only the request for the DHCP subnets, so the VLAN's own settings still load.
      faults.add({ kind: 'refuse', path: '*/dhcp/subnets' });
    },
  });
  await screen.findByText('192.168.10.0/24');
  screen.getByText('Enabled');
  expect(screen.queryByText('Dynamic IP addresses')).toBeNull();
  // This button must stay, since no other one leads to the reserved addresses.
  screen.getByRole('button', { name: /^9\s*Reserved IP addresses$/ });
  // The fault has to be gone before the button is pressed, or the repeated request would be
  // refused as well.
  app.cloud.faults.clear();
  fireEvent.click(screen.getByRole('button', { name: 'Retry' }));
  await screen.findByText('Dynamic IP addresses');
});

it('leaves a name server out that the user has taken out', async () => {
  app = await openScreen('DNSServers', undefined, {
    prepare: ({ world }) => {
      Object.assign(world.vlans.get(world.networks[0].id)?.[0] ?? {}, { dnsNameservers: '9.9.9.9\n1.1.1.1' });
    },
  });
  await screen.findByText('Secondary DNS Server');
  // With all four parts empty, the address counts as no server and not as an invalid one, so the
  // form can be saved.
  for (const part of [1, 2, 3, 4]) {
    fireEvent.change(screen.getByLabelText(`Secondary DNS Server ${part}`), { target: { value: '' } });
  }
  fireEvent.click(screen.getByRole('button', { name: 'Save' }));
  await waitFor(() => expect(app.isOpen()).toBe(false));
  const { networks, vlans } = app.cloud.world;
  // The line break stays: the value keeps a line for the second server, which is now empty.
  expect(vlans.get(networks[0].id)?.[0].dnsNameservers).toBe('9.9.9.9\n');
});

it('asks for an address before a VLAN gets name servers of its own', async () => {
  app = await openScreen('DNSServers');
  const save = await screen.findByRole('button', { name: 'Save' });
  // The button can be there before it is enabled, so finding it is not enough to go on.
  await waitFor(() => expect(save.getAttribute('aria-disabled')).not.toBe('true'));
  fireEvent.click(screen.getByRole('radio', { name: /Custom DNS/ }));
  fireEvent.click(screen.getByRole('button', { name: 'Save' }));
  // The user's own servers were chosen, but both addresses are blank, which is a fault and not an
  // empty choice.
  await screen.findByText('That IP address is not valid.');
  const { networks, vlans } = app.cloud.world;
  // This is still the value from before, so the refused save has changed nothing in the cloud.
  expect(vlans.get(networks[0].id)?.[0].dnsNameservers).toBe('upstream_dns');
});

it('leaves alone what somebody else has chosen since the settings were read', async () => {
  const tftp = { code: '66', type: 'text', value: 'boot.example' } as const;
  const added = { code: '150', type: 'text', value: 'phones.example' } as const;
  // Looks the VLAN up anew at each call, so that the test sees the present state even if a save
  // replaces the object.
  const vlan = () => app.cloud.world.vlans.get(app.cloud.world.networks[0].id)?.[0] ?? {};
  app = await openScreen('DHCPServer', undefined, {
    prepare: ({ world }) => {
      Object.assign(world.vlans.get(world.networks[0].id)?.[0] ?? {}, { dhcpOptions: [tftp] });
    },
  });
  fireEvent.click(await screen.findByText('boot.example'));
  // The press on the option opened its screen with parameters. The test calls the `onRemove` among
  // them, as that screen would.
  const { onRemove } = app.opened[0].params as DHCPOptionParams;
  act(() => onRemove?.());
  await waitFor(() => expect(screen.queryByText('boot.example')).toBeNull());
  // Comes after the form was read and before it is saved. The user opened [tftp] and wants [],
  // while the cloud now holds both, so the save has to drop `tftp` and keep `added`.
  Object.assign(vlan(), { dhcpOptions: [tftp, added] });
  fireEvent.click(await screen.findByRole('button', { name: 'Save' }));
  await waitFor(() => expect(app.isOpen()).toBe(false));
  expect(vlan()).toMatchObject({ dhcpOptions: [added] });
});

it('changes the VLAN for which it was opened, though another was chosen in the next tab', async () => {
  app = await openScreen('DNSServers', undefined, {
    prepare: () => void store.dispatch(setSelectedVlanId(30)),
  });
  const save = await screen.findByRole('button', { name: 'Save' });
  await waitFor(() => expect(save.getAttribute('aria-disabled')).not.toBe('true'));
  fireEvent.click(screen.getByRole('radio', { name: /VarnoDNS/ }));
  // Moves the selection in the store while the form for VLAN 30 is open with an unsaved choice.
  act(() => void store.dispatch(setSelectedVlanId(20)));
  fireEvent.click(screen.getByRole('button', { name: 'Save' }));
  await waitFor(() => expect(app.isOpen()).toBe(false));
  const { networks, vlans } = app.cloud.world;
  const servers = vlans.get(networks[0].id)?.map(({ dnsNameservers }) => dnsNameservers);
  // Only the third entry, VLAN 30, may change. If the save took the id from the store at that
  // moment, the choice would land on VLAN 20.
  expect(servers).toEqual(['upstream_dns', 'upstream_dns', 'varnodns']);
});

it('keeps the name servers that somebody else has chosen when they are saved untouched', async () => {
  app = await openScreen('DNSServers');
  const vlan = () => app.cloud.world.vlans.get(app.cloud.world.networks[0].id)?.[0] ?? {};
  const save = await screen.findByRole('button', { name: 'Save' });
  await waitFor(() => expect(save.getAttribute('aria-disabled')).not.toBe('true'));
  // Changes the cloud only; the form still holds the servers that it read when it was opened.
  Object.assign(vlan(), { dnsNameservers: '9.9.9.9\n1.1.1.1' });
  fireEvent.click(screen.getByRole('button', { name: 'Save' }));
  await waitFor(() => expect(app.isOpen()).toBe(false));
  // A save that sent the form's unchanged content would put the older servers back here.
  expect(vlan()).toMatchObject({ dnsNameservers: '9.9.9.9\n1.1.1.1' });
});

it('keeps the third name server, which its form does not show', async () => {
  const vlan = () => app.cloud.world.vlans.get(app.cloud.world.networks[0].id)?.[0];
  app = await openScreen('DNSServers', undefined, {
    prepare: ({ world }) => {
      const [first] = world.vlans.get(world.networks[0].id) ?? [];
      Object.assign(first, { dnsNameservers: '9.9.9.9\n1.1.1.1\n8.8.8.8' });
    },
  });
  await screen.findByText('Secondary DNS Server');
  fireEvent.change(screen.getByLabelText('Secondary DNS Server 4'), { target: { value: '2' } });
  fireEvent.click(screen.getByRole('button', { name: 'Save' }));
  await waitFor(() => expect(app.isOpen()).toBe(false));
  expect(vlan()?.dnsNameservers).toBe('9.9.9.9\n1.1.1.2\n8.8.8.8');
});

it('shows all addresses of a DHCP option', async () => {
  const option = { code: '42', type: 'ip', value: '10.0.0.1, 10.0.0.2' } as const;
  app = await openScreen('DHCPOption', { option, onSave: () => {} });
  // Looks for one input that holds the whole list, so a field showing only the first address would
  // fail.
  await screen.findByDisplayValue('10.0.0.1, 10.0.0.2');
});

it('forwards nothing from the internet to the addresses of a deleted VLAN', async () => {
  const place = `/api/v1/networks/${CAFE}/appliance/firewall/portForwardingRules`;
  const forward = { allowedIps: ['any'], protocol: 'tcp', localPort: '80', uplink: 'both' };
  const camera = { ...forward, name: 'Camera', lanIp: '192.168.10.33', publicPort: '8080' };
  const till = { ...forward, name: 'Till', lanIp: '192.168.20.9', publicPort: '8081' };
  app = await openScreen('LocalAddressing', undefined, {
    prepare: ({ world }) => {
      world.settings.set(place, { rules: [till, camera] });
      // The screen takes its VLAN from the store, so the selection is made before it opens.
      store.dispatch(setSelectedVlanId(20));
    },
  });
  await press('Edit');
  await press('Delete network');
  // The same name is pressed again: the VLAN is gone only after the second press.
  await press('Delete network');
  await waitFor(() => expect(app.isOpen()).toBe(false));
  expect(app.cloud.world.settings.get(place)).toEqual({ rules: [camera] });
});
