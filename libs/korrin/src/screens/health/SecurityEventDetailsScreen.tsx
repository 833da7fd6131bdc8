/*
 * Explains one blocked request: the reason, the client behind it with its connection, some advice,
 * and a way to unblock the website. The event, client and device arrive as parameters, while the
 * live association, the time zone and the protection settings are read here. Unblocking goes
 * through another screen: the button opens a form and gives it a callback, the form calls this
 * with the typed address, and a task then writes the changed settings. The button's own label
 * follows from the settings that `useSkeldraProtection` returns.
 */
import { useSkeldraProtection } from '@korrin/api/resources/dnsSecurity';
import { InlineAlert } from '@korrin/components/alerts';
import { kvoSetString } from '@korrin/components/clipboard';
import { FullScreenContainerView } from '@korrin/components/containers';
import { DisclosureRow } from '@korrin/components/DisclosureRow';
import { useScreenNavigation } from '@korrin/components/navigation';
import { RoundedButton } from '@korrin/components/RoundedButton';
import { SummaryList } from '@korrin/components/SummaryList';
import { useTask } from '@korrin/components/useTask';
import { CLIENT, SPACING } from '@korrin/domain/constants';
import { failureText } from '@korrin/domain/failures';
import { type DateOptions, type DateValue, formatDate } from '@korrin/domain/formatters';
import { isNumber } from '@korrin/domain/guards';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { notifyNonOptional } from '@korrin/platform/crashReports';
import { useAppSelector } from '@korrin/store/hooks';
import { useAssociation } from '@korrin/store/liveTools/feeds';
import type { Device } from '@korrin/store/records';
import type { SecurityEvent } from '@korrin/store/reducers/dnsSecurity';
import { clientName, type MergedClient } from '@korrin/store/selectors/clientDescriptors';
import { eventDescriptionForSecurityEvent, getEventCountForIp } from '@korrin/store/selectors/dnsSecurity';
import { getNetworkTimezone } from '@korrin/store/selectors/organizations';
import { timespanNameSelector } from '@korrin/store/selectors/preferences';
import { unfilteredSsidsByIdSelector } from '@korrin/store/selectors/ssids';
import { useCurrentNetworkId } from '@korrin/store/session';
import { useEffect, useState } from 'react';
import { LayoutAnimation, StyleSheet, View } from 'react-native';
import type { InfoRow } from '../hardware/nodeInfo';
import { ProductInfoRow } from '../hardware/ProductInfoRow';
import { useApplyProtection } from '../hardware/useApplyProtection';
import { LiveWhileShown } from '../ports/LiveWhileShown';
import { isExcluded } from './excludedDomains';

const t = makeTranslator({ scope: 'SECURITY_EVENT_DETAILS' });

/**
 * Shared by both lists, and defined outside the components so that it stays the same function from
 * render to render.
 */
const renderProductInfoRow = (row: InfoRow) => <ProductInfoRow row={row} onCopy={kvoSetString} />;

/**
 * Returns a formatter bound to the time zone of the network, not to that of the phone. The options
 * are spread after `tz`, so a caller can add to the defaults or override them.
 */
const useFormattedTime = () => {
  const tz = useAppSelector(getNetworkTimezone);
  return (time: DateValue, options?: DateOptions) =>
    formatDate(time, I18n.t('DATE_FORMATS.ABBR_MONTH_DAY_YEAR_LT'), { tz, ...options });
};

/** Shows the client that has requested the website, and its current connection or when it was last seen. */
const ClientSection = ({ client }: { client: MergedClient }) => {
  const { navigate } = useScreenNavigation();
  const format = useFormattedTime();
  const timespanName = useAppSelector(timespanNameSelector);
  const securityEventCount = useAppSelector((state) => getEventCountForIp(state, client.hashedIp4 ?? ''));
  const ssids = useAppSelector(unfilteredSsidsByIdSelector);
  // Asks for the association by network and MAC address. It may be undefined, so the code below
  // reads it with `?.`.
  const live = useAssociation(client.networkId, client.mac);

  const { connectedBy, lastSeen } = client;
  // An SSID is looked up only while the client is associated. `connectedBy` is tested for being a
  // number, because a plain truth test would lose the SSID with the key 0.
  const ssid = live?.associated && isNumber(connectedBy) ? ssids[connectedBy] : undefined;
  const connection: InfoRow[] = [];
  // The connection needs both the SSID and the time of association. If either is missing, the
  // section falls back to `lastSeen`, and without that it adds no line. A client associated
  // through `ssids[0]` gets two lines, one that isn't associated but has a `lastSeen` gets one.
  if (ssid && isNumber(live?.associatedAt)) {
    connection.push({ label: t('CONNECTED_TO'), value: ssid.name });
    connection.push({ label: t('CONNECTED_SINCE'), value: format(live.associatedAt) });
  } else if (lastSeen) connection.push({ label: t('LAST_SEEN'), value: format(lastSeen) });

  return (
    <>
      <SummaryList<InfoRow>
        heading={t('WHAT_DEVICES')}
        disableBottomBorder
        customRenderRow={renderProductInfoRow}
        contentRows={[
          { label: t('NAME'), value: clientName(client) },
          {
            label: t('BLOCKED_REQUESTS'),
            value: t('PAST_TIMESPAN', { securityEventCount, timespanName }),
          },
          ...connection,
        ]}
      />
      <DisclosureRow
        isFullButton
        bottomSeparator
        onPress={() => navigate('ClientDetails', { id: client.id })}
      >
        {t('SEE_ALL')}
      </DisclosureRow>
    </>
  );
};

