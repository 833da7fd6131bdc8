// @vitest-environment jsdom
import { act, cleanup, render, screen } from '@testing-library/react';
import type { ReactNode } from 'react';
import { afterEach, expect, it, vi } from 'vitest';
import type { Code } from './codesInView';
import { CodeScanner } from './scanner.tsx';

interface CameraProps {
  onBarcodeScanned?: (code: { type: string; data: string }) => void;
  onMountError: () => void;
  barcodeScannerSettings: { barcodeTypes: string[] };
  enableTorch: boolean;
}
/**
 * Props of the latest `CameraView` render. The test calls its callbacks in place of a real camera.
 */
let camera: CameraProps | undefined;

vi.mock('expo-camera', () => ({
  CameraView: (props: CameraProps) => {
    camera = props;
    return <i>camera</i>;
  },
}));
vi.mock('react-native-gesture-handler', () => {
  // Each method returns the same object, so that the scanner's chained calls work.
  const gesture = { runOnJS: () => gesture, onStart: () => gesture, onUpdate: () => gesture };
  return {
    Gesture: { Pinch: () => gesture },
    GestureDetector: ({ children }: { children: ReactNode }) => children,
  };
});
// With Android as the system, an inactive scanner removes the camera view instead of passing
// `active={false}`.
vi.mock('./build', async (original) => ({ ...(await original<object>()), OS: 'android' }));

afterEach(cleanup);

it('hands on the codes that were asked for, rests, and gives way where no camera opens', () => {
  let seen: Code[] = [];
  const codeScanner = {
    codeTypes: ['qr', 'code-128'] as const,
    onCodeScanned: (codes: Code[]) => {
      seen = codes;
    },
  };
  const draw = (isActive: boolean) => (
    <CodeScanner codeScanner={codeScanner} isActive={isActive} torch="on" unavailable="no camera">
      <i>mask</i>
    </CodeScanner>
  );
  const { rerender } = render(draw(true));
  expect(camera).toMatchObject({
    enableTorch: true,
    barcodeScannerSettings: { barcodeTypes: ['qr', 'code128'] },
  });
  // This type wasn't asked for, so it must not show up in `seen`. The next code must arrive under
  // the caller's name `code-128`, not the camera's `code128`.
  camera?.onBarcodeScanned?.({ type: 'ean13', data: '4006381333931' });
  camera?.onBarcodeScanned?.({ type: 'code128', data: 'P6AB-CD3E-FGH4' });
  expect(seen).toEqual([{ kind: 'code-128', text: 'P6AB-CD3E-FGH4' }]);

  rerender(draw(false));
  // The camera is gone, but the children drawn over it remain.
  expect(screen.queryByText('camera')).toBeNull();
  screen.getByText('mask');

  rerender(draw(true));
  // The callback sets state from outside React, so `act` is needed to render the result before the
  // check.
  act(() => camera?.onMountError());
  screen.getByText('no camera');
});
