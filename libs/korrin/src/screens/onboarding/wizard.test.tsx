// @vitest-environment jsdom
import { OnboardingStage } from '@korrin/domain/onboarding';
import type { OperatingSystem } from '@korrin/platform/build';
import { loadBuild } from '@test/loadBuild';
import { fireEvent, screen } from '@testing-library/react';
import { afterEach, describe, expect, it, vi } from 'vitest';
import type { StageFlags } from './stages';

/**
 * Both the key of the user's record in the onboarding state and the address to which the alerts
 * are expected to go.
 */
const ADA = 'ada@fernhill.example';
const ACCESS_POINT = 'P6WN-7G8H-J5DL';

/** Covered screens stay in the page, so the last match belongs to the shown screen. */
const last = (found: HTMLElement[]) => found[found.length - 1];
/**
 * Waits until at least one element has the text, so a press also checks that the wizard has come
 * this far. A match on a covered screen is enough to end the wait, so steps that reuse a text
 * first wait for something that is new.
 */
const press = async (name: string) => fireEvent.click(last(await screen.findAllByText(name)));
/**
 * `findByTestId` rejects when several elements match, so unlike `press` this needs the field to be
 * the only one in the page with its test id.
 */
const fill = async (testID: string, value: string) =>
  fireEvent.change(await screen.findByTestId(testID), { target: { value } });

describe('the way through the wizard', () => {
  // Set as soon as a test has opened its screen, so that `afterEach` closes the screen even if a
  // later expectation fails.
  let close: (() => Promise<void>) | undefined;
  afterEach(() => close?.());

  it('leads a phone from the box to the end, and keeps what was set on the way', async () => {
    // The store has to come from the same call as `openScreen`, since the test reads from it what
    // the screen has written.
    const { openScreen, store } = await loadBuild({ os: 'ios' }, async () => ({
      ...(await import('@test/openScreen')),
      ...(await import('@korrin/store/store')),
    }));
    const opened = await openScreen('OnboardingStack');
    close = opened.close;
    // A function, since a state that was read earlier wouldn't show later changes.
    const record = () => store.getState().onboarding[ADA];
    const { world } = opened.cloud;
    const network = world.networks[0].id;

    await press('Next: Scan your hardware');
    await press("What's a QR Code?");
    await press('Enter serial #');
    await fill('INPUT_MODAL.INPUT', ACCESS_POINT);
    await press('Save');
    // The serial number and the name are typed into fields with the same test id. Without this
    // wait, the name could end up in the field for the serial number.
    await screen.findByText('Name hardware');
    await fill('INPUT_MODAL.INPUT', 'By the door');
    await press('Save');
    await press('Next: Review scanned hardware');
    await press('Next: Plug in hardware');
    await press('Next: Connect & upgrade');
    // A step of iOS: in the table below, Android goes from connecting straight to the alerts.
    await press('Next: Get notified');
    await press('Next: Set Alerts');

    fireEvent.click((await screen.findAllByRole('switch'))[0]);
    await press('Next: Set up WiFi');
    await fill('SSID_CREATE.NAME', 'Corner Table');
    // Read from the simulated cloud and not from the store, to see what was really sent. The field
    // of the next stage has been found by now, so the wizard has already left the alerts.
    const told = world.alertSettings
      .get(network)
      ?.alerts.filter(({ type }) => /^(gateway|switch)Down$/.test(type));
    // `toMatchObject` compares the lengths of arrays, so exactly two alerts have to be found, one
    // for the gateway and one for the switch, each with this user as its only email address. Other
    // properties of the alerts are ignored.
    expect(told).toMatchObject(
      Array(2).fill({ enabled: true, filters: { timeout: 5 }, alertDestinations: { emails: [ADA] } }),
    );

    await fill('SSID_CREATE.PASSWORD', 'oat-milk-99');
    await press('Next: Create network');
    await screen.findByText('Your network is ready to Lumo!');
    // `queryByText` gives null where `findByText` would reject, so it can prove an absence. It
    // doesn't look at the values of fields, so the password typed on the covered screen doesn't
    // count as a match.
    expect(screen.queryByText('oat-milk-99')).toBeNull();
    await press('SHOW');
    await screen.findByText('oat-milk-99');

    await press('Next: Enable multi-factor');
    await screen.findByText('Next: Set up multi-factor');
    await press('Skip');
    await screen.findByText(/Your setup is complete/);
    // Reaching the last screen doesn't end the set-up yet: the record keeps the access point and
    // stays incomplete until the user presses the button.
    expect(record()).toMatchObject({ isComplete: false, nodes: { [ACCESS_POINT]: expect.anything() } });
    await press('Finish');
    // Polls the record, since the press may return before the wizard has finished its work.
    await vi.waitFor(() => expect(record()).toMatchObject({ stage: 'exit', isComplete: true, nodes: {} }));
  });

  it('offers a Wi-Fi network to whoever set up an access point in a browser', async () => {
    const { getSsids, openScreen, queryClient, store, setOnboardingNodes, setOnboardingStage } =
      await loadBuild({ os: 'web' }, async () => ({
        ...(await import('@test/openScreen')),
        ...(await import('@korrin/store/store')),
        ...(await import('@korrin/store/actions/onboarding')),
        ...(await import('@korrin/store/actions/ssids')),
        ...(await import('@korrin/api/queries')),
      }));
    const opened = await openScreen('OnboardingStack', undefined, {
      prepare: async ({ world: { devices, networks, ssids } }) => {
        // Gives the site's networks names that mark them as not configured, so number 0 becomes
        // "Unconfigured SSID 1". The wizard is then expected to say that the site has no Wi-Fi
        // networks.
        for (const ssid of ssids.get(networks[0].id) ?? [])
          ssid.name = `Unconfigured SSID ${ssid.number + 1}`;
        const serial = devices.find(({ productType }) => productType === 'wireless')?.serial ?? '';
        // Puts the wizard at its last stage with an access point that is already set up, so that
        // the test needn't walk through the earlier ones.
        store.dispatch(setOnboardingNodes({ [serial]: 'finished' }));
        store.dispatch(setOnboardingStage('setupComplete'));
        // Has to come after the renaming above, or the store would hold the old names.
        await store.dispatch(getSsids(networks[0].id));
      },
    });
    close = opened.close;
    // The wizard offers to create a Wi-Fi network only after it has loaded those of the site.
    await vi.waitFor(() => expect(queryClient.getQueriesData({}).some(([, data]) => data)).toBe(true));
    // This first press leads to the offer of a Wi-Fi network. Only the second one, after the
    // network was created, completes the set-up.
    await press('Finish');
    await screen.findByText("You don't have any WiFi networks");
    await press('Set up WiFi');
    await fill('SSID_CREATE.NAME', 'Corner Table');
    await press('Next: Create network');
    await screen.findByText('Your network is ready to Lumo!');
    await press('Next: Finish setup');
    await press('Finish');
    await vi.waitFor(() => expect(store.getState().onboarding[ADA]).toMatchObject({ isComplete: true }));
  });

  it('goes on past a second factor that the user has already', async () => {
    const { openScreen, store, setOnboardingStage } = await loadBuild({ os: 'android' }, async () => ({
      ...(await import('@test/openScreen')),
      ...(await import('@korrin/store/store')),
      ...(await import('@korrin/store/actions/onboarding')),
    }));
    const opened = await openScreen('OnboardingStack', undefined, {
      prepare: ({ world }) => {
        // Changes all users, so it doesn't matter which of them is signed in.
        for (const user of world.users) user.twoFactor.enabled = true;
        // Starts at the introduction to the second factor, from which the wizard is expected to go
        // straight to the end, without the steps that set one up.
        store.dispatch(setOnboardingStage('introTwoFactor'));
      },
    });
    close = opened.close;
    await screen.findByText('Multi-factor authentication is currently enabled');
    await press('Next: Finish setup');
    await press('Finish');
    await vi.waitFor(() => expect(store.getState().onboarding[ADA]).toMatchObject({ isComplete: true }));
  });

  it('shows a code in a browser, for the authenticator on a phone', async () => {
    // Opens the screen by itself, without the stack of the wizard around it.
    const { openScreen } = await loadBuild({ os: 'web' }, () => import('@test/openScreen'));
    const opened = await openScreen('SetupTwoFactor');
    close = opened.close;
    await screen.findByTestId('ENROLMENT_CODE');
  });
});

