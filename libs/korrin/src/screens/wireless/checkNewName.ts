import { readNow } from '@korrin/api/changes';
import { refuseFreeSlot, type SsidVariables, useSsids } from '@korrin/api/resources/ssids';
import { nameFaultIn } from '@korrin/domain/ssidHelpers';

/** Refuses a new name for a Wi-Fi network that another one of the site has by now, or that would hide it from the lists. */
export const checkNewName = async ({ networkId, ssidNumber }: SsidVariables, name: string): Promise<void> => {
  const ssids = await readNow(useSsids, { networkId });
  const renamed = ssids.find(({ number }) => number === ssidNumber);
  if (renamed) refuseFreeSlot(renamed);
  const fault = nameFaultIn(ssids, ssidNumber ?? -1, name);
  if (fault) throw new Error(fault);
};
