import { makeCancelablePromise } from '@korrin/api/headers';
import { type AlertCallback, showAlert } from '@korrin/domain/dialogs';
import { failureText, isSessionEnd } from '@korrin/domain/failures';
import { isString } from '@korrin/domain/guards';
import { presentAlert } from '@korrin/domain/platformAlerts';
import { I18n } from '@korrin/i18n/translator';
import { type ComponentType, useCallback, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import LoadingSpinner from './LoadingSpinner';

export { LoadingSpinner };

export interface PendingProps {
  reqPending: boolean;
  setReqPending: (isPending: boolean) => void;
  /** Takes the spinner away and, unless the session has ended, tells the user what went wrong. */
  handleError: (failure?: unknown, onOk?: AlertCallback) => void;
}

/** Covers a screen with a spinner while `reqPending` is true. */
export const withPendingComponent = <Props extends object>(
  Component: ComponentType<Props & PendingProps>,
): ComponentType<Props> =>
  function WithPendingComponent(props: Props) {
    const [reqPending, setReqPending] = useState(false);
    const handleError = useCallback((failure?: unknown, onOk?: AlertCallback) => {
      setReqPending(false);
      if (isSessionEnd(failure)) return;
      // A text may be the generic error, which `showAlert` leaves out, since many screens may show it at once. Other failures are
      // always shown.
      const show = isString(failure) ? showAlert : presentAlert;
      show(I18n.t('ERROR'), failureText(failure), onOk);
    }, []);
    return (
      <View style={styles.fill}>
        <Component
          {...props}
          reqPending={reqPending}
          setReqPending={setReqPending}
          handleError={handleError}
        />
        <LoadingSpinner visible={reqPending} />
      </View>
    );
  };

export interface CancelableProps {
  /** Settles like the given promise, but not after the screen has closed. */
  cancelablePromise: <T>(promise: Promise<T>) => Promise<T>;
}

/** Unlike `useCancelablePromise`, ignores only the latest promise after the screen has closed: earlier ones still settle. */
export const withCancelablePromise = <Props extends object>(
  Component: ComponentType<Props & CancelableProps>,
): ComponentType<Props> =>
  function WithCancelablePromise(props: Props) {
    const cancelLatest = useRef<() => void>(undefined);
    const cancelablePromise = useCallback(<T,>(work: Promise<T>): Promise<T> => {
      const { promise, cancel } = makeCancelablePromise(work);
      cancelLatest.current = cancel;
      return promise;
    }, []);
    useEffect(() => () => cancelLatest.current?.(), []);
    return <Component {...props} cancelablePromise={cancelablePromise} />;
  };

const styles = StyleSheet.create({ fill: { flex: 1 } });
