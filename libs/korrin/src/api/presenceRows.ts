/** The presence report has five numbers for each class of visit lengths: from, to (minutes), visitors, seconds, visits. */
export const SESSION_LENGTH = 5;
export const TIME_LOWER_BOUND_IDX = 0;
export const UNIQUE_VISITORS_IDX = 2;
export const TOTAL_SESSION_TIME_IDX = 3;

export { oneMonth } from '@korrin/domain/timespans';
