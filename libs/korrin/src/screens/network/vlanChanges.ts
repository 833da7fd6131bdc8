import { inTurn, readNow } from '@korrin/api/changes';
import { refreshAfter } from '@korrin/api/queries';
import { useChangeL3FirewallRules } from '@korrin/api/resources/applianceFirewall';
import {
  useChangeVlanRecord,
  useCreateVlan,
  useDeleteVlan,
  useVlan,
  useVlans,
  type Vlan,
  type VlanPayload,
} from '@korrin/api/resources/vlans';
import { useChangeSiteToSiteVPN } from '@korrin/api/resources/vpn';
import { DEFAULT_VLAN } from '@korrin/domain/constants';
import { failureText, isSessionEnd } from '@korrin/domain/failures';
import { isSameContent } from '@korrin/domain/sameContent';
import { isIpInSubnetRange, withSubnetMoved } from '@korrin/domain/subnets';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { setSelectedVlanId } from '@korrin/store/actions/localState';
import {
  addVlanSecurity,
  changeVlanId,
  emptyAmong,
  moveFirewallRules,
  moveVlan,
  removeVlanSecurity,
  withoutVlanSecurity,
} from '@korrin/store/actions/vlans';
import { type AppThunk, useAppDispatch, useAppSelector } from '@korrin/store/hooks';
import { selectedVlanId } from '@korrin/store/selectors/networkSettings';
import { useCurrentNetworkId } from '@korrin/store/session';
import { useState } from 'react';
import { prefixChange } from './delegatedPrefixes';
import { useChangeRules } from './portForwardingRules';
import { moveReservations, type VlanSettings, vlanSettingsOf, withNewSettings } from './vlanSettings';

const t = makeTranslator({ scope: 'CONFIGURE_VLAN' });

/** The VLAN whose addresses the user has chosen to see. */
export const useSelectedVlan = () =>
  useVlan({ networkId: useCurrentNetworkId(), vlanId: useAppSelector(selectedVlanId) });

/**
 * Changes a VLAN of the current network from what the cloud holds of it by now: its lists are written whole, and somebody may
 * have reserved an address since they were read.
 */
export const useChangeVlan = (vlanId: number) => {
  const networkId = useCurrentNetworkId();
  const { mutateAsync } = useChangeVlanRecord();
  return async (change: (vlan: Vlan) => VlanPayload): Promise<void> => {
    if (!networkId) throw new Error('No current network is set');
    await mutateAsync({ networkId, vlanId, change });
  };
};

/**
 * The VLAN for which a screen was opened, and what changes it. Tabs keep their screens with all that was typed there, and
 * another VLAN may be selected in the next tab.
 */
export const useOpenedVlan = () => {
  const selected = useAppSelector(selectedVlanId);
  const [vlanId] = useState(selected);
  const query = useVlan({ networkId: useCurrentNetworkId(), vlanId });
  return { query, changeVlan: useChangeVlan(vlanId) };
};

/** Selects another VLAN in place of one that is gone, unless the user has moved on to a third meanwhile. */
export const replaceSelectedVlan =
  (goneId: number, nextId: number): AppThunk =>
  (dispatch, getState) => {
    if (selectedVlanId(getState()) === goneId) dispatch(setSelectedVlanId(nextId));
  };

/** The settings, with the reserved addresses moved along when the VLAN gets another subnet. */
const withMovedReservations = <Settings extends VlanPayload>(
  held: Vlan,
  settings: VlanSettings,
  next: Settings,
) => {
  const { moves, ...reservations } = moveReservations(held, settings);
  return moves.length > 0 ? { ...next, ...reservations } : next;
};

/** The cloud knows a VLAN by its id, so one with a new id takes its place, in one step. Gives the new VLAN. */
const useChangeVlanId = () => {
  const networkId = useCurrentNetworkId();
  const dispatch = useAppDispatch();
  return (vlanId: number, settings: VlanSettings): Promise<Vlan> =>
    inTurn(useVlan, networkId, async () => {
      if (!networkId) throw new Error('No current network is set');
      const held = await readNow(useVlan, { networkId, vlanId });
      const vlan = withMovedReservations(held, settings, withNewSettings(held, settings));
      await dispatch(changeVlanId(vlanId, vlan, networkId));
      return { ...held, ...vlan };
    });
};

