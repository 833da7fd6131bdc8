/*
 * Presents the current password in an edit sheet, masked at first, and sends a changed one after
 * checking it. The network comes from the surrounding context, and a spinner stands in until it is
 * there. A second button leads to the full password settings of the same network.
 */
import { refuseUnseenAccess, type Ssid, useChangeSsid } from '@korrin/api/resources/ssids';
import { useNewerNavigation } from '@korrin/components/navigation';
import { EditSheet } from '@korrin/components/newer/EditSheet';
import { BottomSheet, type BottomSheetMethods } from '@korrin/design/BottomSheet';
import { Button } from '@korrin/design/Button';
import { Loader } from '@korrin/design/Loader';
import { showOkayAlert } from '@korrin/domain/dialogs';
import { passphraseFault } from '@korrin/domain/ssidHelpers';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useCurrentNetworkId } from '@korrin/store/session';
import { type RefObject, useState } from 'react';
import { useSSIDContext } from './ssidContext';

const t = makeTranslator({ scope: 'SSID_CONFIGURATION.ACCESS_CONTROL.PASSWORD.CONFIG' });

/** Shows the password of a Wi-Fi network and changes it. */
export const PasswordBottomSheet = ({
  bottomSheetRef,
}: {
  bottomSheetRef: RefObject<BottomSheetMethods | null>;
}) => {
  const { ssid } = useSSIDContext();
  const networkId = useCurrentNetworkId();
  const { navigate } = useNewerNavigation();
  const { mutateAsync } = useChangeSsid();
  // Set back to true whenever the sheet is dismissed, because the component can outlive the
  // dismissal and would otherwise reopen with the password readable.
  const [isHidden, setIsHidden] = useState(true);
  const close = () => bottomSheetRef.current?.dismiss();
  return (
    <BottomSheet.Modal
      ref={bottomSheetRef}
      index={0}
      snapPoints={['CONTENT_HEIGHT']}
      onDismiss={() => setIsHidden(true)}
    >
      {ssid ? (
        <EditSheet
          title={t('PASSWORD_LABEL')}
          label={t('PASSWORD_LABEL')}
          value={ssid.psk}
          saveLabel={t('PASSWORD_SAVE')}
          secureTextEntry={isHidden}
          rightAccessory={
            <Button.Icon
              icon={isHidden ? 'EyeSlash' : 'Eye'}
              aria-label={t('PASSWORD_LABEL')}
              aria-pressed={!isHidden}
              onPress={() => setIsHidden(!isHidden)}
            />
          }
          onSave={async (psk) => {
            // Checked before anything is sent. The thrown text goes to `EditSheet`, and neither
            // the request nor the success alert follows.
            const fault = passphraseFault(psk);
            if (fault) throw new Error(fault);
            // Compares the network as held at the time of the write with the `ssid` on the screen.
            // The result of `refuseUnseenAccess` isn't used, so it can only stop the change by
            // throwing. Otherwise `psk` is the one field that changes.
            const change = (held: Ssid) => {
              refuseUnseenAccess(held, ssid, { psk });
              return { psk };
            };
            await mutateAsync({ networkId, ssidNumber: ssid.number, change });
            showOkayAlert(t('PASSWORD_UPDATE_SUCCESS'));
          }}
          onClose={close}
        >
          <Button
            kind="secondary"
            text={t('PASSWORD_SETTINGS')}
            onPress={() => {
              // Dismissing the sheet also masks the password again, so it is hidden when the user
              // comes back from the settings.
              close();
              navigate('PasswordSettings', { ssidNumber: ssid.number });
            }}
          />
        </EditSheet>
      ) : (
        <BottomSheet.Content>
          <Loader.Spinner />
        </BottomSheet.Content>
      )}
    </BottomSheet.Modal>
  );
};
