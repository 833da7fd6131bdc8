import {
  type AppliancePort,
  createEditableAppliancePort,
  useChangeAppliancePorts,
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
import { commonFields } from './severalPorts';

const t = makeTranslator({ scope: 'PORTS.SETTINGS' });

export interface AppliancePortSettingsParams {
  serialNumber: string;
  /** The site of the gateway. By default, the current site. */
  networkId?: string | null;
  /** At least one port, and never an uplink to the internet. */
  selectedPorts: readonly NumberedPort[];
}

const changePort = (port: AppliancePort, changes: Partial<AppliancePort>): AppliancePort => {
  const { allowedVlans, accessPolicy, dropUntaggedTraffic, vlan } = port;
  const [changed] = getBatchAppliancePortUpdateDiff([port], { allowedVlans, ...changes });
  const { enabled: _, ...vlans } = changes;
  // The cloud doesn't store VLANs for a disabled port, but would accept the change without an error.
  if (!changed.enabled && Object.keys(vlans).length > 0) throw new Error(t('ENABLED.DISABLED'));
  // `changed` has default values for a port that was just enabled, or whose type has changed. Other ports keep their own.
  if (changed.type !== port.type) return changed;
  // Whoever had to sign in at a port before it was disabled still has to. Trunk ports have no access policy.
  if (!port.enabled)
    return { ...changed, ...(changed.type === 'access' && accessPolicy && { accessPolicy }) };
  return { ...changed, accessPolicy, ...(!('vlan' in changes) && { dropUntaggedTraffic, vlan }) };
};

/** Edits one port of a security gateway, or several at once, which keep whatever the user doesn't change. */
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
  const { mutateAsync } = useChangeAppliancePorts();
  const numbers = selectedPorts.map(({ number }) => number);
  const editor = useEditor({
    stored: commonFields(selectedPorts.map(createEditableAppliancePort)),
    save: async (_, changes) => {
      if (!organizationId || !networkId) throw new Error(I18n.t('SERVER_ERROR_TEXT'));
      await mutateAsync({
        organizationId,
        networkId,
        change: (ports) =>
          ports.map((port) => (numbers.includes(port.number) ? changePort(port, changes) : port)),
      });
    },
  });
  useEditorHeader(editor, { LeaveButton: CancelButton });
  const { draft, edit } = editor;

  const portIds = numbers.map(String);
  const isSingle = portIds.length === 1;
  const title = isSingle
    ? I18n.t('PORTS.NUMBER', { port_number: portIds[0] })
    : `${portIds.length} ${I18n.t('PORTS_WORD')}`;
  useLayoutEffect(() => navigation.setOptions({ title }), [navigation, title]);

  const vlanMode = t(`SWITCH_PORT_VLAN.DESCRIPTION.${draft?.type === 'trunk' ? 'TRUNK' : 'ACCESS'}`);
  return (
    <EditorScreen editor={editor}>
      <ApplianceFront serialNumber={serialNumber} selectedPorts={portIds} hidePortStatusIcons />
      <AffectedPortNumbers numbers={numbers} />
      <SummaryListHeading headingTextStyle={{ color: colors.primary }}>{t('SETTINGS')}</SummaryListHeading>
      <SwitchRow
        value={draft?.enabled}
        subtitle={draft?.enabled === undefined ? t('MULTIPLE_VALUES') : t('ENABLED.DESCRIPTION')}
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
