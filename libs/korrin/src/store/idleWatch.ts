import { MS_IN_A_MIN, WEB_TIMEOUT_LIMIT } from '@korrin/domain/constants';
import { removeWebAlertComponent, showWebAlert } from '@korrin/domain/webAlerts';
import { makeTranslator } from '@korrin/i18n/scoped';
import { onPageActivity } from '@korrin/platform/page';

const t = makeTranslator({ scope: 'WEBAPP.TIMEOUT' });

let timer: ReturnType<typeof setTimeout> | undefined;
let stopListening: (() => void) | undefined;
/** Identifies the warning that is open, since another dialog can replace it. */
let warning: object | undefined;

const waitFor = (delay: number, work: () => void): void => {
  clearTimeout(timer);
  timer = setTimeout(work, delay);
};

const closeWarning = (): void => {
  if (warning) removeWebAlertComponent();
  warning = undefined;
};

/** Called whenever a session ends, so that the sign-in page doesn't show the warning. */
export const stopIdleWatch = (): void => {
  clearTimeout(timer);
  stopListening?.();
  stopListening = undefined;
  closeWarning();
};

/** Warns if the user has done nothing on the page for a while, and signs out if the user doesn't react. */
export const startIdleWatch = (signOut: () => void): void => {
  const leave = () => {
    stopIdleWatch();
    signOut();
  };
  const reset = () => {
    if (stopListening) waitFor(WEB_TIMEOUT_LIMIT, warn);
  };
  const warn = async () => {
    waitFor(MS_IN_A_MIN, leave);
    const own = {};
    warning = own;
    await showWebAlert(t('TITLE'), t('MESSAGE'), reset, {
      positiveText: t('CONTINUE'),
      negativeText: t('SIGNOUT'),
      onNegativePress: leave,
    });
    if (warning === own) warning = undefined;
  };

  stopIdleWatch();
  stopListening = onPageActivity((idleFor, isInOtherTab) => {
    // Timers pause while a computer sleeps, and another person may have woken it.
    if (idleFor > WEB_TIMEOUT_LIMIT + MS_IN_A_MIN) return leave();
    // Activity in this tab doesn't close the warning, because the user may be moving the pointer to its buttons.
    if (isInOtherTab) closeWarning();
    reset();
  });
  reset();
};
