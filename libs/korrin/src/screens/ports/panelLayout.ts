import { type PortBlockSpec, PortTypes } from '@korrin/domain/frontPanels';

/** Ports can't be read or pressed if they are smaller. If the panel has no room for this size, it scrolls instead. */
const SMALLEST_PORT = 19;
const SCROLLED_PORT = 22;
const LARGEST_PORT = 34;
const GAP = 2;
const BLOCK_GAP = 5;

export interface PlacedPort {
  id: string;
  type: PortTypes;
  x: number;
  width: number;
  /** Whether the port is in the upper of two rows. A single row counts as the lower one. */
  isUpper: boolean;
}

export interface PanelLayout {
  ports: PlacedPort[];
  /** The height of a port, and the width of a copper one. */
  size: number;
  width: number;
  rows: number;
}

const relativeWidth = (type: PortTypes): number => {
  if (type === PortTypes.qsfp) return 1.7;
  return type === PortTypes.sfp ? 1.25 : 1;
};

const columnsOf = ({ num, rows }: PortBlockSpec) => Math.ceil(num / rows);

/** Places the ports of a front panel, if possible in the given width. The numbers go down each column, block after block. */
export const layOutPanel = (blocks: readonly PortBlockSpec[], room: number): PanelLayout => {
  // Stacking ports are at the back of the device, so they aren't drawn.
  const drawn = blocks.filter(({ type }) => type !== PortTypes.stacking);
  const spaceBefore = (index: number) => {
    if (index === 0) return 0;
    return index === drawn.length - 1 ? 2 * BLOCK_GAP : BLOCK_GAP;
  };

  const columns = drawn.reduce((sum, block) => sum + columnsOf(block), 0);
  const units = drawn.reduce((sum, block) => sum + columnsOf(block) * relativeWidth(block.type), 0);
  const spaces = drawn.reduce((sum, _, index) => sum + spaceBefore(index), columns * GAP);
  const fitting = Math.floor((room - spaces) / Math.max(units, 1));
  const size = fitting < SMALLEST_PORT ? SCROLLED_PORT : Math.min(fitting, LARGEST_PORT);

  const ports: PlacedPort[] = [];
  let x = 0;
  for (const [index, block] of drawn.entries()) {
    const { type, num, rows } = block;
    const width = Math.floor(size * relativeWidth(type));
    const offset = ports.length;
    x += spaceBefore(index);
    for (let i = 0; i < num; i += 1) {
      ports.push({
        id: `${offset + i + 1}`,
        type,
        x: x + Math.floor(i / rows) * (width + GAP),
        width,
        isUpper: rows === 2 && i % 2 === 0,
      });
    }
    x += columnsOf(block) * (width + GAP);
  }
  return { ports, size, width: Math.max(x - GAP, 0), rows: Math.max(1, ...drawn.map(({ rows }) => rows)) };
};

/** The port to which an arrow key leads: along the row, or to the nearest one in the other row. */
export const neighbourOf = (
  ports: readonly PlacedPort[],
  id: string,
  [right, down]: readonly [number, number],
): PlacedPort | undefined => {
  const from = ports.find((port) => port.id === id);
  if (!from) return undefined;
  const isCandidate = (port: PlacedPort) =>
    right === 0
      ? port.isUpper !== from.isUpper && port.isUpper === down < 0
      : port.isUpper === from.isUpper && (port.x - from.x) * right > 0;
  const distance = (port: PlacedPort) => Math.abs(port.x - from.x);
  return ports.filter(isCandidate).sort((a, b) => distance(a) - distance(b))[0];
};
