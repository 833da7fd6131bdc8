/*
 * Builds example pictures of the shared composite components: headers, filters, cards, a map, a
 * photo field, and the drawers, sheets and pickers. The first entries mostly show fixed props,
 * while the later ones keep a ref and some state inside `draw`. Those with a ref open their drawer
 * or sheet from an effect after mounting, then feed each choice back through state, so that the
 * component and often a button label show the new value. Option lists at module level are shared
 * between the entries, and because many `draw` functions call hooks, they must run within a
 * component's render.
 */
import { BottomSheet, type BottomSheetMethods, BottomSheetProvider } from '@korrin/design/BottomSheet';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { Form, useForm } from '@korrin/design/form';
import { Icon } from '@korrin/design/Icon';
import { Screen } from '@korrin/design/Screen';
import { Status } from '@korrin/design/Status';
import { ConnectionDetailHeader } from '@korrin/design/shared/ConnectionDetailHeader';
import { DrawerSelector, type DrawerSelectorMethods } from '@korrin/design/shared/DrawerSelector';
import { FilterBottomSheet, type FilterBottomSheetMethods } from '@korrin/design/shared/FilterSheet';
import { FilterTagList } from '@korrin/design/shared/FilterTagList';
import type { FilterValues } from '@korrin/design/shared/filters';
import { InlineNotificationWithHtml } from '@korrin/design/shared/InlineNotificationWithHtml';
import { LimitUsageCard } from '@korrin/design/shared/LimitUsageCard';
import { Map as DeviceMap } from '@korrin/design/shared/Map';
import { PhotoSelect } from '@korrin/design/shared/PhotoSelect';
import { Picker } from '@korrin/design/shared/Picker';
import { PickerCard } from '@korrin/design/shared/PickerCard';
import type { PickedPhoto } from '@korrin/design/shared/pickedPhoto';
import { SearchFilterSection } from '@korrin/design/shared/SearchFilterSection';
import { useEffect, useRef, useState } from 'react';
import type { Story } from '../story';

/**
 * Stands in for callbacks whose result the story does not keep, so the fixed props around it stay
 * as they are.
 */
const ignore = () => {};
/**
 * Ids count from zero but names from one, so `N2`, the network chosen at first in the drawer
 * story, is "Café 3".
 */
const networks = Array.from({ length: 60 }, (_, index) => ({ id: `N${index}`, name: `Café ${index + 1}` }));
/**
 * Values are in hours: a day is 24 and a week 7 × 24 = 168. The stories that start at 24 rely on
 * the second entry keeping that value, or they would begin with a choice that is not in the list.
 * Only that entry has a description, so rows with and without one appear together.
 */
const timeouts = [
  { label: 'Every hour', value: 1 },
  { label: 'Every day', value: 24, description: 'For guests who stay' },
  { label: 'Every week', value: 168 },
];
/**
 * Serves both as the tags on the applications and as the filter choices, so the two cannot drift
 * apart. The `% 4` below relies on there being four names; with fewer, some applications would get
 * an undefined tag.
 */
const categories = ['Video', 'Games', 'Mail', 'Work'];
/**
 * The value is the zero-based index and the label is one higher, so value 1 is "Application 2",
 * with 1 % 4 = 1 giving it the "Games" tag. The 80 entries spread evenly, 20 to a category.
 */
const applications = Array.from({ length: 80 }, (_, index) => ({
  label: `Application ${index + 1}`,
  description: categories[index % 4],
  value: index,
  tags: [categories[index % 4]],
}));
/**
 * Used for both the region and the marker, so moving it moves the two together and the marker
 * stays within the region shown.
 */
const place = { latitude: 52.52, longitude: 13.405 };
/**
 * The keys, such as `status`, are the ones that the chosen filters use, and the option values are
 * what those filters hold. Some parts are left out on purpose of variety: "offline" has no label,
 * and `nothing` has neither a label nor options.
 */
const available = {
  status: { label: 'Status', options: [{ value: 'online', label: 'Online' }, { value: 'offline' }] },
  products: {
    label: 'Products',
    options: [
      { value: 'wireless', label: 'Access points' },
      { value: 'switch', label: 'Switches' },
      { value: 'appliance', label: 'Security gateways' },
    ],
  },
  nothing: { options: [] },
};

