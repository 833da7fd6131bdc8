/*
 * Exports stories for texts, cards, tags, badges, loaders and the timeline of the design package.
 * The lists of statuses, accents and categories at the top are mapped over to draw one sample per
 * name, with the name as React key and, in the tags, as the visible text too. Row lays samples
 * side by side and wraps them on narrow screens. No story keeps state, so pressing a card or tag
 * changes nothing that is passed in from here.
 */
import { ActivityTimeline } from '@korrin/design/ActivityTimeline';
import { Badge } from '@korrin/design/Badge';
import { Box } from '@korrin/design/Box';
import { Card } from '@korrin/design/Card';
import { Icon } from '@korrin/design/Icon';
import { Loader } from '@korrin/design/Loader';
import { Alert, Status } from '@korrin/design/Status';
import { Tag } from '@korrin/design/Tag';
import { Heading, Text } from '@korrin/design/Text';
import type { Story } from '../story';

/**
 * Used for tags of type status and of type alert, so a name added here has to be valid for both.
 * The const assertion keeps the names as literal types, which a plain string array would lose.
 */
const statuses = ['positive', 'warning', 'negative', 'inactive', 'disabled'] as const;
/**
 * Each name goes to Card as accent and to Alert as status, so it has to be known to both.
 */
const accents = ['informational', 'positive', 'warning', 'negative'] as const;
/**
 * The accents go from A to E and then jump to K, so the list can't be built by counting letters.
 */
const categories = ['accentA', 'accentB', 'accentC', 'accentD', 'accentE', 'accentK'] as const;

const Row = ({ children }: { children: React.ReactNode }) => (
  <Box flexDirection="row" flexWrap="wrap" alignItems="center" gap="sm">
    {children}
  </Box>
);

const stories: Story[] = [
  {
    name: 'texts of the newer screens',
    // The Text elements inside a Text flow on in the same sentence, as nested texts do in React
    // Native. The {' '} after 'since' is needed because JSX drops white space that contains a line
    // break; without it the words would run together as 'sinceyesterday'.
    draw: () => (
      <Box gap="xs">
        <Heading size="h1">Café Lumière</Heading>
        <Heading>Café Lumière</Heading>
        <Heading size="h3">Café Lumière</Heading>
        <Heading size="h4">Café Lumière</Heading>
        <Text size="p1">Eleven guests are online</Text>
        <Text size="p2">Eleven guests are online</Text>
        <Text>
          Eleven guests are online, <Text weight="bold">two of them</Text> since{' '}
          <Text color="interact.text.base">yesterday</Text>
        </Text>
        <Text size="p4" color="light">
          Eleven guests are online
        </Text>
        <Text monospace>0a:6c:1e:10:4a:2f</Text>
      </Box>
    ),
  },
  {
    name: 'cards',
    // Goes from a card with each part filled, through a card that can be pressed and one card per
    // accent, to a loading card. The two empty Card.Content elements in the last one give the
    // loading state two content areas, with loadingContentHeight passed as 60.
    draw: () => (
      <Box gap="md">
        <Card label="Network">
          <Card.Header
            title="Clients"
            subTitle="past day"
            description="Who was here"
            leftAccessory={<Icon name="UsersThree" />}
            rightAccessory={<Status status="positive" />}
          />
          <Card.Content>
            <Text>Eleven guests, two of them new.</Text>
          </Card.Content>
          <Card.Well>
            <Text>Guest network</Text>
          </Card.Well>
        </Card>
        <Card onPress={() => {}}>
          <Card.Header title="A card to press" rightAccessory={<Icon name="CaretRight" />} />
          <Text>It leads on to more.</Text>
        </Card>
        {accents.map((accent) => (
          <Card key={accent} accent={accent}>
            <Card.Header title="Front desk" leftAccessory={<Alert status={accent} />} />
          </Card>
        ))}
        <Card loading loadingContentHeight={60}>
          <Card.Header title="Clients" description="Who was here" leftAccessory={<Icon name="Gear" />} />
          <Card.Content />
          <Card.Content />
        </Card>
      </Box>
    ),
  },
  {
    name: 'tags',
    // Makes four rows with 4, 5, 5 and 6 tags. The onSelected handlers are empty, so Wireless
    // stays selected and Wired unselected whatever is pressed, and Offline is not removed.
    draw: () => (
      <Box gap="sm">
        <Row>
          <Tag>Plain</Tag>
          <Tag type="selectable" onSelected={() => {}}>
            Wired
          </Tag>
          <Tag type="selectable" selected onSelected={() => {}}>
            Wireless
          </Tag>
          <Tag type="removable" onSelected={() => {}}>
            Offline
          </Tag>
        </Row>
        <Row>
          {statuses.map((status) => (
            <Tag key={status} type="status" status={status}>
              {status}
            </Tag>
          ))}
        </Row>
        <Row>
          {statuses.map((status) => (
            <Tag key={status} type="alert" status={status}>
              {status}
            </Tag>
          ))}
        </Row>
        <Row>
          {categories.map((color) => (
            <Tag key={color} type="categorial" color={color}>
              {color}
            </Tag>
          ))}
        </Row>
      </Box>
    ),
  },
  {
    name: 'badges and loaders',
    // The counters 99 and 100 lie on either side of the step from two digits to three. The second
    // StackedCounter leaves out general and positive, which shows the badge with part of its
    // counts. The skeletons take their height once by default, once by name and once as the number
    // 80, the last with its animation off.
    draw: () => (
      <Box gap="md">
        <Row>
          <Badge.Counter value={5} />
          <Badge.Counter value={99} status="positive" />
          <Badge.Counter value={12} status="warning" />
          <Badge.Counter value={100} status="negative" />
          <Badge.StackedCounter general={1} positive={4} warning={2} negative={3} />
          <Badge.StackedCounter warning={2} negative={3} />
          <Badge.Dot badgeVisible>
            <Icon name="Bell" />
          </Badge.Dot>
          <Badge.Notifier badgeVisible value={3} testID="BADGE">
            <Icon name="Bell" size={32} testID="BELL" />
          </Badge.Notifier>
          <Badge.Status badgeVisible status="negative" size={20}>
            <Icon name="DesktopTower" size={40} />
          </Badge.Status>
          <Badge.GeneralStatus badgeVisible status="positive" size={16}>
            <Icon name="DesktopTower" size={40} />
          </Badge.GeneralStatus>
          <Loader.Spinner />
          <Loader.Spinner size="large" />
        </Row>
        <Card>
          <Loader.Skeleton />
          <Loader.Skeleton height="medium" color="strong" width="60%" />
          <Loader.Skeleton height={80} animate={false} />
        </Card>
      </Box>
    ),
  },
  {
    name: 'activity timeline',
    // The entries get shorter on purpose: the first has a description and a tag, the second a
    // description only, the third neither, so the list shows how the timeline copes with missing
    // parts.
    draw: () => (
      <ActivityTimeline
        title="Set-up"
        numbered
        activity={[
          { status: 'positive', title: 'Device found', description: 'It answers the cloud', tag: 'Done' },
          { status: 'warning', title: 'Firmware', description: 'An update is on its way' },
          { status: 'neutral', title: 'First client' },
        ]}
      />
    ),
  },
];

export default stories;
