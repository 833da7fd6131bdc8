import { pictureOf } from '@korrin/platform/drawing';
import { useEffect, useEffectEvent, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import QRCode from 'react-native-qrcode-svg';
import type { Svg } from 'react-native-svg';
import { ssidQRString } from './wifiCode';

interface WiFiQRCodeProps {
  name: string;
  encryptionMode?: string;
  passphrase?: string;
  /** The width of the white border that is part of the code. */
  quietZone: number;
  /** Called with the picture of the code, for a printed page. */
  onDrawn: (picture: string) => void;
}

/** A code that a phone's camera reads to join a Wi-Fi network. */
export const WiFiQRCode = ({ name, encryptionMode, passphrase, quietZone, onDrawn }: WiFiQRCodeProps) => {
  const text = ssidQRString(name, encryptionMode, passphrase);
  const drawing = useRef<Svg>(null);
  const report = useEffectEvent(onDrawn);
  useEffect(() => {
    let isLate = false;
    if (drawing.current) {
      pictureOf(drawing.current).then(
        (picture) => !isLate && report(picture),
        // Without the picture, the code can still be scanned from the screen.
        () => {},
      );
    }
    return () => {
      isLate = true;
    };
  }, [text]);
  return (
    <View style={styles.rim} pointerEvents="none" testID="WIFI_CODE">
      <QRCode
        value={text}
        size={200}
        quietZone={quietZone}
        color="black"
        backgroundColor="white"
        getRef={(svg: Svg | null) => {
          drawing.current = svg;
        }}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  // Cameras need a white border around the code, even in the dark theme.
  rim: { alignSelf: 'center', padding: 12, borderRadius: 6, backgroundColor: 'white' },
});
