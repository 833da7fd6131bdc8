import { readNow } from '@korrin/api/changes';
import { refuseFreeSlot, type SsidVariables, useSsids } from '@korrin/api/resources/ssids';
import { nameFaultIn } from '@korrin/domain/ssidHelpers';

/** Throws if the Wi-Fi network has been deleted or can't get the name, for example because another one of the site has it. */
export const checkNewName = async ({ networkId, ssidNumber }: SsidVariables, name: string): Promise<void> => {
  const ssids = await readNow(useSsids, { networkId });
  const renamed = ssids.find(({ number }) => number === ssidNumber);
  if (renamed) refuseFreeSlot(renamed);
  const fault = nameFaultIn(ssids, ssidNumber ?? -1, name);
  if (fault) throw new Error(fault);
};
