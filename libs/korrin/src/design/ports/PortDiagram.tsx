/*
 * Draws the ports of a device as a strip that scrolls sideways, and lets the user pick one.
 * `layOutPorts` turns the blocks of the layout into columns, and each port in a column becomes a
 * `SelectablePort`, which joins the press area, the drawing and the room for the glowing bar. The
 * caller holds the selection: a press only reports a port number, and the highlight follows
 * `selectedPort`. That number also finds the port's status. The diagram itself remembers just
 * whether it has scrolled to the selection.
 */
import { DesignTokens } from '@korrin/tokens/designTokens';
import { useRef } from 'react';
import { Pressable, ScrollView, useWindowDimensions, View } from 'react-native';
import Svg, { Defs, G, LinearGradient, Rect, Stop } from 'react-native-svg';
import { useDrawingId } from '../drawingId';
import { useTheme } from '../theme';
import { Port, type PortProps } from './PortGlyph';
import { layOutPorts, type PortBlock } from './portLayout';

export type { PortProps } from './PortGlyph';

/**
 * A port without an entry is drawn with the defaults of the glyph, that is, as disconnected.
 */
export type PortStatusMap = Readonly<Record<string, Partial<PortProps> | undefined>>;

const SLOT_HEIGHT = 12;
/**
 * These match the widths of the two drawings in PortGlyph.tsx and have to change with them. Other
 * kinds get 40.
 */
const slotWidths: Partial<Record<string, number>> = { stack: 80, usb: 60 };

interface SelectedIndicatorProps {
  kind?: PortProps['kind'];
  selected: boolean;
  flipped: boolean;
}

/** A glowing bar at the outer edge of the selected port. */
export const SelectedIndicator = ({ kind, selected, flipped }: SelectedIndicatorProps) => {
  const light = useDrawingId('selectedPort');
  const width = slotWidths[kind ?? ''] ?? 40;
  // The empty drawing keeps its full size while the port isn't selected, so a selection doesn't
  // move the ports. The bar lies at the top, units 0 to 3. For a flipped stack port, `rotate(180
  // 40 6)` moves it to units 9 to 12, the edge away from the port.
  return (
    <Svg width={width} height={SLOT_HEIGHT} viewBox={`0 0 ${width} ${SLOT_HEIGHT}`}>
      {selected && (
        <>
          <Defs>
            <LinearGradient id={light} x1="0" y1="0" x2="0" y2="1">
              <Stop offset="0" stopColor={DesignTokens.ColorBlue8} stopOpacity={0.3} />
              <Stop offset="1" stopColor={DesignTokens.ColorBlue8} stopOpacity={0} />
            </LinearGradient>
          </Defs>
          <G transform={flipped ? `rotate(180 ${width / 2} ${SLOT_HEIGHT / 2})` : undefined}>
            <Rect width={width} height={SLOT_HEIGHT} fill={`url(#${light})`} />
            <Rect width={width} height={3} rx={1.5} fill={DesignTokens.ColorBlue8} />
          </G>
        </>
      )}
    </Svg>
  );
};

interface SelectablePortProps {
  kind: PortProps['kind'];
  number: string;
  selectedPort?: string;
  onPress?: (port: string) => void;
  flipped: boolean;
  showSelectable: boolean;
  status?: PortStatusMap;
}

const SelectablePort = ({
  kind,
  number,
  selectedPort,
  onPress,
  flipped,
  showSelectable,
  status,
}: SelectablePortProps) => {
  const selected = selectedPort === number;
  // Placed above an upright port and below a flipped one. In the markup below, `selected` comes
  // after the spread status, so a status entry can't override the selection.
  const slot = showSelectable && <SelectedIndicator kind={kind} selected={selected} flipped={flipped} />;
  return (
    <Pressable
      accessibilityRole={onPress ? 'button' : undefined}
      // Screen readers on phones announce `selected`, those in browsers `aria-pressed`.
      accessibilityState={{ selected }}
      aria-pressed={onPress && selected}
      aria-label={number}
      disabled={!onPress}
      onPress={() => onPress?.(number)}
      style={({ pressed }) => ({ alignItems: 'center', opacity: pressed ? 0.6 : 1 })}
    >
      {!flipped && slot}
      <Port kind={kind} number={number} flipped={flipped} {...status?.[number]} selected={selected} />
      {flipped && slot}
    </Pressable>
  );
};

