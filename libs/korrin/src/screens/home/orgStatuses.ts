import { GeneralStatus } from '@korrin/domain/enums';

interface DeviceOverview {
  result: readonly {
    organization: { id: string };
    counts: { total: number; statuses: { alerting: number; dormant: number; offline: number } };
  }[];
}

/** Returns the status of an organisation from the number of its devices in each state. */
export const getStatus = (
  total: number,
  dormant: number,
  offline: number,
  alerting: number,
): GeneralStatus => {
  if (total === 0 || total === dormant) return GeneralStatus.dormant;
  if (offline + dormant === total || offline - dormant > 0) return GeneralStatus.bad;
  return alerting > 0 ? GeneralStatus.alerting : GeneralStatus.good;
};

export const formatOrgDeviceOverview = ({
  result,
}: DeviceOverview): Record<string, GeneralStatus | undefined> =>
  Object.fromEntries(
    result.map(({ organization, counts: { total, statuses } }) => [
      organization.id,
      getStatus(total, statuses.dormant, statuses.offline, statuses.alerting),
    ]),
  );

/** Puts the current organisation or site first. The others keep their order. */
export const withCurrentFirst = <Org extends { id: string }>(
  orgs: readonly Org[],
  currentId?: string,
): Org[] => [...orgs.filter(({ id }) => id === currentId), ...orgs.filter(({ id }) => id !== currentId)];
