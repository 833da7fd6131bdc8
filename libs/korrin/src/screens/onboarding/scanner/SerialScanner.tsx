/*
 * Turns the codes that the camera sees into calls of `onSerialScan`. `useScanSerial` supplies the
 * settings for the camera, which reports codes back through them, and the serial found in those
 * codes, which the effect passes on.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { CameraAuth } from './CameraAuth';
import { KvoCamera } from './KvoCamera';
import { useScanSerial } from './useScanSerial';

export interface SerialScannerProps {
  /** Called each time another serial comes into view. */
  onSerialScan: (serial: string) => void;
  /** The camera is paused while this is true. */
  isProcessingSerial: boolean;
}

/** Shows where to hold the code. */
const Viewfinder = () => (
  <View style={styles.surroundings}>
    <View style={styles.finder} />
  </View>
);

export const SerialScanner = ({ onSerialScan, isProcessingSerial }: SerialScannerProps) => {
  const [codeScanner, serial] = useScanSerial();
  // A screen can stay mounted beneath another one, and its camera would go on running without
  // this.
  const isFocused = useIsFocused();
  // A new `onSerialScan` also runs this again with the same serial, so parents should pass a
  // stable function.
  useEffect(() => {
    if (serial) onSerialScan(serial);
  }, [serial, onSerialScan]);
  return (
    <CameraAuth>
      <KvoCamera
        isActive={isFocused && !isProcessingSerial}
        codeScanner={codeScanner}
        mask={<Viewfinder />}
      />
    </CameraAuth>
  );
};

const styles = StyleSheet.create({
  surroundings: { flex: 1, alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  finder: {
    width: '70%',
    height: '55%',
    borderWidth: 2,
    borderColor: 'white',
    borderRadius: 8,
    boxShadow: '0 0 0 2000px #00000066',
  },
});

export default SerialScanner;
