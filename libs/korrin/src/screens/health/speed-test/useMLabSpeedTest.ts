import { MS_IN_A_SECOND } from '@korrin/domain/constants';
import { showAlert } from '@korrin/domain/dialogs';
import { I18n } from '@korrin/i18n/translator';
import { openSocket, type Socket, type SocketEvents } from '@korrin/platform/socket';
import { withTimeLimit } from '@korrin/platform/timeLimit';
import { useCallback, useEffect, useRef, useState } from 'react';
import { z } from 'zod';
import {
  calculateMeanDownloadMbps,
  calculateUploadMbps,
  InitialMessageSize,
  LocateAPIEndpoint,
  MaxMessageSize,
  MLabStatus,
  TestProtocol,
  TestURLKeys,
  UploadDuration,
  UploadMeasurementInterval,
} from './measurement';

/** In megabits a second. */
type OnSpeed = (speed: number) => void;

const LocateAnswerSchema = z.object({
  results: z.array(z.object({ urls: z.record(z.string(), z.string()) })).min(1),
});

const noServer = { download: '', upload: '' };

/** The longest time to wait for a response of the platform. */
const PATIENCE = 10 * MS_IN_A_SECOND;

/** Returns the URLs of the nearest server; empty if the platform returns none. */
const locate = async (): Promise<typeof noServer> => {
  try {
    const answer = await fetch(LocateAPIEndpoint);
    const { urls } = LocateAnswerSchema.parse(await answer.json()).results[0];
    return { download: urls[TestURLKeys.download] ?? '', upload: urls[TestURLKeys.upload] ?? '' };
  } catch {
    return noServer;
  }
};

const countSchema = z.number().catch(0);
const MeasurementSchema = z.object({
  TCPInfo: z
    .object({ BytesReceived: countSchema, ElapsedTime: countSchema })
    .catch({ BytesReceived: 0, ElapsedTime: 0 }),
});

/** Returns how many bytes the server has received, and in how many microseconds; `undefined` if the text isn't a JSON object. */
const readMeasurement = (text: string) => {
  try {
    return MeasurementSchema.parse(JSON.parse(text)).TCPInfo;
  } catch {
    return undefined;
  }
};

const QUEUED_MESSAGES = 7;
const MESSAGES_BEFORE_GROWTH = 16;

/**
 * Sends larger and larger messages until the time is over. `received` returns how much has arrived, for phones that don't report
 * how much is still waiting to be sent. Returns a function that stops the sending.
 */
const sendForAWhile = (socket: Socket, received: () => number, report: () => void): (() => void) => {
  const start = Date.now();
  let message = new Uint8Array(InitialMessageSize);
  let sent = 0;
  let reported = start;
  let timer: ReturnType<typeof setTimeout>;
  const step = () => {
    const now = Date.now();
    if (now >= start + UploadDuration) return socket.close();
    const waiting = socket.waiting() ?? sent - received();
    const hasLeft = sent - waiting >= MESSAGES_BEFORE_GROWTH * message.length;
    if (hasLeft && message.length < MaxMessageSize) message = new Uint8Array(2 * message.length);
    if (waiting < QUEUED_MESSAGES * message.length) {
      socket.send(message);
      sent += message.length;
    }
    if (now >= reported + UploadMeasurementInterval) {
      report();
      reported = now;
    }
    timer = setTimeout(step);
  };
  step();
  return () => clearTimeout(timer);
};

/** Measures the speed of the connection between this phone or computer and the nearest server of the measurement platform. */
export const useMLabSpeedTest = () => {
  const urls = useRef(noServer);
  const [status, setStatus] = useState(MLabStatus.notReady);
  const running = useRef<Socket>(undefined);
  const isLeft = useRef(false);
  useEffect(() => {
    isLeft.current = false;
    return () => {
      // When the user leaves, stop the test: the result won't be shown, and the test may use up the phone's mobile data.
      isLeft.current = true;
      running.current?.close();
    };
  }, []);

  const fetchTestLocations = useCallback(async () => {
    const found = await withTimeLimit(locate(), PATIENCE, () => noServer);
    urls.current = found;
    setStatus(found.download || found.upload ? MLabStatus.ready : MLabStatus.failed);
  }, []);

  /** Resolves when the phase has ended, in whatever way. */
  const runPhase = useCallback(
    (url: string, { onOpen, onMessage, onClose }: Omit<SocketEvents, 'onError'>) =>
      new Promise<void>((resolve) => {
        if (!url || isLeft.current) return resolve();
        running.current = openSocket(url, TestProtocol, {
          onOpen,
          onMessage,
          onError: () => {
            if (isLeft.current) return;
            showAlert(I18n.t('ERROR'), I18n.t('SPEED_TEST.ERROR'));
            setStatus(MLabStatus.failed);
          },
          onClose: () => {
            running.current = undefined;
            onClose();
            resolve();
          },
        });
      }),
    [],
  );

  const downloadTester = useCallback(
    (onSpeed: OnSpeed) => {
      let start = Date.now();
      let bytes = 0;
      const report = () => onSpeed(calculateMeanDownloadMbps(start, bytes));
      return runPhase(urls.current.download, {
        onOpen: () => {
          start = Date.now();
          setStatus(MLabStatus.downloading);
        },
        onMessage: (size) => {
          bytes += size;
          report();
        },
        onClose: report,
      });
    },
    [runPhase],
  );

  const uploadTester = useCallback(
    async (onSpeed: OnSpeed) => {
      let arrived = { BytesReceived: 0, ElapsedTime: 0 };
      let stop = () => {};
      const report = () => onSpeed(calculateUploadMbps(arrived.ElapsedTime, arrived.BytesReceived));
      await runPhase(urls.current.upload, {
        onOpen: () => {
          setStatus(MLabStatus.uploading);
          if (running.current) stop = sendForAWhile(running.current, () => arrived.BytesReceived, report);
        },
        onMessage: (_, text) => {
          arrived = (text && readMeasurement(text)) || arrived;
        },
        onClose: () => {
          stop();
          report();
          setStatus(MLabStatus.completed);
        },
      });
      // If the server offers no upload test, the test is complete after the download.
      setStatus((current) => (current === MLabStatus.downloading ? MLabStatus.completed : current));
    },
    [runPhase],
  );

  return [status, { fetchTestLocations, downloadTester, uploadTester }] as const;
};
