/*
 * Shows a ticked or an empty box from the Material icon font, and the empty one by default.
 */
import { iconLibraryMapping } from '../iconFonts';
import type { NamedIconProps } from '../iconProps';

const { MaterialIcon } = iconLibraryMapping;

const CheckmarkIcon = ({ checked = false, style }: NamedIconProps) => (
  <MaterialIcon name={checked ? 'check-box' : 'check-box-outline-blank'} style={style} />
);

export default CheckmarkIcon;
