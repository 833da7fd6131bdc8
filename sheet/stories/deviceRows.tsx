/*
 * Shows the three kinds of list row for hardware, devices and clients, each in several states.
 * Neighbouring rows differ in status, accessories and missing props, so one picture shows how the
 * row copes with each mix. The stories aren't `alone` and so share one page.
 */
import { ClientListRowComponent } from '@korrin/components/clientRows/ClientListRow';
import { DeviceListRow } from '@korrin/components/deviceRows/DeviceListRow';
import { HardwareRow } from '@korrin/components/deviceRows/HardwareRow';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { View } from 'react-native';
import type { Story } from '../story';

/**
 * Stands in for real handlers. Passing it or leaving it out is itself part of a row's state, since
 * some rows below have no `onPress`.
 */
const nothing = () => {};
/**
 * Long enough to run out of room on a phone's width, to show how a row handles a name that doesn't
 * fit.
 */
const longName = 'Access point above the stairs to the terrace behind the kitchen';

const stories: Story[] = [
  {
    name: 'hardware rows',
    // The first three rows show a status icon, with a press handler, a mesh access point and an
    // accessory in turn. The last two use the small product icon, and the final one has an
    // unfamiliar model and no status, so it shows the fallbacks.
    draw: () => (
      <View style={{ gap: 8 }}>
        <HardwareRow
          showStatusIcon
          name="Counter switch"
          model="QH115-24P"
          status="online"
          description="Online"
          onPress={nothing}
        />
        <HardwareRow
          showStatusIcon
          name="Terrace"
          model="QW65"
          status="offline"
          description="Offline"
          isMeshAccessPoint
        />
        <HardwareRow
          showStatusIcon
          name={longName}
          model="QW15"
          status="alerting"
          description="Alerting"
          rightAccessory={<TavrinIcon name="chevron-right" size="s" />}
        />
        <HardwareRow name="Gateway" model="QZ55" status="dormant" productIconSize="small" />
        <HardwareRow name="Never seen before" model="ZZ1" productIconSize="small" description="Online" />
      </View>
    ),
  },
  {
    name: 'device list rows',
    // The status is given both in `device` and as a prop, and the two should agree. The last row
    // has an empty device and no status, with a close handler in place of the press handler.
    draw: () => (
      <View>
        <DeviceListRow
          device={{ status: 'online' }}
          status="online"
          model="QH115-8P"
          onPress={nothing}
          showDisclosure
        >
          Counter switch
        </DeviceListRow>
        <DeviceListRow
          device={{ status: 'alerting' }}
          status="alerting"
          model="QW15"
          selected
          onPress={nothing}
        >
          {longName}
        </DeviceListRow>
        <DeviceListRow device={{}} model="QZ25" onClose={nothing}>
          Gateway
        </DeviceListRow>
      </View>
    ),
  },
  {
    name: 'client rows',
    // Covers the subtitles and the messages. Zero usage is tried along with a timespan, because 0
    // is falsy and easily mistaken for no value. The rows without `isOnline` show an IP address,
    // blocked and limited together, and blocked with a delete icon.
    draw: () => (
      <View>
        <ClientListRowComponent isOnline usage={1_572} onPress={nothing}>
          Anna's laptop
        </ClientListRowComponent>
        <ClientListRowComponent
          isOnline
          type="apple-logo"
          subtitleFormat="withTimespan"
          timespanName="day"
          usage={0}
        >
          Till
        </ClientListRowComponent>
        <ClientListRowComponent type="wired" subtitleFormat="ip" ip="192.168.128.12" onPress={nothing}>
          Printer
        </ClientListRowComponent>
        <ClientListRowComponent
          blockedMessage="Blocked on Staff"
          limitedMessage="Limited on Guests"
          onPress={nothing}
        >
          Unknown phone
        </ClientListRowComponent>
        <ClientListRowComponent
          blockedMessage="Blocked on Staff"
          deleteIcon={<TavrinIcon name="close" size="s" />}
        >
          Another phone
        </ClientListRowComponent>
      </View>
    ),
  },
];

export default stories;
