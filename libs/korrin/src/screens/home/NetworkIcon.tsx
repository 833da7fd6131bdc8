import { TavrinIcon, type TavrinIconProps } from '@korrin/components/TavrinIcon';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';

interface NetworkIconProps extends Pick<TavrinIconProps, 'size'> {
  name: 'wifi' | 'sitemap' | 'calendar-clock';
  /** Runs over the air at this moment. */
  isActive?: boolean;
}

/** Wireless networks that are on stand out from those that are off and from the wired ones. */
export const NetworkIcon = ({ isActive = false, ...icon }: NetworkIconProps) => (
  <TavrinIcon {...icon} color={isActive ? LEGACY_COLORS.lumoPurple : LEGACY_COLORS.inactiveInputUnderline} />
);
