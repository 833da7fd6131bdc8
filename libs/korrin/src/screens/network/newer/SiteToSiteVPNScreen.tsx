import { useSiteToSiteVPNSettings, useUpdateSiteToSiteVPNSettings } from '@korrin/api/resources/vpn';
import { useNetworkBackButton } from '@korrin/components/newer/useBackButton';
import { Box } from '@korrin/design/Box';
import { Icon } from '@korrin/design/Icon';
import { List } from '@korrin/design/List';
import { Loader } from '@korrin/design/Loader';
import { Screen } from '@korrin/design/Screen';
import { Heading, Text } from '@korrin/design/Text';
import { Toggle } from '@korrin/design/Toggle';
import { showFailure } from '@korrin/domain/dialogs';
import { I18n } from '@korrin/i18n/translator';
import { useCurrentNetworkId } from '@korrin/store/session';
import { useRef, useState } from 'react';
import { modeAfter, partIn, useReadSiteToSite } from '../siteToSite';

const stateOf = (isOn: boolean) => (isOn ? 'ENABLED' : 'DISABLED');

/** Shares subnets with the company's other sites, one after the other in the order of the presses. */
const useShareSubnets = () => {
  const networkId = useCurrentNetworkId() ?? '';
  const readSettings = useReadSiteToSite();
  const { mutateAsync } = useUpdateSiteToSiteVPNSettings();
  const [waiting, setWaiting] = useState(0);
  const last = useRef<Promise<unknown>>(Promise.resolve());

  const share = async (subnets: readonly string[], useVpn: boolean) => {
    const held = await readSettings();
    const part = partIn(modeAfter(held, subnets, useVpn), held);
    for (const localSubnet of subnets) {
      await mutateAsync({ networkId, params: { ...part, subnets: [{ localSubnet, useVpn }] } });
    }
  };
  const change = (subnets: readonly string[], useVpn: boolean) => {
    setWaiting((count) => count + 1);
    last.current = last.current
      .then(() => share(subnets, useVpn))
      .catch((reason) => void showFailure(reason))
      .then(() => setWaiting((count) => count - 1));
  };
  return { change, isChanging: waiting > 0 };
};

/** Which of a site's subnets the other sites reach. */
export const SiteToSiteVPNScreen = () => {
  const networkId = useCurrentNetworkId();
  useNetworkBackButton();
  const { data, isLoading, error } = useSiteToSiteVPNSettings({ networkId });
  const { change, isChanging } = useShareSubnets();
  const subnets = data?.subnets ?? [];
  const areAllShared = subnets.every(({ useVpn }) => useVpn);
  return (
    <Screen.View addDefaultPadding>
      <Box
        bottomDividerBorder
        paddingBottom="sm"
        flexDirection="row"
        alignItems="center"
        justifyContent="space-between"
      >
        <Heading size="h1">{I18n.t('SITE_TO_SITE_VPN.TITLE')}</Heading>
        {isChanging && <Loader.Spinner />}
      </Box>
      {subnets.length > 0 && (
        <Box flexDirection="row" justifyContent="space-between" alignItems="center">
          <Text>{I18n.t('SITE_TO_SITE_VPN.DESCRIPTION', { count: subnets.length })}</Text>
          <Toggle
            aria-label={I18n.t('SITE_TO_SITE_VPN.DESCRIPTION', { count: subnets.length })}
            checked={areAllShared}
            disabled={isChanging}
            onValueChange={(useVpn) =>
              change(
                subnets.map(({ localSubnet }) => localSubnet),
                useVpn,
              )
            }
            testID={`TOGGLE.${stateOf(areAllShared)}`}
          />
        </Box>
      )}
      <Box flex={1}>
        <List.FlashList
          loading={isLoading}
          data={subnets}
          paddingLeft="none"
          paddingRight="none"
          getItemData={({ localSubnet, useVpn }) => ({
            title: localSubnet,
            leftAccessory: <Icon name="TreeStructure" />,
            rightAccessory: (
              <Toggle
                checked={useVpn}
                onValueChange={(isOn) => change([localSubnet], isOn)}
                testID={`${localSubnet}_TOGGLE.${stateOf(useVpn)}`}
              />
            ),
          })}
          emptyState={
            error && !data
              ? { status: 'negative', title: I18n.t('SERVER_ERROR_TEXT') }
              : { status: 'informational', title: I18n.t('SITE_TO_SITE_VPN.EMPTY') }
          }
        />
      </Box>
    </Screen.View>
  );
};

export default SiteToSiteVPNScreen;
