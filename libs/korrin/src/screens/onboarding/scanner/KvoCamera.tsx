/*
 * Puts an optional mask and, outside browsers, a torch button over the scanner's camera picture.
 * The torch state lives here: the button only reports a press, and the new value goes to both the
 * scanner and the button.
 */
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { isWeb } from '@korrin/platform/build';
import { CodeScanner, type CodeScannerProps } from '@korrin/platform/scanner';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { TorchButton } from './TorchButton';

/**
 * Callers can't pass `torch`, `unavailable` or children, because this component sets them itself.
 */
interface KvoCameraProps extends Pick<CodeScannerProps, 'codeScanner' | 'isActive'> {
  /** Lies over the picture and lets touches through. */
  mask?: ReactNode;
}

export const KvoCamera = ({ mask, ...cameraProps }: KvoCameraProps) => {
  // Belongs to one mounted camera, so the torch is off again after a remount.
  const [enabled, setEnabled] = useState(false);
  return (
    <CodeScanner
      {...cameraProps}
      torch={enabled ? 'on' : 'off'}
      unavailable={
        <View testID="CAMERA_INIT" style={styles.dark}>
          <TavrinIcon name="camera" size="xl" color={LEGACY_COLORS.secondaryTextColor} />
        </View>
      }
    >
      {mask && (
        <View testID="MASK_CONTAINER" style={styles.mask}>
          {mask}
        </View>
      )}
      {!isWeb() && <TorchButton enabled={enabled} onTorchPressed={() => setEnabled(!enabled)} />}
    </CodeScanner>
  );
};

const styles = StyleSheet.create({
  dark: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'black',
  },
  mask: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
});

export default KvoCamera;
