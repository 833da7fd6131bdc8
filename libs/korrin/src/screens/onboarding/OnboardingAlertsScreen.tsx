/*
 * Lets the user switch notifications on or off during set-up, and saves the choice before the
 * wizard goes on. The `rows` table drives both the toggles and the change that is sent. On the
 * footer button, `changeOf` turns the touched toggles into one function over the cloud's alerts,
 * which `save` hands to the mutation. The function component near the end feeds the class with the
 * settings, the recipient and the callbacks.
 */
import { type AlertSettingsItem, useAlertSettings } from '@korrin/api/resources/alerts';
import { ExitButton } from '@korrin/components/headerButtons';
import { KvoText } from '@korrin/components/KvoText';
import {
  type CancelableProps,
  type PendingProps,
  withCancelablePromise,
  withPendingComponent,
} from '@korrin/components/pending';
import { NoData } from '@korrin/components/placeholders';
import { RoundedButton } from '@korrin/components/RoundedButton';
import { RefreshControlScrollView } from '@korrin/components/refresh';
import { SectionListHeader } from '@korrin/components/SectionListHeader';
import { SwitchRow } from '@korrin/components/switchRows';
import KvoSpinner from '@korrin/design/KvoSpinner';
import { DOWN_ALERT_TIMEOUT, USAGE_ALERT_PERIOD } from '@korrin/domain/alertSettings';
import { DestinationTypes, type LumoAlertTypes } from '@korrin/domain/alertTypes';
import { SPACING } from '@korrin/domain/constants';
import { showFailure } from '@korrin/domain/dialogs';
import { OnboardingStage } from '@korrin/domain/onboarding';
import { makeTranslator } from '@korrin/i18n/scoped';
import {
  type AlertChange,
  type AlertKind,
  alertOf,
  changeFilters,
  changeRecipient,
  isToldOf,
  useChangeAlertSettings,
} from '@korrin/store/alertSettings';
import { useAppSelector } from '@korrin/store/hooks';
import { currentNetworkState, currentUserState, getUserId } from '@korrin/store/selectors/root';
import { StyleSheet, View } from 'react-native';
import { BaseOnboardingScreen, type OnboardingScreenProps } from './BaseOnboardingScreen';
import { getNextOnboardingStageConfig } from './stages';
import { withOnboardingData } from './withOnboardingData';

const t = makeTranslator({ scope: 'NOTIFICATIONS.ALERTS' });

const subtitles = {
  [DestinationTypes.email]: 'EMAIL_NOTIFICATION',
  [DestinationTypes.push]: 'PUSH_NOTIFICATION',
} as const;

/** Each alert with its toggles. Changing a toggle also saves the `filters`, which say when the alert is sent. */
const rows = [
  {
    kind: 'gatewayDown',
    label: 'OFFLINE',
    filters: { timeout: DOWN_ALERT_TIMEOUT },
    switches: { downEmail: DestinationTypes.email, downPush: DestinationTypes.push },
  },
  {
    kind: 'usageAlert',
    label: 'USAGE_EXCEEDED',
    filters: { period: USAGE_ALERT_PERIOD },
    switches: { usage: DestinationTypes.email },
  },
  {
    kind: 'weeklyPresence',
    label: 'GUEST_INSIGHTS',
    filters: undefined,
    switches: { guestInsightsEmail: DestinationTypes.email, guestInsightsPush: DestinationTypes.push },
  },
] as const satisfies {
  kind: AlertKind;
  label: string;
  filters: AlertSettingsItem['filters'];
  switches: Partial<Record<LumoAlertTypes, DestinationTypes>>;
}[];

const switchesOf = ({ switches }: (typeof rows)[number]) =>
  Object.entries(switches) as [LumoAlertTypes, DestinationTypes][];

/** The toggles that the user has changed. The others show the site's settings. */
type Switched = Partial<Record<LumoAlertTypes, boolean>>;
/**
 * The user's own entry for each kind of destination. While one is missing, its untouched toggles
 * show as off, and changes to them are left out of the save.
 */
type Recipient = Partial<Record<DestinationTypes, string | null>>;

/** Applies all changed toggles to the alerts that the cloud has at the time of saving. */
const changeOf =
  (switched: Switched, recipient: Recipient): AlertChange =>
  (held, defaults) =>
    rows.reduce(
      (alerts, row) =>
        switchesOf(row).reduce((before, [name, destination]) => {
          // `undefined` means untouched and is skipped, while `false` is a real change. With `{
          // downPush: false }`, only `gatewayDown` is changed, for push alone, and no step runs
          // for the other two alerts.
          const isOn = switched[name];
          const own = recipient[destination];
          if (isOn === undefined || !own) return before;
          const told = changeRecipient(row.kind, destination, own, isOn)(before, defaults);
          // The filters are applied to `told`, not to `before`, or the change of recipient would
          // be lost. This happens when a toggle is switched off, too.
          return row.filters ? changeFilters(row.kind, row.filters)(told, defaults) : told;
        }, alerts),
      held,
    );

