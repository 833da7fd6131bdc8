/*
 * Pairs each route of the older home layout with its parameters and with the import that loads its
 * screen. The type `HomeRoutes` is handed to `screenTable`, which then gets one loader for every
 * route. A new screen therefore needs an entry in both places under the same name.
 */
import type { ExportTemplateResponse } from '@korrin/api/resources/templates';
import type { ViewGuestParams } from '../network/newer/ViewGuestScreen';
import { fetchAhead, onDemand } from '../onDemand';
import { screenTable } from '../screenTable';
import type { OrgChooseParams } from './useOrgChoice';
import type { WhatsNewDetailParams } from './WhatsNewDetailScreen';

/** The older layout's screens of this folder and those for VPN guests, and what each is opened with. */
export type HomeRoutes = {
  /**
   * Undefined means that the screen is opened without parameters.
   */
  Home: undefined;
  OrgChoose: OrgChooseParams | undefined;
  NetworksList: undefined;
  /**
   * The list carries nothing, while the detail screen below must be told what to show.
   */
  WhatsNewList: undefined;
  WhatsNewDetail: WhatsNewDetailParams;
  Wish: undefined;
  ExportTemplate: undefined;
  /**
   * The template itself travels as a parameter, so it has to be at hand before this screen is
   * opened.
   */
  ImportTemplate: { importedNetworks: ExportTemplateResponse };
  /**
   * Parameters may be left out here, and so may the flag inside them.
   */
  AdminAndAuthUser: { isFromClientVPN?: boolean } | undefined;
  ViewAdministrator: { adminId: string };
  InviteAdministrator: undefined;
  ViewGuest: ViewGuestParams;
  InviteGuest: undefined;
  OrgDelete: undefined;
  CreateOrganization: undefined;
  CreateNetwork: undefined;
  NetworkChoose: undefined;
};

/**
 * Shared by the early fetch and the table. A module is loaded once however often it is imported,
 * so the tab finds the code that the early fetch has already asked for.
 */
const loadHome = () => import('./HomeScreen');

/** Loads the code of the first tab while the app starts, so that the tab opens without a wait. */
export const fetchHomeScreen = () => fetchAhead(loadHome);

export const homeTable = screenTable<HomeRoutes>()({
  Home: onDemand(loadHome),
  NetworksList: onDemand(() => import('./NetworksListScreen')),
  ExportTemplate: onDemand(() => import('./templates/ExportTemplateScreen')),
  ImportTemplate: onDemand(() => import('./templates/ImportTemplateScreen')),
  WhatsNewList: onDemand(() => import('./WhatsNewListScreen')),
  WhatsNewDetail: onDemand(() => import('./WhatsNewDetailScreen')),
  Wish: onDemand(() => import('./WishScreen')),
  OrgChoose: onDemand(() => import('./OrgChooseScreen')),
  NetworkChoose: onDemand(() => import('./NetworkChooseScreen')),
  CreateNetwork: onDemand(() => import('./CreateNetworkScreen')),
  CreateOrganization: onDemand(() => import('./CreateOrganizationScreen')),
  OrgDelete: onDemand(() => import('./OrgDeleteScreen')),
  AdminAndAuthUser: onDemand(() => import('./AdminAndAuthUserScreen')),
  ViewAdministrator: onDemand(() => import('./ViewAdministratorScreen')),
  InviteAdministrator: onDemand(() => import('./InviteAdministratorScreen')),
  ViewGuest: onDemand(() => import('../network/newer/ViewGuestScreen')),
  InviteGuest: onDemand(() => import('../network/newer/InviteGuestScreen')),
});
