/*
 * Lists a network's subnets with a toggle for each, and above them one toggle for all as soon as
 * there is a subnet. The settings query supplies the rows, and each toggle hands its subnets and
 * the wanted state to `change`. That sends one request per subnet, shows a failure in a dialog and
 * counts the changes under way. The count drives the spinner and locks the upper toggle, while the
 * toggles in the rows stay usable.
 */
import { useChangeSiteToSiteVPN, useSiteToSiteVPNSettings } from '@korrin/api/resources/vpn';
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
import { useState } from 'react';
import { modeAfter, partIn } from '../siteToSite';

const stateOf = (isOn: boolean) => (isOn ? 'ENABLED' : 'DISABLED');

/** Returns a function that shares subnets with the company's other sites, or stops sharing them. */
const useShareSubnets = () => {
  const networkId = useCurrentNetworkId() ?? '';
  const { mutateAsync } = useChangeSiteToSiteVPN();
  // A count and not a flag, because toggles in two rows can start changes that overlap. When the
  // first of two ends, the count falls from 2 to 1 and the spinner stays.
  const [waiting, setWaiting] = useState(0);

  const share = async (subnets: readonly string[], useVpn: boolean) => {
    // The requests go out one after another, and a failure ends the loop. If the second of three
    // fails, the first stays changed and the third is never sent.
    for (const localSubnet of subnets) {
      await mutateAsync({
        networkId,
        // The mode follows from the settings held and from the whole batch, but each request names
        // a single subnet. `subnets` comes after the spread so that it replaces any list from
        // there.
        change: (held) => ({
          ...partIn(modeAfter(held, subnets, useVpn), held),
          subnets: [{ localSubnet, useVpn }],
        }),
      });
    }
  };
  const change = async (subnets: readonly string[], useVpn: boolean) => {
    setWaiting((count) => count + 1);
    // The failure is caught here, so the count goes down in either case and callers can drop the
    // promise. `void` keeps the spinner from waiting for the dialog to close.
    await share(subnets, useVpn).catch((reason: unknown) => void showFailure(reason));
    setWaiting((count) => count - 1);
  };
  return { change, isChanging: waiting > 0 };
};

/** Which of a site's subnets the other sites reach. */
export const SiteToSiteVPNScreen = () => {
  const networkId = useCurrentNetworkId();
  useNetworkBackButton();
  const query = useSiteToSiteVPNSettings({ networkId });
  const { change, isChanging } = useShareSubnets();
  const subnets = query.data?.subnets ?? [];
  // One unshared subnet turns this off, so with two of three shared, switching it on sends all
  // three. It is also true for an empty list, but the toggle isn't rendered then.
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
              void change(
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
          reading={query}
          data={subnets}
          paddingLeft="none"
          paddingRight="none"
          getItemData={({ localSubnet, useVpn }) => ({
            title: localSubnet,
            leftAccessory: <Icon name="TreeStructure" />,
            rightAccessory: (
              <Toggle
                checked={useVpn}
                onValueChange={(isOn) => void change([localSubnet], isOn)}
                testID={`${localSubnet}_TOGGLE.${stateOf(useVpn)}`}
              />
            ),
          })}
          emptyState={{ status: 'informational', title: I18n.t('SITE_TO_SITE_VPN.EMPTY') }}
        />
      </Box>
    </Screen.View>
  );
};

export default SiteToSiteVPNScreen;
