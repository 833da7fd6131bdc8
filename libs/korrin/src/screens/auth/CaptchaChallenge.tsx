import KvoSpinner from '@korrin/design/KvoSpinner';
import { PressSurface } from '@korrin/design/PressSurface';
import { openURL } from '@korrin/platform/links';
import { WebPage } from '@korrin/platform/webView';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { type Ref, useImperativeHandle, useState } from 'react';
import { Modal, StyleSheet, View } from 'react-native';
import { CAPTCHA_BASE_URL, captchaPage } from './captchaPage';
import { PracticeChallenge } from './PracticeChallenge';

export interface CaptchaChallengeHandle {
  show: () => void;
}

interface CaptchaChallengeProps {
  /** Empty in a build without a captcha service, which shows the practice challenge instead. */
  siteKey: string;
  /** Called with the token of a solved challenge, or with "cancel", "expired" or "error". */
  onMessage: (message: string) => void;
  ref?: Ref<CaptchaChallengeHandle>;
}

const Spinner = () => (
  <View style={[StyleSheet.absoluteFill, styles.center]}>
    <KvoSpinner />
  </View>
);

/** Hidden until `show` is called, then covers the app until the challenge has ended. */
export const CaptchaChallenge = ({ siteKey, onMessage, ref }: CaptchaChallengeProps) => {
  const [isShown, setIsShown] = useState(false);
  useImperativeHandle(ref, () => ({ show: () => setIsShown(true) }));

  const report = (message: string) => {
    // A link to the captcha service's website, which has to open in the browser.
    if (/^https:\/\//.test(message)) {
      openURL(message).catch(() => undefined);
      return;
    }
    setIsShown(false);
    onMessage(message);
  };
  const cancel = () => report('cancel');

  return (
    <Modal transparent visible={isShown} animationType="fade" onRequestClose={cancel}>
      <View style={[styles.overlay, styles.center]}>
        <PressSurface style={StyleSheet.absoluteFill} onPress={cancel} />
        {siteKey ? (
          <View style={styles.page}>
            <WebPage
              source={{ html: captchaPage(siteKey), baseUrl: CAPTCHA_BASE_URL }}
              onMessage={report}
              loading={<Spinner />}
            />
          </View>
        ) : (
          <PracticeChallenge onMessage={report} />
        )}
      </View>
    </Modal>
  );
};

const styles = StyleSheet.create({
  center: { alignItems: 'center', justifyContent: 'center' },
  overlay: { flex: 1, backgroundColor: LEGACY_COLORS.modalBackgroundColor },
  page: { width: '100%', height: '100%', maxWidth: 480, maxHeight: 640 },
});
