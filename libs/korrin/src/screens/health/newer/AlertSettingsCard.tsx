/*
 * Shows one kind of alert as a card with a toggle for e-mail and one for push notifications, and
 * with a further row for followed clients or for the usage limit. The values come from the draft
 * of `useAlert`, and changes go back through its `apply`; `isSaving` locks the controls meanwhile.
 * The usage limit is kept as a slider index but shown and chosen in gigabytes, so it is converted
 * when it is read and again when it is saved. The sheet for the limit keeps the user's choice to
 * itself until it is saved.
 */
import { useNewerNavigation } from '@korrin/components/navigation';
import { BottomSheet, type BottomSheetMethods } from '@korrin/design/BottomSheet';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { Card } from '@korrin/design/Card';
import { List } from '@korrin/design/List';
import { Loader } from '@korrin/design/Loader';
import { PressArea } from '@korrin/design/PressArea';
import { Slider } from '@korrin/design/Slider';
import { Text } from '@korrin/design/Text';
import { Toggle } from '@korrin/design/Toggle';
import {
  findSliderIndexForGB,
  getGBForSliderIndex,
  MAX_THRESHOLD_INDEX,
  THRESHOLD_INDEX_STEPS,
} from '@korrin/domain/healthHelpers';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { type AlertKind, followedClients } from '@korrin/store/alertSettings';
import { type Ref, useRef, useState } from 'react';
import { View } from 'react-native';
import { type AlertOptions, useAlert } from '../useAlert';

/**
 * Keys are looked up within `ALERT_SETTINGS`. Texts from outside this scope, such as `SAVE`, need
 * `I18n.t`.
 */
const t = makeTranslator({ scope: 'ALERT_SETTINGS' });

/**
 * Each value is used twice: as the key of the title and, with `_TEXT` added, as the key of the
 * description. `usageAlert` thus needs both `NETWORK_USAGE` and `NETWORK_USAGE_TEXT`. Because of
 * `satisfies`, a new `AlertKind` doesn't compile until it has an entry here.
 */
const titles = {
  gatewayDown: 'DEVICE_OFFLINE',
  clientConnectivity: 'TRACK_CLIENT',
  usageAlert: 'NETWORK_USAGE',
  weeklyPresence: 'WEEKLY_PRESENCE',
  weeklySkeldra: 'SECURITY_INSIGHTS',
} as const satisfies Record<AlertKind, string>;

interface UsageSheetProps {
  /**
   * Passed on to the modal, so that the card can open and dismiss it.
   */
  ref: Ref<BottomSheetMethods>;
  /** In gigabytes. */
  usage: number;
  isSaving: boolean;
  /**
   * Receives gigabytes. The conversion to a slider index is up to the caller.
   */
  onSave: (usage: number) => void;
  onClose: () => void;
}

const UsageSheet = ({ ref, usage, isSaving, onSave, onClose }: UsageSheetProps) => {
  // The user's choice. It stays when the settings are read again, and when the cloud refuses to save it.
  const [chosen, setChosen] = useState<number>();
  // Until the user moves the slider, the value follows the saved limit. `??` matters here, because
  // 0 is a valid choice: with a limit of 5 and a choice of 0, `||` would jump back to 5.
  const value = chosen ?? usage;
  // Runs on the reset button and whenever the sheet is dismissed, so the next opening starts from
  // the saved limit and not from an abandoned choice.
  const reset = () => setChosen(undefined);
  return (
    <BottomSheet.Modal ref={ref} snapPoints={['CONTENT_HEIGHT']} index={0} onDismiss={reset}>
      <BottomSheet.Header title={t('USAGE_LIMIT')} onCancelPress={onClose} onResetPress={reset} />
      <BottomSheet.Content>
        <Box gap="sm">
          <Card>
            <Card.Header title={t('USAGE_IN_20')} rightAccessory={<Text>{`${value} GB`}</Text>} />
            {/* Leaves room for the labels of the first and the last step, which extend beyond the slider. */}
            <Card.Content paddingHorizontal="sm">
              <Slider
                aria-label={t('USAGE_LIMIT')}
                minimumValue={0}
                maximumValue={getGBForSliderIndex(MAX_THRESHOLD_INDEX) ?? 0}
                step={getGBForSliderIndex(THRESHOLD_INDEX_STEPS)}
                value={value}
                disabled={isSaving}
                onValueChange={setChosen}
              />
            </Card.Content>
          </Card>
          <Button text={I18n.t('SAVE')} loading={isSaving} onPress={() => onSave(value)} />
        </Box>
      </BottomSheet.Content>
    </BottomSheet.Modal>
  );
};

