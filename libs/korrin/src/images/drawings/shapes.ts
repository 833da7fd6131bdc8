export type Point = readonly [x: number, y: number];

/** The corners of a flat face. `rim` needs them clockwise. */
export type Face = readonly Point[];

const round = (value: number) => Math.round(value * 100) / 100;

const at = <T>(list: readonly T[], index: number): T => list[(index + list.length) % list.length];

/** Returns the point that lies `length` from one point towards another, but at most half-way. */
const towards = ([x, y]: Point, [toX, toY]: Point, length: number): Point => {
  const way = Math.hypot(toX - x, toY - y) || 1;
  const part = Math.min(length / way, 0.5);
  return [x + (toX - x) * part, y + (toY - y) * part];
};

const text = ([x, y]: Point) => `${round(x)} ${round(y)}`;

/** The outline of a face as an SVG path. `radius` is for all corners, or one for each corner. */
export const outline = (face: Face, radius: number | readonly number[]): string => {
  const corners = face.map((corner, i) => {
    const r = typeof radius === 'number' ? radius : at(radius, i);
    const [from, to] = [towards(corner, at(face, i - 1), r), towards(corner, at(face, i + 1), r)];
    return r > 0 ? `${text(from)}Q${text(corner)} ${text(to)}` : text(corner);
  });
  return `M${corners.join('L')}z`;
};

/** Returns a smaller face inside a face, with every edge moved inwards by `distance`. */
const inset = (face: Face, distance: number): Face =>
  face.map(([x, y], i) => {
    const [before, after] = [at(face, i - 1), at(face, i + 1)];
    const [ax, ay] = [
      (x - before[0]) / Math.hypot(x - before[0], y - before[1]),
      (y - before[1]) / Math.hypot(x - before[0], y - before[1]),
    ];
    const [bx, by] = [
      (after[0] - x) / Math.hypot(after[0] - x, after[1] - y),
      (after[1] - y) / Math.hypot(after[0] - x, after[1] - y),
    ];
    const turn = ax * by - ay * bx;
    const reach = distance / turn;
    return [x + (bx - ax) * reach, y + (by - ay) * reach];
  });

/** Returns a ring along the edge of a face. The inner contour runs in the opposite direction, so the inside isn't filled. */
export const rim = (face: Face, radius: number | readonly number[], width: number): string => {
  const radii = face.map((_, i) =>
    Math.max((typeof radius === 'number' ? radius : at(radius, i)) - width, 0),
  );
  return outline(face, radius) + outline([...inset(face, width)].reverse(), radii.reverse());
};

export const pill = (x: number, y: number, width: number, height: number): string => {
  const r = height / 2;
  const side = width - height;
  return `M${x + r} ${y}h${side}a${r} ${r} 0 0 1 0 ${height}h${-side}a${r} ${r} 0 0 1 0 ${-height}z`;
};
