/*
 * Draws the ports of a device as sockets coloured by status, and turns them into buttons if the
 * caller wants presses. `layOutPanel` places the ports in the available width, which is guessed
 * from the window at first and then measured, and the measurement causes a new layout. As buttons,
 * the ports are a single stop for the Tab key: the state remembers which one had the focus, and
 * the arrow keys move it by way of a map from port ids to buttons. Otherwise the whole panel is
 * announced as one image.
 */
import { KvoText } from '@korrin/components/KvoText';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import KvoSpinner from '@korrin/design/KvoSpinner';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { DeviceChassis, PortStatus, PortTypes, type SwitchLayout } from '@korrin/domain/frontPanels';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { appSelect } from '@korrin/platform/build';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { useRef, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, useWindowDimensions, View, type ViewStyle } from 'react-native';
import Svg, { Path, Rect } from 'react-native-svg';
import { movedByArrows } from './arrowKeys';
import { layOutPanel, neighbourOf, type PlacedPort } from './panelLayout';

const t = makeTranslator({ scope: 'PORT_FILTERS' });

/**
 * Sets the height of the label itself, the position of the lower row and the height of the whole
 * drawing, which have to agree.
 */
const LABEL_HEIGHT = 14;
/**
 * The model is printed only if more than this is left beside the ports. With room for 500, ports
 * that are 350 wide leave 150, which is enough, but ports that are 400 wide leave only 100.
 */
const ROOM_FOR_MODEL = 140;

/**
 * Becomes part of a port's accessible name, since a screen reader can't convey the colour or the
 * icon. A missing status reads as disconnected, in line with the colour below.
 */
const stateText = (status: PortStatus | undefined): string => {
  switch (status) {
    case PortStatus.disabled:
      return t('DISABLED');
    case PortStatus.active:
      return t('ONLINE');
    case PortStatus.alerting:
      return I18n.t('ALERTING');
    case PortStatus.poe:
      return t('POE');
    case PortStatus.uplink:
      return t('UPLINK');
    default:
      return t('DISCONNECTED');
  }
};

/**
 * Ports with PoE and uplinks have the same colour as other active ports, and only the icon in the
 * socket tells them apart. This calls a hook, so it must be called on every render of a component
 * and not under a condition.
 */
const usePortColor = (status: PortStatus | undefined): string => {
  const { port } = useThemeColors();
  switch (status) {
    case PortStatus.disabled:
      return port.disabled;
    case PortStatus.active:
    case PortStatus.poe:
    case PortStatus.uplink:
      return port.active;
    case PortStatus.alerting:
      return port.alerting;
    default:
      return port.disconnected;
  }
};

/** The opening of a copper socket, with the notch for the plug's latch, and the contacts opposite. Drawn in 24 by 24 units. */
const COPPER = 'M4 5h16v11h-3v3h-3v2h-4v-2H7v-3H4z';
const CONTACTS = 'M7 5v3M9 5v3M11 5v3M13 5v3M15 5v3M17 5v3';

interface SocketProps {
  port: PlacedPort;
  size: number;
  status?: PortStatus;
  hideStatusIcon: boolean;
}

const Socket = ({ port: { type, width, isUpper }, size, status, hideStatusIcon }: SocketProps) => {
  const color = usePortColor(status);
  // Whatever isn't SFP or QSFP is drawn as a copper socket.
  const isCopper = type !== PortTypes.sfp && type !== PortTypes.qsfp;
  // A missing status becomes `NaN` here, which is no key of the object, so such a port gets no
  // icon.
  const icon = { [PortStatus.uplink]: 'arrow-up', [PortStatus.poe]: 'bolt' }[Number(status)];
  // The height is always 24 units, and the width is scaled alike so that nothing is distorted: a
  // port 60 wide and 30 high gets 48 units. The copper shapes and their turn around (12, 12) are
  // made for a width of 24 units, that is, for a square socket.
  const viewWidth = (24 * width) / size;
  return (
    <View style={{ width, height: size }}>
      <Svg width={width} height={size} viewBox={`0 0 ${viewWidth} 24`}>
        <Rect width={viewWidth} height={24} rx={2} fill={color} />
        {isCopper ? (
          <>
            <Path
              d={COPPER}
              fill="black"
              fillOpacity={0.28}
              // The upper row is upside down, so that the latches of both rows are on the outside, where fingers reach them.
              transform={isUpper ? 'rotate(180 12 12)' : undefined}
            />
            <Path
              d={CONTACTS}
              stroke="white"
              strokeOpacity={0.6}
              strokeWidth={0.8}
              transform={isUpper ? 'rotate(180 12 12)' : undefined}
            />
          </>
        ) : (
          <Rect x={3} y={6} width={viewWidth - 6} height={12} rx={1} fill="black" fillOpacity={0.28} />
        )}
      </Svg>
      {icon && !hideStatusIcon && (
        <View style={styles.statusIcon}>
          <TavrinIcon name={icon} size={Math.floor(size * 0.6)} color={LEGACY_COLORS.whiteBackground} />
        </View>
      )}
    </View>
  );
};