const stories: Story[] = [
  {
    name: 'limit',
    // `limitIndex` lives in the form, not in the card's props, so the card has to stay inside this
    // Form. `useForm` is a hook, which ties this `draw` to a component's render although it looks
    // like a plain expression.
    draw: () => (
      <Form {...useForm({ defaultValues: { limitIndex: 4 } })}>
        <LimitUsageCard title="Usage limit" />
      </Form>
    ),
  },
  {
    name: 'headers and filters',
    // The three headers go from every detail, through a wired one without status or press
    // handlers, to one that has only `loading`. The "switch" tag comes without a label, unlike
    // "online". The search text is fixed and its handler ignores input, so typing does not alter
    // the prop.
    draw: () => (
      <Box gap="lg">
        <ConnectionDetailHeader
          title="Front desk tablet with a very long name"
          status="positive"
          connectionType="wireless"
          connectionName="Guests"
          onConnectionNamePress={ignore}
          connectionNode="Bar access point"
          onConnectionNodePress={ignore}
          alert={{ status: 'warning', message: 'Its signal is weak.' }}
        />
        <ConnectionDetailHeader
          title="Printer"
          connectionType="wired"
          connectionName="4"
          connectionNode="Office switch"
        />
        <ConnectionDetailHeader loading />
        <SearchFilterSection searchText="" onSearchTextChange={ignore} onFilterPress={ignore} />
        <FilterTagList
          filters={{ status: [{ value: 'online', label: 'Online' }], products: [{ value: 'switch' }] }}
          onUpdateFilters={ignore}
        />
        <InlineNotificationWithHtml
          status="negative"
          messageWithPossibleHtml='The name is taken. <a href="https://example.com/names"><b>Read why</b></a> &amp; try <i>another</i> <a href="/x">one</a>.'
        />
      </Box>
    ),
  },
  {
    name: 'cards that open pickers',
    // The provider wraps the cards because they open bottom sheets. The third card is disabled
    // with the daily option selected, and the last one has no options, so it needs `emptyTitle`.
    draw: () => (
      <BottomSheetProvider>
        <Box gap="sm">
          <PickerCard.Time />
          <PickerCard.Time title="Timespan" currentCustomTimespan={7200} />
          <PickerCard options={timeouts} selectedOption={timeouts[1]} onSelectOption={ignore} disabled />
          <PickerCard options={[]} emptyTitle="No networks" onSelectOption={ignore} />
        </Box>
      </BottomSheetProvider>
    ),
  },
  {
    name: 'map',
    // The spread copies latitude and longitude from `place`, and the two deltas add the extent of
    // the region. With scrolling and zooming off, the map stays on that region.
    draw: () => (
      <Box maxWidth={480}>
        <DeviceMap
          region={{ ...place, latitudeDelta: 0.0922, longitudeDelta: 0.0421 }}
          scrollEnabled={false}
          zoomEnabled={false}
        >
          <DeviceMap.Marker coordinate={place} />
        </DeviceMap>
      </Box>
    ),
  },
  {
    name: 'photo',
    alone: true,
    // The selected photo goes from `onPhotoSelect` into state and returns to the same component as
    // an image address.
    draw: () => {
      // Undefined until a photo is picked, and `photo &&` passes that on as no `sourceUri`.
      // Afterwards the address is put together from the two fields: an extension of "png" gives
      // "data:image/png;base64," followed by the content, which must therefore already be base64
      // text.
      const [photo, setPhoto] = useState<PickedPhoto>();
      return (
        <BottomSheetProvider>
          <Screen addDefaultPadding>
            <PhotoSelect
              testID="PHOTO"
              sourceUri={photo && `data:image/${photo.extension};base64,${photo.content}`}
              onPhotoSelect={setPhoto}
            />
            <PhotoSelect loading />
          </Screen>
        </BottomSheetProvider>
      );
    },
  },
  {
    name: 'drawer selector',
    alone: true,
    // The first selector has one item and no `onSelect`; the second has 60 networks and is the one
    // that the ref opens.
    draw: () => {
      const selector = useRef<DrawerSelectorMethods>(null);
      // Has to be the id of an entry in `networks`, because `selected` is matched to the items by
      // id. `setNetwork` is handed over directly, so the selector must report an id and not a
      // whole item.
      const [network, setNetwork] = useState('N2');
      // React fills refs before it runs effects, so the selector can be reached here but not while
      // `draw` is still rendering. The empty dependency list opens it once; without it, each
      // choice would render again and reopen the drawer.
      useEffect(() => selector.current?.open(), []);
      return (
        <Screen.View>
          <DrawerSelector
            title="Organization"
            titleIcon={<Icon name="Gear" />}
            items={[{ id: 'a', name: 'Harbour cafés' }]}
            selected="a"
          />
          <DrawerSelector
            ref={selector}
            title="Network"
            titleIcon={<Icon name="Gear" />}
            items={networks}
            selected={network}
            onSelect={setNetwork}
            renderItemIcon={() => <Status status="positive" />}
            testID="NETWORK_SELECTOR"
          />
        </Screen.View>
      );
    },
  },
  {
    name: 'filter sheet',
    alone: true,
    // The button prints the current filters as JSON, starting with {"status":["online"]}, which
    // makes the effect of an update visible outside the sheet.
    draw: () => {
      const sheet = useRef<FilterBottomSheetMethods>(null);
      // Maps a filter key to a list of option values, in contrast to the tag list above, which
      // takes whole option objects.
      const [filters, setFilters] = useState<FilterValues>({ status: ['online'] });
      // Effects of child components run before those of their parent, so the provider and the
      // sheet have finished mounting when this asks the sheet to appear. It runs once, and the
      // button presents the sheet again later.
      useEffect(() => sheet.current?.present(), []);
      return (
        <BottomSheetProvider>
          <Screen addDefaultPadding>
            <Button text={JSON.stringify(filters)} onPress={() => sheet.current?.present()} />
            <FilterBottomSheet
              ref={sheet}
              initialFilters={filters}
              availableFilters={available}
              onUpdateFilters={setFilters}
            />
          </Screen>
        </BottomSheetProvider>
      );
    },
  },
  {
    name: 'short picker',
    alone: true,
    // The picker's height follows its content through `CONTENT_HEIGHT`, which suits a list of
    // three options.
    draw: () => {
      const picker = useRef<BottomSheetMethods>(null);
      // The setter hides the global timer function of the same name inside this `draw`, so a delay
      // added here would have to call `globalThis.setTimeout`. The state keeps only the number,
      // and the picker gets it wrapped as `{ value: timeout }`.
      const [timeout, setTimeout] = useState(24);
      useEffect(() => picker.current?.present(), []);
      return (
        <BottomSheetProvider>
          <Screen addDefaultPadding>
            <Button text={`Every ${timeout} hours`} onPress={() => picker.current?.present()} />
            <Picker
              ref={picker}
              snapPoints={['CONTENT_HEIGHT']}
              options={timeouts}
              selectedOption={{ value: timeout }}
              onSelectOption={setTimeout}
            />
          </Screen>
        </BottomSheetProvider>
      );
    },
  },
  {
    name: 'form in a sheet',
    alone: true,
    // The form object is created outside the sheet and spread into the Form within it, so the
    // button on the page and the fields in the sheet work on the same values.
    draw: () => {
      const sheet = useRef<BottomSheetMethods>(null);
      // The keys must match the `name` props of the fields below. The 24 is the value of the daily
      // option, so the card starts with a choice from its list.
      const form = useForm({ defaultValues: { name: '', hours: 24 } });
      useEffect(() => sheet.current?.present(), []);
      // `form.watch` subscribes this component to the `hours` field and renders it again on a
      // change. Reading the value once with `getValues` would leave the button at "Every 24 hours"
      // after another choice.
      return (
        <BottomSheetProvider>
          <Screen addDefaultPadding>
            <Button text={`Every ${form.watch('hours')} hours`} />
            <BottomSheet.Modal ref={sheet} snapPoints={['CONTENT_HEIGHT']} index={0}>
              <BottomSheet.Header title="Guests" onCancelPress={() => sheet.current?.dismiss()} />
              <BottomSheet.Content>
                <Form {...form}>
                  <Box gap="sm">
                    <Form.Input name="name" label="Name" testID="NAME" />
                    <Form.PickerCard name="hours" title="Ask again" options={timeouts} testID="HOURS" />
                  </Box>
                </Form>
              </BottomSheet.Content>
            </BottomSheet.Modal>
          </Screen>
        </BottomSheetProvider>
      );
    },
  },
  {
    name: 'picker with filters',
    alone: true,
    // The "All" tag has the value null, which no category uses, so it cannot clash with a real
    // tag. The footer counts the choices and reads "Save 1" at first.
    draw: () => {
      const picker = useRef<BottomSheetMethods>(null);
      // Holds option values, not positions in a filtered list. The select handler toggles: with
      // [1], choosing 5 gives [1, 5], and choosing 1 after that gives [5]. It builds a new array
      // each time, because React skips the update when it gets the same array back.
      const [chosen, setChosen] = useState([1]);
      useEffect(() => picker.current?.present(), []);
      return (
        <BottomSheetProvider>
          <Screen addDefaultPadding>
            <Picker.WithFilter
              ref={picker}
              testID="APPLICATIONS"
              title="Applications"
              snapPoints={['95%']}
              hasSearchBar
              multiSelect
              options={applications}
              filterTags={[
                { label: 'All', value: null },
                ...categories.map((value) => ({ label: value, value })),
              ]}
              selectedOptions={chosen}
              onSelectOption={(value) =>
                setChosen(
                  chosen.includes(value) ? chosen.filter((other) => other !== value) : [...chosen, value],
                )
              }
              onCancelPress={() => picker.current?.dismiss()}
              footer={<Button text={`Save ${chosen.length}`} />}
            />
          </Screen>
        </BottomSheetProvider>
      );
    },
  },
  {
    name: 'picker with radio rows',
    alone: true,
    // Same picker without `multiSelect`, tags or a search bar.
    draw: () => {
      const picker = useRef<BottomSheetMethods>(null);
      // One number, replaced by each choice, so at most one application is selected. The picker
      // still expects a list, hence the wrapping as `[chosen]`; the 1 stands for "Application 2".
      const [chosen, setChosen] = useState(1);
      useEffect(() => picker.current?.present(), []);
      return (
        <BottomSheetProvider>
          <Screen addDefaultPadding>
            <Picker.WithFilter
              ref={picker}
              title="Application"
              snapPoints={['95%']}
              options={applications}
              selectedOptions={[chosen]}
              onSelectOption={setChosen}
            />
          </Screen>
        </BottomSheetProvider>
      );
    },
  },
];

export default stories;
