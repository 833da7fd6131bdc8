import { Camera, CameraView } from 'expo-camera';
import { type ReactNode, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import { OS } from './build';
import { type Code, type CodeKind, useCodesInView } from './codesInView';
import type { PermissionAnswer } from './permissions';

export type { Code, CodeKind } from './codesInView';

/** What to look for, and who is told. */
export interface CodeScannerSettings {
  codeTypes: readonly CodeKind[];
  /** Gets all codes in the picture whenever these change, so none once the last has gone. */
  onCodeScanned: (codes: Code[]) => void;
}

export interface CodeScannerProps {
  codeScanner: CodeScannerSettings;
  /** The camera rests while this is off. */
  isActive: boolean;
  torch?: 'on' | 'off';
  /** Lies over the picture. */
  children?: ReactNode;
  /** Shown where nothing can be scanned. */
  unavailable?: ReactNode;
}

const cameraNames = { qr: 'qr', 'code-128': 'code128', 'code-39': 'code39' } as const;

/** Three times as near as the whole picture, on the scale of each system's camera. Labels are small. */
const START_ZOOM = OS === 'ios' ? 0.23 : 0.35;

export const requestCamera = async (): Promise<PermissionAnswer> => {
  const { granted, canAskAgain } = await Camera.requestCameraPermissionsAsync();
  if (granted) return 'granted';
  return canAskAgain ? 'denied' : 'blocked';
};

/** Looks without a question. */
export const hasCamera = async (): Promise<boolean> => (await Camera.getCameraPermissionsAsync()).granted;

export const CodeScanner = ({
  codeScanner,
  isActive,
  torch = 'off',
  children,
  unavailable,
}: CodeScannerProps) => {
  const { codeTypes, onCodeScanned } = codeScanner;
  const see = useCodesInView(isActive, onCodeScanned);
  const [failed, setFailed] = useState(false);
  const [zoom, setZoom] = useState(START_ZOOM);
  const zoomBefore = useRef(zoom);
  if (failed) return <>{unavailable}</>;
  // Android's camera rests only when it is gone.
  if (!isActive && OS === 'android') return <>{children}</>;

  const pinch = Gesture.Pinch()
    .runOnJS(true)
    .onStart(() => {
      zoomBefore.current = zoom;
    })
    .onUpdate(({ scale }) => setZoom(Math.min(1, Math.max(0, zoomBefore.current + (scale - 1) / 4))));
  return (
    <GestureDetector gesture={pinch}>
      <View style={StyleSheet.absoluteFill} collapsable={false}>
        <CameraView
          style={StyleSheet.absoluteFill}
          facing="back"
          active={isActive}
          enableTorch={torch === 'on'}
          zoom={zoom}
          barcodeScannerSettings={{ barcodeTypes: codeTypes.map((kind) => cameraNames[kind]) }}
          onBarcodeScanned={
            isActive
              ? ({ data, type }) => {
                  const kind = codeTypes.find((one) => cameraNames[one] === type);
                  if (kind) see(data, kind);
                }
              : undefined
          }
          onMountError={() => setFailed(true)}
        />
        {children}
      </View>
    </GestureDetector>
  );
};