export interface FrontPanelOptions {
  /** All other ports are faded. */
  selectedPorts?: readonly string[];
  /**
   * Leaves out the arrow and the bolt, but keeps the colours.
   */
  hidePortStatusIcons?: boolean;
  /** If set, the ports are buttons. */
  onPressPort?: (portId: string) => void;
}

interface FrontPanelProps extends FrontPanelOptions {
  layout: SwitchLayout;
  /** Printed beside the ports where there is room. */
  model?: string;
  /** By port id. A port without a status is drawn as disconnected. */
  statuses: Readonly<Record<string, PortStatus | undefined>>;
  /** True while the panel waits for the device to report the live status of its ports. */
  isWaiting: boolean;
  testID: string;
}

/** The holes by which a device is held in its rack. */
const RackEar = () => {
  const { border } = useThemeColors();
  const hole = [styles.hole, { borderColor: border.strongBorderColor }];
  return (
    <View style={[styles.ear, { borderColor: border.borderColor }]}>
      <View style={hole} />
      <View style={hole} />
    </View>
  );
};

/** The front of a device, with its ports as they are now. */
export const FrontPanel = ({
  layout,
  model,
  statuses,
  isWaiting,
  selectedPorts,
  hidePortStatusIcons = false,
  onPressPort,
  testID,
}: FrontPanelProps) => {
  const { frontPanel, border } = useThemeColors();
  const window = useWindowDimensions();
  const [measured, setMeasured] = useState<number>();
  const strip = useRef<ScrollView>(null);
  // The mounted buttons by port id, so that the arrow keys can focus one. A ref suffices, since
  // nothing that is drawn depends on it.
  const buttons = useRef(new Map<string, View>());
  const isRack = layout.chassis === DeviceChassis.rack;
  // The guess from the window serves only until the scroll view has reported its width.
  const room = measured ?? window.width - 4 * SPACING.default;
  const { ports, size, width, rows } = layOutPanel(layout.blocks, room);

  const isSelected = (id: string) => selectedPorts?.includes(id) ?? false;
  const firstSelected = ports.find(({ id }) => isSelected(id));
  // The port that had the focus last. The Tab key leads only to this port, and the arrow keys lead to the others.
  const [reached, setReached] = useState<string>();
  // Before any port has had the focus, the Tab key enters at the first selected port, or else at
  // the first port of the panel. Without this fallback, no button could be reached by keyboard.
  const entry = reached ?? firstSelected?.id ?? ports[0]?.id;
  const nameOf = (id: string) => `${I18n.t('PORTS.NUMBER', { port_number: id })}, ${stateText(statuses[id])}`;

  const drawPort = (port: PlacedPort) => {
    const { id, isUpper } = port;
    // Leaving out `selectedPorts` fades nothing, whereas an empty list fades all ports.
    const isFaded = selectedPorts !== undefined && !isSelected(id);
    const drawing = (
      <View style={{ flexDirection: isUpper ? 'column-reverse' : 'column' }}>
        <View style={isFaded && styles.faded}>
          <Socket port={port} size={size} status={statuses[id]} hideStatusIcon={hidePortStatusIcons} />
        </View>
        <KvoText screenStyles={[styles.label, isSelected(id) && styles.selectedLabel]}>{id}</KvoText>
      </View>
    );
    // The lower row starts below the socket and label of the upper one, with a gap of 2. At a size
    // of 30 that is 30 + 14 + 2 = 46, and both rows together are 2 × 44 + 2 = 90 high, which is
    // the height given to the drawing below. A single row starts at the top.
    const place: ViewStyle = {
      position: 'absolute',
      left: port.x,
      width: port.width,
      top: isUpper || rows === 1 ? 0 : size + LABEL_HEIGHT + 2,
    };
    if (!onPressPort) {
      return (
        <View key={id} style={place}>
          {drawing}
        </View>
      );
    }
    return (
      <Pressable
        key={id}
        ref={(button) => {
          // React passes null when a button goes away, so that the map doesn't keep buttons that
          // are no longer in the page.
          if (button) buttons.current.set(id, button);
          else buttons.current.delete(id);
        }}
        accessibilityRole="button"
        aria-label={nameOf(id)}
        aria-pressed={selectedPorts && isSelected(id)}
        tabIndex={id === entry ? 0 : -1}
        onFocus={() => setReached(id)}
        onPress={() => onPressPort(id)}
        style={({ pressed }) => [place, pressed && styles.pressed]}
      >
        {drawing}
      </Pressable>
    );
  };

  // Without a neighbour in that direction, the focus stays where it is. Focusing a button also
  // runs its `onFocus`, which stores the port, so the next arrow key starts from there.
  const move = (direction: readonly [number, number]) => {
    const next = entry === undefined ? undefined : neighbourOf(ports, entry, direction);
    if (next) buttons.current.get(next.id)?.focus();
  };
  // Buttons need a group, since the contents of an image aren't announced one by one. The image
  // therefore carries the names and states of the selected ports in its own label, or just a
  // general title if none is selected.
  const named = onPressPort
    ? ({ role: 'group', 'aria-label': I18n.t('PORTS.TITLE'), ...movedByArrows(move) } as const)
    : ({
        role: 'img',
        'aria-label': selectedPorts?.length ? selectedPorts.map(nameOf).join('; ') : I18n.t('PORTS.TITLE'),
      } as const);
  /** Scrolls to the selected port, which may be out of sight in a narrow window. */
  const showSelected = () => {
    // Needed only if the ports are wider than the room. The left edge of the port is brought to
    // the middle: at 500 with room for 300, the strip scrolls to 350.
    if (firstSelected && width > room) {
      strip.current?.scrollTo({ x: firstSelected.x - room / 2, animated: false });
    }
  };

  return (
    <View style={styles.margin}>
      <View
        testID={testID}
        {...named}
        style={[
          styles.panel,
          { backgroundColor: frontPanel.backgroundColor, borderColor: border.borderColor },
        ]}
      >
        {isRack && <RackEar />}
        <ScrollView
          ref={strip}
          horizontal
          onLayout={({ nativeEvent }) =>
            setMeasured(Math.floor(nativeEvent.layout.width) - 2 * SPACING.small)
          }
          onContentSizeChange={showSelected}
          contentContainerStyle={styles.face}
        >
          {room - width > ROOM_FOR_MODEL && (
            <KvoText textStyle="smallSecondary" screenStyles={styles.model}>
              {model}
            </KvoText>
          )}
          <View style={{ width, height: rows * (size + LABEL_HEIGHT) + (rows - 1) * 2 }}>
            {ports.map(drawPort)}
          </View>
        </ScrollView>
        {isRack && <RackEar />}
        {isWaiting && (
          <View style={styles.waiting}>
            <KvoSpinner size="small" />
          </View>
        )}
      </View>
    </View>
  );
};

