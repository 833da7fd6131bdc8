// @vitest-environment jsdom
import './ClientVPNSetupScreen';
import './OnboardingStack';
import { navRef } from '@korrin/domain/navRef';
import { setOnboardingStage } from '@korrin/store/actions/onboarding';
import { store } from '@korrin/store/store';
import { openScreen } from '@test/openScreen';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it } from 'vitest';

let app: Awaited<ReturnType<typeof openScreen>>;
afterEach(() => app.close());

it('turns the VPN on again for somebody who came back to change it', async () => {
  app = await openScreen('ClientVPNSetup');
  // `times` is the total of screens opened so far, not those of this call, so the second call has
  // to wait for 2. With 1 it would pass at once, on the entry of the first round.
  const turnOn = async (secret: string, times: number) => {
    fireEvent.click(await screen.findByText('Enable client VPN'));
    fireEvent.change(screen.getByTestId('CLIENT_VPN.SHARED_SECRET'), { target: { value: secret } });
    fireEvent.click(await screen.findByText('Next: Client VPN instruction'));
    await waitFor(() => expect(app.opened).toHaveLength(times));
  };
  await turnOn('first-secret', 1);
  await act(async () => navRef.goBack());
  await act(async () => navRef.navigate('ClientVPNSetup'));
  await turnOn('second-secret', 2);
  // The second entry must carry the new secret, not the one from the first visit.
  expect(app.opened[1].params).toMatchObject({ params: { sharedSecret: 'second-secret' } });
});

it('lets nobody in by a secret that is shorter than the page asks for', async () => {
  app = await openScreen('ClientVPNSetup');
  fireEvent.click(await screen.findByText('Enable client VPN'));
  // Five characters, where the page asks for at least 8.
  fireEvent.change(screen.getByTestId('CLIENT_VPN.SHARED_SECRET'), { target: { value: 'crema' } });
  fireEvent.click(await screen.findByText('Next: Client VPN instruction'));
  // The selector accepts the text only inside the alert dialog, so a hint on the page itself
  // wouldn't satisfy it.
  await screen.findByText(/at least 8 characters long/, { selector: '[role="alertdialog"] *' });
  // No setting at all was written to the cloud, so the check came before any request that saves.
  expect([...app.cloud.world.settings.keys()]).toEqual([]);
});

it('asks for a new secret after a restart of the app, which has forgotten the one that it showed', async () => {
  // The saved stage is the instruction page, but no secret goes with it, so the wizard has to open
  // at the set-up page instead.
  const prepare = () => void store.dispatch(setOnboardingStage('clientVPNInstruction'));
  app = await openScreen('OnboardingStack', undefined, { prepare });
  await screen.findByText('Enable client VPN');
});
