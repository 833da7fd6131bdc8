/*
 * Lists the events that `recordedEvents` returns, narrowed by a search box. Each row shows the
 * name, the time and the parameters of an event as indented JSON.
 */
import { Box } from '@korrin/design/Box';
import { List } from '@korrin/design/List';
import { Screen } from '@korrin/design/Screen';
import { SearchBar } from '@korrin/design/SearchBar';
import { Text } from '@korrin/design/Text';
import { dayjs } from '@korrin/domain/dateLibrary';
import { type AnalyticsEvent, recordedEvents } from '@korrin/platform/analytics';
import { useState } from 'react';

const holds = (text: string, search: string) => text.toLowerCase().includes(search.toLowerCase());

/**
 * The parameters are searched as compact JSON, keys included. So `"port":3` finds an event
 * although its row shows `"port": 3` with a space, and the spaced form doesn't find it.
 */
const isFound = ({ name, params }: AnalyticsEvent, search: string) =>
  search === '' || holds(name, search) || holds(JSON.stringify(params), search);

/** The latest analytics events. */
export const DebugAnalytics = () => {
  // Each change of the text renders the screen again, which also calls `recordedEvents` again.
  const [search, setSearch] = useState('');
  return (
    <Screen.View>
      <Box padding="sm">
        <SearchBar placeholder="Search" value={search} onChangeText={setSearch} />
      </Box>
      <List.FlashList
        data={recordedEvents().filter((event) => isFound(event, search))}
        getItemData={({ name, params, occurred }: AnalyticsEvent) => ({
          title: name,
          description: dayjs(occurred).format('MMM Do YYYY, h:mm:ss A'),
          children: <Text monospace>{JSON.stringify(params, null, 2)}</Text>,
        })}
      />
    </Screen.View>
  );
};
