/*
 * Shows the type and the link speed of a port, for gateways and switches alike. A type guard tells
 * the two kinds apart, since a switch port carries its own uplink flag and a gateway port has to
 * be tested for it.
 */
import type { SwitchPortStatus } from '@korrin/api/resources/switchPorts';
import { List } from '@korrin/design/List';
import { isUplinkPort } from '@korrin/domain/appliancePorts';
import { isString } from '@korrin/domain/guards';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import type { CombinedAppliancePort } from './portStatuses';

const t = makeTranslator({ scope: 'PORTS' });

type PortInfo = SwitchPortStatus | CombinedAppliancePort;

/**
 * The presence of the key is enough, whatever its value.
 */
const isOfSwitch = (port: PortInfo): port is SwitchPortStatus => 'portId' in port;

/** What a port of a gateway or a switch is for, and how fast its link is. */
export const PortInfoCard = ({ portInfo }: { portInfo: PortInfo }) => {
  const isUplink = isOfSwitch(portInfo) ? portInfo.isUplink : isUplinkPort(portInfo);
  // Anything but a non-empty text is shown as unknown.
  const { speed } = portInfo;
  return (
    <List label={t('PORT_INFO')}>
      <List.Item title={t('TYPE')} value={isUplink ? t('UPLINK') : t('LAN_ACCESS')} />
      <List.Item title={t('LINK_SPEED')} value={isString(speed) && speed ? speed : I18n.t('UNKNOWN')} />
    </List>
  );
};
