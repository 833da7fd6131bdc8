export type PortKind = 'ethernet' | 'sfp' | 'stack' | 'usb';

/** A run of like ports on the front panel. */
export interface PortBlock {
  kind: PortKind;
  ports: number;
  /** Ports above each other. */
  rows?: 1 | 2;
}

interface PlacedPort {
  number: string;
  /** Stands on its head, with the number below. */
  flipped: boolean;
}

/** The columns of each block. Numbers run on from block to block, and down each column. */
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