interface OnboardingAlertsProps extends OnboardingScreenProps, PendingProps, CancelableProps {
  alerts?: readonly AlertSettingsItem[];
  isLoading: boolean;
  recipient: Recipient;
  load: () => Promise<unknown>;
  save: (change: AlertChange) => Promise<unknown>;
}

/** Lets the user choose which alerts to receive. */
export class OnboardingAlertsScreen extends BaseOnboardingScreen<OnboardingAlertsProps, Switched> {
  state: Switched = {};

  /**
   * `renderBody` returns its own scroll view, and a second one around it would compete for the
   * same gesture.
   */
  protected isScrollable = false;
  protected stage = OnboardingStage.alertsSettings;
  protected nextStageConfig = getNextOnboardingStageConfig(OnboardingStage.alertsSettings, {
    hasScannedWifi: this.hasScannedWifi(),
  });

  setNavOptions() {
    this.props.navigation.setOptions({ headerRight: () => <ExitButton onPress={this.closeWithWifi} /> });
  }

  saveAndGoOn = async () => {
    const { recipient, save, cancelablePromise, reqPending, setReqPending } = this.props;
    if (reqPending) return;
    setReqPending(true);
    // A rejection becomes a value, so the clean-up below runs in both cases. The reason is wrapped
    // in an object because it could itself be `undefined`, and `if (failure)` would then take the
    // failure for a success.
    const failure = await cancelablePromise(save(changeOf(this.state, recipient))).then(
      () => undefined,
      (reason: unknown) => ({ reason }),
    );
    // The state is then reset key by key, because `setState` merges and an empty object would
    // clear nothing. A toggle added to `rows` needs its key there as well.
    setReqPending(false);
    // Forget the changes, so that the toggles show the cloud's settings again.
    this.setState({
      downEmail: undefined,
      downPush: undefined,
      usage: undefined,
      guestInsightsEmail: undefined,
      guestInsightsPush: undefined,
    });
    // After a failure the screen stays, so that the user can try again. After a success it goes on
    // only while it has the focus, since the user may have left during the request.
    if (failure) showFailure(failure.reason);
    else if (this.props.navigation.isFocused()) this.onPrimaryPress();
  };

  renderRow = (row: (typeof rows)[number]) => {
    const { alerts, recipient } = this.props;
    const alert = alertOf(alerts, row.kind);
    return (
      <View key={row.kind} role="group" aria-label={t(row.label)}>
        <KvoText textStyle="subheading" screenStyles={styles.label}>
          {t(row.label)}
        </KvoText>
        {switchesOf(row).map(([name, destination]) => {
          const own = recipient[destination];
          // A touched toggle wins even when it's `false`, because `??` falls through only for
          // `null` and `undefined`. Next comes the cloud's setting, if there is a recipient to
          // look for.
          return (
            <SwitchRow
              key={name}
              value={this.state[name] ?? (own ? isToldOf(alert, destination, own) : false)}
              onValueChange={(isOn) => this.setState({ [name]: isOn })}
              testID={`ONBOARDING_ALERTS.${name}`}
            >
              {t(subtitles[destination])}
            </SwitchRow>
          );
        })}
      </View>
    );
  };

  renderBody() {
    const { alerts, isLoading, load } = this.props;
    // Only a load that has ended without data gets the view with the retry. The first load shows
    // the spinner, and during a refetch the alerts already held stay visible.
    if (!alerts && !isLoading) return <NoData onPress={() => void load()} />;
    return (
      <RefreshControlScrollView onRefresh={load}>
        <SectionListHeader withHorizontalMargin heading={t('HEADING')} />
        {alerts ? rows.map(this.renderRow) : <KvoSpinner />}
      </RefreshControlScrollView>
    );
  }

  getFooterData() {
    return {
      buttons: [
        <RoundedButton key="next" onPress={() => void this.saveAndGoOn()}>
          {this.nextStageConfig.nextButtonText}
        </RoundedButton>,
      ],
    };
  }
}

type ScreenProps = Omit<OnboardingAlertsProps, 'alerts' | 'isLoading' | 'recipient' | 'load' | 'save'>;

const OnboardingAlerts = (props: ScreenProps) => {
  const networkId = useAppSelector(currentNetworkState);
  const email = useAppSelector(currentUserState);
  const adminId = useAppSelector(getUserId);
  const { data, isFetching, refetch } = useAlertSettings({ networkId });
  const { mutateAsync } = useChangeAlertSettings();
  // The keys of `recipient` have to match the values of `DestinationTypes`, because the class
  // looks entries up by a row's destination.
  return (
    <OnboardingAlertsScreen
      {...props}
      alerts={data?.alerts}
      isLoading={isFetching}
      recipient={{ emails: email, mobileAdminIds: adminId }}
      load={refetch}
      save={(change) => mutateAsync({ networkId, change })}
    />
  );
};

const styles = StyleSheet.create({
  label: { padding: SPACING.default, paddingTop: SPACING.large, paddingBottom: 0 },
});

export default withCancelablePromise(withOnboardingData(withPendingComponent(OnboardingAlerts)));
