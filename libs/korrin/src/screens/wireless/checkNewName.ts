import { readNow } from '@korrin/api/changes';
import { refuseFreeSlot, type SsidVariables, useSsids } from '@korrin/api/resources/ssids';
import { nameFaultIn } from '@korrin/domain/ssidHelpers';

/** Throws if another Wi-Fi network of the site has the name, or if the name would hide the network from the lists. */
export const checkNewName = async ({ networkId, ssidNumber }: SsidVariables, name: string): Promise<void> => {
  const ssids = await readNow(useSsids, { networkId });
  const renamed = ssids.find(({ number }) => number === ssidNumber);
  if (renamed) refuseFreeSlot(renamed);
  const fault = nameFaultIn(ssids, ssidNumber ?? -1, name);
  if (fault) throw new Error(fault);
};
