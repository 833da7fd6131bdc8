/*
 * Supplies the sheet with pictures of tables, lists, headers, pickers and other row-like
 * components, each drawn with fixed sample data. The exported array holds one entry per picture,
 * and its `draw` builds the elements when the sheet renders it. Several entries share the same
 * devices and row renderer, so their pictures differ by the table's props and not by content.
 * Handlers are mostly empty functions; only the radio list and the pager react to a press through
 * code kept here.
 */
import { CheckBox } from '@korrin/components/CheckBox';
import { DefaultHeader } from '@korrin/components/DefaultHeader';
import { DisclosureRow } from '@korrin/components/DisclosureRow';
import { DropDownRow } from '@korrin/components/DropDownRow';
import { KvoTable } from '@korrin/components/KvoTable';
import { KvoText } from '@korrin/components/KvoText';
import { ListRow } from '@korrin/components/ListRow';
import { NestedTableModalRow } from '@korrin/components/NestedTableModalRow';
import { NextStepsMessage } from '@korrin/components/NextStepsMessage';
import { PickerModal, PickerModalRow } from '@korrin/components/PickerModal';
import { RadioSelectionList } from '@korrin/components/RadioSelectionList';
import { RoundedButton } from '@korrin/components/RoundedButton';
import { RefreshControlScrollView } from '@korrin/components/refresh';
import { SearchBar } from '@korrin/components/SearchBar';
import { SectionListHeader } from '@korrin/components/SectionListHeader';
import { SimpleDisclosureRow } from '@korrin/components/SimpleDisclosureRow';
import { SummaryCard } from '@korrin/components/SummaryCard';
import { SummaryList, TopItemsList } from '@korrin/components/SummaryList';
import { TouchableText } from '@korrin/components/TouchableText';
import type { TableRow } from '@korrin/components/tableRows';
import { IndicatorViewPager, type ViewPager } from '@korrin/components/ViewPager';
import { WrappingButtonRow } from '@korrin/components/WrappingRow';
import { useRef, useState } from 'react';
import { View } from 'react-native';
import type { Story } from '../story';

/**
 * One sample row. `detail` is secondary text: a subtitle in the tables, the right-hand value in
 * the top items list.
 */
interface Device {
  name: string;
  detail: string;
}

/**
 * The position in the list makes the last part of `detail`: "Till" at index 0 gets 10 and "Oven"
 * at index 4 gets 14, so no two rows show the same detail.
 */
const devices: Device[] = ['Till', 'Printer', 'Camera at the door', "Anna's laptop", 'Oven'].map(
  (name, index) => ({ name, detail: `192.168.128.${index + 10}` }),
);

/**
 * Receives the device's fields together with the `onPress` that the table adds to its rows, and
 * passes that handler on. Without it the row would have nothing to call when pressed.
 */
const drawDevice = ({ name, detail, onPress }: TableRow<Device>) => (
  <SimpleDisclosureRow subtitle={detail} onPress={onPress}>
    {name}
  </SimpleDisclosureRow>
);

/**
 * Adding 1 to the index makes the names run from "Country 1" to "Country 30". The picker story
 * preselects one of them by its exact text.
 */
const countries = Array.from({ length: 30 }, (_, index) => `Country ${index + 1}`);

/**
 * Resolves after one second and never rejects, so a refresh indicator that waits for the promise
 * has time to be seen. Each call starts its own timer.
 */
const wait = () => new Promise((done) => setTimeout(done, 1000));

/**
 * A component of its own because the selection lives in state: `onSelect` stores the new value,
 * which comes back as `selectedValue`. It starts at 1, so the option with a sublabel and a context
 * is the selected one, next to a plain option and a disabled one.
 */
const Radios = () => {
  const [value, setValue] = useState(1);
  return (
    <RadioSelectionList
      selectedValue={value}
      onSelect={setValue}
      options={[
        { value: 0, label: 'Light' },
        {
          value: 1,
          label: 'Run a DHCP server',
          sublabel: 'The gateway hands out addresses',
          context: 'dhcpServer',
        },
        { value: 2, label: 'Not for this network', disabled: true },
      ]}
    />
  );
};

