import { StatusIcon } from '@korrin/components/StatusIcon';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { GeneralStatus } from '@korrin/domain/enums';

/** The Wi-Fi icon, in the colour of the network's state. */
export const SsidStatusIcon = ({ enabled = false }: { enabled?: boolean }) => (
  <StatusIcon
    status={enabled ? GeneralStatus.good : GeneralStatus.dormant}
    customIcon={{ icon: TavrinIcon, name: 'wifi', size: 'l', hasGradient: enabled }}
  />
);

export default SsidStatusIcon;