/** Gives advice on an event, which depends on whether hardware or a client has caused it. */
const Advice = ({ isOfDevice }: { isOfDevice: boolean }) => {
  // Closing the advice is remembered only as long as this component stays mounted.
  const [isAlertVisible, setIsAlertVisible] = useState(true);
  // Serves as the prefix of both texts, so each scope needs a `TITLE` and a `MESSAGE` in the
  // translations. For hardware, the title is `TROUBLESHOOTING_DEVICE.TITLE`.
  const scope = isOfDevice ? 'TROUBLESHOOTING_DEVICE' : 'TROUBLESHOOTING';
  return (
    <InlineAlert
      visible={isAlertVisible}
      alertTitle={t(`${scope}.TITLE`)}
      alertMessage={t(`${scope}.MESSAGE`, { client_word: I18n.t(CLIENT) })}
      screenStyles={styles.card}
      onExit={() => {
        // Has to come before the state change, because it animates the next layout.
        LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
        setIsAlertVisible(false);
      }}
    />
  );
};

/** Opens the form that adds the website to those that are never blocked. */
const UnblockButton = ({ domain }: { domain: string }) => {
  const { navigate } = useScreenNavigation();
  const networkId = useCurrentNetworkId();
  const { data: protection } = useSkeldraProtection({ networkId });
  const applyProtection = useApplyProtection();
  // The settings are undefined until they have loaded, and `isExcluded` gets them in that state
  // too.
  const isUnblocked = isExcluded(domain, protection?.excludedDomains);

  const exclusion = useTask(async (url: string) => {
    if (!url) return;
    // Throwing makes the task fail. A plain return would look like a successful change.
    if (!networkId) throw new Error();
    // Becomes true once the callback has received the current settings. A failure before that is
    // thrown on in any case, a later one only if `failureText` finds a text for it.
    let isRead = false;
    try {
      await applyProtection(networkId, (current) => {
        isRead = true;
        // Builds on the settings passed to the callback, not on those last rendered. An equal
        // entry is removed before the address is appended, so it is listed once: adding `a` to `a,
        // b` gives `b, a`. The comparison is exact, so a different spelling counts as another
        // entry.
        return {
          ...current,
          excludedDomains: [...current.excludedDomains.filter((other) => other !== url), url],
        };
      });
    } catch (failure) {
      // If the cloud refuses without a reason, there is no error to show. The button still offers to unblock the website.
      if (!isRead || failureText(failure, '')) throw failure;
    }
  });
  // The form passes two arguments, of which only the text matters here. Spaces around it are
  // removed, and if nothing remains, the task ends without a request. The form gets no promise
  // back, so progress shows on the button instead.
  const excludeURL = (_: number | undefined, typed: string) => void exclusion.run(typed.trim());
  // The form starts with `domain`, but the user can change it. The button goes on checking
  // `domain` itself, so excluding another address doesn't disable it.
  return (
    <RoundedButton
      testID="SECURITY_EVENT_DETAIL.UNBLOCK_BUTTON"
      loading={exclusion.isPending}
      disabled={isUnblocked}
      onPress={() => navigate('SkeldraExcludeURL', { passedURL: domain, addEditURL: excludeURL })}
      containerStyles={styles.card}
    >
      {t(isUnblocked ? 'UNBLOCKED' : 'UNBLOCK')}
    </RoundedButton>
  );
};

/**
 * Client and device are both optional. With neither, the screen shows just the reason and the
 * button.
 */
export interface SecurityEventDetailsParams {
  securityEvent: SecurityEvent;
  client?: MergedClient;
  device?: Device;
}

/** Shows why a website was blocked, and for which client. */
const SecurityEventDetailsScreen = ({ securityEvent, client, device }: SecurityEventDetailsParams) => {
  const format = useFormattedTime();
  const timezone = useAppSelector(getNetworkTimezone);
  // Reports from an effect, so that rendering has no side effect and a report is made only on
  // mounting or when the time zone changes.
  useEffect(() => {
    notifyNonOptional("param 'timezone' undefined for SecurityEventDetailsScreen", timezone);
  }, [timezone]);
  const { domain, timestamp } = securityEvent;
  // The key remounts the client section for another client, so nothing of the previous one is
  // carried over. If both a device and a client are given, the advice is the one for hardware.
  return (
    <LiveWhileShown>
      <FullScreenContainerView withScroll>
        <SummaryList<InfoRow>
          heading={t('WHY_BLOCKED')}
          disableBottomBorder
          subheading={eventDescriptionForSecurityEvent(securityEvent)}
          customRenderRow={renderProductInfoRow}
          contentRows={[
            { label: t('WEBSITE_URL'), value: domain },
            { label: t('EVENT_TIME'), value: format(timestamp, { milliseconds: true }) },
          ]}
        />
        {client && <ClientSection key={client.mac} client={client} />}
        {(device || client) && <Advice isOfDevice={Boolean(device)} />}
        <View style={styles.footer}>
          <UnblockButton domain={domain} />
        </View>
      </FullScreenContainerView>
    </LiveWhileShown>
  );
};

const styles = StyleSheet.create({
  card: { marginTop: SPACING.default },
  footer: { marginHorizontal: SPACING.default, marginBottom: SPACING.extraLarge },
});

export default SecurityEventDetailsScreen;
