/*
 * Lets the user follow a client, so that its connecting and disconnecting raise alerts.
 * `useTracking` joins the alert settings in the store with the task that changes them, and
 * `TrackSection` draws the switch for its result. The caller runs the hook and passes the result
 * down, so it can use `isPending` itself.
 */
import { KvoText } from '@korrin/components/KvoText';
import { SwitchRow } from '@korrin/components/switchRows';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { useTask } from '@korrin/components/useTask';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useActions } from '@korrin/store/actions/index';
import { followClient, unfollowClients, useChangeAlertSettings } from '@korrin/store/alertSettings';
import { useAppSelector } from '@korrin/store/hooks';
import { getTrackedClientsList, isClientConnectivityEnabled } from '@korrin/store/selectors/health';
import { useCurrentNetworkId } from '@korrin/store/session';
import { StyleSheet, View } from 'react-native';

const t = makeTranslator({ scope: 'TRACK_CLIENT' });

/** Reads and changes whether an alert is sent when a client connects or disconnects. */
export const useTracking = (client: { mac?: string; description?: string | null } | undefined) => {
  const { deleteConnectivityEvents } = useActions();
  const networkId = useCurrentNetworkId();
  const isOn = useAppSelector(isClientConnectivityEnabled);
  const tracked = useAppSelector(getTrackedClientsList);
  const { mutateAsync: changeAlerts } = useChangeAlertSettings();
  const task = useTask(async (isWanted: boolean) => {
    // A client that isn't loaded yet, or has no MAC address, can't be followed: the task ends
    // without a request.
    if (!client?.mac) return;
    const { mac, description } = client;
    // `||` and not `??`, so that an empty description also falls back to the MAC address as the
    // name.
    const change = isWanted ? followClient({ mac, name: description || mac }) : unfollowClients([mac]);
    try {
      await changeAlerts({ networkId, change });
    } finally {
      // Runs after the request has settled, and only when tracking is turned off. The events are
      // addressed by the MAC address in upper case, whereas the alert settings get it as the
      // client has it.
      if (!isWanted) deleteConnectivityEvents(mac.toUpperCase());
    }
  });
  // A client counts as tracked only if it is in the list and connectivity alerts are on. The value
  // comes from the store and not from the last press, so it follows the saved settings.
  return {
    isTracked: isOn && tracked.some(({ mac }) => mac === client?.mac),
    // `void` drops the promise, since a switch's callback has no use for it. Progress shows in
    // `isPending`.
    setTracked: (isWanted: boolean) => void task.run(isWanted),
    isPending: task.isPending,
  };
};

interface TrackSectionProps {
  tracking: ReturnType<typeof useTracking>;
  disabled: boolean;
}

export const TrackSection = ({ tracking, disabled }: TrackSectionProps) => {
  const { text } = useThemeColors();
  return (
    <View style={styles.section}>
      <View style={styles.heading}>
        <KvoText textStyle="subheading" accessibilityRole="header">
          {t('HEADING')}
        </KvoText>
        <TavrinIcon name="tracked" size="s" color={text.heading.color} />
      </View>
      <SwitchRow
        value={tracking.isTracked}
        onValueChange={tracking.setTracked}
        disabled={disabled}
        testID="TRACK_CLIENT"
      >
        {t('SUBHEADING')}
      </SwitchRow>
    </View>
  );
};

const styles = StyleSheet.create({
  section: { marginBottom: SPACING.default },
  heading: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: SPACING.small,
    marginHorizontal: SPACING.default,
  },
});