/**
 * What this interface inherits goes to `useAlert` unchanged, through `...options`. The three props
 * below only affect the display.
 */
interface AlertSettingsCardProps extends AlertOptions {
  /** Whether the site has the hardware or the feature that the alert is about. */
  isSupported: boolean;
  pushNotificationsEnabled: boolean;
  /** Shows the banner that explains how to turn on push notifications. */
  showBanner: () => void;
}

/** The settings of an alert: whether the user gets it, and what triggers it. */
export const AlertSettingsCard = ({
  isSupported,
  pushNotificationsEnabled,
  showBanner,
  ...options
}: AlertSettingsCardProps) => {
  // `recipient` says who would get the alert. A toggle stays disabled while its part is missing,
  // for example the push toggle while the admin's id is unknown.
  const { kind, networkId, alerts, recipient } = options;
  const { navigate } = useNewerNavigation();
  const usageSheet = useRef<BottomSheetMethods>(null);
  const { draft, apply, isSaving } = useAlert(options);
  const clientCount = followedClients(alerts).length;
  // An alert without a limit, or a draft that isn't there yet, counts as 0 GB. Only `usageAlert`
  // shows this value.
  const usage = getGBForSliderIndex(draft?.limitIndex) ?? 0;
  // Has to name the same kinds as the conditional rows below. They mark themselves as `last`, so
  // the push row must not do so as well.
  const hasDetails = kind === 'clientConnectivity' || kind === 'usageAlert';
  const closeSheet = () => usageSheet.current?.dismiss();

  return (
    // The rows go over the whole width of the card: a phone has no room for a card in a card.
    <Card padding="none" gap="none">
      <Box padding="sm" paddingBottom="none" gap="2xs">
        <Card.Header title={t(titles[kind])} rightAccessory={isSaving && <Loader.Spinner />} />
        <Text color="light">{t(`${titles[kind]}_TEXT`)}</Text>
      </Box>
      <List.Item
        title={t('EMAIL_NOTIF')}
        rightAccessory={
          <Toggle
            checked={draft?.emails}
            disabled={!isSupported || isSaving || !recipient.emails}
            onValueChange={(emails) => void apply({ emails })}
          />
        }
      />
      <List.Item
        title={t('PUSH_NOTIF')}
        last={!hasDetails}
        rightAccessory={
          <PressArea
            onPress={pushNotificationsEnabled ? undefined : showBanner}
            aria-label={pushNotificationsEnabled ? undefined : t('BANNER.ENABLE')}
          >
            {/* The disabled toggle would block the press, which has to reach the `PressArea`. */}
            <View style={{ pointerEvents: pushNotificationsEnabled ? 'auto' : 'none' }}>
              <Toggle
                checked={draft?.mobileAdminIds}
                disabled={!isSupported || !pushNotificationsEnabled || isSaving || !recipient.mobileAdminIds}
                onValueChange={(mobileAdminIds) => void apply({ mobileAdminIds })}
              />
            </View>
          </PressArea>
        }
      />
      {kind === 'clientConnectivity' && (
        <List.Item
          title={t('TRACK_DEVICES')}
          last
          rightAccessory={
            <Button
              kind="tertiary"
              text={clientCount === 1 ? t('CLIENT') : t('CLIENTS', { numTrackedClients: clientCount })}
              onPress={() => networkId && navigate('TrackedClients', { networkId })}
            />
          }
        />
      )}
      {kind === 'usageAlert' && (
        <List.Item
          title={t('USAGE_LIMIT')}
          last
          rightAccessory={
            <Button
              kind="tertiary"
              text={t('GB_IN_20', { usage })}
              onPress={() => usageSheet.current?.present()}
            />
          }
        />
      )}
      {kind === 'usageAlert' && (
        <UsageSheet
          ref={usageSheet}
          usage={usage}
          isSaving={isSaving}
          onClose={closeSheet}
          onSave={async (value) => {
            // If saving fails, the sheet stays open with the user's choice, ready for another
            // attempt. If it succeeds, dismissing the sheet also clears the choice, and the sheet
            // shows the saved limit again.
            if (await apply({ limitIndex: findSliderIndexForGB(value) })) closeSheet();
          }}
        />
      )}
    </Card>
  );
};
