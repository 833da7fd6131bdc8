/*
 * Draws a round flashlight toggle in the lower end corner of its parent and logs each press. It
 * holds no state: the parent passes `enabled` and changes it in `onTorchPressed`.
 */
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { Touchable } from '@korrin/components/Touchable';
import { SPACING } from '@korrin/domain/constants';
import { analytics } from '@korrin/platform/analytics';
import { FIREBASE_EVENTS } from '@korrin/store/actions/analytics';
import { StyleSheet, View } from 'react-native';

interface TorchButtonProps {
  enabled?: boolean;
  onTorchPressed: () => void;
}

/**
 * `ScanArea` also uses this to keep its badge clear of the button, so a change here moves the
 * badge.
 */
export const TORCH_SIZE = 50;

export const TorchButton = ({ enabled = false, onTorchPressed }: TorchButtonProps) => (
  <View style={styles.place}>
    <Touchable
      testID="BTN_TORCH_TOGGLE"
      accessibilityLabel="Flashlight"
      accessibilityState={{ selected: enabled }}
      transparentBackground
      style={styles.button}
      onPress={() => {
        // The toggle comes first and the log isn't awaited, so the torch doesn't wait for
        // analytics.
        onTorchPressed();
        void analytics.logEvent(FIREBASE_EVENTS.appOnboardFlashlight);
      }}
    >
      <View style={styles.button}>
        <TavrinIcon name={enabled ? 'flashlight-off' : 'flashlight'} size={45} />
      </View>
    </Touchable>
  </View>
);

const styles = StyleSheet.create({
  place: { position: 'absolute', end: SPACING.small, bottom: SPACING.small },
  button: {
    width: TORCH_SIZE,
    height: TORCH_SIZE,
    borderRadius: TORCH_SIZE / 2,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#FFFFFF80',
  },
});

export default TorchButton;
