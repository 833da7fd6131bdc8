export type PortKind = 'ethernet' | 'sfp' | 'stack' | 'usb';

/** A group of ports of the same kind on the front panel. */
export interface PortBlock {
  kind: PortKind;
  ports: number;
  /** How many ports are above each other. */
  rows?: 1 | 2;
}

interface PlacedPort {
  number: string;
  /** Drawn upside down, with the number below. */
  flipped: boolean;
}

/** Returns the columns of each block. The numbers go down each column, and continue in the next block. */
export const layOutPorts = (
  layout: readonly PortBlock[],
): { kind: PortKind; columns: readonly (readonly PlacedPort[])[] }[] => {
  let last = 0;
  const next = () => {
    last += 1;
    return `${last}`;
  };
  return layout.map(({ kind, ports, rows = 1 }) => ({
    kind,
    columns: Array.from({ length: Math.ceil(ports / rows) }, () =>
      rows === 2
        ? [
            { number: next(), flipped: false },
            { number: next(), flipped: true },
          ]
        : [{ number: next(), flipped: true }],
    ),
  }));
};
