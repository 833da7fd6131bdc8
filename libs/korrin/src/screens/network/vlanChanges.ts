import { readNow } from '@korrin/api/changes';
import { refreshAfter } from '@korrin/api/queries';
import {
  useCreateVlan,
  useDeleteVlan,
  useUpdateVlan,
  useVlan,
  type Vlan,
  type VlanPayload,
} from '@korrin/api/resources/vlans';
import { useSiteToSiteVPNSettings, useUpdateSiteToSiteVPNSettings } from '@korrin/api/resources/vpn';
import { DEFAULT_VLAN } from '@korrin/domain/constants';
import { failureText, isSessionEnd } from '@korrin/domain/failures';
import { isSameContent } from '@korrin/domain/sameContent';
import { makeTranslator } from '@korrin/i18n/scoped';
import { setSelectedVlanId } from '@korrin/store/actions/localState';
import {
  addVlanSecurity,
  changeVlanId,
  removeVlanSecurity,
  withoutVlanSecurity,
} from '@korrin/store/actions/networks';
import { type AppThunk, useAppDispatch, useAppSelector } from '@korrin/store/hooks';
import { selectedVlanId } from '@korrin/store/selectors/networkSettings';
import { useCurrentNetworkId } from '@korrin/store/session';
import { useState } from 'react';
import { prefixChange } from './delegatedPrefixes';
import { type VlanSettings, vlanSettingsOf, withNewSettings } from './vlanSettings';

const t = makeTranslator({ scope: 'CONFIGURE_VLAN' });

/** The VLAN whose addresses the user has chosen to see. */
export const useSelectedVlan = () =>
  useVlan({ networkId: useCurrentNetworkId(), vlanId: useAppSelector(selectedVlanId) });

/**
 * Changes a VLAN from what the cloud holds of it by now: its lists are written whole, and somebody may have reserved an
 * address since they were read. By default it is one of the current network.
 */
export const useChangeVlan = (vlanId: number, ownNetworkId?: string | null) => {
  const currentNetworkId = useCurrentNetworkId();
  const networkId = ownNetworkId ?? currentNetworkId;
  const { mutateAsync: updateVlan } = useUpdateVlan();
  return async (change: (vlan: Vlan) => VlanPayload): Promise<void> => {
    if (!networkId) throw new Error('No current network is set');
    const vlan = await readNow(useVlan, { networkId, vlanId });
    await updateVlan({ networkId, vlanId, vlan: change(vlan) });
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

/** The cloud knows a VLAN by its id, so one with a new id takes its place, in one step. Gives the new VLAN. */
export const useChangeVlanId = () => {
  const networkId = useCurrentNetworkId();
  const dispatch = useAppDispatch();
  return async (vlanId: number, settings: VlanSettings): Promise<Vlan> => {
    if (!networkId) throw new Error('No current network is set');
    const held = await readNow(useVlan, { networkId, vlanId });
    const vlan = withNewSettings(held, settings);
    await dispatch(changeVlanId(vlanId, vlan, networkId));
    return { ...held, ...vlan };
  };
};

/** Puts a subnet into the site-to-site VPN, or takes it out, where the site takes part in one. */
const useShareSubnet = () => {
  const networkId = useCurrentNetworkId() ?? '';
  const { mutateAsync: updateSettings } = useUpdateSiteToSiteVPNSettings({ refreshesLater: true });
  return async (localSubnet: string, useVpn: boolean): Promise<void> => {
    const { mode, hubs, subnets } = await readNow(useSiteToSiteVPNSettings, { networkId });
    const isShared = subnets?.find((subnet) => subnet.localSubnet === localSubnet)?.useVpn;
    if (mode === 'none' || isShared === useVpn) return;
    const params = { mode, ...(mode === 'spoke' && { hubs }), subnets: [{ localSubnet, useVpn }] };
    await updateSettings({ networkId, params });
  };
};

interface Protection {
  /** Kept apart from the other networks of the site by firewall rules. */
  isSecured: boolean;
  usesVpn: boolean;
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
  const networkId = useCurrentNetworkId();
  const dispatch = useAppDispatch();
  const changeId = useChangeVlanId();
  const share = useShareSubnet();
  const { mutateAsync: createVlan } = useCreateVlan({ refreshesLater: true });
  const { mutateAsync: updateVlan } = useUpdateVlan({ refreshesLater: true });

  const write = (before: Vlan | undefined, settings: VlanSettings): Promise<Vlan> => {
    if (!before) return createVlan({ networkId, vlan: settings });
    if (before.id !== settings.id) return changeId(before.id, settings);
    const { id, ...vlan } = settings;
    return updateVlan({ networkId, vlanId: id, vlan });
  };

  return async (
    before: Vlan | undefined,
    settings: VlanSettings,
    { isSecured, usesVpn }: Protection,
    onWritten: (vlan: Vlan) => void,
  ): Promise<void> => {
    const { id, subnet } = settings;
    const work = async () => onWritten(await write(before, settings));
    const isMoving = before && (before.id !== id || before.subnet !== subnet);
    const save = async () => {
      if (isMoving) await dispatch(withoutVlanSecurity(before.subnet, work, networkId));
      else if (!before || !isSameContent(vlanSettingsOf(before), settings)) await work();
      await takeSteps([
        [t('SITE_TO_SITE_VPN'), () => share(subnet, usesVpn)],
        [
          t('SECURE.TITLE'),
          () => dispatch((isSecured ? addVlanSecurity : removeVlanSecurity)(subnet, networkId)),
        ],
      ]);
    };
    const refresh = () => refreshAfter(useUpdateVlan, useUpdateSiteToSiteVPNSettings, prefixChange);
    await save().then(refresh, async (reason: unknown) => {
      await refresh();
      throw reason;
    });
  };
};

/** Deletes the selected VLAN with the firewall rules that were made for it, and selects the default one. */
export const useRemoveSelectedVlan = () => {
  const networkId = useCurrentNetworkId();
  const dispatch = useAppDispatch();
  const { mutateAsync: deleteVlan } = useDeleteVlan({ refreshesLater: true });
  return async ({ id, subnet }: Pick<Vlan, 'id' | 'subnet'>): Promise<void> => {
    await dispatch(withoutVlanSecurity(subnet, () => deleteVlan({ networkId, vlanId: id }), networkId));
    dispatch(replaceSelectedVlan(id, DEFAULT_VLAN));
    // Not before the screens have turned to the other one: this one can't be read any more.
    setTimeout(() => void refreshAfter(useDeleteVlan));
  };
};
