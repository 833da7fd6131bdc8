import { useCancelablePromise } from '@korrin/components/useCancelablePromise';
import { showAlert } from '@korrin/domain/dialogs';
import { allRead, type Reading } from '@korrin/domain/readings';
import { I18n } from '@korrin/i18n/translator';
import { useEffect, useEffectEvent, useRef, useState } from 'react';

/**
 * Loads a screen's list into the store, starting when the screen opens. Only one load runs at a time. `start` returns the
 * requests: for the first page if `reset` is true, otherwise for the next one. A failure is shown while the screen is open.
 */
export const useListLoad = (start: (reset: boolean) => readonly Promise<unknown>[]) => {
  const { cancelablePromise } = useCancelablePromise();
  const running = useRef<Promise<Pick<Reading, 'error'>>>(undefined);
  const [state, setState] = useState<Omit<Reading, 'refetch'>>({
    isSuccess: false,
    isFetching: false,
    error: null,
  });

  const read = async (reset: boolean) => {
    setState((last) => ({ ...last, isFetching: true }));
    const outcome = await cancelablePromise(allRead(...start(reset)));
    const { error } = outcome;
    if (error) showAlert(I18n.t('ERROR'), I18n.t('SERVER_ERROR_TEXT'));
    setState(({ isSuccess }) => ({ isSuccess: isSuccess || !error, isFetching: false, error }));
    running.current = undefined;
    return outcome;
  };
  const load = (reset: boolean) => {
    running.current ??= read(reset);
    return running.current;
  };
  const loadAtStart = useEffectEvent(() => load(true));
  useEffect(() => void loadAtStart(), []);
  const reading: Reading = { ...state, refetch: () => load(true) };
  return { reading, loadMore: () => load(false) };
};
