import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { ClientIconType } from '@korrin/store/selectors/clientIcons';
import { memo } from 'react';
import { StyleSheet } from 'react-native';
import { TavrinIcon } from '../TavrinIcon';

const SIZE = 24;

const glyphOf = (type: ClientIconType) =>
  type === ClientIconType.port ? 'port' : type.replace(/-logo$/, '');

interface ClientIconProps {
  /** The client is online. */
  on?: boolean;
  type?: ClientIconType | null;
}

/** An icon for the kind of client, such as a phone. The colour shows whether the client is online. */
export const ClientIcon = memo(({ on = false, type }: ClientIconProps) => {
  const { online, dormant } = useThemeColors().status;
  if (!type) return null;
  const { color } = on ? online : dormant;
  return <TavrinIcon name={glyphOf(type)} size={SIZE} color={color} containerStyle={styles.icon} />;
});

// The icons differ in width. A fixed width keeps the names beside them aligned.
const styles = StyleSheet.create({ icon: { width: SIZE, alignItems: 'center' } });

export default ClientIcon;
