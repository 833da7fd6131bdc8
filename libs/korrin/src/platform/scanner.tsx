import { Camera, CameraView } from 'expo-camera';
import { type ReactNode, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import { OS } from './build';
import { type Code, type CodeKind, useCodesInView } from './codesInView';
import type { PermissionAnswer } from './permissions';

export type { Code, CodeKind } from './codesInView';

export interface CodeScannerSettings {
  codeTypes: readonly CodeKind[];
  /** Called with all codes in the picture whenever they change. The list is empty once the last code has gone. */
  onCodeScanned: (codes: Code[]) => void;
}

export interface CodeScannerProps {
  codeScanner: CodeScannerSettings;
  /** The camera is paused while this is false. */
  isActive: boolean;
  torch?: 'on' | 'off';
  /** Drawn over the camera's picture. */
  children?: ReactNode;
  /** Shown if the camera can't be opened. */
  unavailable?: ReactNode;
}

const cameraNames = { qr: 'qr', 'code-128': 'code128', 'code-39': 'code39' } as const;

/** Shows the picture at three times its size, because labels are small. Each system's camera has its own scale for this. */
const START_ZOOM = OS === 'ios' ? 0.23 : 0.35;

export const requestCamera = async (): Promise<PermissionAnswer> => {
  const { granted, canAskAgain } = await Camera.requestCameraPermissionsAsync();
  if (granted) return 'granted';
  return canAskAgain ? 'denied' : 'blocked';
};

/** Whether the app may use the camera. Doesn't ask the user. */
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
  // On Android, the camera only pauses when its view is removed.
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
