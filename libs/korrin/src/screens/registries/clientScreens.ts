/*
 * Groups the routes for clients, two of which are full-screen modals.
 */
import { makeRegistry } from '../registry';

export const clientScreens = makeRegistry([
  { name: 'ClientList' },
  { name: 'ClientListModal', modal: true },
  { name: 'ClientDetails', fixedTitle: '' },
  { name: 'BlockClient', modal: true },
]);
