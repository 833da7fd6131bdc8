import { Camera, CameraView } from 'expo-camera';
import { type ReactNode, useState } from 'react';
import { StyleSheet } from 'react-native';
import { OS } from './build';
import type { PermissionAnswer } from './permissions';

export type CodeKind = 'qr' | 'code-128' | 'code-39';

export interface CodeScannerProps {
  onCode: (text: string, kind: CodeKind) => void;
  /** The camera rests while this is off. */
  active: boolean;
  torch?: boolean;
  /** From 0, the whole picture, to 1, as near as the camera can. */
  zoom?: number;
  /** Shown where nothing can be scanned. */
  unavailable?: ReactNode;
}

const kinds: Record<string, CodeKind> = { qr: 'qr', code128: 'code-128', code39: 'code-39' };

export const requestCamera = async (): Promise<PermissionAnswer> => {
  const { granted, canAskAgain } = await Camera.requestCameraPermissionsAsync();
  if (granted) return 'granted';
  return canAskAgain ? 'denied' : 'blocked';
};

export const CodeScanner = ({ onCode, active, torch, zoom, unavailable }: CodeScannerProps) => {
  const [failed, setFailed] = useState(false);
  if (failed) return <>{unavailable}</>;
  // Android's camera rests only when it is gone.
  if (!active && OS === 'android') return null;
  return (
    <CameraView
      style={StyleSheet.absoluteFill}
      facing="back"
      active={active}
      enableTorch={torch ?? false}
      zoom={zoom ?? 0}
      barcodeScannerSettings={{ barcodeTypes: ['qr', 'code128', 'code39'] }}
      onBarcodeScanned={
        active
          ? ({ data, type }) => {
              const kind = kinds[type];
              if (kind) onCode(data, kind);
            }
          : undefined
      }
      onMountError={() => setFailed(true)}
    />
  );
};
