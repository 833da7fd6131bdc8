import { makeCancelablePromise } from '@korrin/api/headers';
import { type AlertCallback, showAlert } from '@korrin/domain/dialogs';
import { I18n } from '@korrin/i18n/translator';
import { readable, SESSION_EXPIRED } from '@korrin/store/callAnswer';
import { type ComponentType, useCallback, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import LoadingSpinner from './LoadingSpinner';

export { useAppForeground, withStateChange } from './appState';
export { default as ConnectingAnimation } from './ConnectingAnimation';
export { getScreenFormattedHeight } from './VectorAnimation';
export { LoadingSpinner };

export interface PendingProps {
  reqPending: boolean;
  setReqPending: (isPending: boolean) => void;
  /** Takes the spinner away and tells the user what went wrong. */
  handleError: (message?: unknown, onOk?: AlertCallback) => void;
}

/** Lays a spinner over a screen while it says that a request is pending. */
export const withPendingComponent = <Props extends object>(
  Component: ComponentType<Props & PendingProps>,
): ComponentType<Props> =>
  function WithPendingComponent(props: Props) {
    const [reqPending, setReqPending] = useState(false);
    const handleError = useCallback((message?: unknown, onOk?: AlertCallback) => {
      setReqPending(false);
      // The sign-in form that follows says so itself.
      if (message === SESSION_EXPIRED) return;
      showAlert(I18n.t('ERROR'), readable(message), onOk);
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
  /** Settles as its promise does, or never once the screen has gone. */
  cancelablePromise: <T>(promise: Promise<T>) => Promise<T>;
}

/** Drops the answer of a screen's latest call when it comes after the screen has gone. */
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