const stories: Story[] = [
  {
    name: 'table with search',
    alone: true,
    // The search handler ignores what is typed, while the refresh handler returns a promise that
    // stays pending for a second.
    draw: () => (
      <KvoTable
        data={devices}
        renderRow={drawDevice}
        hasSeparators
        showResultsCount
        onSearchChange={() => {}}
        onRefresh={wait}
      />
    ),
  },
  {
    name: 'table with sections',
    alone: true,
    // Both slices cut at index 2, so each device appears exactly once: "Till" and "Printer" under
    // `online`, the remaining three under `offline`. The object's keys name the sections.
    draw: () => (
      <KvoTable
        data={{ online: devices.slice(0, 2), offline: devices.slice(2) }}
        renderRow={drawDevice}
        hasSeparators
        hasSectionSeparators
      />
    ),
  },
  {
    name: 'table that loads',
    alone: true,
    // Passes neither data nor a row renderer, so the table has to cope without both while
    // `loadingInitialData` is set.
    draw: () => <KvoTable loadingInitialData onSearchChange={() => {}} />,
  },
  {
    name: 'search bars',
    draw: () => (
      <View style={{ gap: 8 }}>
        <SearchBar />
        <SearchBar defaultValue="Printer" withSearchBarBorder />
        <SearchBar defaultValue="Printer" searchBarTheme="dark" />
      </View>
    ),
  },
  {
    name: 'summary lists',
    // The first list has both kinds of rows, the second is empty and loading. The top items list
    // gets five devices but a limit of two, which gives "see all" a reason to exist. Its custom
    // row splits the width 60% to 40%, and the two must not add up to more than 100%.
    draw: () => (
      <View>
        <SummaryList
          heading="Connection"
          subheading="How is this device online?"
          contentRows={[{ label: 'Wired' }, { label: 'Port 5', subtitle: 'Switch by the bar' }]}
          disclosureRows={[{ label: 'Show all ports' }]}
        />
        <SummaryList heading="Applications" contentRows={[]} loading />
        <TopItemsList
          items={devices}
          maxItemsToDisplay={2}
          onPressSeeAll={() => {}}
          customRenderRow={({ name, detail }) => (
            <DisclosureRow value={detail} leftStyle={{ width: '60%' }} rightStyle={{ width: '40%' }}>
              {name}
            </DisclosureRow>
          )}
        />
        <DisclosureRow onPress={() => {}} isFullButton bottomSeparator>
          Show more
        </DisclosureRow>
      </View>
    ),
  },
  {
    name: 'summary cards',
    // Contrasts a card that has content and a disclosure row with one that is loading and has
    // neither.
    draw: () => (
      <View>
        <SummaryCard
          heading="Network usage"
          subheading="How much of my bandwidth is used?"
          context="networkUsage"
          disclosureRows={[{ label: 'Show details', onPress: () => {} }]}
        >
          <KvoText>What the card is about</KvoText>
        </SummaryCard>
        <SummaryCard heading="Uptime" loading />
      </View>
    ),
  },
  {
    name: 'headers of screens',
    // The two section headers differ in `actionText` and `context`: the first leaves both out and
    // so shows what the component does by default.
    draw: () => (
      <View>
        <DefaultHeader
          title="Change color theme"
          description="Adjust the look and feel of the app."
          hasHelplink
          context="noHelp"
        />
        <SectionListHeader heading="Port forwarding rules" onPress={() => {}} withHorizontalMargin />
        <SectionListHeader
          heading="VLANs"
          onPress={() => {}}
          actionText="Edit"
          withHorizontalMargin
          context="vlanID"
        />
      </View>
    ),
  },
  {
    name: 'next steps',
    draw: () => (
      <NextStepsMessage
        message="You have no hardware yet"
        buttonText="Add hardware"
        deleteText="Delete network"
      />
    ),
  },
  {
    name: 'long texts',
    // One long sentence fills the labels, a value, a title, an icon slot and a button, to show
    // where each component cuts or wraps it. The row with "5 Mb/s" pairs it with a short value, so
    // the two compete for width unevenly.
    draw: () => {
      const text = 'Coffee house at the old harbour with a terrace, a garden and a bakery';
      return (
        <View>
          <ListRow numberOfLines={1} value={text}>
            {text}
          </ListRow>
          <SimpleDisclosureRow disclosureIcon={text} onPress={() => {}}>
            {text}
          </SimpleDisclosureRow>
          <DropDownRow title={text} noMargin />
          <DisclosureRow value="5 Mb/s">{text}</DisclosureRow>
          <WrappingButtonRow>
            <RoundedButton buttonType="secondary">{text}</RoundedButton>
          </WrappingButtonRow>
        </View>
      );
    },
  },
  { name: 'radio list', draw: () => <Radios /> },
  {
    name: 'nested rows and check boxes',
    // `visible` is fixed to false and pressing changes nothing, so the picker row stays closed and
    // can do with an empty `items` list. The check boxes have no handlers either and keep the
    // state they are drawn in.
    draw: () => (
      <View>
        <NestedTableModalRow rowType="SELECTED" subtitle="Nobody needs a password">
          Open
        </NestedTableModalRow>
        <NestedTableModalRow rowType="IS_PARENT">With a password</NestedTableModalRow>
        <NestedTableModalRow disabled>Not available</NestedTableModalRow>
        <View style={{ flexDirection: 'row', gap: 16, padding: 16 }}>
          <CheckBox />
          <CheckBox selected />
        </View>
        <PickerModalRow
          label="Time zone"
          subtitle="Europe/Berlin"
          items={[]}
          visible={false}
          onPress={() => {}}
          onValueSelect={() => {}}
        />
      </View>
    ),
  },
  {
    name: 'picker',
    alone: true,
    // `selectedValue` must equal the `value` of an item. "Country 20" is the item at index 19 of
    // 30, so the selection lies well below the start of the list. Value and label are the same
    // text.
    draw: () => (
      <PickerModal
        title="Country"
        selectedValue="Country 20"
        items={countries.map((value) => ({ value, label: value }))}
        onValueSelect={() => {}}
      />
    ),
  },
  {
    name: 'pager',
    alone: true,
    // Calls a hook, so this function must be rendered as a component; calling it directly would
    // attach the ref to whichever component made the call.
    draw: () => {
      // Null until the pager has mounted, hence the optional call in the press handler. The three
      // pages share this ref, so "Next" on each of them drives the same pager.
      const pager = useRef<ViewPager>(null);
      return (
        <IndicatorViewPager ref={pager} style={{ flex: 1 }}>
          {['First page', 'Second page', 'Third page'].map((text) => (
            <View key={text} style={{ flex: 1, alignItems: 'center', justifyContent: 'center' }}>
              <KvoText textStyle="heading">{text}</KvoText>
              <TouchableText text="Next" onPress={() => pager.current?.onPressNextPage()} />
            </View>
          ))}
        </IndicatorViewPager>
      );
    },
  },
  {
    name: 'screen that can be refreshed',
    alone: true,
    draw: () => (
      <RefreshControlScrollView onRefresh={wait}>
        <KvoText screenStyles={{ padding: 16 }}>Its content</KvoText>
      </RefreshControlScrollView>
    ),
  },
];

export default stories;
