import { onDemand } from '../onDemand';
import { type AnyParams, screenTable } from '../screenTable';

/** The older layout's screens of this folder, and what each is opened with. */
export type HomeRoutes = {
  Home: AnyParams;
  OrgChoose: AnyParams;
  NetworksList: AnyParams;
  WhatsNewList: AnyParams;
  WhatsNewDetail: AnyParams;
  Wish: AnyParams;
  ExportTemplate: AnyParams;
  ImportTemplate: AnyParams;
  AdminAndAuthUser: AnyParams;
  ViewAdministrator: AnyParams;
  InviteAdministrator: AnyParams;
  ViewGuest: AnyParams;
  InviteGuest: AnyParams;
  OrgDelete: AnyParams;
  CreateOrganization: AnyParams;
  CreateNetwork: AnyParams;
  NetworkChoose: AnyParams;
};

export const homeTable = screenTable<HomeRoutes>()({
  OrgChoose: onDemand(() => import('./OrgChooseScreen')),
});
