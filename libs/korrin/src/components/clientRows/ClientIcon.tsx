import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { ClientIconType } from '@korrin/store/selectors/clientIcons';
import { memo } from 'react';
import { TavrinIcon } from '../TavrinIcon';

const glyphOf = (type: ClientIconType) =>
  type === ClientIconType.port ? 'port' : type.replace(/-logo$/, '');

interface ClientIconProps {
  /** The client is online. */
  on?: boolean;
  type?: ClientIconType | null;
}

/** What kind of thing a client is, in the colour of its state. */
export const ClientIcon = memo(({ on = false, type }: ClientIconProps) => {
  const { online, dormant } = useThemeColors().status;
  return type ? <TavrinIcon name={glyphOf(type)} size={24} color={(on ? online : dormant).color} /> : null;
});

export default ClientIcon;
