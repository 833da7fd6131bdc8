/** Names and limits from ndt7, the published protocol of the measurement platform. */

import { settings } from '@korrin/platform/settings';

export const LocateAPIEndpoint = `${settings.locateUrl}/v2/nearest/ndt/ndt7`;

/** The keys of a server's two URLs in the platform's response. */
export const TestURLKeys = { download: 'wss:///ndt/v7/download', upload: 'wss:///ndt/v7/upload' } as const;
export const TestProtocol = 'net.measurementlab.ndt.v7';

// In bytes
export const InitialMessageSize = 2 ** 13;
export const MaxMessageSize = 2 ** 23;

// In milliseconds
export const UploadDuration = 10_000;
export const UploadMeasurementInterval = 250;

export enum MLabStatus {
  /** No server is known yet. */
  notReady,
  ready,
  failed,
  downloading,
  uploading,
  completed,
}

export const isReadyToTest = (status: MLabStatus): boolean =>
  status === MLabStatus.ready || status === MLabStatus.completed;

const rounded = (speed: number) => Math.round(speed * 100) / 100;

/** Returns megabits a second. `startTime` is in milliseconds since the epoch. */
export const calculateMeanDownloadMbps = (startTime: number, bytes: number): number => {
  const elapsed = Date.now() - startTime;
  return elapsed > 0 ? rounded((bytes / elapsed) * 0.008) : 0;
};

export const calculateUploadMbps = (microseconds: number, bytes: number): number =>
  microseconds > 0 ? rounded((bytes / microseconds) * 8) : 0;

const EMPTY_DIAL = -180;

/** Returns the rotation of the dial. A full dial stands for the speed rounded up to the next ten megabits a second. */
export const getRotationDegreeFromSpeed = (speed: number): number =>
  speed > 0 ? (speed / (Math.ceil(speed / 10) * 10)) * 180 + EMPTY_DIAL : EMPTY_DIAL;
