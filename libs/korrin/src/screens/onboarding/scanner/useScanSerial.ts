import { validateDeviceSerial } from '@korrin/domain/serials';
import type { Code, CodeKind, CodeScannerSettings } from '@korrin/platform/scanner';
import { useState } from 'react';

const codeTypes: readonly CodeKind[] = ['qr', 'code-128', 'code-39'];

/** Keeps only serials. Labels have other codes, too, such as the MAC address. */
export const filterBarcodes = (codes: readonly { text?: string }[]): string[] =>
  codes.map(({ text = '' }) => text).filter(validateDeviceSerial);

/** Returns the settings of the scanner, and the first serial in view. */
export const useScanSerial = (): [CodeScannerSettings, string | undefined] => {
  const [codes, setCodes] = useState<Code[]>([]);
  return [{ codeTypes, onCodeScanned: setCodes }, filterBarcodes(codes)[0]];
};
