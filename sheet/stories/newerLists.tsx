/*
 * Builds a set of example pictures from the list, notification, collapse, tab and dialog
 * components of the design library. Each entry pairs a name with a `draw` function that returns
 * the JSX, and the array of entries is the default export. The data is fixed and made at module
 * level or inline, so a redraw gives the same content. Only the dialog keeps state between
 * renders; the other entries depend on nothing but their literals, the client array and the
 * section builder.
 */
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { Collapse } from '@korrin/design/Collapse';
import { EmptyState } from '@korrin/design/EmptyState';
import { Icon } from '@korrin/design/Icon';
import { List } from '@korrin/design/List';
import { Modal } from '@korrin/design/Modal';
import { Notification } from '@korrin/design/Notification';
import { Screen } from '@korrin/design/Screen';
import { Status } from '@korrin/design/Status';
import { TabView } from '@korrin/design/TabView';
import { Text } from '@korrin/design/Text';
import { Toggle } from '@korrin/design/Toggle';
import { useState } from 'react';
import type { Story } from '../story';

/**
 * Fills the press, dismiss and refresh props where the story has no state that a tap could change.
 */
const ignore = () => {};
/**
 * Made once when the module loads, so redrawing the long list reuses the same 5000 objects. The id
 * is one ahead of the index while the floor comes from the index itself: client 1 is on Floor 0,
 * client 4 on Floor 3 and client 5 on Floor 0 again. Neighbours therefore never share a floor, and
 * each of the four floors gets 1250 clients.
 */
const clients = Array.from({ length: 5000 }, (_, index) => ({ id: index + 1, floor: `Floor ${index % 4}` }));

/**
 * Called as a plain function, not rendered as a tag, so that a group receives the Collapse
 * elements themselves as children instead of one wrapper. They travel in an array, which is why
 * each needs its own key. Every call returns new elements, so several groups can show the same
 * three sections.
 */
const Sections = () => [
  <Collapse key="a" title="Is the cable plugged in?" date="12 May">
    <Text>Look at the light beside the port.</Text>
  </Collapse>,
  <Collapse key="b" title="Is the light on?" leftAccessory={<Status status="warning" />}>
    <Text>Green is good.</Text>
  </Collapse>,
  <Collapse key="c" title="Does it blink?">
    <Text>Then somebody is using it.</Text>
  </Collapse>,
];

