/*
 * Collects the route tables of all areas into one list for the router. Most tables are constants
 * that exist once their module is loaded; only the sign-in tables are built here, because they
 * need the sessions.
 */
import type { Routes } from '../router';
import type { Sessions } from '../sessions';
import { accountRoutes } from './account';
import { adminRoutes } from './admins';
import { alertRoutes } from './alerts';
import { applianceRoutes } from './appliance';
import { batchRoutes } from './batches';
import { clientRoutes } from './clients';
import { deviceRoutes } from './devices';
import { deviceToolRoutes } from './deviceTools';
import { dnsSecurityRoutes } from './dnsSecurity';
import { guestRoutes } from './guests';
import { healthRoutes } from './health';
import { measurementRoutes } from './measurement';
import { organizationRoutes } from './organizations';
import { otherProductRoutes } from './otherProducts';
import { policyRoutes } from './policies';
import { createSignInRoutes } from './signIn';
import { ssidRoutes } from './ssids';
import { supportRoutes } from './support';
import { switchPortRoutes } from './switchPorts';
import { twoFactorRoutes } from './twoFactor';
import { usageRoutes } from './usage';
import { vlanRoutes } from './vlans';
import { vpnRoutes } from './vpn';
import { wirelessStatsRoutes } from './wirelessStats';

/**
 * createSignInRoutes returns several tables, hence the spread. Each call builds the sign-in tables
 * for the given sessions, while the other tables are the same objects every time. A new area's
 * routes must be added to this list as well as imported, or they are not part of the result.
 */
export const createRoutes = (sessions: Sessions): Routes[] => [
  ...createSignInRoutes(sessions),
  twoFactorRoutes,
  accountRoutes,
  adminRoutes,
  organizationRoutes,
  deviceRoutes,
  deviceToolRoutes,
  switchPortRoutes,
  clientRoutes,
  usageRoutes,
  ssidRoutes,
  guestRoutes,
  policyRoutes,
  applianceRoutes,
  vlanRoutes,
  vpnRoutes,
  dnsSecurityRoutes,
  healthRoutes,
  alertRoutes,
  wirelessStatsRoutes,
  supportRoutes,
  measurementRoutes,
  otherProductRoutes,
  batchRoutes,
];
