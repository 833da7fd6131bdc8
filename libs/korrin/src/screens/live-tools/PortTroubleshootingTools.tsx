/*
 * Offers a cable test and a poke for a single switch port. Both only navigate, but the poke first
 * looks at how many neighbours the port has: several lead to a selection screen, and a lone one is
 * poked directly if it has an address.
 */
import { showAlert } from '@korrin/domain/dialogs';
import type { PokeHost } from '@korrin/domain/portHelpers';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import type { Device } from '@korrin/store/records';
import { memo } from 'react';
import type { Navigate } from '../clients/TopClientsList';
import { LiveToolsButton } from './LiveToolsButton';
import { TroubleshootingToolsCard } from './TroubleshootingToolsCard';

const t = makeTranslator({ scope: 'CABLE_TEST' });

interface PortTroubleshootingToolsProps {
  lldpMac?: string | null;
  portNumber: number;
  /** The clients and devices that are connected to the port. */
  hosts?: readonly PokeHost[] | null;
  /**
   * Partial, because only the id and serial are read here and the rest is passed on.
   */
  device: Partial<Device>;
  enabled?: boolean;
  navigate: Navigate;
}

/** The tools that one port of a switch offers. */
export const PortTroubleshootingTools = memo(
  ({ lldpMac, portNumber, hosts, device, enabled = true, navigate }: PortTroubleshootingToolsProps) => {
    const poke = () => {
      // With two or more hosts the address check is skipped, since the host is not chosen yet.
      const isChoice = hosts && hosts.length > 1;
      // Without an IP address, the switch would ping the cloud instead, and report that the neighbour can be reached.
      if (!isChoice && !hosts?.[0]?.ip) {
        showAlert(I18n.t('WARNING'), I18n.t('POKE_DEVICE.MISSING_IP'));
        return;
      }
      // The selection screen gets the port and serial instead of a host, while the direct poke
      // gets the one host.
      navigate('PokeDeviceStack', {
        screen: isChoice ? 'PokeDeviceSelection' : 'PokeDevice',
        params: isChoice
          ? { portNumber, serialNumber: device.serial, lldpMac, device }
          : { host: hosts?.[0], device, portNumber },
      });
    };
    // Null or missing hosts disable the poke button. An empty list keeps it enabled, and a press
    // then shows the warning.
    return (
      <TroubleshootingToolsCard>
        <LiveToolsButton
          name="port"
          label={t('TEST_CABLE')}
          enabled={enabled}
          onPress={() => navigate('CableTest', { portNumber, deviceId: device.id })}
        />
        <LiveToolsButton
          name="mobile"
          label={I18n.t('POKE_DEVICE.TITLE')}
          enabled={enabled && Boolean(hosts)}
          onPress={poke}
        />
      </TroubleshootingToolsCard>
    );
  },
);

export default PortTroubleshootingTools;