const stories: Story[] = [
  {
    name: 'short lists',
    // The radio rows compare their own `radioValue` with `checkedRadioValue`, which has to be the
    // same in both rows for exactly one to match: 2 equals 2 for NAT mode, while 1 differs from 2
    // for Bridge mode. The last list has no children and gets a row count through `loading`
    // instead.
    draw: () => (
      <Box gap="md">
        <List label="Details">
          <List.Item title="Name" value="Front desk" />
          <List.Item
            title="Addresses"
            value={['10.0.0.12', '10.0.0.13']}
            description="Given by the gateway"
          />
          <List.Item
            title="A value that is rather long"
            value="An access point by the door to the kitchen, above the shelf"
          />
          <List.Item title="Security" leftAccessory={<Icon name="Lock" size={22} />} onPress={ignore} />
          <List.Item title="Guest network" rightAccessory={<Toggle checked />} />
          <List.Item
            title="Status"
            rightAccessory={<Status status="positive" />}
            value="Online"
            onPress={ignore}
          />
          <List.Item title="Notes">
            <Text>Was replaced in spring.</Text>
          </List.Item>
        </List>
        <List label="Mode">
          <List.RadioItem
            title="Bridge mode"
            description="For one network"
            radioValue={1}
            checkedRadioValue={2}
          />
          <List.RadioItem title="NAT mode" description="For guests" radioValue={2} checkedRadioValue={2} />
        </List>
        <List label="Loading" loading={{ numberOfRows: 2 }} />
      </Box>
    ),
  },
  {
    name: 'notifications',
    // Two of the four carry `onDismiss` and two do not, which puts both forms side by side. The
    // long message is there to wrap, so shortening it would lose the two-line case.
    draw: () => (
      <Box gap="sm">
        <Notification.Inline message="An update is ready." />
        <Notification.Inline status="positive" message="Saved." onDismiss={ignore} />
        <Notification.Inline
          status="warning"
          message="The gateway answers slowly, and this text is long enough to need a second line."
          onDismiss={ignore}
        />
        <Notification.Inline status="negative" message="The name is taken." />
      </Box>
    ),
  },
  {
    name: 'sections that open',
    // Each group starts with a different section open, counted from zero: the first, then the
    // second, then the third. The plain groups take a list of indexes, but the accordion takes a
    // single number.
    draw: () => (
      <Box gap="md">
        <Collapse.Group initialOpenIndexes={[0]}>{Sections()}</Collapse.Group>
        <Collapse.Group type="contained" initialOpenIndexes={[1]}>
          {Sections()}
        </Collapse.Group>
        <Collapse.AccordionGroup type="borderless" initialOpenIndex={2}>
          {Sections()}
        </Collapse.AccordionGroup>
      </Box>
    ),
  },
  {
    name: 'long list',
    alone: true,
    // Rows are derived from the client data through `getItemData`. For id 3 the remainder of `id %
    // 3` is 0, which is falsy, so the description is "New here"; for id 4 it is 1 and the
    // description stays undefined. Every third client thus has a taller text, and the list mixes
    // rows with and without one.
    draw: () => (
      <List.FlashList
        testID="LONG"
        label="Clients"
        onRefresh={ignore}
        data={clients}
        groupBy={({ floor }) => floor}
        getItemData={({ id }) => ({
          title: `Client ${id}`,
          description: id % 3 ? undefined : 'New here',
          value: `${id} MB`,
          onPress: ignore,
        })}
      />
    ),
  },
  {
    name: 'empty list',
    alone: true,
    // The item type is written out because an empty `data` array gives TypeScript no element to
    // infer it from, and `getItemData` uses its argument as a string title.
    draw: () => (
      <List.FlashList<string>
        reading={[]}
        data={[]}
        getItemData={(title) => ({ title })}
        emptyState={{
          title: 'No clients',
          description: 'Nobody was here in the past day.',
          action: { text: 'Look at the past week' },
        }}
      />
    ),
  },
  {
    name: 'loading list',
    alone: true,
    // `getItemData` may return an empty object here, since `data` holds no client whose title
    // could be shown.
    draw: () => <List.FlashList data={[]} loading getItemData={() => ({})} />,
  },
  {
    name: 'empty state',
    alone: true,
    draw: () => <EmptyState status="positive" title="All is well" description="No alerts today." />,
  },
  {
    name: 'tabs',
    alone: true,
    // The keys of the `tabs` object identify the pages, so they must stay unique. The first two
    // pages bring their own padded Screen, the last two are bare text, and only the second tab has
    // an icon and a test id.
    draw: () => (
      <Screen.View>
        <TabView
          tabs={{
            details: {
              title: 'Details',
              view: (
                <Screen addDefaultPadding>
                  <Button text="On the first page" />
                </Screen>
              ),
            },
            insights: {
              title: 'Insights',
              icon: <Status status="warning" />,
              testID: 'INSIGHTS',
              view: (
                <Screen addDefaultPadding>
                  <Button text="On the second page" />
                </Screen>
              ),
            },
            settings: { title: 'Settings', view: <Text>Third</Text> },
            preferences: { title: 'Preferences', view: <Text>Fourth</Text> },
          }}
        />
      </Screen.View>
    ),
  },
  {
    name: 'dialog',
    alone: true,
    // Uses a hook, so `draw` has to run as part of a React component's render and not as an
    // ordinary call outside one.
    draw: () => {
      // Starts as true so that the dialog is visible in the first picture without a tap; the
      // button behind it opens it again after closing.
      const [isOpen, setOpen] = useState(true);
      // Shared by closing, cancelling and confirming, so all three only hide the dialog and
      // "Delete" removes nothing.
      const close = () => setOpen(false);
      return (
        <Screen addDefaultPadding>
          <Button text="Open" onPress={() => setOpen(true)} />
          <Modal
            visible={isOpen}
            title="Delete this guest?"
            onClose={close}
            onCancel={close}
            onOk={close}
            okText="Delete"
            okButtonProps={{ kind: 'primaryDestructive' }}
          >
            <Text size="p2">Ann will have to ask for a new password.</Text>
          </Modal>
        </Screen>
      );
    },
  },
];

export default stories;
