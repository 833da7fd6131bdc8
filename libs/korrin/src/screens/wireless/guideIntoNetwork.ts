import { MS_IN_A_SECOND } from '@korrin/domain/constants';
import { ALERT_BUTTONS, ask } from '@korrin/domain/dialogs';
import { onboardingStatusForNode, type PolledNode } from '@korrin/domain/onboarding';
import { I18n } from '@korrin/i18n/translator';
import { canAutoConnectToWifi, isUserDenialError, waitForConnection } from './wifiUtils';

const POLL_EVERY = 30 * MS_IN_A_SECOND;
const CONFIGURED_WITHIN = 480 * MS_IN_A_SECOND;
/** The access points need a moment to broadcast the network. */
const BEFORE_JOINING = 5 * MS_IN_A_SECOND;
const JOINED_WITHIN = 30 * MS_IN_A_SECOND;

interface Guide {
  name: string;
  psk: string;
  /** Loads the set-up progress of the site's devices. */
  getNodes: () => Promise<readonly PolledNode[]>;
  /** Ends the guide: its timers stop, and late responses are ignored. */
  signal: AbortSignal;
}

const untilConfigured = ({ getNodes, signal }: Guide): Promise<void> =>
  new Promise((resolve, reject) => {
    let isOver = false;
    const end = (settle: () => void) => {
      if (isOver) return;
      isOver = true;
      clearInterval(poll);
      clearTimeout(deadline);
      settle();
    };
    const check = async () => {
      const nodes = await getNodes();
      if (nodes.some((node) => onboardingStatusForNode(node) === 'finished')) end(resolve);
    };
    const poll = setInterval(() => check().catch((failure) => end(() => reject(failure))), POLL_EVERY);
    const deadline = setTimeout(() => end(() => reject()), CONFIGURED_WITHIN);
    signal.addEventListener('abort', () => end(() => {}));
  });

const pause = (signal: AbortSignal): Promise<void> =>
  new Promise((resolve) => {
    const timer = setTimeout(resolve, BEFORE_JOINING);
    signal.addEventListener('abort', () => clearTimeout(timer));
  });

const askToRetry = async (name: string): Promise<boolean> => {
  const answer = await ask(I18n.t('ERROR'), I18n.t('WIFI_CONNECT_ERROR', { name }), {
    positiveText: ALERT_BUTTONS.retry,
    negativeText: ALERT_BUTTONS.cancel,
  });
  return answer === 'positive';
};

/**
 * Waits until one of the site's devices is set up, and then connects the phone to the new network. `isUpToUser` is true if the
 * user has to join by hand. Otherwise the phone is in the network, or the user has given up.
 */
export const guideIntoNetwork = async (guide: Guide): Promise<{ isUpToUser: boolean }> => {
  const { name, psk, signal } = guide;
  const insist = async (attempt: () => Promise<unknown>): Promise<boolean> => {
    while (!signal.aborted) {
      try {
        await attempt();
        return true;
      } catch (failure) {
        if (isUserDenialError(failure) || !(await askToRetry(name))) return false;
      }
    }
    return false;
  };

  if (!(await insist(() => untilConfigured(guide)))) return { isUpToUser: false };
  if (!canAutoConnectToWifi()) return { isUpToUser: true };
  await pause(signal);
  await insist(() => waitForConnection(name, psk, { maxWait: JOINED_WITHIN, signal }));
  return { isUpToUser: false };
};
