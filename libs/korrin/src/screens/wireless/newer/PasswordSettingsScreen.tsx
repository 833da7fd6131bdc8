/*
 * Lets the user pick how an SSID admits its users, with one switch for each of three access modes.
 * Each switch shows the mode in the SSID that was read, not a local copy, so it moves only when
 * that data changes. The switches and the password sheet save through one shared task, which
 * checks what the new mode needs, writes the change and then shows a toast. The sheet also steps
 * in when the shared password is switched on but none is stored. Identity PSKs are read by a query
 * of their own, and are added and edited on an older screen.
 */
import { useDeviceStatuses } from '@korrin/api/resources/devices';
import {
  type IdentityPskResponse,
  refuseUnseenAccess,
  type Ssid,
  useChangeSsid,
  useIdentityPsks,
  useSsid,
} from '@korrin/api/resources/ssids';
import { openOlder, useScreenParams } from '@korrin/components/navigation';
import { useBackButton } from '@korrin/components/newer/useBackButton';
import { useOfferRetry } from '@korrin/components/useOfferRetry';
import { useTask } from '@korrin/components/useTask';
import type { BottomSheetMethods } from '@korrin/design/BottomSheet';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { Card } from '@korrin/design/Card';
import { Icon } from '@korrin/design/Icon';
import { List } from '@korrin/design/List';
import { Notification } from '@korrin/design/Notification';
import { PressArea } from '@korrin/design/PressArea';
import { Screen } from '@korrin/design/Screen';
import { Text } from '@korrin/design/Text';
import { Toggle } from '@korrin/design/Toggle';
import { showToast } from '@korrin/design/toast';
import { passphraseFault, supportsIpsk } from '@korrin/domain/ssidHelpers';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useCurrentNetworkId, useCurrentOrganizationId } from '@korrin/store/session';
import { type ReactNode, useRef, useState } from 'react';
import { View } from 'react-native';
import { addIdentityPsk, assertIdentityPsk, IDENTITY_PSK } from '../identityPsks';
import { EntrySheet } from './EntrySheet';
import { SettingsHeading } from './SettingsHeading';

const t = makeTranslator({ scope: 'SSID_SCREEN.TABS.PREFERENCES.PASSWORD' });

/**
 * Ten characters whatever the password is, so the masked text does not give away the real length.
 */
const HIDDEN = '*'.repeat(10);

/** Whether all access points that broadcast the SSID support identity PSKs, which are passwords for single users. */
const useIdentityPskSupport = (ssid?: Ssid) => {
  const networkId = useCurrentNetworkId();
  const { data: devices } = useDeviceStatuses({
    organizationId: useCurrentOrganizationId(),
    networkIds: networkId ? [networkId] : undefined,
  });
  // Without device data the answer is no, so the mode cannot be switched on before support is
  // known.
  if (!devices) return false;
  // An undefined tag means no filtering: an SSID on all access points, or one that is not loaded
  // yet, is judged by every wireless device. With `availabilityTags` of ['ssid-0'], only the
  // wireless devices tagged 'ssid-0' count.
  const tag = ssid?.availableOnAllAps ? undefined : ssid?.availabilityTags?.[0];
  const accessPoints = devices.filter(
    ({ productType, tags }) => productType === 'wireless' && (tag === undefined || tags.includes(tag)),
  );
  // An empty selection holds no access point that lacks support, so it passes without asking
  // `supportsIpsk`.
  return accessPoints.length === 0 || supportsIpsk(accessPoints);
};

interface AccessCardProps {
  title: string;
  description: string;
  /**
   * A ready-made node instead of a flag and a handler, because the card for identity PSKs wraps
   * its switch in a press area when the mode is not supported.
   */
  toggle: ReactNode;
  children?: ReactNode;
}

const AccessCard = ({ title, description, toggle, children }: AccessCardProps) => (
  <Card>
    <Card.Header title={title} leftAccessory={<Icon name="Lock" />} rightAccessory={toggle} />
    <Card.Content gap="sm">
      <Text>{description}</Text>
      {children}
    </Card.Content>
  </Card>
);

