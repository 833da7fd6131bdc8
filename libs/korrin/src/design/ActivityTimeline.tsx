/*
 * Draws a card with a column of status dots on a vertical line and, beside it, a row of text for
 * each activity. The entries are mapped twice, once for the dots and once for the rows, so a dot
 * and its row belong together only by their position. The dots are spread evenly over the full
 * height: with two entries, their centres lie at a quarter and three quarters. This matches the
 * rows while these are equally high.
 */
import { View } from 'react-native';
import { Box } from './Box';
import { Card } from './Card';
import { type DotStatus, Status } from './Status';
import { Tag } from './Tag';
import { Text } from './Text';

export interface ActivityTimelineProps {
  /**
   * Shown in the given order, from top to bottom. An entry with an empty `tag` or `description` is
   * drawn without that part.
   */
  activity: readonly { status: DotStatus; title: string; tag?: string; description?: string }[];
  title?: string;
  /**
   * Puts "1)", "2)" and so on before the titles. The column for the numbers gets its width from
   * the count of all entries, not from the number in the row: with ten or more, even "1)" gets 34
   * points, so that the titles stay aligned.
   */
  numbered?: boolean;
}

export const ActivityTimeline = ({ activity, title, numbered = false }: ActivityTimelineProps) => (
  <Card>
    {title ? <Card.Header title={title} /> : null}
    <Box flexDirection="row" justifyContent="flex-start">
      <Box alignItems="center" marginLeft="xl" marginRight="lg">
        <Box flex={1} width={1} marginVertical="xl" backgroundColor="default.bg.strong.base" />
        <View style={{ position: 'absolute', top: 0, bottom: 0, justifyContent: 'space-around' }}>
          {activity.map(({ status }, index) => (
            // The background hides the vertical line behind a hollow dot.
            <Box key={index} borderRadius="lg" backgroundColor="control.bg.weak.base">
              <Status status={status} size={25} />
            </Box>
          ))}
        </View>
      </Box>
      <Box flex={1}>
        {activity.map((entry, index) => (
          <Box key={index} flexDirection="row">
            {numbered && (
              <Box justifyContent="center" marginRight="md" width={activity.length > 9 ? 34 : 22}>
                <Text size="p1" weight="semiBold">{`${index + 1})`}</Text>
              </Box>
            )}
            <Box flex={1} marginVertical="md">
              <Box flexDirection="row" alignItems="center">
                <Text size="p1" weight="semiBold" numberOfLines={1}>
                  {entry.title}
                </Text>
                {entry.tag ? (
                  <Box marginLeft="sm">
                    <Tag>{entry.tag}</Tag>
                  </Box>
                ) : null}
              </Box>
              {entry.description ? (
                <Text color="default.text.medium.base" numberOfLines={1}>
                  {entry.description}
                </Text>
              ) : null}
            </Box>
          </Box>
        ))}
      </Box>
    </Box>
  </Card>
);