/** Puts a subnet into the site-to-site VPN, or takes it out, where the site takes part in one. */
const useShareSubnet = () => {
  const networkId = useCurrentNetworkId() ?? '';
  const { mutateAsync: changeSettings } = useChangeSiteToSiteVPN({ refreshesLater: true });
  return (localSubnet: string, useVpn: boolean): Promise<unknown> =>
    changeSettings({
      networkId,
      change: (held) => {
        const { mode, hubs, subnets } = held;
        const isShared = subnets?.find((subnet) => subnet.localSubnet === localSubnet)?.useVpn;
        if (mode === 'none' || isShared === useVpn) return held;
        return { mode, ...(mode === 'spoke' && { hubs }), subnets: [{ localSubnet, useVpn }] };
      },
    });
};

/** A server may have moved along with its VLAN. Devices of the others would find nothing by its name, or get no address. */
const useFollowServers = () => {
  const networkId = useCurrentNetworkId() ?? '';
  const { mutateAsync: changeVlan } = useChangeVlanRecord({ refreshesLater: true });
  return async (left: readonly string[], subnet: string): Promise<void> => {
    const vlans = await readNow(useVlans, { networkId });
    const empty = emptyAmong(left, subnet, vlans);
    const follow = (server: string) =>
      empty.reduce((address, from) => withSubnetMoved(address, from, subnet), server);
    const change = ({ dnsNameservers, dhcpRelayServerIps }: Vlan): VlanPayload => ({
      dnsNameservers: dnsNameservers.split('\n').map(follow).join('\n'),
      ...(dhcpRelayServerIps && { dhcpRelayServerIps: dhcpRelayServerIps.map(follow) }),
    });
    for (const vlan of vlans) {
      const isFollowing = !isSameContent({ ...vlan, ...change(vlan) }, vlan);
      if (isFollowing) await changeVlan({ networkId, vlanId: vlan.id, change });
    }
  };
};

/** The VLAN that has all that was sent: when the answer was lost, it tells that the change was made. */
export const sentAmong = (vlans: readonly Vlan[], sent: VlanSettings): Vlan | undefined =>
  vlans.find((vlan) => {
    const held = vlanSettingsOf(vlan);
    return isSameContent({ ...held, ...sent }, held);
  });

/**
 * Writes a VLAN and gives it as it is then. When only the answer was lost, the VLAN is there as it was wanted, and whatever has
 * to follow can go on.
 */
export const writeVlan = async (
  networkId: string,
  settings: VlanSettings,
  write: () => Promise<Vlan>,
): Promise<Vlan> => {
  try {
    return await write();
  } catch (reason) {
    if (isSessionEnd(reason)) throw reason;
    const vlans = await readNow(useVlans, { networkId }).catch(() => []);
    const held = sentAmong(vlans, settings);
    if (held) return held;
    throw reason;
  }
};

interface Protection {
  /** Kept apart from the other networks of the site by firewall rules. Nothing to leave those rules as they are. */
  isSecured?: boolean;
  usesVpn: boolean;
  /** Subnets that the VLAN had, which firewall rules may still name. */
  left: readonly string[];
}

/** Takes the steps that follow a written VLAN, and says which of them failed. */
export const takeSteps = async (
  steps: readonly [title: string, take: () => Promise<unknown>][],
): Promise<void> => {
  const failures: string[] = [];
  for (const [title, take] of steps) {
    await take().catch((reason: unknown) => {
      if (isSessionEnd(reason)) throw reason;
      failures.push(`${title}: ${failureText(reason)}`);
    });
  }
  if (failures.length > 0) throw new Error([t('SUCCESS_MESSAGE'), ...failures].join('\n\n'));
};

