import { readNow } from '@korrin/api/changes';
import {
  createEditableAppliancePort,
  useAllAppliancePorts,
  useUpdateAppliancePorts,
} from '@korrin/api/resources/appliance';
import { DisclosureRow } from '@korrin/components/DisclosureRow';
import { DropDownRow } from '@korrin/components/DropDownRow';
import { EditorScreen } from '@korrin/components/EditorScreen';
import { useEditorHeader } from '@korrin/components/editorHeader';
import { CancelButton } from '@korrin/components/headerButtons';
import { useScreenNavigation } from '@korrin/components/navigation';
import { SummaryListHeading } from '@korrin/components/SummaryListHeading';
import { SwitchRow } from '@korrin/components/switchRows';
import { useEditor } from '@korrin/components/useEditor';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { getBatchAppliancePortUpdateDiff, type NumberedPort } from '@korrin/domain/appliancePorts';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useCurrentNetworkId, useCurrentOrganizationId } from '@korrin/store/session';
import { useLayoutEffect } from 'react';
import { AffectedPortNumbers } from './AffectedPorts';
import { ApplianceFront } from './ApplianceFront';

const t = makeTranslator({ scope: 'PORTS.SETTINGS' });

export interface AppliancePortSettingsParams {
  serialNumber: string;
  /** The gateway's; the current one when absent. */
  networkId?: string | null;
  /** At least one, and never the way to the internet. */
  selectedPorts: readonly NumberedPort[];
}

/** Edits one port of a security gateway, or several at once: all of them become like the first. */
const AppliancePortSettingsScreen = ({
  serialNumber,
  networkId: ownNetworkId,
  selectedPorts,
}: AppliancePortSettingsParams) => {
  const navigation = useScreenNavigation();
  const { navigation: colors } = useThemeColors();
  const organizationId = useCurrentOrganizationId();
  const currentNetworkId = useCurrentNetworkId();
  const networkId = ownNetworkId ?? currentNetworkId;
  const { mutateAsync } = useUpdateAppliancePorts();
  const editor = useEditor({
    stored: createEditableAppliancePort(selectedPorts[0]),
    save: async (_, changes) => {
      if (!organizationId || !networkId) throw new Error(I18n.t('SERVER_ERROR_TEXT'));
      // Whole ports are sent. What somebody else has changed since they were shown must stay.
      const current = await readNow(useAllAppliancePorts, { networkId });
      const ports = selectedPorts.map((port) => ({
        ...port,
        ...current.find(({ number }) => number === port.number),
      }));
      const port = { ...createEditableAppliancePort(ports[0]), ...changes };
      const appliancePorts = getBatchAppliancePortUpdateDiff(ports, port);
      await mutateAsync({ organizationId, networkId, appliancePorts });
    },
  });
  useEditorHeader(editor, { LeaveButton: CancelButton });
  const { draft, edit } = editor;

  const portIds = selectedPorts.map(({ number }) => String(number));
  const isSingle = portIds.length === 1;
  const title = isSingle
    ? I18n.t('PORTS.NUMBER', { port_number: portIds[0] })
    : `${portIds.length} ${I18n.t('PORTS_WORD')}`;
  useLayoutEffect(() => navigation.setOptions({ title }), [navigation, title]);

  const vlanMode = t(`SWITCH_PORT_VLAN.DESCRIPTION.${draft?.type === 'trunk' ? 'TRUNK' : 'ACCESS'}`);
  return (
    <EditorScreen editor={editor}>
      <ApplianceFront serialNumber={serialNumber} selectedPorts={portIds} hidePortStatusIcons />
      <AffectedPortNumbers numbers={selectedPorts.map(({ number }) => number)} />
      <SummaryListHeading headingTextStyle={{ color: colors.primary }}>{t('SETTINGS')}</SummaryListHeading>
      <SwitchRow
        value={draft?.enabled}
        subtitle={t('ENABLED.DESCRIPTION')}
        onValueChange={(enabled) => edit({ enabled })}
        testID="PORT_SETTINGS_ENABLED_ROW"
      >
        {t('ENABLED.TITLE')}
      </SwitchRow>
      <DropDownRow title={t('ADVANCED_SETTINGS')} testID="ADVANCED_SETTINGS_ROW">
        <DisclosureRow
          subtitle={isSingle ? vlanMode : t('MULTIPLE_VALUES')}
          onPress={() =>
            draft && navigation.navigate('AppliancePortsVlan', { port: draft, portIds, onSave: edit })
          }
          testID="SWITCH_PORT_VLAN"
        >
          {t('SWITCH_PORT_VLAN.TITLE')}
        </DisclosureRow>
      </DropDownRow>
    </EditorScreen>
  );
};

export default AppliancePortSettingsScreen;
