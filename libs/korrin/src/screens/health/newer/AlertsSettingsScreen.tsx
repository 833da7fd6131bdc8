/*
 * Reads the alert settings of one site and shows a card for each kind of alert that the site has.
 * Until the settings are there, `Waiting` takes the place of the whole screen. The site's name and
 * hardware and the admin's id come from requests of their own, and toggles that depend on them
 * stay locked until they arrive. The phone's permission for notifications is checked at the start
 * and at each return to the app. A change of it unlocks or locks the push toggles and also sets
 * the banner's flag in the store.
 */
import { useCurrentAdminUser } from '@korrin/api/resources/admins';
import { useAlertSettings } from '@korrin/api/resources/alerts';
import { useSkeldraProtection } from '@korrin/api/resources/dnsSecurity';
import { useOrgNetwork } from '@korrin/api/resources/organizations';
import { useGetWirelessSettings } from '@korrin/api/resources/ssidPolicies';
import { useAppForeground } from '@korrin/components/appState';
import { useScreenParams } from '@korrin/components/navigation';
import { Waiting } from '@korrin/components/newer/Waiting';
import { Button } from '@korrin/design/Button';
import { Card } from '@korrin/design/Card';
import { Icon } from '@korrin/design/Icon';
import { Screen } from '@korrin/design/Screen';
import { Heading, Text } from '@korrin/design/Text';
import { appSettingsUrl } from '@korrin/domain/links';
import { checkHasAlertNotificationPermissions } from '@korrin/domain/notificationPermission';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { isWeb } from '@korrin/platform/build';
import { ActionTypes } from '@korrin/store/actionTypes';
import { type AlertKind, alertKinds, alertOf } from '@korrin/store/alertSettings';
import { useAppDispatch, useAppSelector } from '@korrin/store/hooks';
import { getShowAlertBanner, useCurrentOrganizationId, useCurrentUserEmail } from '@korrin/store/session';
import { useEffect, useEffectEvent, useState } from 'react';
import { AlertSettingsCard } from './AlertSettingsCard';

const t = makeTranslator({ scope: 'ALERT_SETTINGS' });

/**
 * In a browser there is no permission to turn on, so the banner only explains and has no button.
 */
const PushBanner = ({ onClose }: { onClose: () => void }) => (
  <Card>
    <Card.Header
      title={t(isWeb() ? 'PUSH_NOTIF' : 'BANNER.SEND_NOTIF')}
      leftAccessory={<Icon name="Bell" />}
      rightAccessory={<Button.Icon icon="X" aria-label={I18n.t('CLOSE')} onPress={onClose} />}
    />
    {/* The cloud sends push notifications to phones only. */}
    <Text color="light">{t(isWeb() ? 'BANNER.PHONES' : 'BANNER.DESCRIPTION')}</Text>
    {!isWeb() && <Button text={t('BANNER.ENABLE')} onPress={appSettingsUrl} />}
  </Card>
);

/** Whether this phone shows notifications. When that changes, the banner is shown or hidden. */
const usePushPermission = (setBanner: (isShown: boolean) => void): boolean => {
  // Starts as false, so a first check without permission finds no change and leaves the banner as
  // the store has it. In a browser it stays false.
  const [isGranted, setIsGranted] = useState(false);
  // As an effect event, this sees the latest `isGranted` and `setBanner` without being a
  // dependency of the effect. `setBanner` is a new function at each render and would otherwise
  // start the check each time.
  const check = useEffectEvent(async () => {
    const isGrantedNow = (await checkHasAlertNotificationPermissions()) === 'granted';
    // Without this, each return to the app would bring back a banner that the user has closed.
    if (isGrantedNow === isGranted) return;
    setIsGranted(isGrantedNow);
    setBanner(!isGrantedNow);
  });
  // The number itself has no meaning. Its change makes the effect run again when the app returns
  // to the foreground.
  const [returns, setReturns] = useState(0);
  useAppForeground(() => setReturns((count) => count + 1));
  useEffect(() => {
    if (!isWeb()) void check();
  }, [returns]);
  return isGranted;
};

/** Which alerts are possible with the site's hardware and settings. */
const useSupported = (networkId: string, productTypes: readonly string[]): Record<AlertKind, boolean> => {
  // Undefined until the settings are loaded, which counts as not supported below. The same goes
  // for `isProtected`.
  const { data: locatesGuests } = useGetWirelessSettings(
    { networkId },
    { select: ({ locationAnalyticsEnabled }) => locationAnalyticsEnabled },
  );
  const { data: isProtected } = useSkeldraProtection(
    { networkId },
    { select: ({ skeldraProtectionEnabled }) => skeldraProtectionEnabled },
  );
  // For a site with `wireless` and `switch`, guest location on and protection off, this gives true
  // for `gatewayDown`, `usageAlert` and `weeklyPresence`, and false for the other two.
  return {
    gatewayDown: ['wireless', 'switch', 'appliance'].some((type) => productTypes.includes(type)),
    clientConnectivity: productTypes.includes('appliance'),
    usageAlert: true,
    weeklyPresence: Boolean(locatesGuests) && productTypes.includes('wireless'),
    weeklySkeldra: Boolean(isProtected),
  };
};

/** Lets the user choose which alerts of a site to receive. */
const AlertsSettingsScreen = () => {
  const { networkId } = useScreenParams<'AlertsSettings'>();
  const dispatch = useAppDispatch();
  const organizationId = useCurrentOrganizationId();
  const email = useCurrentUserEmail();
  const reading = useAlertSettings({ networkId });
  const settings = reading.data;
  const { data: network } = useOrgNetwork({ organizationId, networkId });
  // Push notifications are addressed by the admin's id and e-mails by the address, so the e-mail
  // toggle doesn't have to wait for this request.
  const { data: admin } = useCurrentAdminUser({ organizationId, email });
  // Until the network is loaded, the empty list makes the kinds that need certain hardware
  // unsupported.
  const isSupported = useSupported(networkId, network?.productTypes ?? []);
  const isBannerShown = useAppSelector(getShowAlertBanner);
  // Serves three callers: the permission check, the banner's close button and a press on a locked
  // push toggle.
  const setBanner = (showAlertBanner: boolean) =>
    dispatch({ type: ActionTypes.SET_SHOW_ALERT_BANNER, showAlertBanner });
  const pushNotificationsEnabled = usePushPermission(setBanner);

  // Has to stay below all hooks, because React needs the same hooks in the same order at each
  // render.
  if (!settings) return <Waiting reading={reading} />;
  return (
    <Screen addDefaultPadding>
      <Heading size="h1">{network?.name}</Heading>
      <Text>{t('TEXT')}</Text>
      {isBannerShown && <PushBanner onClose={() => setBanner(false)} />}
      {alertKinds
        .filter((kind) => alertOf(settings.alerts, kind))
        .map((kind) => (
          <AlertSettingsCard
            key={kind}
            kind={kind}
            networkId={networkId}
            alerts={settings.alerts}
            recipient={{ emails: email, mobileAdminIds: admin?.id }}
            isSupported={isSupported[kind]}
            pushNotificationsEnabled={pushNotificationsEnabled}
            showBanner={() => setBanner(true)}
          />
        ))}
    </Screen>
  );
};

export default AlertsSettingsScreen;
