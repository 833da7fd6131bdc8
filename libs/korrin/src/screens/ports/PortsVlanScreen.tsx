import { FullScreenContainerView } from '@korrin/components/containers';
import { DefaultHeader } from '@korrin/components/DefaultHeader';
import { useEditorHeader } from '@korrin/components/editorHeader';
import { CancelButton, DoneButton } from '@korrin/components/headerButtons';
import { useEditor } from '@korrin/components/useEditor';
import { makeTranslator } from '@korrin/i18n/scoped';
import { PortVlanConfig } from './PortVlanConfig';
import type { PortVlans } from './portVlans';

const t = makeTranslator({ scope: 'VLAN_SWITCH_PORTS.HEADER' });

export interface PortsVlanParams {
  port: PortVlans;
  /** The ports that the calling screen edits. */
  portIds: readonly string[];
  /** Called with the changed fields. The calling screen saves them together with its other changes. */
  onSave: (changes: PortVlans) => void;
}

/** The VLANs of some ports of a switch or of a security gateway. */
const PortsVlanScreen = ({ port, portIds, onSave }: PortsVlanParams) => {
  const editor = useEditor<PortVlans>({ stored: port, save: async (_, changes) => onSave(changes) });
  useEditorHeader(editor, { LeaveButton: CancelButton, FinishButton: DoneButton });
  const { draft = port, edit } = editor;
  return (
    <FullScreenContainerView withScroll>
      <DefaultHeader
        title={t('TITLE')}
        description={
          portIds.length === 1
            ? t('DESCRIPTION.SINGLE', { port: portIds[0] })
            : t('DESCRIPTION.MANY', { list_of_ports: portIds.join(', ') })
        }
      />
      <PortVlanConfig port={draft} edit={edit} />
    </FullScreenContainerView>
  );
};

export default PortsVlanScreen;
