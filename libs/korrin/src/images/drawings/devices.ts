/*
 * Holds the drawings of six devices as plain data, each with a perspective and a profile view. A
 * view is a viewBox and a list of layers, painted first to last, so a later layer covers an
 * earlier one. Small builders turn lists of corners into SVG path strings while the module loads,
 * and the perspective switches also have their corners computed from a few measurements. Nothing
 * is rendered here: drawDevice turns each layer into an element and looks up its colour.
 */
import type { DeviceColors } from './palette';
import { type Face, outline, type Point, pill, rim } from './shapes';

/**
 * Layers name a colour by its key instead of holding its value, so one drawing can be painted with
 * another set of DeviceColors.
 */
type Fill = keyof DeviceColors;

/** One layer of a drawing. The id of its SVG element ends with `role`. */
type Layer =
  | { role: string; fill: Fill; path: string }
  | { role: string; fill: Fill; corners: Face }
  /** The transform that puts the logo on the device. */
  | { role: 'logo'; matrix: string }
  | { role: 'ports'; fill: Fill; strips: readonly Face[] }
  | { role: 'ports'; fill: Fill; blocks: readonly Block[] };

/**
 * An upright rectangle, measured from its top left corner.
 */
type Block = readonly [x: number, y: number, width: number, height: number];

/**
 * Roles must differ within one view, because drawLayer makes both the React key and the element's
 * id from them.
 */
export interface DeviceView {
  viewBox: string;
  layers: readonly Layer[];
}

/**
 * The two views don't share a scale: each has its own viewBox, and its coordinates mean nothing in
 * the other.
 */
export interface Device {
  perspective: DeviceView;
  profile: DeviceView;
}

/**
 * One number rounds every corner alike. A list is matched to the corners by position, so it must
 * follow their order.
 */
type Radius = number | readonly number[];

/**
 * On `indoorEdge`, the radii [8, 0, 0, 10] round just the two left corners, since the list starts
 * at the top left and runs clockwise. A radius of 0 leaves a sharp corner.
 */
const face = (role: string, fill: Fill, corners: Face, radius: Radius = 0): Layer => ({
  role,
  fill,
  path: outline(corners, radius),
});

/**
 * The outline is a filled ring and not a stroke, so it lies inside the face and doesn't make the
 * device larger. The corners must run clockwise, or the inner contour would move outwards.
 */
const edge = (role: string, corners: Face, radius: Radius, width: number): Layer => ({
  role,
  fill: 'outlineFillColor',
  path: rim(corners, radius, width),
});

/** The logo around a point, its width in the drawing's units; `across` tilts it and `height` flattens it. */
const logo = ([x, y]: Point, width: number, { across = 0, height = 1 } = {}): Layer => {
  // A width of 27 gives a scale of 1, and a width of 9 gives a third.
  const scale = width / 27;
  // SVG reads these as a, b, c, d, e, f. The second makes y change with x, which tilts the logo,
  // and the third stays 0, so upright lines stay upright. The last two move the logo's own origin
  // to the point.
  const numbers = [scale, scale * across, 0, scale * height, x, y];
  // Three decimals are kept: width 9 and across -0.01 at [91.7, 8.3] give matrix(0.333 -0.003 0
  // 0.333 91.7 8.3).
  return { role: 'logo', matrix: `matrix(${numbers.map((n) => Math.round(n * 1000) / 1000).join(' ')})` };
};

// Access points

const indoorTop: Face = [
  [8.4, 0.4],
  [68.6, 0.4],
  [74.7, 47.8],
  [3.2, 47.8],
];
/**
 * Ends at x 40, beneath the top that is painted after it. A strip about 3 units wide stays visible
 * on the left.
 */
const indoorEdge: Face = [
  [5.2, 1.9],
  [40, 1.9],
  [40, 47.2],
  [0.3, 47.2],
];
/**
 * Reaches down to y 7.4 while the side begins at y 7, so the overlap leaves no gap between them.
 */
const indoorLid: Face = [
  [8, 0.3],
  [79.3, 0.3],
  [87, 7.4],
  [0.3, 7.4],
];

