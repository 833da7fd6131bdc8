import { useEffect, useRef, useState } from 'react';
import type { PermissionAnswer } from './permissions';
import type { CodeKind, CodeScannerProps } from './scanner.tsx';

export type { CodeKind, CodeScannerProps } from './scanner.tsx';

interface DetectedCode {
  rawValue: string;
  format: string;
}
interface Detector {
  detect(source: HTMLVideoElement): Promise<DetectedCode[]>;
}
declare global {
  interface Window {
    BarcodeDetector?: new (options: { formats: string[] }) => Detector;
  }
}

const kinds: Record<string, CodeKind> = { qr_code: 'qr', code_128: 'code-128', code_39: 'code-39' };
const LOOK_EVERY = 200;

const canScan = (): boolean =>
  typeof window !== 'undefined' &&
  window.BarcodeDetector !== undefined &&
  navigator.mediaDevices !== undefined;

const openCamera = (): Promise<MediaStream> =>
  navigator.mediaDevices.getUserMedia({ video: { facingMode: 'environment' } });

const close = (stream: MediaStream): void => {
  for (const track of stream.getTracks()) track.stop();
};

export const requestCamera = async (): Promise<PermissionAnswer> => {
  if (!canScan()) return 'unavailable';
  try {
    close(await openCamera());
    return 'granted';
  } catch (error) {
    return error instanceof DOMException && error.name === 'NotAllowedError' ? 'denied' : 'unavailable';
  }
};

/** Reads codes where the browser has a reader of its own and a camera; elsewhere it says that it can't. */
export const CodeScanner = ({ onCode, active, unavailable = 'not available' }: CodeScannerProps) => {
  const video = useRef<HTMLVideoElement>(null);
  const report = useRef(onCode);
  const [failed, setFailed] = useState(!canScan());

  useEffect(() => {
    report.current = onCode;
  });

  useEffect(() => {
    const Reader = window.BarcodeDetector;
    if (!active || !Reader) return;
    const detector = new Reader({ formats: Object.keys(kinds) });
    let stopped = false;
    let stream: MediaStream | undefined;
    let timer: ReturnType<typeof setTimeout> | undefined;

    const look = async () => {
      const codes = video.current ? await detector.detect(video.current).catch(() => []) : [];
      if (stopped) return;
      for (const { rawValue, format } of codes) {
        const kind = kinds[format];
        if (kind) report.current(rawValue, kind);
      }
      timer = setTimeout(look, LOOK_EVERY);
    };

    const start = async () => {
      try {
        stream = await openCamera();
        // The screen may have closed while the browser asked.
        if (stopped || !video.current) return close(stream);
        video.current.srcObject = stream;
        await video.current.play();
        if (!stopped) look();
      } catch {
        if (!stopped) setFailed(true);
      }
    };
    start();

    return () => {
      stopped = true;
      clearTimeout(timer);
      if (stream) close(stream);
    };
  }, [active]);

  if (failed) return <>{unavailable}</>;
  return (
    <video
      ref={video}
      muted
      playsInline
      style={{ position: 'absolute', inset: 0, width: '100%', height: '100%', objectFit: 'cover' }}
    />
  );
};