/** Selects how users join a Wi-Fi network: without a password, with a shared password, or each with their own. */
export const PasswordSettingsScreen = () => {
  const { ssidNumber } = useScreenParams<'PasswordSettings'>();
  const networkId = useCurrentNetworkId();
  const reading = useSsid({ networkId, ssidNumber });
  const ssid = reading.data;
  useOfferRetry(reading);
  const identityPsks = useIdentityPsks({ networkId, ssidNumber });
  const isSupported = useIdentityPskSupport(ssid);
  const { mutateAsync } = useChangeSsid();
  // The draft in the sheet. It starts empty, not with the stored password, and reaches the SSID
  // only through `onSave`.
  const [passphrase, setPassphrase] = useState('');
  const [isClear, setIsClear] = useState(false);
  // Set by a press on the unsupported switch and cleared by the next successful save, whichever
  // mode that save chose.
  const [isWarned, setIsWarned] = useState(false);
  const sheet = useRef<BottomSheetMethods>(null);
  useBackButton(ssid?.name);

  // One task for all writes of this screen, so `isPending` blocks the three switches and marks the
  // sheet as saving at the same time. A failure at any step skips the later ones, so the toast
  // appears only after a completed write.
  const saving = useTask(async (changes: Partial<Ssid>) => {
    // Has to come before the write: when this check rejects, the SSID keeps its mode. Otherwise
    // users could be asked for personal passwords that do not exist.
    if (changes.authMode === IDENTITY_PSK) await assertIdentityPsk({ networkId, ssidNumber });
    // `held` is the SSID passed in when the change is made, while `ssid` is the one on the screen.
    // Both go to `refuseUnseenAccess` before the changes are returned, so a throw there keeps them
    // from being sent.
    const change = (held: Ssid) => {
      refuseUnseenAccess(held, ssid, changes);
      return changes;
    };
    await mutateAsync({ networkId, ssidNumber, change });
    setIsWarned(false);
    showToast(t('SUCCESS_TOAST'), 'top');
  });
  // Builds the switch for one mode. An SSID is always in some mode, so turning the active switch
  // off must choose another, `whenOff`: leaving 'open' leads to 'psk', and leaving either password
  // mode leads to 'open'.
  const toggle = (title: string, mode: Ssid['authMode'], whenOff: Ssid['authMode'], disabled = false) => (
    <Toggle
      aria-label={title}
      checked={ssid?.authMode === mode}
      // Disabled until the current setting is known, since a press could open the network to everybody by mistake.
      disabled={disabled || !ssid || saving.isPending}
      onValueChange={() => {
        // With `authMode` 'psk', a press on the Password switch finds its own mode active and
        // gives 'open'. A press on the same switch while the mode is 'open' gives 'psk'.
        const authMode = ssid?.authMode === mode ? whenOff : mode;
        // Without a password, the sheet opens and asks for one. Saving it also turns on this mode.
        if (authMode === 'psk' && !ssid?.psk) sheet.current?.present();
        else void saving.run({ authMode });
      }}
    />
  );
  const uniqueToggle = toggle(t('IPSK.LABEL'), IDENTITY_PSK, 'open', !isSupported);
  // Undefined if no password is stored and `isClear` is set, but the row then shows the "not
  // added" text instead.
  const shownPassphrase = isClear ? ssid?.psk : HIDDEN;
  // Called without an argument to add a password, and with an existing entry to change that one.
  const edit = (ipsk?: IdentityPskResponse) => openOlder('ConfigureIpsk', { ssidNumber, ipsk });

  // A disabled switch reports no press. So without support, the third switch sits in a view that
  // ignores pointer events, and the press area around it takes the press and shows the warning.
  // The row with the network error appears only if no list of identity PSKs is held; a failed
  // refresh leaves the earlier list in place.
  return (
    <Screen addDefaultPadding>
      <SettingsHeading title={t('TITLE')} text={t('SUBTITLE')} />
      <AccessCard
        title={t('OPEN_LABEL')}
        description={t('OPEN_DESCRIPTION')}
        toggle={toggle(t('OPEN_LABEL'), 'open', 'psk')}
      />
      <AccessCard
        title={t('PASSWORD_LABEL')}
        description={t('PASSWORD_DESCRIPTION')}
        toggle={toggle(t('PASSWORD_LABEL'), 'psk', 'open')}
      >
        <List>
          <List.Item
            title={ssid?.psk ? shownPassphrase : t('NOT_ADDED')}
            rightAccessory={
              <>
                <Button.Icon
                  icon={isClear ? 'EyeClosed' : 'Eye'}
                  aria-label={t('PASSWORD_LABEL')}
                  aria-pressed={isClear}
                  onPress={() => setIsClear(!isClear)}
                />
                <Button.Icon
                  icon="Pencil"
                  aria-label={`${I18n.t('EDIT')} ${t('PASSWORD_LABEL')}`}
                  onPress={() => sheet.current?.present()}
                />
              </>
            }
          />
        </List>
      </AccessCard>
      {isWarned && <Notification.Inline status="warning" message={t('IPSK.INVALID_BROADCAST')} />}
      <AccessCard
        title={t('IPSK.LABEL')}
        description={t('IPSK.DESCRIPTION')}
        toggle={
          isSupported ? (
            uniqueToggle
          ) : (
            <PressArea aria-label={t('IPSK.LABEL')} onPress={() => setIsWarned(true)}>
              <View aria-hidden style={{ pointerEvents: 'none' }}>
                {uniqueToggle}
              </View>
            </PressArea>
          )
        }
      >
        {/* Shown even while this mode is off, because turning it on needs at least one password. */}
        {(isSupported || ssid?.authMode === IDENTITY_PSK) && (
          <Box flexDirection="row" alignItems="center" justifyContent="space-between">
            <Text weight="bold">{t('IPSK.PASSWORDS')}</Text>
            <Button
              kind="tertiary"
              text={t('ADD')}
              disabled={!identityPsks.data}
              onPress={() => addIdentityPsk(identityPsks.data, () => edit())}
            />
          </Box>
        )}
        <List loading={identityPsks.isLoading && { numberOfRows: 1 }}>
          {identityPsks.error && !identityPsks.data && (
            <List.Item
              title={I18n.t('NETWORK_ERROR')}
              value={I18n.t('RETRY')}
              onPress={() => void identityPsks.refetch()}
            />
          )}
          {identityPsks.data?.length === 0 && <List.Item title={t('NOT_ADDED')} />}
          {identityPsks.data?.map((ipsk) => (
            <List.Item key={ipsk.id} title={ipsk.name} onPress={() => edit(ipsk)} />
          ))}
        </List>
      </AccessCard>
      <EntrySheet
        ref={sheet}
        title={t('PASSWORD_LABEL')}
        entry={passphrase}
        onChange={setPassphrase}
        fault={passphraseFault(passphrase)}
        onCancel={() => {
          // Drops the draft, so the sheet is empty when it opens again after a cancel.
          setPassphrase('');
          sheet.current?.dismiss();
        }}
        onReset={() => setPassphrase('')}
        onSave={() => saving.run({ authMode: 'psk', psk: passphrase })}
        isSaving={saving.isPending}
      />
    </Screen>
  );
};

export default PasswordSettingsScreen;
