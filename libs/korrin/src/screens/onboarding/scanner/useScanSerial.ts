import { validateDeviceSerial } from '@korrin/domain/serials';
import type { Code, CodeKind, CodeScannerSettings } from '@korrin/platform/scanner';
import { useState } from 'react';

const codeTypes: readonly CodeKind[] = ['qr', 'code-128', 'code-39'];

/** Labels carry other codes, too, such as the hardware address. */
export const filterBarcodes = (codes: readonly { text?: string }[]): string[] =>
  codes.map(({ text = '' }) => text).filter(validateDeviceSerial);

/** What the camera has to look for, and the first serial that it sees. */
export const useScanSerial = (): [CodeScannerSettings, string | undefined] => {
  const [codes, setCodes] = useState<Code[]>([]);
  return [{ codeTypes, onCodeScanned: setCodes }, filterBarcodes(codes)[0]];
};
