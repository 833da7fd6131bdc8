/*
 * Builds example pictures of the older row components: list, disclosure, drop-down and switch
 * rows, then status boxes, headers, address inputs and small pieces. Nearly all of it is fixed JSX
 * with handlers that do nothing. Only the switches get state, through a small wrapper, so that
 * they move when tapped. Each entry places variants of one component under each other, with long
 * texts and left-out props chosen to show how the layout copes.
 */
import { DeleteButton } from '@korrin/components/DeleteButton';
import { DetailsHeader } from '@korrin/components/DetailsHeader';
import { DropDownRow } from '@korrin/components/DropDownRow';
import { EditableNameHeader } from '@korrin/components/EditableNameHeader';
import { KvoText } from '@korrin/components/KvoText';
import { ListRow } from '@korrin/components/ListRow';
import { IPAddressTextInput } from '@korrin/components/multiPartInput';
import { NoData, NoDataFooter } from '@korrin/components/placeholders';
import { QuickStatusBox } from '@korrin/components/QuickStatusBox';
import { SimpleDisclosureRow } from '@korrin/components/SimpleDisclosureRow';
import { SlideUpContainer } from '@korrin/components/SlideUpContainer';
import { SwitchRow } from '@korrin/components/switchRows';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { TouchableText } from '@korrin/components/TouchableText';
import { useState } from 'react';
import { View } from 'react-native';
import type { Story } from '../story';

/**
 * Given to a row to make it pressable in the picture; rows without it show the form that has no
 * press handler.
 */
const nothing = () => {};

/**
 * `value` and `onValueChange` come after the spread, so the wrapper's own state wins over anything
 * a caller passes for them. `start` is taken out of the props first and does not reach the row.
 */
const Switch = ({ start = false, ...props }: { start?: boolean } & Parameters<typeof SwitchRow>[0]) => {
  // `start` counts only on the first render; changing it later does not move the switch.
  const [value, setValue] = useState(start);
  return <SwitchRow {...props} value={value} onValueChange={setValue} />;
};

