/*
 * Shows switches for the kinds of alert of the current site, and a slider for the usage limit. The
 * screen loads the settings, works out from the store which kinds the site supports, and hands
 * each `AlertRow` its kind, the alerts, and the user's email and id as the recipient. A row
 * changes its alert through the editor from `useAlert`, and the usage row shares that editor with
 * `UsageLimit`. One spinner stands for both loading and saving.
 */
import { useAlertSettings } from '@korrin/api/resources/alerts';
import { ContextHelp } from '@korrin/components/ContextHelp';
import { FullScreenContainerView } from '@korrin/components/containers';
import { Features } from '@korrin/components/contextHelpTopics';
import { DisclosureRow } from '@korrin/components/DisclosureRow';
import { KvoText } from '@korrin/components/KvoText';
import { LoadingSpinner } from '@korrin/components/LoadingSpinner';
import { useScreenNavigation } from '@korrin/components/navigation';
import { NoData } from '@korrin/components/placeholders';
import { RefreshControlScrollView } from '@korrin/components/refresh';
import { SectionListHeader } from '@korrin/components/SectionListHeader';
import { SwitchRow } from '@korrin/components/switchRows';
import type { Editor } from '@korrin/components/useEditor';
import { useReading } from '@korrin/components/useReading';
import { Slider } from '@korrin/design/Slider';
import { SPACING } from '@korrin/domain/constants';
import {
  getGBForSliderIndex,
  MAX_THRESHOLD_INDEX,
  THRESHOLD_INDEX_STEPS,
} from '@korrin/domain/healthHelpers';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { isWeb } from '@korrin/platform/build';
import { notifyNonOptional } from '@korrin/platform/crashReports';
import { useActions } from '@korrin/store/actions/index';
import { type AlertKind, useIsChangingAlerts } from '@korrin/store/alertSettings';
import { useAppSelector } from '@korrin/store/hooks';
import { devicesSelector, hasQWDevices } from '@korrin/store/selectors/devices';
import { isSkeldraEnabledSelector } from '@korrin/store/selectors/dnsSecurity';
import { isClientConnectivitySupported } from '@korrin/store/selectors/health';
import { isLocationAnalyticsEnabled } from '@korrin/store/selectors/preferences';
import { currentUserState, getUserId } from '@korrin/store/selectors/root';
import { useCurrentNetworkId } from '@korrin/store/session';
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { RequestNotificationCard } from '../onboarding/RequestNotificationCard';
import { type AlertDraft, type AlertOptions, useAlert } from './useAlert';

const t = makeTranslator({ scope: 'NOTIFICATIONS.ALERTS' });

/**
 * The order here is the order on the screen. `title` is both a translation key and part of the
 * test ids, so renaming one affects both. `as const satisfies` checks the kinds but keeps the
 * literal titles, which `AlertRowProps` takes its type from.
 */
const rows = [
  { kind: 'gatewayDown', title: 'OFFLINE' },
  { kind: 'clientConnectivity', title: 'TRACKED' },
  { kind: 'usageAlert', title: 'USAGE_EXCEEDED' },
  { kind: 'weeklyPresence', title: 'GUEST_INSIGHTS' },
  { kind: 'weeklySkeldra', title: 'WEEKLY_SKELDRA' },
] as const satisfies { kind: AlertKind; title: string }[];

/**
 * Moving the slider only edits the draft; releasing it requests a save, which the effect below
 * carries out once no other save is running.
 */
const UsageLimit = ({ name, editor }: { name: string; editor: Editor<AlertDraft> }) => {
  const { draft, edit, apply, isSaving, form } = editor;
  const [isReleased, setIsReleased] = useState(false);
  // An effect event sees the latest render without being a dependency of the effect. The flag is
  // cleared before `apply`, so that a release during the save can set it again. The index is read
  // from the form at this moment, so several releases during one save end in a single further save
  // with the last value.
  const save = useEffectEvent(() => {
    setIsReleased(false);
    void apply({ limitIndex: form.getValues('limitIndex') });
  });
  // The arrow keys can move the slider again while its last step is being saved. The new step is then saved afterwards.
  useEffect(() => {
    // For example, a release at step 3 is saved at once. If the slider is released at step 4
    // meanwhile, the flag is set but `isSaving` holds it back; when the first save ends, the
    // effect runs again and saves 4.
    if (isReleased && !isSaving) save();
  }, [isReleased, isSaving]);

  // The limit can't be moved while the draft is missing or the email alert is off, as it would
  // then have no effect to show.
  const isDisabled = !draft?.emails;
  return (
    <View style={styles.limit}>
      <View style={isDisabled && styles.disabled}>
        <Slider
          aria-label={name}
          minimumValue={0}
          maximumValue={MAX_THRESHOLD_INDEX}
          step={THRESHOLD_INDEX_STEPS}
          value={draft?.limitIndex}
          valueFormatter={(index) => `${getGBForSliderIndex(index)} GB`}
          disabled={isDisabled}
          onValueChange={(limitIndex) => edit({ limitIndex })}
          onRelease={() => setIsReleased(true)}
          testID="ALERTS.USAGE_EXCEEDED.SLIDER"
        />
      </View>
      <KvoText textStyle={isDisabled ? 'secondary' : undefined}>
        {t('LIMIT', { limit: getGBForSliderIndex(draft?.limitIndex) })}
      </KvoText>
    </View>
  );
};

interface AlertRowProps extends AlertOptions {
  title: (typeof rows)[number]['title'];
  /** Whether the site has the hardware or the feature that the alert is about. */
  isSupported: boolean;
}

/**
 * Each switch applies just its own field, so email and push are saved independently. An
 * unsupported alert shows its switches as off and disabled, whatever is stored. A switch is also
 * disabled while its own recipient, the email or the user id, is missing.
 */
