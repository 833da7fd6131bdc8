/*
 * Reads one SSID by the number in the screen's parameters and offers bridge and NAT mode as two
 * radio rows. A tap goes to `choose`, which drops choices that change nothing or aren't allowed,
 * saves the rest through useChangeSsid and shows the outcome as a toast. The tick follows the SSID
 * that was read, not the tap, so it moves when that data changes.
 */
import { type IpAssignmentMode, useChangeSsid, useSsid } from '@korrin/api/resources/ssids';
import { readContextHelp } from '@korrin/components/contextHelpTopics';
import { useNewerNavigation, useScreenParams } from '@korrin/components/navigation';
import { useOfferRetry } from '@korrin/components/useOfferRetry';
import { Button } from '@korrin/design/Button';
import { Icon } from '@korrin/design/Icon';
import { List } from '@korrin/design/List';
import { Screen } from '@korrin/design/Screen';
import { Heading, Text } from '@korrin/design/Text';
import { showToast } from '@korrin/design/toast';
import { errorMessageParser } from '@korrin/domain/failures';
import { IP_ASSIGNMENT } from '@korrin/domain/ssidHelpers';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useCurrentNetworkId } from '@korrin/store/session';
import { useLayoutEffect } from 'react';

const t = makeTranslator({ scope: 'WIRELESS_MODE' });

/** Selects where the clients of a Wi-Fi network get their IP addresses: from the site's own network or the access points. */
export const WirelessModeScreen = () => {
  const { ssidNumber } = useScreenParams<'WirelessMode'>();
  const navigation = useNewerNavigation();
  const networkId = useCurrentNetworkId();
  const reading = useSsid({ networkId, ssidNumber });
  const ssid = reading.data;
  useOfferRetry(reading);
  const { mutateAsync, isPending } = useChangeSsid();
  // Bridge mode stands in while the SSID is loading or has no mode. During loading the list shows
  // placeholder rows, so this guess isn't presented as a choice.
  const current = ssid?.ipAssignmentMode ?? IP_ASSIGNMENT.BRIDGE;
  const isForGuests = ssid?.isGuestNetwork === true;
  const title = ssid?.name ?? '';
  // A layout effect runs before the browser paints, which keeps an outdated title from showing
  // first. The title is empty until the name is known.
  useLayoutEffect(() => navigation.setOptions({ title }), [navigation, title]);

  const choose = async (mode: IpAssignmentMode) => {
    // Guests must not get into the shop's own network. The row explains that.
    if (mode === current || (isForGuests && mode === IP_ASSIGNMENT.BRIDGE)) return;
    const change = () => ({ ipAssignmentMode: mode });
    // Both outcomes are turned into text, so a failed save doesn't reject here. The rows call
    // `choose` with `void` and would leave a rejection unhandled.
    const said = await mutateAsync({ networkId, ssidNumber, change }).then(
      () => t('SUCCESS_TOAST', { mode }),
      (failure: unknown) => errorMessageParser(failure),
    );
    // An empty or missing message from the parser shows no toast.
    if (said) showToast(said, 'top');
  };
  // Both rows get the same `current`, and the one whose mode equals it is ticked.
  const row = (mode: IpAssignmentMode, name: string, description: string) => (
    <List.RadioItem<IpAssignmentMode>
      title={name}
      description={description}
      radioValue={mode}
      checkedRadioValue={current}
      onRadioValueChange={(value) => void choose(value)}
      rightAccessory={<Icon name="Gear" size={22} />}
    />
  );
  return (
    <Screen addDefaultPadding>
      <Heading>{t('TITLE')}</Heading>
      <Text>{t('DESCRIPTION')}</Text>
      <Button
        kind="tertiary"
        text={t('DESCRIPTION_LINK')}
        onPress={readContextHelp('bridgeVsNATMode')?.showDoc}
      />
      <List loading={(!ssid || isPending) && { numberOfRows: 2 }}>
        {row(
          IP_ASSIGNMENT.BRIDGE,
          t('BRIDGE_MODE.TITLE'),
          isForGuests ? I18n.t('NAT_BRIDGE.BRIDGE.GUEST.SUBTITLE') : t('BRIDGE_MODE.DESCRIPTION'),
        )}
        {row(IP_ASSIGNMENT.NAT, t('NAT_MODE.TITLE'), t('NAT_MODE.DESCRIPTION'))}
      </List>
    </Screen>
  );
};

export default WirelessModeScreen;
