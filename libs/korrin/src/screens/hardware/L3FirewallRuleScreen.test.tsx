// @vitest-environment jsdom
import { openScreen } from '@test/openScreen';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it } from 'vitest';
import './L3FirewallRuleScreen';

let app: Awaited<ReturnType<typeof openScreen>>;
afterEach(() => app.close());

it('adds a rule once, though the first answer was lost and more was typed since', async () => {
  app = await openScreen('L3FirewallRule', { rules: [] });
  const name = (title: string) =>
    fireEvent.change(screen.getByLabelText('Title'), { target: { value: title } });
  await screen.findByLabelText('Title');
  name('No cameras');
  fireEvent.click(screen.getByRole('radio', { name: 'Deny' }));
  fireEvent.click(screen.getAllByRole('radio', { name: 'Any' })[0]);
  app.cloud.faults.add({ kind: 'lostAnswer', method: 'PUT', path: '*l3FirewallRules', count: 1 });
  fireEvent.click(screen.getByRole('button', { name: 'Save' }));
  fireEvent.click(await screen.findByRole('button', { name: 'OK' }));
  name('No cameras at the tills');
  fireEvent.click(screen.getByRole('button', { name: 'Save' }));
  await waitFor(() => expect(app.isOpen()).toBe(false));
  const path = `/api/v1/networks/${app.cloud.world.networks[0].id}/appliance/firewall/l3FirewallRules`;
  expect(app.cloud.world.settings.get(path)).toMatchObject({
    rules: [
      { comment: 'Guests stay away from the tills' },
      { comment: 'No cameras at the tills' },
      { comment: 'Default rule' },
    ],
  });
});