const stories: Story[] = [
  {
    name: 'list rows',
    // The second row pairs a long value with `numberOfLines={1}`, the case where label and value
    // compete for width. The last two share the `usageLimits` context and differ in having a value
    // or only a subtitle.
    draw: () => (
      <View>
        <ListRow value="192.168.128.1">Address</ListRow>
        <ListRow value="A name that is far too long for its side" numberOfLines={1}>
          Model
        </ListRow>
        <ListRow
          icon={<TavrinIcon name="wifi" size="s" />}
          subtitle1="14 devices"
          subtitle2="5 GHz"
          onPress={nothing}
          accessory={<TavrinIcon name="chevron-right" size="s" />}
        >
          Café guests
        </ListRow>
        <ListRow context="usageLimits" value="5 Mb/s">
          Usage limit
        </ListRow>
        <ListRow context="usageLimits" subtitle1="For each device">
          Usage limit without a value
        </ListRow>
      </View>
    ),
  },
  {
    name: 'disclosure rows',
    // The subtitle may be one string or a list of them. The third row has no `onPress`, and in the
    // fourth the delete icon has a press handler of its own, apart from the row's.
    draw: () => (
      <View>
        <SimpleDisclosureRow onPress={nothing}>Administrators</SimpleDisclosureRow>
        <SimpleDisclosureRow onPress={nothing} subtitle={['Everybody', 'Since Monday']} context="dhcpServer">
          Blocked websites
        </SimpleDisclosureRow>
        <SimpleDisclosureRow subtitle="Not touchable">Serial number</SimpleDisclosureRow>
        <SimpleDisclosureRow
          onPress={nothing}
          icon={<TavrinIcon name="lock" size="s" />}
          deleteIcon={<TavrinIcon name="close" size="s" onPress={nothing} />}
        >
          With icons at both ends
        </SimpleDisclosureRow>
      </View>
    ),
  },
  {
    name: 'drop-down rows',
    // Neither row is controlled from here: `openInitially` sets only the starting position, and
    // the first row, without it, starts folded.
    draw: () => (
      <View>
        <DropDownRow title="Advanced" noMargin>
          <KvoText>Folded</KvoText>
        </DropDownRow>
        <DropDownRow title="Details" subtitle="3" openInitially noMargin>
          <KvoText>What is below the heading</KvoText>
        </DropDownRow>
      </View>
    ),
  },
  {
    name: 'switch rows',
    // The first three rows use the stateful wrapper and can be switched. The last two use
    // `SwitchRow` directly, as they are disabled and need no state: one is fixed on, the other
    // gets no value at all.
    draw: () => (
      <View>
        <Switch start>Show the network's name</Switch>
        <Switch subtitle="Guests see a page before they are online">Splash page</Switch>
        <Switch context="hiddenNetworks" start>
          Hidden
        </Switch>
        <SwitchRow disabled value>
          Fixed by the template
        </SwitchRow>
        <SwitchRow disabled>Not available</SwitchRow>
      </View>
    ),
  },
  {
    name: 'quick status boxes',
    // The numbers cover different sizes and forms: small ones with a unit in `category`, 15,300
    // without a unit, 12,640,000 marked with `isData`, and zero, which has to appear as a number
    // and not as a missing value. The boxes in the second row have no press handler.
    draw: () => (
      <View style={{ gap: 16 }}>
        <View style={{ flexDirection: 'row' }}>
          <QuickStatusBox
            value={12}
            category="ms"
            subText="Average latency"
            status="online"
            onPress={nothing}
          />
          <QuickStatusBox value={34} category="%" subText="Loss" status="offline" onPress={nothing} />
          <QuickStatusBox value={15_300} subText="Visitors" onPress={nothing} />
        </View>
        <View style={{ flexDirection: 'row' }}>
          <QuickStatusBox value={12_640_000} isData subText="Total usage" />
          <QuickStatusBox value={0} subText="Alerting ports" status="alerting" />
        </View>
      </View>
    ),
  },
  {
    name: 'headers',
    // The first name header gets an async `save` that resolves at once without storing anything,
    // and the second has no `save`. In the detail headers `connectionName` is a number for the
    // wired device, its port, and a string for the wireless one.
    draw: () => (
      <View>
        <EditableNameHeader title="Back office" entity="device" save={async () => {}} testID="NAME" />
        <EditableNameHeader title="Fixed name" icon={<TavrinIcon name="wifi" size="s" />} />
        <DetailsHeader
          description="Anna's laptop"
          status="online"
          connectionType="wired"
          connectionName={5}
          connectedNode="Switch by the bar"
          connectionOnPress={nothing}
          iconSize="xs"
          alert={{ alertType: 'alerting', alertText: 'This device is limited to 2 Mb/s' }}
        />
        <DetailsHeader
          description="Till"
          status="alerting"
          isMeshDevice
          connectionType="wireless"
          connectionName="Staff"
          connectedNode="Access point in the hall with a long name"
          iconSize="xs"
          alert={{ alertType: 'offline', alertText: 'This device is blocked' }}
        />
      </View>
    ),
  },
  {
    name: 'addresses',
    draw: () => (
      <View>
        <IPAddressTextInput title="Client VPN subnet" includeSubnetMask />
        <IPAddressTextInput title="Address" cidrAddress="192.168.128.0/24" footer="Within the subnet" />
        <IPAddressTextInput
          title="Range"
          cidrAddress="10.20.0.0/20"
          leaveEditableBlank={false}
          includeSubnetMask
        />
      </View>
    ),
  },
  {
    name: 'small pieces',
    // `NoData` sits in a box of fixed height, so that it has a definite space to fill within a
    // column that otherwise grows with its content.
    draw: () => (
      <View style={{ gap: 16 }}>
        <View style={{ flexDirection: 'row', alignItems: 'center' }}>
          <DeleteButton show onPress={nothing} />
          <KvoText>A row in edit mode</KvoText>
        </View>
        <TouchableText text="Use another phone number" onPress={nothing} />
        <NoDataFooter noDataString="There are no rules" />
        <View style={{ height: 220 }}>
          <NoData />
        </View>
      </View>
    ),
  },
  {
    name: 'slid up',
    alone: true,
    // The padding is passed through `rowStyles` on the row, so the container itself is shown with
    // no settings of its own.
    draw: () => (
      <SlideUpContainer>
        <ListRow rowStyles={{ padding: 16 }}>Copied to clipboard!</ListRow>
      </SlideUpContainer>
    ),
  },
];

export default stories;
