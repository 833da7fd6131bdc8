import { SECONDS_IN_A_MINUTE } from '@korrin/domain/constants';
import { SPLASH_TIMEOUT_OPTIONS } from '../splashConstants';
import { getTimeoutOptions } from '../splashState';

/** The screens count in seconds, the cloud in minutes. */
export const secondsOf = (minutes: number | undefined): number =>
  minutes === undefined ? SPLASH_TIMEOUT_OPTIONS[0] : minutes * SECONDS_IN_A_MINUTE;
export const minutesOf = (seconds: number): number => seconds / SECONDS_IN_A_MINUTE;

/** The options for how often guests see the landing page again. */
export const timeoutOptions = () => getTimeoutOptions().map(({ label = '', value }) => ({ label, value }));
