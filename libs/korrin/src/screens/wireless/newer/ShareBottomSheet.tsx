import { useSsids } from '@korrin/api/resources/ssids';
import { type NewerNavigation, useNewerNavigation } from '@korrin/components/navigation';
import { Waiting } from '@korrin/components/newer/Waiting';
import { BottomSheet, type BottomSheetMethods } from '@korrin/design/BottomSheet';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { copyValue } from '@korrin/design/List/copyValue';
import { Text } from '@korrin/design/Text';
import { isUnconfiguredSSID, sharedPassword } from '@korrin/domain/ssidHelpers';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { shareText } from '@korrin/platform/sharing';
import { useCurrentNetworkId } from '@korrin/store/session';
import { type RefObject, useState } from 'react';
import { WiFiQRCode } from '../WiFiQRCode';
import { wifiInvitation } from '../wifiCode';
import { useSSIDContext } from './ssidContext';

const t = makeTranslator({ scope: 'SSID_SHARE' });

/** About the height of the sheet when it shows the QR code. */
const HEIGHT = 360;

interface SharedNetworkProps {
  ssidNumber: number;
  sheet: RefObject<BottomSheetMethods | null>;
  /** The screen's, since there is none inside a sheet. */
  navigation: NewerNavigation;
}

/**
 * Loads the networks each time that the sheet opens, since a cached list may contain an old password. The screen uses the same
 * list, and says so if the network was deleted.
 */
const SharedNetwork = ({ ssidNumber, sheet, navigation }: SharedNetworkProps) => {
  const reading = useSsids({ networkId: useCurrentNetworkId() });
  const [code, setCode] = useState('');
  const { data: ssids, isSuccess, isFetchedAfterMount } = reading;
  const ssid = ssids?.find((one) => one.number === ssidNumber && !isUnconfiguredSSID(one));
  if (!ssid || !isSuccess || !isFetchedAfterMount) {
    return (
      <Box minHeight={HEIGHT}>
        <Waiting reading={{ ...reading, data: undefined }} />
      </Box>
    );
  }
  const { name, encryptionMode } = ssid;
  const passphrase = sharedPassword(ssid);

  const share = async () => {
    sheet.current?.dismiss();
    const invitation = wifiInvitation(ssid);
    // Some browsers can't share, so the text is copied instead.
    await shareText(invitation).catch(() => copyValue(invitation));
    sheet.current?.present();
  };
  const openSheet = () => {
    sheet.current?.dismiss();
    navigation.navigate('GeneratePDF', {
      ssidName: name,
      ssidPsk: passphrase,
      QRString: code,
      ssidNumber,
    });
  };
  return (
    <Box gap="sm">
      <Text size="p3" textAlign="center">
        {t('SCAN_INSTRUCTIONS')}
      </Text>
      <WiFiQRCode
        name={name}
        encryptionMode={encryptionMode}
        passphrase={passphrase}
        quietZone={15}
        onDrawn={setCode}
      />
      <Button text={t('SHARE_BUTTON')} onPress={share} />
      <Button kind="secondary" text={t('SHARE_PDF_BUTTON')} onPress={openSheet} />
    </Box>
  );
};

interface ShareBottomSheetProps {
  bottomSheetRef: RefObject<BottomSheetMethods | null>;
}

/** Shares the screen's Wi-Fi network with guests: as a QR code, as a message, or as a page to print. */
export const ShareBottomSheet = ({ bottomSheetRef }: ShareBottomSheetProps) => {
  const { ssid } = useSSIDContext();
  const navigation = useNewerNavigation();
  if (!ssid) return null;
  return (
    <BottomSheet.Modal ref={bottomSheetRef} index={0} snapPoints={['CONTENT_HEIGHT']}>
      <BottomSheet.Header
        title={t('SHARE_BUTTON')}
        resetLabel={I18n.t('DONE')}
        onResetPress={() => bottomSheetRef.current?.dismiss()}
      />
      <BottomSheet.Content>
        <SharedNetwork ssidNumber={ssid.number} sheet={bottomSheetRef} navigation={navigation} />
      </BottomSheet.Content>
    </BottomSheet.Modal>
  );
};
