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
 * Returns a function that changes a VLAN of the current site. `change` gets the VLAN's current data: its lists are written as a
 * whole, and another administrator may have reserved an address since the screen has read them.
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
 * The VLAN that a screen was opened for, and a function that changes it. The screen keeps this VLAN even if the user selects
 * another one in another tab of the app.
 */
export const useOpenedVlan = () => {
  const selected = useAppSelector(selectedVlanId);
  const [vlanId] = useState(selected);
  const query = useVlan({ networkId: useCurrentNetworkId(), vlanId });
  return { query, changeVlan: useChangeVlan(vlanId) };
};

/** Selects another VLAN if the selected one is gone. A VLAN that the user has selected meanwhile stays selected. */
export const replaceSelectedVlan =
  (goneId: number, nextId: number): AppThunk =>
  (dispatch, getState) => {
    if (selectedVlanId(getState()) === goneId) dispatch(setSelectedVlanId(nextId));
  };

/** Adds the VLAN's reserved addresses to `next`, moved to the new subnet, if the VLAN gets one. */
const withMovedReservations = <Settings extends VlanPayload>(
  held: Vlan,
  settings: VlanSettings,
  next: Settings,
) => {
  const { moves, ...reservations } = moveReservations(held, settings);
  return moves.length > 0 ? { ...next, ...reservations } : next;
};

/** Returns a function that changes a VLAN's id. The cloud can't do that, so one request replaces the VLAN with a new one. */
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

/** Returns a function that adds a subnet to the site-to-site VPN or removes it. Nothing changes if the site isn't in the VPN. */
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

/** After a VLAN has moved, the DNS and DHCP servers in it have new addresses. The returned function updates them in all VLANs. */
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

/** Returns the VLAN that has all the sent settings. If there is one, the change was made, even if its response was lost. */
export const sentAmong = (vlans: readonly Vlan[], sent: VlanSettings): Vlan | undefined =>
  vlans.find((vlan) => {
    const held = vlanSettingsOf(vlan);
    return isSameContent({ ...held, ...sent }, held);
  });

/** Writes a VLAN and returns it. If only the response was lost, that is no failure: the VLAN is then read from the cloud. */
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
  /** Whether firewall rules isolate the VLAN from the site's other VLANs. `undefined` leaves the rules as they are. */
  isSecured?: boolean;
  usesVpn: boolean;
  /** Subnets that the VLAN had, which firewall rules may still name. */
  left: readonly string[];
}

/** Runs the steps that follow after a save, even if one of them fails. Then throws one error that lists all failed steps. */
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
 * Returns a function that creates a VLAN, or changes `before`, and then updates its firewall rules and its part in the VPN. It
 * calls `onWritten` as soon as the VLAN itself is saved, even if a later step fails.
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
    const change = (newest: Vlan) =>
      withMovedReservations(newest, settings, withNewSettings(newest, settings));
    return changeVlan({ networkId, vlanId: settings.id, change });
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

/**
 * Returns a function that deletes a VLAN, the firewall rules that isolate it and the port forwarding rules to its addresses. If
 * the VLAN is still selected, the default VLAN is selected instead.
 */
export const useRemoveSelectedVlan = () => {
  const networkId = useCurrentNetworkId();
  const dispatch = useAppDispatch();
  const changeForwards = useChangeRules();
  const { mutateAsync } = useDeleteVlan({ refreshesLater: true });
  const deleteVlan = (vlanId: number) =>
    mutateAsync({ networkId, vlanId }).catch(async (reason: unknown) => {
      if (isSessionEnd(reason)) throw reason;
      const left = await readNow(useVlans, { networkId }).catch(() => undefined);
      // If the VLAN is gone, only the response was lost.
      if (!left || left.some(({ id }) => id === vlanId)) throw reason;
    });
  return async ({ id, subnet }: Pick<Vlan, 'id' | 'subnet'>): Promise<void> => {
    await dispatch(withoutVlanSecurity(subnet, () => deleteVlan(id), networkId));
    dispatch(replaceSelectedVlan(id, DEFAULT_VLAN));
    // Wait until the screens show the default VLAN, because the deleted one can't be read any more.
    setTimeout(() => void refreshAfter(useDeleteVlan));
    // A later VLAN may get the same addresses. The internet must not reach its clients through the old port forwarding rules.
    const closeForwards = () =>
      changeForwards((held) => held.filter(({ lanIp }) => !isIpInSubnetRange(lanIp, subnet)));
    await takeSteps([[I18n.t('PORT_FORWARDING.TITLE'), closeForwards]]);
  };
};
