import { getTimeoutOptions } from '../splashState';

const SECONDS_IN_A_MINUTE = 60;
const HALF_AN_HOUR = 1800;

/** The screens count in seconds, the cloud in minutes. */
export const secondsOf = (minutes: number | undefined): number =>
  minutes === undefined ? HALF_AN_HOUR : minutes * SECONDS_IN_A_MINUTE;
export const minutesOf = (seconds: number): number => seconds / SECONDS_IN_A_MINUTE;

/** How often guests meet the page again. */
export const timeoutOptions = () => getTimeoutOptions().map(({ label = '', value }) => ({ label, value }));
