import { MS_IN_A_MIN, WEB_TIMEOUT_LIMIT } from '@korrin/domain/constants';
import { removeWebAlertComponent, showWebAlert } from '@korrin/domain/webAlerts';
import { makeTranslator } from '@korrin/i18n/scoped';
import { onPageActivity } from '@korrin/platform/page';

const t = makeTranslator({ scope: 'WEBAPP.TIMEOUT' });

let timer: ReturnType<typeof setTimeout> | undefined;
let stopListening: (() => void) | undefined;
/** The warning on show; another dialog can take its place. */
let warning: object | undefined;

const waitFor = (delay: number, work: () => void): void => {
  clearTimeout(timer);
  timer = setTimeout(work, delay);
};

const closeWarning = (): void => {
  if (warning) removeWebAlertComponent();
  warning = undefined;
};

/** Every end of a session calls this: the sign-in page must not warn of one that is over. */
export const stopIdleWatch = (): void => {
  clearTimeout(timer);
  stopListening?.();
  stopListening = undefined;
  closeWarning();
};

/** Warns when nobody has used the page for a while, and signs out when nobody answers. */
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
    // Timers stand still while a computer sleeps, and whoever wakes it may be somebody else.
    if (idleFor > WEB_TIMEOUT_LIMIT + MS_IN_A_MIN) return leave();
    // In this tab the pointer may be on its way to the warning's buttons.
    if (isInOtherTab) closeWarning();
    reset();
  });
  reset();
};
