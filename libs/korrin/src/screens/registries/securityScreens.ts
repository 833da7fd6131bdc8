/*
 * Groups the routes for security events; the list of clients opens as a full-screen modal.
 */
import { makeRegistry } from '../registry';

export const securityScreens = makeRegistry([
  { name: 'SecurityEventsList', title: 'SECURITY_EVENTS_LIST.TITLE' },
  { name: 'SecurityEventDetails', title: 'SECURITY_EVENTS_LIST.BLOCKED_REQUESTS' },
  { name: 'HighEventClientsList', modal: true, title: 'HIGH_EVENT_CLIENTS_LIST.TITLE' },
]);
