/*
 * Lets a user pass on one Wi-Fi network, which is looked up by its number. Until the network has
 * been read a waiting view is shown, and one that is no longer configured gets the view for
 * deleted networks. Otherwise the QR code is drawn, and its picture goes back through a hook into
 * the store, from where the page to print can use it. On phones the main button shares a text and
 * the header leads to that page; on the web the main button leads there.
 */
import { FullScreenContainerView } from '@korrin/components/containers';
import { CloseButton, PDFShareButton } from '@korrin/components/headerButtons';
import { KvoText } from '@korrin/components/KvoText';
import { useScreenNavigation } from '@korrin/components/navigation';
import { RoundedButton } from '@korrin/components/RoundedButton';
import { useRequiredNetworkId } from '@korrin/components/useRequiredNetworkId';
import { Waiting } from '@korrin/components/Waiting';
import { SPACING } from '@korrin/domain/constants';
import { sharedPassword } from '@korrin/domain/ssidHelpers';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { isWeb } from '@korrin/platform/build';
import { shareText } from '@korrin/platform/sharing';
import { FIREBASE_EVENTS, sendMilestoneEvent } from '@korrin/store/actions/analytics';
import { useActions } from '@korrin/store/actions/index';
import type { SlimSsid } from '@korrin/store/selectors/ssids';
import { useEffect, useEffectEvent, useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { DeletedNetwork } from '../wireless/DeletedNetwork';
import { SsidStatusIcon } from '../wireless/SsidStatusIcon';
import { useFreshSsid } from '../wireless/useHeldSsid';
import { WiFiQRCode } from '../wireless/WiFiQRCode';
import { ssidQRString, wifiInvitation } from '../wireless/wifiCode';
import HorizontalDivider from './HorizontalDivider';

/**
 * The screen reads only the number. The name, encryption and password on display come from the
 * freshly read network, so old values in the route do no harm.
 */
export interface SSIDShareParams {
  name: string;
  encryptionMode?: string;
  passphrase?: string;
  ssid: { number: number };
}

const t = makeTranslator({ scope: 'SSID_SHARE' });

/**
 * Stores the picture of the QR code for the page to print. Reloading the Wi-Fi networks removes it from the store, so it's stored
 * again after that.
 */
const useKeptCode = (ssidNumber: number, text: string, kept?: string) => {
  const { setQRCode } = useActions();
  const networkId = useRequiredNetworkId('WiFiQRCode');
  // The picture is kept together with the text it was drawn from, which is how an outdated one is
  // recognised.
  const [drawn, setDrawn] = useState({ text: '', code: '' });
  // After a change of the name or the password, nothing is stored until the new code has been drawn.
  const code = drawn.text === text ? drawn.code : '';
  useEffect(() => {
    // Storing makes `kept` equal to `code`, so the effect settles after one run. When a reload
    // clears `kept`, the two differ again and the same picture is stored without being redrawn.
    if (networkId && code && kept !== code) setQRCode(networkId, ssidNumber, code);
  }, [setQRCode, networkId, ssidNumber, code, kept]);
  // Files the picture under the text of the render that created this callback.
  return (picture: string) => setDrawn({ text, code: picture });
};

const SharedNetwork = ({ ssid, openSheet }: { ssid: SlimSsid; openSheet: () => void }) => {
  const { name, encryptionMode, number, qrCode } = ssid;
  const passphrase = sharedPassword(ssid);
  // Built from the same three values that `WiFiQRCode` gets below, so the text changes along with
  // the content of the drawn code.
  const keepCode = useKeptCode(number, ssidQRString(name, encryptionMode, passphrase), qrCode);

  // The tap is counted first, then exactly one outcome: shared if `shareText` gives a truthy
  // result, dismissed if not. If it rejects, no outcome is counted, and the button's handler drops
  // the error.
  const share = async () => {
    sendMilestoneEvent(FIREBASE_EVENTS.shareSSIDButtonTap);
    const shared = await shareText(wifiInvitation(ssid));
    if (shared) sendMilestoneEvent(FIREBASE_EVENTS.shareSSIDShared, { ...shared });
    else sendMilestoneEvent(FIREBASE_EVENTS.shareSSIDDismissed);
  };

  return (
    <FullScreenContainerView withScroll>
      <View style={styles.page}>
        <SsidStatusIcon enabled />
        <KvoText textStyle="heading" accessibilityRole="header" screenStyles={styles.centred}>
          {name}
        </KvoText>
        {isWeb() ? (
          <RoundedButton testID="DOWNLOAD_BUTTON" onPress={openSheet}>
            {t('SHARE_PDF_BUTTON')}
          </RoundedButton>
        ) : (
          <RoundedButton testID="SHARE_BUTTON" onPress={() => void share().catch(() => {})}>
            {t('SHARE_BUTTON')}
          </RoundedButton>
        )}
        <HorizontalDivider text={I18n.t('OR').toUpperCase()} />
        <KvoText testID="SCAN_INSTRUCTIONS" screenStyles={styles.centred}>
          {t('SCAN_INSTRUCTIONS')}
        </KvoText>
        <WiFiQRCode
          name={name}
          encryptionMode={encryptionMode}
          passphrase={passphrase}
          quietZone={SPACING.tiny}
          onDrawn={keepCode}
        />
      </View>
    </FullScreenContainerView>
  );
};

/** Shares a Wi-Fi network with guests: as a message, as a QR code, or as a page to print. */
export const SSIDShareScreen = ({ ssid: { number } }: SSIDShareParams) => {
  const navigation = useScreenNavigation();
  const { reading, ssid } = useFreshSsid(number);
  const openSheet = () => navigation.navigate('SSIDSharePDF', { ssidNumber: number });
  // Always calls the latest `openSheet`. The header can thus be set up with `navigation` as the
  // only dependency, and a press still uses the current network number.
  const onOpenSheet = useEffectEvent(openSheet);
  // A layout effect puts the buttons into the header before the screen is painted. The web keeps
  // its header, as the body has the button for the page to print there.
  useLayoutEffect(() => {
    if (isWeb()) return;
    navigation.setOptions({
      headerLeft: () => <CloseButton onPress={() => navigation.goBack()} />,
      headerRight: () => <PDFShareButton onPress={() => onOpenSheet()} />,
    });
  }, [navigation]);
  // The order matters: `configured` can be read only once there is a network, and a network not
  // read yet must not be reported as deleted.
  if (!ssid) return <Waiting reading={reading} />;
  return ssid.configured ? <SharedNetwork ssid={ssid} openSheet={openSheet} /> : <DeletedNetwork />;
};

const styles = StyleSheet.create({
  page: {
    alignSelf: 'center',
    width: '100%',
    maxWidth: 480,
    alignItems: 'center',
    gap: SPACING.default,
    padding: SPACING.default,
  },
  centred: { textAlign: 'center' },
});

export default SSIDShareScreen;
