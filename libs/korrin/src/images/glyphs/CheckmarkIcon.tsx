import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import type { NamedIconProps } from '../iconProps';

const CheckmarkIcon = ({ checked = false, style }: NamedIconProps) => (
  <MaterialIcons name={checked ? 'check-box' : 'check-box-outline-blank'} style={style} />
);

export default CheckmarkIcon;