/**
 * Creates a VLAN, or changes the one that it is given, and lets its firewall rules and its part in the VPN follow.
 * `onWritten` gets the VLAN as soon as there is no way back, even when a later step fails.
 */
export const useSaveVlan = () => {
  const networkId = useCurrentNetworkId() ?? '';
  const dispatch = useAppDispatch();
  const changeId = useChangeVlanId();
  const share = useShareSubnet();
  const followServers = useFollowServers();
  const { mutateAsync: createVlan } = useCreateVlan({ refreshesLater: true });
  const { mutateAsync: changeVlan } = useChangeVlanRecord({ refreshesLater: true });

  const write = (before: Vlan | undefined, settings: VlanSettings): Promise<Vlan> => {
    if (!before) return createVlan({ networkId, vlan: settings });
    if (before.id !== settings.id) return changeId(before.id, settings);
    const { id, ...fields } = settings;
    const change = (newest: Vlan) => withMovedReservations(newest, settings, fields);
    return changeVlan({ networkId, vlanId: id, change });
  };

  return async (
    before: Vlan | undefined,
    settings: VlanSettings,
    { isSecured, usesVpn, left }: Protection,
    onWritten: (vlan: Vlan) => void,
  ): Promise<void> => {
    const { subnet } = settings;
    const work = async () => onWritten(await writeVlan(networkId, settings, () => write(before, settings)));
    const save = async () => {
      if (before && before.subnet !== subnet) {
        await dispatch(moveVlan({ networkId, from: before.subnet, to: subnet }, work));
      } else if (before && isSameContent(vlanSettingsOf(before), settings)) onWritten(before);
      else await work();
      await takeSteps([
        [
          I18n.t('L3_FIREWALL_RULES_LIST.TITLE'),
          async () => left.length > 0 && dispatch(moveFirewallRules(left, subnet, networkId)),
        ],
        [I18n.t('DNS_SERVER.TITLE'), async () => left.length > 0 && followServers(left, subnet)],
        [t('SITE_TO_SITE_VPN'), () => share(subnet, usesVpn)],
        [
          t('SECURE.TITLE'),
          async () =>
            isSecured !== undefined &&
            dispatch((isSecured ? addVlanSecurity : removeVlanSecurity)(subnet, networkId)),
        ],
      ]);
    };
    const refresh = () =>
      refreshAfter(useChangeVlanRecord, useChangeSiteToSiteVPN, useChangeL3FirewallRules, prefixChange);
    await save().then(refresh, async (reason: unknown) => {
      await refresh();
      throw reason;
    });
  };
};

/** Deletes the selected VLAN with what was made for it, and selects the default one. */
export const useRemoveSelectedVlan = () => {
  const networkId = useCurrentNetworkId();
  const dispatch = useAppDispatch();
  const changeForwards = useChangeRules();
  const { mutateAsync } = useDeleteVlan({ refreshesLater: true });
  const deleteVlan = (vlanId: number) =>
    mutateAsync({ networkId, vlanId }).catch(async (reason: unknown) => {
      if (isSessionEnd(reason)) throw reason;
      const left = await readNow(useVlans, { networkId }).catch(() => undefined);
      // Only the answer was lost.
      if (!left || left.some(({ id }) => id === vlanId)) throw reason;
    });
  return async ({ id, subnet }: Pick<Vlan, 'id' | 'subnet'>): Promise<void> => {
    await dispatch(withoutVlanSecurity(subnet, () => deleteVlan(id), networkId));
    dispatch(replaceSelectedVlan(id, DEFAULT_VLAN));
    // Not before the screens have turned to the other one: this one can't be read any more.
    setTimeout(() => void refreshAfter(useDeleteVlan));
    // The next VLAN may get its addresses, and the internet would reach whoever is there then.
    const closeForwards = () =>
      changeForwards((held) => held.filter(({ lanIp }) => !isIpInSubnetRange(lanIp, subnet)));
    await takeSteps([[I18n.t('PORT_FORWARDING.TITLE'), closeForwards]]);
  };
};
