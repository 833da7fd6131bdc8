/*
 * Guards the scanner behind the camera permission. The request goes out once on mounting, a
 * spinner shows until it is answered, and then either the children or a message appear. After a
 * refusal, each return to the foreground checks the permission again.
 */
import { useAppForeground } from '@korrin/components/appState';
import { KvoText } from '@korrin/components/KvoText';
import KvoSpinner from '@korrin/design/KvoSpinner';
import { SPACING } from '@korrin/domain/constants';
import { makeTranslator } from '@korrin/i18n/scoped';
import { appSelect } from '@korrin/platform/build';
import type { PermissionAnswer } from '@korrin/platform/permissions';
import { hasCamera, requestCamera } from '@korrin/platform/scanner';
import { normalizedFontSize } from '@korrin/tokens/legacyTheme';
import { type ReactNode, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

const t = makeTranslator({
  scope: appSelect({ lumo: 'HARDWARE_ADD', enterprise: 'SCAN_NEW_DEVICE' } as const),
});

export const CameraNotAuthorized = () => (
  <View style={styles.centred}>
    <KvoText screenStyles={styles.message}>{t('CAMERA_PERMISSIONS.REQUEST')}</KvoText>
  </View>
);

/** Asks for the permission to use the camera, and renders the children unless the user refuses. */
export const CameraAuth = ({ children }: { children: ReactNode }) => {
  // Undefined until the request is answered.
  const [answer, setAnswer] = useState<PermissionAnswer>();
  useEffect(() => {
    // Set by the cleanup, so that an answer that arrives after unmounting is dropped.
    let isGone = false;
    void requestCamera()
      .catch((): PermissionAnswer => 'unavailable')
      .then((given) => !isGone && setAnswer(given));
    return () => {
      isGone = true;
    };
  }, []);

  // 'unavailable', which also stands for a failed request, doesn't count as a refusal, so the
  // children are rendered and have to cope without a camera.
  const isRefused = answer === 'denied' || answer === 'blocked';
  // The user may have given the permission in the phone's settings.
  useAppForeground(async () => {
    // Only a refusal is looked at again, so returning to the app can't disturb a pending request.
    if (isRefused && (await hasCamera())) setAnswer('granted');
  });

  if (answer === undefined) {
    return (
      <View style={styles.centred}>
        <KvoSpinner />
      </View>
    );
  }
  return isRefused ? <CameraNotAuthorized /> : children;
};

const styles = StyleSheet.create({
  centred: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: SPACING.default },
  message: { textAlign: 'center', fontSize: normalizedFontSize(20) },
});

export default CameraAuth;
