import { MS_IN_A_MIN, WEB_TIMEOUT_LIMIT } from '@korrin/domain/constants';
import { removeWebAlertComponent, showWebAlert } from '@korrin/domain/webAlerts';
import { makeTranslator } from '@korrin/i18n/scoped';
import { onPageActivity } from '@korrin/platform/page';

const t = makeTranslator({ scope: 'WEBAPP.TIMEOUT' });

let timer: ReturnType<typeof setTimeout> | undefined;
let stopListening: (() => void) | undefined;
let isWarning = false;

const waitFor = (delay: number, work: () => void): void => {
  clearTimeout(timer);
  timer = setTimeout(work, delay);
};

/** Every end of a session calls this: the sign-in page must not warn of one that is over. */
export const stopIdleWatch = (): void => {
  clearTimeout(timer);
  stopListening?.();
  stopListening = undefined;
  if (isWarning) removeWebAlertComponent();
  isWarning = false;
};

/** Warns when nobody has used the page for a while, and signs out when nobody answers. */
export const startIdleWatch = (signOut: () => void): void => {
  const leave = () => {
    stopIdleWatch();
    signOut();
  };
  const stay = () => {
    isWarning = false;
    reset();
  };
  const warn = () => {
    isWarning = true;
    showWebAlert(t('TITLE'), t('MESSAGE'), stay, {
      positiveText: t('CONTINUE'),
      negativeText: t('SIGNOUT'),
      onNegativePress: leave,
    });
    waitFor(MS_IN_A_MIN, leave);
  };
  const reset = () => {
    if (stopListening) waitFor(WEB_TIMEOUT_LIMIT, warn);
  };

  stopIdleWatch();
  stopListening = onPageActivity((idleFor) => {
    // Timers stand still while a computer sleeps, and whoever wakes it may be somebody else.
    if (idleFor > WEB_TIMEOUT_LIMIT + MS_IN_A_MIN) leave();
    else reset();
  });
  reset();
};