/**
 * `waiting` covers the whole panel, so it has to let presses through to the ports beneath the
 * spinner. `face` grows to the full width and pushes the ports to the right, which leaves the
 * space on the left to the model.
 */
const styles = StyleSheet.create({
  margin: { marginHorizontal: SPACING.default, marginVertical: SPACING.small },
  panel: {
    flexDirection: 'row',
    alignSelf: 'stretch',
    ...appSelect<ViewStyle, ViewStyle>({
      lumo: { borderWidth: 1, borderRadius: 4, boxShadow: '0 1px 3px rgba(0, 0, 0, 0.08)' },
      enterprise: { borderBottomWidth: 1, borderRadius: 2 },
    }),
  },
  face: { flexGrow: 1, justifyContent: 'flex-end', padding: SPACING.small },
  model: { flex: 1, alignSelf: 'center', marginHorizontal: SPACING.small, letterSpacing: 1 },
  ear: { width: 12, alignItems: 'center', justifyContent: 'space-evenly' },
  hole: { width: 6, height: 6, borderRadius: 3, borderWidth: 1 },
  label: { height: LABEL_HEIGHT, fontSize: 10, lineHeight: LABEL_HEIGHT, textAlign: 'center' },
  selectedLabel: { fontWeight: 'bold' },
  pressed: { opacity: 0.5 },
  faded: { opacity: 0.15 },
  statusIcon: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  waiting: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
});