/**
 * The top and its outline share corners and radii in both views. Change them together, or the ring
 * leaves the edge.
 */
export const indoor: Device = {
  perspective: {
    viewBox: '0 0 75 48.19066',
    layers: [
      face('side', 'sideFillColor', indoorEdge, [8, 0, 0, 10]),
      face('top', 'topFillColor', indoorTop, [8, 8, 10, 10]),
      edge('outline', indoorTop, [8, 8, 10, 10], 0.9),
      logo([39, 35], 14, { height: 0.78 }),
    ],
  },
  profile: {
    viewBox: '0 0 87.27893 14.25',
    layers: [
      face(
        'side',
        'sideFillColor',
        [
          [0.3, 7],
          [87, 7],
          [78, 14],
          [9.3, 14],
        ],
        [0, 0, 5, 5],
      ),
      face('top', 'topFillColor', indoorLid, [3, 3, 0.8, 0.8]),
      edge('outline', indoorLid, [3, 3, 0.8, 0.8], 0.5),
      logo([43.64, 3.9], 9, { height: 0.7 }),
    ],
  },
};

/**
 * The left edge is 86.2 units high and the right one 89.4, which makes the left look farther away.
 */
const outdoorFace: Face = [
  [4.6, 1.2],
  [37.3, 0.3],
  [37.3, 89.7],
  [4.6, 87.4],
];
/**
 * Ends at y 12.6, just over the start of the side at 12.4, which in turn covers the start of the
 * bottom at 15.5.
 */
const outdoorBody: Face = [
  [5.5, 0.3],
  [41, 0.3],
  [46.2, 12.6],
  [0.3, 12.6],
];

/**
 * The layers go from the hindmost part to the foremost, as each one hides the upper edge of the
 * part before it.
 */
export const outdoor: Device = {
  perspective: {
    viewBox: '0 0 37.57808 90',
    layers: [
      face(
        'side',
        'sideFillColor',
        [
          [0.3, 2.6],
          [20, 0.9],
          [20, 88.5],
          [0.3, 85.4],
        ],
        [9, 0, 0, 9],
      ),
      face('top', 'topFillColor', outdoorFace, 10),
      edge('outline', outdoorFace, 10, 0.9),
      logo([20.9, 73], 15, { across: 0.03 }),
    ],
  },
  profile: {
    viewBox: '0 0 46.49851 20.24962',
    layers: [
      face(
        'bottom',
        'sideFillColor',
        [
          [14, 15.5],
          [32.5, 15.5],
          [30.5, 20],
          [16, 20],
        ],
        [0, 0, 1, 1],
      ),
      face(
        'side',
        'sideFillColor',
        [
          [0.3, 12.4],
          [46.2, 12.4],
          [44, 16.9],
          [2.5, 16.9],
        ],
        [0, 0, 2, 2],
      ),
      face('top', 'topFillColor', outdoorBody, [2.5, 2.5, 0.8, 0.8]),
      edge('outline', outdoorBody, [2.5, 2.5, 0.8, 0.8], 0.6),
      logo([23.25, 7.6], 9.5, { height: 0.8 }),
    ],
  },
};

// Switches

interface SwitchFront {
  /** The x coordinate where the side ends and the front begins. */
  corner: number;
  /**
   * Width and height become the size of the viewBox, and `box` keeps its corners 0.25 inside it.
   */
  width: number;
  height: number;
  /** The y coordinate of the horizon, towards which all horizontal edges run. */
  eye: number;
}

