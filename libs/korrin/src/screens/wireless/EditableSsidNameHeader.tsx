import { EditableNameHeader, type EditableNameHeaderProps } from '@korrin/components/EditableNameHeader';
import { I18n } from '@korrin/i18n/translator';
import { SsidStatusIcon } from './SsidStatusIcon';

interface EditableSsidNameHeaderProps
  extends Omit<EditableNameHeaderProps, 'entity' | 'icon' | 'shouldFlex'> {
  enabled?: boolean;
}

/** Returns the word "network" for use inside a sentence. Only German keeps the capital letter. */
const networkWord = (): string => {
  const word = I18n.t('NETWORK_WORD');
  return I18n.currentLocale().startsWith('de') ? word : word.toLowerCase();
};

/** The name of a Wi-Fi network at the head of its settings. It can be edited where `save` is given. */
export const EditableSsidNameHeader = ({ enabled = false, ...props }: EditableSsidNameHeaderProps) => (
  <EditableNameHeader
    shouldFlex
    {...props}
    entity={networkWord()}
    icon={<SsidStatusIcon enabled={enabled} />}
  />
);

export default EditableSsidNameHeader;
