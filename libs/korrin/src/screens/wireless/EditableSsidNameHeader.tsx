import { EditableNameHeader, type EditableNameHeaderProps } from '@korrin/components/EditableNameHeader';
import { SsidStatusIcon } from './SsidStatusIcon';

interface EditableSsidNameHeaderProps extends Omit<EditableNameHeaderProps, 'icon' | 'shouldFlex'> {
  enabled?: boolean;
}

/** The name of a Wi-Fi network at the head of its settings. It can be edited where `save` is given. */
export const EditableSsidNameHeader = ({ enabled = false, ...props }: EditableSsidNameHeaderProps) => (
  <EditableNameHeader shouldFlex {...props} icon={<SsidStatusIcon enabled={enabled} />} />
);

export default EditableSsidNameHeader;
