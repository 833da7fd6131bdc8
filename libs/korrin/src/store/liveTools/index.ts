export { LiveBroker, Subscriptions } from '../liveBroker';
export * from './feeds';
export type { CableTestResult, PingStats } from './formats';
export { LiveToolCommand, LiveToolContext, LiveToolStatus } from './liveTool';
export { useLiveBroker } from './useLiveBroker';
