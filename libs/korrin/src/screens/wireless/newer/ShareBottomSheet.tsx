import { useNewerNavigation } from '@korrin/components/navigation';
import { BottomSheet, type BottomSheetMethods } from '@korrin/design/BottomSheet';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { copyValue } from '@korrin/design/List/copyValue';
import { Text } from '@korrin/design/Text';
import { sharedPassword } from '@korrin/domain/ssidHelpers';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { shareText } from '@korrin/platform/sharing';
import { type RefObject, useState } from 'react';
import { WiFiQRCode } from '../WiFiQRCode';
import { wifiInvitation } from '../wifiCode';
import { useSSIDContext } from './ssidContext';

const t = makeTranslator({ scope: 'SSID_SHARE' });

interface ShareBottomSheetProps {
  bottomSheetRef: RefObject<BottomSheetMethods | null>;
}

/** Hands the Wi-Fi network of the screen to guests: as a code for their camera, as a message, or as a sheet to print. */
export const ShareBottomSheet = ({ bottomSheetRef }: ShareBottomSheetProps) => {
  const { ssid } = useSSIDContext();
  const navigation = useNewerNavigation();
  const [code, setCode] = useState('');
  if (!ssid) return null;
  const { name, encryptionMode, number } = ssid;
  const passphrase = sharedPassword(ssid);

  const dismiss = () => bottomSheetRef.current?.dismiss();
  const share = async () => {
    dismiss();
    const invitation = wifiInvitation(ssid);
    // Some browsers have no way to share.
    await shareText(invitation).catch(() => copyValue(invitation));
    bottomSheetRef.current?.present();
  };
  const openSheet = () => {
    dismiss();
    navigation.navigate('GeneratePDF', {
      ssidName: name,
      ssidPsk: passphrase,
      QRString: code,
      ssidNumber: number,
    });
  };
  return (
    <BottomSheet.Modal ref={bottomSheetRef} index={0} snapPoints={['CONTENT_HEIGHT']}>
      <BottomSheet.Header title={t('SHARE_BUTTON')} resetLabel={I18n.t('DONE')} onResetPress={dismiss} />
      <BottomSheet.Content>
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
      </BottomSheet.Content>
    </BottomSheet.Modal>
  );
};
