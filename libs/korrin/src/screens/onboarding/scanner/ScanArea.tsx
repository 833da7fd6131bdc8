/*
 * Sizes the camera area from the window and lays a count badge and a spinner over the scanner. The
 * count and the loading state come from the parent, and the other props go to `SerialScanner` as
 * they are.
 */
import { KvoText } from '@korrin/components/KvoText';
import LoadingSpinner from '@korrin/components/LoadingSpinner';
import { SPACING } from '@korrin/domain/constants';
import { isWeb } from '@korrin/platform/build';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { SerialScanner, type SerialScannerProps } from './SerialScanner';
import { TORCH_SIZE } from './TorchButton';

interface ScanAreaProps extends SerialScannerProps {
  /** How many devices were scanned. */
  count: number;
  /**
   * Only shows the spinner; pausing the camera takes `isProcessingSerial`.
   */
  isLoading: boolean;
}

const LARGEST_WIDTH = 560;

/** The camera, with the number of scanned devices and a spinner. */
export const ScanArea = ({ count, isLoading, ...scannerProps }: ScanAreaProps) => {
  const { width, height } = useWindowDimensions();
  // Both shares are of the width: a window of 400 by 800 gives 0.8 * 400 = 320, and one of 1000 by
  // 600 gives 0.4 * 560 = 224.
  const share = width > height ? 0.4 : 0.8;
  return (
    <View style={{ height: share * Math.min(width, LARGEST_WIDTH) }}>
      <SerialScanner {...scannerProps} />
      {count > 0 && (
        <View style={styles.badge}>
          <KvoText screenStyles={styles.count}>{String(count)}</KvoText>
        </View>
      )}
      <LoadingSpinner visible={isLoading} />
    </View>
  );
};

/**
 * Only a minimum for the badge's width, so longer numbers widen it while its ends stay round.
 */
const SIZE = 40;

const styles = StyleSheet.create({
  badge: {
    position: 'absolute',
    // The number is beside the torch button, which browsers don't have.
    end: isWeb() ? SPACING.default : TORCH_SIZE + 2 * SPACING.small,
    bottom: SPACING.default,
    minWidth: SIZE,
    height: SIZE,
    borderRadius: SIZE / 2,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: LEGACY_COLORS.primaryButton,
  },
  count: { color: 'white' },
});

export default ScanArea;
