import { workFor } from '@korrin/api/belonging';
import { readNow } from '@korrin/api/changes';
import { refreshAfter } from '@korrin/api/queries';
import { useDevices } from '@korrin/api/resources/devices';
import { fetchSsids, useUpdateSsid } from '@korrin/api/resources/ssids';
import { useCreateVlan, useUpdateVlan, useVlan } from '@korrin/api/resources/vlans';
import { useScreenNavigation } from '@korrin/components/navigation';
import { useTask } from '@korrin/components/useTask';
import { ask } from '@korrin/domain/dialogs';
import { errorMessageParser } from '@korrin/domain/failures';
import { toList } from '@korrin/domain/formatters';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useActions } from '@korrin/store/actions/index';
import { moveFirewallRules, moveVlan } from '@korrin/store/actions/vlans';
import { useAppDispatch } from '@korrin/store/hooks';
import { useCurrentNetworkId, useCurrentOrganizationId } from '@korrin/store/session';
import { useState } from 'react';
import {
  type NetworkSsids,
  nameInSlot,
  type SentSsids,
  type TemplateSsid,
  type TemplateVlan,
} from './importRules';

const t = makeTranslator({ scope: 'IMPORT_EXPORT_NETWORKS.IMPORT' });

interface Import {
  ssids: readonly TemplateSsid[];
  vlans: readonly TemplateVlan[];
  /** The site's own Wi-Fi networks, as the user saw them. */
  existingSsids: NetworkSsids;
  existingVlans: readonly { id: number; subnet: string }[];
}

/** Returns a function that saves the chosen Wi-Fi networks and VLANs at the current site, and then shows the result. */
export const useTemplateImport = () => {
  const navigation = useScreenNavigation();
  const networkId = useCurrentNetworkId();
  const organizationId = useCurrentOrganizationId() ?? '';
  const dispatch = useAppDispatch();
  const { getSsids } = useActions();
  const { mutateAsync: updateSsid } = useUpdateSsid({ refreshesLater: true });
  const { mutateAsync: updateVlan } = useUpdateVlan({ refreshesLater: true });
  const { mutateAsync: createVlan } = useCreateVlan({ refreshesLater: true });
  /** By VLAN id, the subnets that a VLAN had before each attempt. Firewall rules may still contain them. */
  const [left, setLeft] = useState<Readonly<Record<number, readonly string[]>>>({});
  /** The ids of the VLANs that the site didn't have before. */
  const [created, setCreated] = useState<readonly number[]>([]);
  const [sent, setSent] = useState<SentSsids>({});

  /** If the SSID is limited to access points with certain tags and the site has none of these, uses all access points. */
  const withAccessPoints = async (ssid: TemplateSsid): Promise<TemplateSsid> => {
    const { availableOnAllAps, availabilityTags = [] } = ssid;
    if (availableOnAllAps !== false) return ssid;
    const devices = await readNow(useDevices, { organizationId, networkId });
    const isSent = devices.some(
      ({ productType, tags }) =>
        productType === 'wireless' && availabilityTags.some((tag) => tags?.includes(tag)),
    );
    return isSent ? ssid : { ...ssid, availableOnAllAps: true, availabilityTags: [] };
  };
  const importSsid = async (ssid: TemplateSsid, shown: NetworkSsids, held: Promise<NetworkSsids>) => {
    // The user hasn't agreed to replace a network that another administrator has put into this slot meanwhile.
    if (nameInSlot(await held, ssid.number) !== nameInSlot(shown, ssid.number)) {
      throw new Error(t('CARD.SSID_REPLACE_WARNING'));
    }
    const body = await withAccessPoints(ssid);
    // Noted before the call, because the response may be lost.
    setSent((last) => ({ ...last, [ssid.number]: ssid.name }));
    await updateSsid({ networkId, ssidNumber: ssid.number, body });
    return `SSID-${ssid.number + 1} -> ${ssid.name}`;
  };
  const importVlan = async (vlan: TemplateVlan, existingVlans: Import['existingVlans']) => {
    if (existingVlans.some(({ id }) => id === vlan.id)) {
      // Another administrator may have moved the VLAN and its rules meanwhile.
      const { subnet: from } = await readNow(useVlan, { networkId: networkId ?? '', vlanId: vlan.id });
      const { subnet: to = from } = vlan;
      const subnets = [...(left[vlan.id] ?? []), from];
      setLeft((last) => ({ ...last, [vlan.id]: subnets }));
      const update = () => updateVlan({ networkId, vlanId: vlan.id, vlan });
      await dispatch(moveVlan({ networkId, from, to }, update));
      await dispatch(moveFirewallRules(subnets, to, networkId));
    } else {
      // Noted before the call, because the VLAN may be created although the response is lost.
      setCreated((last) => [...last, vlan.id]);
      await createVlan({ networkId, vlan });
    }
    return `VLAN-${vlan.id} -> ${vlan.name}`;
  };

  const { run: importNetworks, isPending: isImporting } = useTask(
    async ({ ssids, vlans, existingSsids, existingVlans }: Import) => {
      const { hasSessionEnded } = workFor('session');
      let reading: Promise<NetworkSsids> | undefined;
      const readSlots = () => {
        reading ??= fetchSsids({ networkId });
        return reading;
      };
      /** A VLAN of the site that failed may have moved without its firewall rules. Only another attempt moves them. */
      let mayLackRules = false;
      const writes = [
        ...ssids.map((ssid) => ({
          name: ssid.name,
          write: () => importSsid(ssid, existingSsids, readSlots()),
        })),
        ...vlans.map((vlan) => ({
          name: vlan.name,
          write: () =>
            importVlan(vlan, existingVlans).catch((reason: unknown) => {
              mayLackRules ||= existingVlans.some(({ id }) => id === vlan.id);
              throw reason;
            }),
        })),
      ];
      const written: string[] = [];
      const failures: string[] = [];
      for (const { name, write } of writes) {
        // The import goes on even if the user switches to another site, because each request contains the id of its own site.
        if (hasSessionEnded()) return;
        await write().then(
          (line) => written.push(line),
          (failure) => failures.push(`${name} -> ${errorMessageParser(failure, ', ')}`),
        );
      }
      if (hasSessionEnded()) return;
      if (failures.length > 0) await ask(I18n.t('ERROR'), failures.join('\n'));
      if (written.length > 0) {
        await ask(I18n.t('SUCCESS'), t('IMPORT_SUCCESS', { networkNames: toList(written) }));
        getSsids(networkId ?? '').catch(() => {});
      }
      // A failed write may have succeeded after all, if only its response was lost.
      void refreshAfter(useUpdateSsid, useUpdateVlan);
      if (written.length > 0 && !mayLackRules && navigation.isFocused()) navigation.goBack();
    },
  );
  return { isImporting, importNetworks, left, created, sent };
};