export interface PortDiagramProps {
  layout: readonly PortBlock[];
  /** By port number. */
  status?: PortStatusMap;
  selectedPort?: string;
  /**
   * Without it the ports are disabled and lose the button role, and no room is kept for the mark
   * unless `showSelectable` asks for it.
   */
  onSelectPort?: (port: string) => void;
  /** Keeps room above or below every port for the mark of the selected one. */
  showSelectable?: boolean;
  scrollToInitialSelection?: boolean;
}

/** The front panel of a device. */
const Diagram = ({
  layout,
  status,
  selectedPort,
  onSelectPort,
  showSelectable = Boolean(onSelectPort),
  scrollToInitialSelection = false,
}: PortDiagramProps) => {
  const { SizeSm, SizeStrokeMedium, color } = useTheme();
  const window = useWindowDimensions();
  const strip = useRef<ScrollView>(null);
  const selectedColumn = useRef<View>(null);
  const hasScrolled = useRef(false);

  // Runs when the column of the selected port is laid out. It scrolls once at most, so later
  // layouts and selections leave the strip where the user put it.
  const scrollToSelection = () => {
    // Returns before the flag is set, so a layout that comes before the refs are ready doesn't use
    // up the only attempt.
    if (hasScrolled.current || !strip.current || !selectedColumn.current) return;
    hasScrolled.current = true;
    selectedColumn.current.measureInWindow((left) => {
      // Leaves the column about a quarter of the window from the left. With a window of 400 and a
      // column at 500, the strip scrolls by 500 - 100 = 400, which brings the column to 100. A
      // column at 80 gives -20, raised to 0, and nothing moves. The measured position equals the
      // distance to scroll only while the strip is still at its start.
      const x = Math.max(left - window.width / 4, 0);
      if (x > 0) strip.current?.scrollTo({ x, animated: false });
    });
  };

  return (
    <ScrollView
      ref={strip}
      horizontal
      showsHorizontalScrollIndicator={false}
      style={{
        flexGrow: 0,
        backgroundColor: color.control.bg.weak.base,
        borderColor: color.control.border.weak.base,
        borderTopWidth: SizeStrokeMedium,
        borderBottomWidth: SizeStrokeMedium,
      }}
      contentContainerStyle={{
        gap: 15,
        paddingHorizontal: SizeSm,
        paddingTop: layout.some(({ rows }) => rows === 2) ? 0 : 12,
      }}
    >
      {layOutPorts(layout).map(({ kind, columns }, block) => (
        <View key={block} style={{ flexDirection: 'row', gap: 3 }}>
          {columns.map((column) => {
            // A column can hold more than one port, and the selection may be any of them. No other
            // column gets the ref and the layout handler.
            const isWanted = scrollToInitialSelection && column.some(({ number }) => number === selectedPort);
            return (
              <View
                key={column[0].number}
                ref={isWanted ? selectedColumn : undefined}
                onLayout={isWanted ? scrollToSelection : undefined}
                style={{ justifyContent: 'flex-end', gap: 3 }}
              >
                {column.map((port) => (
                  <SelectablePort
                    key={port.number}
                    {...port}
                    {...{ kind, selectedPort, showSelectable, status }}
                    onPress={onSelectPort}
                  />
                ))}
              </View>
            );
          })}
        </View>
      ))}
    </ScrollView>
  );
};

export const PortDiagram = Object.assign(Diagram, { Port });