/** Side and front of a long, low box, seen past its left corner. */
const box = ({ corner, width, height, eye }: SwitchFront) => {
  // The y coordinates of the upper and lower edge at the corner, where the box is highest.
  const [high, low] = [0.25, height - 0.25];
  // Moves a height part of the way to the horizon: 0 leaves it in place and 1 puts it on the
  // horizon.
  const run = (y: number, way: number) => y + (eye - y) * way;
  const right = width - 0.25;
  // The larger divisor makes the front converge more slowly than the side. For switch8, the share
  // at the right end is 62.75 / 590, about 0.106, so the upper edge sinks from 0.25 to 0.80 and
  // the lower one rises from 15.82 to 14.72.
  const front: Face = [
    [corner, high],
    [right, run(high, (right - corner) / 590)],
    [right, run(low, (right - corner) / 590)],
    [corner, low],
  ];
  // Meets the front in the same two corner points, so there is no gap. For switch8, the share is
  // 27 / 150 = 0.18, which moves the upper left corner to y 1.18. Both faces run clockwise, as
  // `rim` needs.
  const side: Face = [
    [0.25, run(high, corner / 150)],
    [corner, high],
    [corner, low],
    [0.25, run(low, corner / 150)],
  ];
  return { front, side };
};

/**
 * The viewBox and the faces come from the same shape, so they can't drift apart. The strips and
 * the logo are given in finished coordinates and must be adjusted by hand when the shape changes.
 */
const switchPerspective = (shape: SwitchFront, strips: readonly Face[], mark: Layer): DeviceView => {
  const { front, side } = box(shape);
  const ports: Layer = { role: 'ports', fill: 'activePortFillColor', strips };
  return {
    viewBox: `0 0 ${shape.width} ${shape.height}`,
    layers: [
      face('side', 'sideFillColor', side, 0.6),
      edge('side-outline', side, 0.6, 0.4),
      face('front', 'topFillColor', front, 0.6),
      edge('front-outline', front, 0.6, 0.4),
      // The small switch has a single strip of ports, whose layer comes after the logo's.
      ...(strips.length === 1 ? [mark, ports] : [ports, mark]),
    ],
  };
};

/**
 * Begins at y 9.5, exactly where the top of the profile ends.
 */
const smallFront: Face = [
  [0.25, 9.5],
  [90.25, 9.5],
  [90.25, 21.5],
  [0.25, 21.5],
];

/**
 * The logo's negative `across` lifts its right end, in line with the lower edge of the front,
 * which also rises to the right.
 */
export const switch8: Device = {
  perspective: switchPerspective(
    { corner: 27, width: 90, height: 16.06976, eye: 5.439 },
    [
      [
        [75.2, 10.236],
        [35.597, 10.565],
        [35.597, 5.439],
        [75.2, 5.439],
      ],
    ],
    logo([82.5, 7.9], 9, { across: -0.01 }),
  ),
  profile: {
    viewBox: '0 0 90.5 21.74902',
    layers: [
      face('front', 'otherSideFillColor', smallFront, 0.8),
      {
        role: 'top',
        fill: 'topFillColor',
        corners: [
          [9, 0.25],
          [81.5, 0.25],
          [90.25, 9.5],
          [0.25, 9.5],
        ],
      },
      edge('outline', smallFront, 0.8, 0.5),
      {
        role: 'ports',
        fill: 'inactivePortFillColor',
        blocks: [
          [8.25, 12.99917, 56, 5],
          [68.25, 12.99917, 14, 5],
        ],
      },
      logo([45.25, 5], 10, { height: 0.75 }),
    ],
  },
};

/**
 * Ends at y 28, so a height passed to `rackProfile` must be larger than that to show the whole
 * front.
 */
const rackFront: Face = [
  [0.25, 14],
  [98.25, 14],
  [98.25, 28],
  [0.25, 28],
];

/** Rack switches differ by their ports and the width of the rim. */
const rackProfile = (height: number, rimWidth: number, blocks: readonly Block[]): DeviceView => ({
  viewBox: `0 0 98.5 ${height}`,
  layers: [
    {
      role: 'top',
      fill: 'topFillColor',
      corners: [
        [11, 0.25],
        [87.5, 0.25],
        [98.25, 14],
        [0.25, 14],
      ],
    },
    face('front', 'otherSideFillColor', rackFront, 0.8),
    edge('outline', rackFront, 0.8, rimWidth),
    { role: 'ports', fill: 'inactivePortFillColor', blocks },
    logo([49.25, 7.2], 13, { height: 0.75 }),
  ],
});

