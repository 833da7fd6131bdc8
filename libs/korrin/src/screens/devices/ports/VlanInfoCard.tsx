/*
 * Shows a port's mode and VLANs as a short list, in which the trunk or access mode picks the
 * labels and the last row.
 */
import type { SwitchPort } from '@korrin/api/resources/switchPorts';
import { List } from '@korrin/design/List';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';

const t = makeTranslator({ scope: 'PORTS.VLAN_INFO' });

/** The VLANs that a port carries. */
export const VlanInfoCard = ({ switchPort }: { switchPort: SwitchPort }) => {
  const { type, vlan, allowedVlans, voiceVlan } = switchPort;
  // Every type other than 'trunk' gets the access rows. An access port with no VLAN and voice VLAN
  // 20 shows the `none` text, then 20.
  const isTrunk = type === 'trunk';
  const none = I18n.t('NONE');
  return (
    <List label={t('TITLE')}>
      <List.Item title={t('PORT_MODE')} value={isTrunk ? t('TRUNK_MODE.NAME') : t('ACCESS_MODE.NAME')} />
      <List.Item title={isTrunk ? t('TRUNK_MODE.NATIVE_VLAN') : t('ACCESS_MODE.VLAN')} value={vlan ?? none} />
      {isTrunk ? (
        <List.Item title={t('TRUNK_MODE.ALLOWED_VLANS')} value={allowedVlans} />
      ) : (
        <List.Item title={t('ACCESS_MODE.VOICE_VLAN')} value={voiceVlan ?? none} />
      )}
    </List>
  );
};
