/*
 * Scans codes in the browser by playing the camera's stream in a video element and running a
 * barcode detector on it again and again. One effect owns the stream and the timer: it opens the
 * camera when the scanner becomes active and releases both when it pauses or unmounts. Detected
 * codes go through `report` to `useCodesInView`, which serves the caller's callback. A failure
 * while starting switches the component to `unavailable` for as long as it stays mounted.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useCodesInView } from './codesInView';
import type { PermissionAnswer } from './permissions';
import type { CodeKind, CodeScannerProps } from './scanner.tsx';

export type { Code, CodeKind, CodeScannerProps, CodeScannerSettings } from './scanner.tsx';

interface Detector {
  detect(source: HTMLVideoElement): Promise<{ rawValue: string; format: string }[]>;
}
type DetectorKind = new (options: { formats: (typeof formats)[CodeKind][] }) => Detector;
declare global {
  interface Window {
    BarcodeDetector?: DetectorKind;
  }
}

const formats = { qr: 'qr_code', 'code-128': 'code_128', 'code-39': 'code_39' } as const;
/**
 * Milliseconds from the end of one look to the start of the next, so slow detections never
 * overlap.
 */
const LOOK_EVERY = 200;

/** Few browsers can read codes themselves. The others fetch a library for it when a camera opens. */
const loadDetector = async (): Promise<DetectorKind> => {
  if (window.BarcodeDetector) return window.BarcodeDetector;
  // The library's additional files are requested from the root of the page's own host, so they
  // must be served there.
  const { BarcodeDetector, prepareZXingModule } = await import('barcode-detector/ponyfill');
  await prepareZXingModule({
    overrides: { locateFile: (name: string) => `/${name}` },
    fireImmediately: true,
  });
  return BarcodeDetector;
};

const openCamera = (): Promise<MediaStream> =>
  navigator.mediaDevices.getUserMedia({ video: { facingMode: 'environment' } });

const close = (stream: MediaStream): void => {
  for (const track of stream.getTracks()) track.stop();
};

export const requestCamera = async (): Promise<PermissionAnswer> => {
  // Browsers offer no cameras to pages served without HTTPS.
  if (!navigator.mediaDevices) return 'unavailable';
  try {
    // Opening the camera is what makes the browser ask. The stream isn't needed here, so it's
    // closed at once.
    close(await openCamera());
    return 'granted';
  } catch (error) {
    return error instanceof DOMException && error.name === 'NotAllowedError' ? 'denied' : 'unavailable';
  }
};

/** Always false. Callers only ask whether the user has allowed the camera in a phone's settings meanwhile. */
export const hasCamera = async (): Promise<boolean> => false;

export const CodeScanner = ({ codeScanner, isActive, children, unavailable }: CodeScannerProps) => {
  const { codeTypes, onCodeScanned } = codeScanner;
  const video = useRef<HTMLVideoElement>(null);
  const see = useCodesInView(isActive, onCodeScanned);
  // Without `mediaDevices` the scanner starts as failed, and the effect never tries to open a
  // camera.
  const [failed, setFailed] = useState(!navigator.mediaDevices);

  // An effect event reads the current `codeTypes` without being a dependency, so a new array from
  // the parent doesn't restart the camera. A running detector keeps the formats it was made with.
  const makeDetector = useEffectEvent((Kind: DetectorKind) => {
    return new Kind({ formats: codeTypes.map((kind) => formats[kind]) });
  });
  const report = useEffectEvent((rawValue: string, format: string) => {
    const kind = codeTypes.find((one) => formats[one] === format);
    if (kind) see(rawValue, kind);
  });

  useEffect(() => {
    if (!isActive || failed) return;
    let stopped = false;
    let stream: MediaStream | undefined;
    let timer: ReturnType<typeof setTimeout> | undefined;

    const start = async () => {
      try {
        stream = await openCamera();
        // The screen may have been closed while the browser asked the user.
        if (stopped || !video.current) return close(stream);
        video.current.srcObject = stream;
        await video.current.play();
        const detector = makeDetector(await loadDetector());
        const look = async () => {
          // A failed detection counts as a look without codes, so the loop goes on.
          const codes = video.current ? await detector.detect(video.current).catch(() => []) : [];
          // Checked after the wait and before the next timer is set, since the cleanup can only
          // clear a timer that already exists.
          if (stopped) return;
          for (const { rawValue, format } of codes) report(rawValue, format);
          timer = setTimeout(look, LOOK_EVERY);
        };
        if (!stopped) void look();
      } catch {
        // Playing the video or loading the detector can fail after the camera has opened, so the
        // stream must be closed here too.
        if (stream) close(stream);
        if (!stopped) setFailed(true);
      }
    };
    void start();

    return () => {
      // Tells a start or look that is still waiting to give up. A stream that arrives after this
      // is closed by `start` itself.
      stopped = true;
      clearTimeout(timer);
      if (stream) close(stream);
    };
  }, [isActive, failed]);

  if (failed) return <>{unavailable}</>;
  return (
    <>
      <video
        ref={video}
        muted
        playsInline
        style={{ position: 'absolute', inset: 0, width: '100%', height: '100%', objectFit: 'cover' }}
      />
      {children}
    </>
  );
};
