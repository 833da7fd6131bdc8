import { StatusIcon } from '@korrin/components/StatusIcon';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { GeneralStatus } from '@korrin/domain/enums';

/** The sign of a Wi-Fi network, in the colour of its state. */
export const SsidStatusIcon = ({ enabled = false }: { enabled?: boolean }) => (
  <StatusIcon
    status={enabled ? GeneralStatus.good : GeneralStatus.dormant}
    customIcon={{ icon: TavrinIcon, name: 'wifi', size: 'l', hasGradient: enabled }}
  />
);

export default SsidStatusIcon;
