import { TavrinIcon, type TavrinIconProps } from '@korrin/components/TavrinIcon';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';

interface NetworkIconProps extends Pick<TavrinIconProps, 'size'> {
  name: 'wifi' | 'sitemap' | 'calendar-clock';
  /** True for a Wi-Fi network that is on. */
  isActive?: boolean;
}

/** An icon for lists of Wi-Fi networks and VLANs. It's purple for a Wi-Fi network that is on. */
export const NetworkIcon = ({ isActive = false, ...icon }: NetworkIconProps) => (
  <TavrinIcon {...icon} color={isActive ? LEGACY_COLORS.lumoPurple : LEGACY_COLORS.inactiveInputUnderline} />
);