describe('the stage that follows', () => {
  // A row holds the system, the stage that was just done, the flags, and the expected next stage
  // with the text of its button. For example, Android goes from `plugIn` to `connectUpgrade`, but
  // with `onboardingComplete` it goes to `introTwoFactor`, and if `showSkeldra` is set too, to
  // `skeldraExplainer`. The stage `exit` leads to itself, so asking again at the end is harmless.
  it.each<[OperatingSystem, OnboardingStage, StageFlags, OnboardingStage, string]>([
    ['web', 'scannedHardware', {}, 'setupComplete', 'Next: Finish setup'],
    ['android', 'scannedHardware', {}, 'plugIn', 'Next: Plug in hardware'],
    [
      'android',
      'scannedHardware',
      { noScannedHardware: true },
      'introTwoFactor',
      'Next: Enable multi-factor',
    ],
    ['ios', 'scannedHardware', { noScannedHardware: true }, 'notificationsRequest', 'Next: Get notified'],
    ['android', 'plugIn', {}, 'connectUpgrade', 'Next: Connect & upgrade'],
    [
      'android',
      'plugIn',
      { onboardingComplete: true, showSkeldra: true },
      'skeldraExplainer',
      'Next: Secure your network',
    ],
    ['android', 'plugIn', { onboardingComplete: true }, 'introTwoFactor', 'Next: Enable multi-factor'],
    ['android', 'connectUpgrade', {}, 'alertsSettings', 'Next: Set Alerts'],
    ['android', 'alertsSettings', { showSkeldra: true }, 'introTwoFactor', 'Next: Enable multi-factor'],
    ['android', 'wifiSuccess', { showSkeldra: true }, 'skeldraExplainer', 'Next: Secure your network'],
    ['android', 'skeldraExplainer', { hasQZWithVPN: true }, 'clientVPNSetup', 'Next: Set up client VPN'],
    [
      'android',
      'clientVPNSetup',
      { hasEnabledClientVPN: true },
      'clientVPNInstruction',
      'Next: Client VPN instruction',
    ],
    ['android', 'verifyTwoFactor', {}, 'successTwoFactor', 'Next: Verify multi-factor'],
    ['android', 'setupComplete', {}, 'exit', 'Exit setup'],
    ['android', 'exit', {}, 'exit', 'Exit setup'],
  ])('on %s after %s with %j', async (os, stage, flags, nextStage, nextButtonText) => {
    // Loaded anew for each row, since the answer depends on the system that the build is for.
    const { getNextOnboardingStageConfig } = await loadBuild({ os }, () => import('./stages'));
    // The rows name a stage by its key, which is looked up here. `toEqual` also fails if the
    // result has further properties with a value.
    expect(getNextOnboardingStageConfig(OnboardingStage[stage], flags)).toEqual({
      nextStage,
      nextButtonText,
    });
  });
});
