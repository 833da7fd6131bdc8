/*
 * Reads the wireless settings of the current site and shows three of them as toggles. Each toggle
 * is built by `row` from a text key, the state to show and the task that saves it. A change sends
 * the opposite of the shown state, and the toggle follows the data that was read. If the first
 * read fails, useOfferRetry offers another.
 */
import {
  useGetWirelessSettings,
  useSetIPv6Bridging,
  useSetMeshing,
  useSetStealthMode,
} from '@korrin/api/resources/ssidPolicies';
import { useNetworkBackButton } from '@korrin/components/newer/useBackButton';
import { useOfferRetry } from '@korrin/components/useOfferRetry';
import { useTask } from '@korrin/components/useTask';
import { List } from '@korrin/design/List';
import { Screen } from '@korrin/design/Screen';
import { Heading, Text } from '@korrin/design/Text';
import { Toggle } from '@korrin/design/Toggle';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useCurrentNetworkId } from '@korrin/store/session';

const t = makeTranslator({ scope: 'WIRELESS_SETTINGS' });

/** The settings that apply to all access points of a site. */
export const WirelessSettingsScreen = () => {
  const networkId = useCurrentNetworkId() ?? '';
  const reading = useGetWirelessSettings({ networkId });
  const settings = reading.data;
  useOfferRetry(reading);
  // Three separate tasks, so that a running save disables its own toggle and leaves the other two
  // usable.
  const stealthMode = useTask(useSetStealthMode().mutateAsync);
  const meshing = useTask(useSetMeshing().mutateAsync);
  const ipv6Bridging = useTask(useSetIPv6Bridging().mutateAsync);
  useNetworkBackButton();

  // `name` completes the keys of the title and subtitle. The three tasks share one shape, so the
  // type of `meshing` serves for all.
  const row = (
    name: 'STEALTH_MODE' | 'MESHING' | 'IPV6_BRIDGE_MODE',
    isOn: boolean | undefined,
    { run, isPending }: typeof meshing,
  ) => (
    <List.Item
      title={t(`TOGGLE_${name}.TOGGLE_TITLE`)}
      description={t(`TOGGLE_${name}.TOGGLE_SUBTITLE`)}
      rightAccessory={
        <Toggle
          checked={isOn}
          disabled={isPending}
          onValueChange={() => void run({ networkId, isEnabled: !isOn })}
        />
      }
    />
  );
  // Stealth mode is the reverse of `ledLightsOn`: with the lights on, the toggle is off, and a tap
  // sends `isEnabled: true`. Missing settings would make it look on, but the list shows
  // placeholder rows until they arrive.
  return (
    <Screen addDefaultPadding>
      <Heading>{t('TITLE')}</Heading>
      <Text>{t('DESCRIPTION')}</Text>
      <List loading={!settings && { numberOfRows: 3 }}>
        {row('STEALTH_MODE', !settings?.ledLightsOn, stealthMode)}
        {row('MESHING', settings?.meshingEnabled, meshing)}
        {row('IPV6_BRIDGE_MODE', settings?.ipv6BridgeEnabled, ipv6Bridging)}
      </List>
    </Screen>
  );
};

export default WirelessSettingsScreen;