/**
 * In the profile, the blocks form two rows and two columns with gaps of 1 unit: the wide ones end
 * at x 80.25 and the narrow ones start at 81.25.
 */
export const switch24: Device = {
  perspective: switchPerspective(
    { corner: 17, width: 98.5, height: 16.75195, eye: 7.35 },
    [
      [
        [85.23, 7.368],
        [56.843, 7.37],
        [56.843, 3.251],
        [85.23, 3.467],
      ],
      [
        [85.23, 13.069],
        [56.843, 13.39],
        [56.843, 9.271],
        [85.23, 9.168],
      ],
    ],
    logo([91.7, 8.3], 9, { across: -0.01 }),
  ),
  profile: rackProfile(28.24967, 0.5, [
    [43.25, 16.5, 37, 4],
    [43.25, 21.5, 37, 4],
    [81.25, 21.5, 12, 4],
    [81.25, 16.5, 12, 4],
  ]),
};

/**
 * The extra pair of blocks in the profile fills x 5.25 to 42.25, left of those that switch24 has
 * too. Some strips run anticlockwise, which does no harm, as they are filled as plain polygons and
 * never passed to `rim`.
 */
export const switch48: Device = {
  perspective: switchPerspective(
    { corner: 17, width: 98.5, height: 16.75238, eye: 7.35 },
    [
      [
        [56.302, 9.273],
        [25.073, 9.386],
        [25.073, 13.751],
        [56.302, 13.397],
      ],
      [
        [57.384, 9.269],
        [57.384, 13.385],
        [85.23, 13.069],
        [85.23, 9.169],
      ],
      [
        [56.302, 3.246],
        [25.073, 3.006],
        [25.073, 7.371],
        [56.302, 7.37],
      ],
      [
        [57.384, 3.254],
        [57.384, 7.37],
        [85.23, 7.368],
        [85.23, 3.468],
      ],
    ],
    logo([91.7, 8.3], 9, { across: -0.01 }),
  ),
  profile: rackProfile(28.25, 0.6, [
    [43.25, 16.4588, 37, 4],
    [43.25, 21.4588, 37, 4],
    [5.25, 16.4588, 37, 4],
    [5.25, 21.4588, 37, 4],
    [81.25, 21.4588, 12, 4],
    [81.25, 16.4588, 12, 4],
  ]),
};

// Security gateways

const gatewayLid: Face = [
  [5, 0.25],
  [63, 0.25],
  [67.75, 6.2],
  [0.25, 6.2],
];

/**
 * In the perspective, side and front meet at x 14 with radii of 0, so the joint is straight and
 * just the outer corners are round.
 */
export const gateway: Device = {
  perspective: {
    viewBox: '0 0 68 12',
    layers: [
      face(
        'side',
        'otherSideFillColor',
        [
          [0.25, 1.3],
          [14, 0.25],
          [14, 11.75],
          [0.25, 10.5],
        ],
        [1.2, 0, 0, 1.2],
      ),
      face(
        'front',
        'topFillColor',
        [
          [14, 0.25],
          [67.75, 0.9],
          [67.75, 10.9],
          [14, 11.75],
        ],
        [0, 1.2, 1.2, 0],
      ),
      { role: 'led', fill: 'outlineFillColor', path: pill(19, 5.2, 4.5, 1.6) },
      logo([58, 5.9], 9),
    ],
  },
  profile: {
    viewBox: '0 0 68 12',
    layers: [
      face(
        'side',
        'otherSideFillColor',
        [
          [0.25, 6],
          [67.75, 6],
          [67.75, 11.75],
          [0.25, 11.75],
        ],
        [0, 0, 1.5, 1.5],
      ),
      face('top', 'topFillColor', gatewayLid, [1.2, 1.2, 0.4, 0.4]),
      edge('outline', gatewayLid, [1.2, 1.2, 0.4, 0.4], 0.4),
      { role: 'led', fill: 'sideFillColor', path: pill(4, 8.2, 4.5, 1.6) },
      logo([34, 3.3], 7, { height: 0.7 }),
    ],
  },
};
