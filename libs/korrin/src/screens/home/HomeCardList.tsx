/*
 * Lays out the scrolling body of the home screen: a notice or the bridge mode alert on top, then
 * the cards in their stored order, then further alerts. The kind of content decides between the
 * full set of cards and an empty state with the few cards that need no hardware. The load itself
 * belongs to the caller: a refresh only raises the `reqPending` flag and waits until the caller
 * lowers it, with or without a failure.
 */
import { LoadingSpinner } from '@korrin/components/LoadingSpinner';
import { RefreshButton } from '@korrin/components/RefreshButton';
import { RefreshFailure } from '@korrin/components/RefreshFailure';
import { useRefreshing } from '@korrin/components/useRefreshing';
import { SPACING } from '@korrin/domain/constants';
import { isWeb } from '@korrin/platform/build';
import { setHomeScreenCardsOrder } from '@korrin/store/actions/preferences';
import { useAppDispatch, useAppSelector } from '@korrin/store/hooks';
import { getHomeScreenCardsOrder } from '@korrin/store/selectors/preferences';
import { type ReactNode, useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { DraggableList } from './DraggableList';
import { EmptyHome, useSiteDeletion, useSiteLoss } from './EmptyHome';
import { BridgeModeAlert, FeedbackAlert, WebAppAlert } from './HomeAlerts';
import { homeCards } from './homeCards';
import { useHomeContent } from './useHomeContent';

interface HomeDataProps {
  /** True while the home screen loads its data. */
  reqPending: boolean;
  /**
   * `true` asks the owner of the flag to load; the owner sets it back when the load ends.
   */
  setReqPending: (isPending: boolean) => void;
  /** The error of the last load. */
  failure?: unknown;
}

/** Returns a function that starts the load. Its promise ends with the load, so that a button can show the result. */
const useRefresh = ({ reqPending, setReqPending, failure }: HomeDataProps) => {
  // Callers that wait for the load to end. A refresh during a running load joins that load, and
  // all who wait are told together. A ref is enough, since adding a caller needs no new render.
  const waiting = useRef<((failure: unknown) => void)[]>([]);
  useEffect(() => {
    if (reqPending) return;
    // `splice(0)` empties the queue as it hands it over, so each promise is settled once and a
    // later load starts with an empty queue.
    for (const end of waiting.current.splice(0)) end(failure);
  }, [reqPending, failure]);
  return () =>
    new Promise<void>((resolve, reject) => {
      // Queued before the flag is raised, so the load can't end without telling this caller.
      // `undefined` means success, so a failed load has to bring some reason; `useHomeData` puts
      // in a text if there is none.
      waiting.current.push((reason) => (reason === undefined ? resolve() : reject(reason)));
      setReqPending(true);
    });
};

/** The cards of the home screen in the user's own order. */
export const DraggableHomeScreenCards = (props: HomeDataProps) => {
  const { reqPending, setReqPending } = props;
  const dispatch = useAppDispatch();
  const order = useAppSelector(getHomeScreenCardsOrder);
  const content = useHomeContent(reqPending);
  const refresh = useRefresh(props);
  const pull = useRefreshing(refresh);
  const deletion = useSiteDeletion();
  useSiteLoss(deletion.isPending);

  const renderCard = (key: string, dragging?: boolean): ReactNode => {
    const card = homeCards[key];
    // The stored order may hold a key without a card, which is then skipped. Unless the content is
    // `cards`, only cards marked `needsNoHardware` remain.
    if (!card || (content !== 'cards' && !card.needsNoHardware)) return null;
    return <card.Card loading={reqPending} dragging={dragging} />;
  };
  // Changes a copy, as the array belongs to the store. The inner `splice` runs first, so `to`
  // counts positions without the moved card: with A, B, C, D, a move from 0 to 2 leaves B, C, D
  // and then gives B, C, A, D.
  const reorderHomeCards = (from: number, to: number) => {
    const next = [...order];
    next.splice(to, 0, ...next.splice(from, 1));
    dispatch(setHomeScreenCardsOrder(next));
  };

  // `pull.refresh` wraps `refresh` and keeps its outcome, on which `RefreshFailure` depends. The
  // web button gets `refresh` itself and follows the promise on its own. Retry needs no promise
  // and just raises the flag.
  return (
    <View style={styles.list}>
      <DraggableList
        data={order}
        renderItem={renderCard}
        onReorder={reorderHomeCards}
        onRefresh={pull.refresh}
        refreshing={reqPending}
        listHeader={
          <>
            {/* If nothing could be read, `EmptyHome` already shows a Retry button. */}
            {isWeb() && content !== 'unread' && <RefreshButton onRefresh={refresh} />}
            {pull.state === 'failed' && content !== 'unread' && <RefreshFailure />}
            {content === 'cards' ? (
              <BridgeModeAlert />
            ) : (
              <EmptyHome content={content} retry={() => setReqPending(true)} deleteSite={deletion.run} />
            )}
          </>
        }
        listFooter={
          <>
            <WebAppAlert />
            <FeedbackAlert />
          </>
        }
        contentContainerStyle={styles.content}
      />
      <LoadingSpinner visible={deletion.isPending} />
    </View>
  );
};

const styles = StyleSheet.create({
  list: { flex: 1 },
  // Room below the last card, so that a banner doesn't cover it.
  content: { paddingBottom: SPACING.extraLarge * 3 },
});