const AlertRow = ({ title, isSupported, ...options }: AlertRowProps) => {
  const { kind, recipient } = options;
  const { navigate } = useScreenNavigation();
  const editor = useAlert(options);
  const { draft, apply } = editor;
  // The usage alert has no push switch. Its only switch therefore has a test id without the
  // `_EMAIL` ending.
  const hasPush = kind !== 'usageAlert';
  return (
    <View role="group" aria-label={t(title)}>
      <View style={styles.title}>
        <KvoText textStyle="subheading" screenStyles={styles.titleText}>
          {t(title)}
        </KvoText>
        {kind === 'clientConnectivity' && (
          <ContextHelp withHorizontalPadding context={Features.clientTracking} />
        )}
      </View>
      <SwitchRow
        value={isSupported && draft?.emails}
        disabled={!isSupported || !recipient.emails}
        onValueChange={(emails) => void apply({ emails })}
        testID={`ALERTS.${title}${hasPush ? '_EMAIL' : ''}`}
      >
        {t('EMAIL_NOTIFICATION')}
      </SwitchRow>
      {hasPush && (
        <SwitchRow
          value={isSupported && draft?.mobileAdminIds}
          disabled={!isSupported || !recipient.mobileAdminIds}
          onValueChange={(mobileAdminIds) => void apply({ mobileAdminIds })}
          testID={`ALERTS.${title}_PUSH`}
        >
          {t('PUSH_NOTIFICATION')}
        </SwitchRow>
      )}
      {kind === 'clientConnectivity' && (
        <DisclosureRow
          onPress={() => navigate('TrackedClients')}
          testID="ALERTS.TRACK_CLIENT.CLIENTS_LIST_ROW"
        >
          {I18n.t('TRACK_CLIENT.EDIT.SUBJECT')}
        </DisclosureRow>
      )}
      {kind === 'usageAlert' && <UsageLimit name={t(title)} editor={editor} />}
    </View>
  );
};

/** Lets the user choose which alerts of the current site to receive. */
const AlertsSettingsScreen = ({ notificationsEnabled = true }: { notificationsEnabled?: boolean }) => {
  const { getWirelessSettings } = useActions();
  const networkId = useCurrentNetworkId();
  const email = useAppSelector(currentUserState);
  const userId = useAppSelector(getUserId);
  // Reports values that the screen expects but can do without: it still renders, with the switches
  // that need them disabled.
  useEffect(() => {
    notifyNonOptional("param 'currentNetowrkState' undefined for AlertsScreen", networkId);
    notifyNonOptional("param 'currentUserEmail' undefined for AlertsScreen", email);
    notifyNonOptional("param 'currentUserId' undefined for AlertsScreen", userId);
  }, [networkId, email, userId]);
  const hasDevices = Object.keys(useAppSelector(devicesSelector)).length > 0;
  const hasAccessPoints = useAppSelector(hasQWDevices);
  const locatesGuests = useAppSelector(isLocationAnalyticsEnabled);
  // As a `Record` over `AlertKind`, this fails to compile if a new kind gets no entry. An
  // unsupported `clientConnectivity` row is left out altogether, while the other kinds stay
  // visible but disabled.
  const isSupported: Record<AlertKind, boolean> = {
    gatewayDown: hasDevices,
    clientConnectivity: useAppSelector(isClientConnectivitySupported),
    usageAlert: true,
    weeklyPresence: Boolean(locatesGuests && hasAccessPoints),
    weeklySkeldra: useAppSelector(isSkeldraEnabledSelector),
  };
  // The parameter is only the starting value. The request card updates the state with its result,
  // and disappears once that is true.
  const [pushNotificationsEnabled, setPushNotificationsEnabled] = useState(notificationsEnabled);
  const { data: settings, isFetching, refetch } = useAlertSettings({ networkId });
  // Also covers changes started in the rows, so the spinner shows for the whole screen while one
  // of them is saved.
  const isChanging = useIsChangingAlerts();
  // If this request fails, only the row about guests may stay disabled.
  useReading(async () => networkId && getWirelessSettings(networkId), networkId);

  // Only a finished request without data leads here, so the first load shows the spinner instead.
  // Settings that were loaded before stay on screen even if a later refresh fails.
  if (!settings && !isFetching) return <NoData onPress={() => void refetch()} />;
  return (
    <FullScreenContainerView>
      <RefreshControlScrollView onRefresh={refetch}>
        {/* The cloud sends push notifications to phones only. */}
        {!pushNotificationsEnabled && !isWeb() && (
          <RequestNotificationCard onResult={setPushNotificationsEnabled} />
        )}
        <SectionListHeader withHorizontalMargin heading={t('HEADING')} />
        {settings &&
          rows
            .filter(({ kind }) => kind !== 'clientConnectivity' || isSupported[kind])
            .map(({ kind, title }) => (
              <AlertRow
                key={kind}
                kind={kind}
                title={title}
                isSupported={isSupported[kind]}
                networkId={networkId}
                alerts={settings.alerts}
                recipient={{ emails: email, mobileAdminIds: userId }}
              />
            ))}
      </RefreshControlScrollView>
      <LoadingSpinner visible={isFetching || isChanging} />
    </FullScreenContainerView>
  );
};

const styles = StyleSheet.create({
  title: {
    flexDirection: 'row',
    alignItems: 'center',
    padding: SPACING.default,
    paddingTop: SPACING.large,
    paddingBottom: 0,
  },
  titleText: { flexShrink: 1 },
  limit: { padding: SPACING.large, paddingTop: 0, gap: SPACING.small },
  disabled: { opacity: 0.5 },
});

export default AlertsSettingsScreen;
