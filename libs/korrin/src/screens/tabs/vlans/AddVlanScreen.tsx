/*
 * Lets the user name a VLAN, number it and choose its site, while the subnet is proposed from what
 * is already in use. The proposal is made twice: during rendering from the cached lists, as a
 * preview, and again in save from lists that are requested at that moment. The subnet that is
 * created can therefore differ from the one shown. The last attempt is remembered, so that
 * repeating it after a lost response doesn't create a second VLAN.
 */
import { readNow } from '@korrin/api/changes';
import { useL3FirewallRules } from '@korrin/api/resources/applianceFirewall';
import { useOrgNetworks } from '@korrin/api/resources/organizations';
import { useCreateVlan, useVlans } from '@korrin/api/resources/vlans';
import { LoadingSpinner } from '@korrin/components/LoadingSpinner';
import { ChoiceField } from '@korrin/components/newer/ChoiceField';
import { useEditorHeader } from '@korrin/components/newer/editorHeader';
import { useEditor } from '@korrin/components/useEditor';
import { Box } from '@korrin/design/Box';
import { Card } from '@korrin/design/Card';
import { Form } from '@korrin/design/form';
import { Screen } from '@korrin/design/Screen';
import { Heading, Text } from '@korrin/design/Text';
import { isSameContent } from '@korrin/domain/sameContent';
import {
  calculateNumberOfIPAddresses,
  getNamedRanges,
  getNextValidIPv4Subnet,
  getSubnetRanges,
} from '@korrin/domain/subnets';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useCurrentNetworkId, useCurrentOrganizationId } from '@korrin/store/session';
import { useRef } from 'react';
import { useSharedSubnets } from '../../network/sharedSubnets';
import { sentAmong, writeVlan } from '../../network/vlanChanges';
import type { VlanSettings } from '../../network/vlanSettings';

const t = makeTranslator({ scope: 'CONFIGURE_VLAN' });

/**
 * Leaves 32 - 24 = 8 bits for hosts, so 2^8 = 256 addresses. It only feeds the texts on the card
 * and isn't passed to propose, so it has to agree with the size of the subnets proposed there.
 */
const PREFIX_LENGTH = 24;

/** Creates a VLAN on the security gateway of one of the company's sites. */
export const AddVlanScreen = () => {
  const query = useOrgNetworks({ organizationId: useCurrentOrganizationId() });
  const { data: sites = [], isLoading } = query;
  const { mutateAsync } = useCreateVlan();
  const shared = useSharedSubnets(sites);
  // Treats the subnets of the site's VLANs and the ranges named in its firewall rules alike as
  // taken. The parameter types are derived from the two domain functions, so they follow any
  // change there.
  const propose = (
    held: Parameters<typeof getSubnetRanges>[0],
    rules: Parameters<typeof getNamedRanges>[0],
  ) => getNextValidIPv4Subnet(shared.settings, [...getSubnetRanges(held), ...getNamedRanges(rules)]);
  // Preselects the current site in the form. Without one the field starts empty and the user has
  // to choose.
  const current = useCurrentNetworkId() ?? '';
  /** The VLAN that the user has tried to create before. It may exist although the response was lost. */
  const sent = useRef<{ draft: unknown; vlan: VlanSettings }>(undefined);
  const editor = useEditor({
    stored: { name: '', id: '', networkId: current },
    reading: [query, ...shared.readings],
    savesUnchanged: true,
    // If either request fails, Promise.all rejects and nothing is sent, so a VLAN is never created
    // from a partial picture of what is in use.
    save: async (wanted) => {
      const { name, id, networkId } = wanted;
      // `vlans` and `firewall` may be missing here, for example because their requests have failed.
      const [held, { rules }] = await Promise.all([
        readNow(useVlans, { networkId }),
        readNow(useL3FirewallRules, { networkId }),
      ]);
      // Both are undefined on the first attempt, so the check below is skipped. On a later one,
      // the same draft together with the sent VLAN in the new list means that the work is already
      // done. A changed draft goes on to a new proposal.
      const { draft: earlier, vlan: made } = sent.current ?? {};
      // Compares with the VLAN that was sent. A new proposal would have another subnet, since the first one is now in use.
      if (made && isSameContent(earlier, wanted) && sentAmong(held, made)) return;
      // The form holds the id as text, so "100" becomes 100 here. The proposal adds the subnet and
      // the gateway's address in it.
      const vlan = { id: Number(id), name, ...propose(held, rules) };
      // Has to be stored before the request, because nothing after the await runs if the response
      // is lost.
      sent.current = { draft: wanted, vlan };
      await writeVlan(networkId, vlan, () => mutateAsync({ networkId, vlan }));
    },
  });
  const { draft, isSaving } = editor;
  // Follows the site chosen in the form rather than the current one, so another choice loads other
  // lists and changes the preview.
  const vlans = useVlans({ networkId: draft?.networkId });
  const firewall = useL3FirewallRules({ networkId: draft?.networkId });
  // Lists that haven't arrived count as empty, so the proposal is provisional until isReady.
  const { subnet, applianceIp } = propose(vlans.data ?? [], firewall.data?.rules ?? []);
  const isReady = !vlans.isLoading && !firewall.isLoading;
  // canSave comes after the spread in order to replace the editor's own value. Saving then also
  // waits until both lists have finished loading.
  useEditorHeader({ ...editor, canSave: editor.canSave && isReady }, { discardsChanges: true });

  return (
    <>
      <Screen addDefaultPadding>
        <Form {...editor.form}>
          <Form.Input
            name="name"
            label={t('NAME')}
            helperText={t('NAME_DESCRIPTION')}
            placeholder={t('NAME_PLACEHOLDER')}
            disabled={isLoading}
            rules={{ required: t('NAME_REQUIRED') }}
          />
          <Form.Input
            name="id"
            label={t('ID')}
            helperText={I18n.t('CONTEXT_HELP.VLAN_ID.MESSAGE')}
            placeholder={t('ID_PLACEHOLDER')}
            keyboardType="numeric"
            disabled={isLoading}
            rules={{
              required: t('ID_REQUIRED'),
              pattern: { value: /^\d+$/, message: I18n.t('VLAN_TAGGING.VLAN_ID.INVALID') },
            }}
          />
          <ChoiceField
            name="networkId"
            label={t('NETWORK.LABEL')}
            options={sites.map((site) => ({ value: site.id, title: site.name }))}
            isLoading={isLoading}
            required={t('NETWORK.REQUIRED')}
          />
        </Form>
        <Box gap="xs">
          <Box paddingLeft="sm">
            <Heading size="h4">{I18n.t('SUBNET_MASK_ROW.LABEL')}</Heading>
          </Box>
          <Card gap="2xs">
            <Text size="p1">{String(PREFIX_LENGTH)}</Text>
            <Text>{t('SUBNET_COUNT', { address_count: calculateNumberOfIPAddresses(PREFIX_LENGTH) })}</Text>
            <Text>{`${t('SUBNET')}: ${subnet}`}</Text>
            <Text>{`${t('IP.QZ')}: ${applianceIp}`}</Text>
          </Card>
        </Box>
      </Screen>
      <LoadingSpinner visible={isSaving} />
    </>
  );
};

export default AddVlanScreen;
