/*
 * Renders alerts as a list grouped by day. The items come ready-made from the caller, along with
 * the state of loading and a handler for presses; the list itself only groups them and maps each
 * to a row.
 */
import { Badge } from '@korrin/design/Badge';
import { Icon } from '@korrin/design/Icon';
import { List } from '@korrin/design/List';
import { Loader } from '@korrin/design/Loader';
import type { Readings } from '@korrin/domain/readings';
import { LineProductIcon } from '@korrin/images/LineProductIcon';
import type { AlertPicture, AlertSubject, FeedItem } from './alertFeed';

/**
 * An alert has either a pictogram or a product icon; the presence of `pictogram` tells the two
 * apart. Only the product icon gets a status badge.
 */
const Picture = ({ picture }: { picture: AlertPicture }) =>
  'pictogram' in picture ? (
    <Icon name={picture.pictogram} />
  ) : (
    <Badge.Status badgeVisible size={20} status={picture.isPositive ? 'positive' : 'negative'}>
      <LineProductIcon name={picture.product} />
    </Badge.Status>
  );

const dayOf = ({ labelTime }: FeedItem) => labelTime;
/**
 * Orders the groups by the raw time of their first item, since the day's label wouldn't sort by
 * time. The times are compared as text, so they must share one format that sorts in time order.
 */
const newestFirst = (a: { data: FeedItem[] }, b: { data: FeedItem[] }) =>
  b.data[0].rawTime.localeCompare(a.data[0].rawTime);

interface AlertFeedListProps {
  items: readonly FeedItem[];
  /** More alerts are on their way. */
  loading: boolean;
  emptyTitle: string;
  reading: Readings;
  onOpen: (subject: AlertSubject, item: FeedItem) => void;
}

/** Alerts by day. Pressing one opens its `subject`, if it has one. */
export const AlertFeedList = ({ items, loading, emptyTitle, reading, onOpen }: AlertFeedListProps) => (
  <List.FlashList
    testID="ALERTS_LIST"
    data={items}
    loading={loading && items.length === 0}
    ListFooterComponent={loading ? <Loader.Spinner /> : undefined}
    groupBy={dayOf}
    sortGroupBy={newestFirst}
    getItemData={(item) => {
      // Without a `subject`, `onPress` is `undefined` and the row has no action.
      const { description, networkName, itemLabelTime, picture, subject, type } = item;
      return {
        title: description,
        description: `${networkName} | ${itemLabelTime}`,
        leftAccessory: <Picture picture={picture} />,
        onPress: subject && (() => onOpen(subject, item)),
        testID: type,
      };
    }}
    reading={reading}
    emptyState={{ title: emptyTitle }}
  />
);
