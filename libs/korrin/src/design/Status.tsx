/*
 * Draws three kinds of status picture from tables of colours and SVG paths: `Alert` for signs,
 * `Status` for small dots and `Empty` for large empty states. Each looks up its status and returns
 * null if it is missing or unknown. `Empty` reuses the sign of `Alert` through `AlertMark`, so a
 * change to that drawing shows in both. The colours come straight from the design tokens and not
 * from `useTheme`.
 */
import { DesignTokens as T } from '@korrin/tokens/designTokens';
import Svg, { Circle, G, Path, Rect } from 'react-native-svg';

// Alerts: each status has its own shape or sign, so that users can recognise it without seeing colours.

const disc = 'M12 2a10 10 0 1 1 0 20 10 10 0 0 1 0-20Z';
/**
 * Drawn on the same 24 by 24 grid as the disc, so that both fit the same view and the same border.
 */
const triangle =
  'M12 2.6a2.7 2.7 0 0 1 2.35 1.37l7.6 13.46a2.7 2.7 0 0 1-2.35 4.03H4.4a2.7 2.7 0 0 1-2.35-4.03L9.65 3.97A2.7 2.7 0 0 1 12 2.6Z';

/**
 * A segment such as `v.01` is almost without length, but its round caps turn it into a dot as wide
 * as the line, 2.2. The dark ink sets the warning's sign apart from the white ones.
 */
const alerts = {
  negative: { shape: disc, fill: T.ColorStatusNegative, mark: 'M12 7v5.5M12 16.5v.01', ink: T.ColorWhite },
  positive: { shape: disc, fill: T.ColorStatusPositive, mark: 'm7.7 12.4 3 3 5.7-6.2', ink: T.ColorWhite },
  warning: {
    shape: triangle,
    fill: T.ColorStatusWarning,
    mark: 'M12 9v4.5M12 17.3v.01',
    ink: T.ColorNeutral16,
  },
  informational: {
    shape: disc,
    fill: T.ColorStatusDeviceInfo,
    mark: 'M12 11.5V17M12 7.5v.01',
    ink: T.ColorWhite,
  },
};

export type AlertStatus = keyof typeof alerts;

/**
 * Returns only a group, so it has to stand inside an `Svg`. The shrinking keeps the centre in
 * place: 12 × 0.85 + 1.8 = 12. The white outline is drawn first and the filled shape covers its
 * inner half, so about 2.1 × 0.85 = 1.8 stays visible. The disc then reaches to 8.5 + 1.8 = 10.3
 * from the centre, within the 12 available.
 */
const AlertMark = ({ status, bordered = false }: { status: AlertStatus; bordered?: boolean }) => {
  const { shape, fill, mark, ink } = alerts[status];
  return (
    // Shrinks the shape to make room for the border around it.
    <G transform={bordered ? 'translate(1.8 1.8) scale(0.85)' : undefined}>
      {bordered && (
        <Path d={shape} fill="none" stroke={T.ColorWhite} strokeWidth={4.2} strokeLinejoin="round" />
      )}
      <Path d={shape} fill={fill} />
      <Path
        d={mark}
        fill="none"
        stroke={ink}
        strokeWidth={2.2}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </G>
  );
};

export interface AlertProps {
  status?: AlertStatus;
  bordered?: boolean;
  size?: number;
  testID?: string;
}

/**
 * The own-property test matters at run time, when a value from outside the types arrives:
 * `AlertMark` would fail to destructure an entry that doesn't exist.
 */
export const Alert = ({ status, bordered, size = 24, testID }: AlertProps) =>
  status && Object.hasOwn(alerts, status) ? (
    <Svg width={size} height={size} viewBox="0 0 24 24" testID={testID}>
      <AlertMark status={status} bordered={bordered} />
    </Svg>
  ) : null;

// Status dots

interface Dot {
  color: string;
  /**
   * Colour of the `mark`. If left out, it is the dot's own colour on a hollow dot and white on a
   * filled one.
   */
  ink?: string;
  mark?: string;
  isHollow?: boolean;
  /** Whether a repeater with this status has a drawing of its own. */
  repeats?: boolean;
}

/**
 * `satisfies` checks each entry against `Dot` but keeps the exact keys, from which `DotStatus` is
 * derived. An entry without `repeats` looks the same with and without `repeater`.
 */
const dots = {
  negative: { color: T.ColorStatusNegative, mark: 'M5.8 8h4.4', repeats: true },
  positive: { color: T.ColorStatusPositive, repeats: true },
  warning: {
    color: T.ColorStatusWarning,
    ink: T.ColorNeutral16,
    mark: 'M8 5.3v2.9M8 10.7v.01',
    repeats: true,
  },
  neutral: { color: T.ColorStatusDeviceNeutral, isHollow: true, repeats: true },
  informational: { color: T.ColorStatusDeviceInfo },
  disabled: { color: T.ColorStatusDeviceDisabled, isHollow: true, mark: 'M5.5 8h5' },
} satisfies Record<string, Dot>;

export type DotStatus = keyof typeof dots;

/**
 * Both forms have the same outer size: the hollow ring reaches to 5 plus half its line of 2, which
 * is 6, the radius of the filled dot.
 */
const PlainDot = ({ color, isHollow, mark, ink = isHollow ? color : T.ColorWhite }: Dot) => (
  <>
    {isHollow ? (
      <Circle cx={8} cy={8} r={5} fill="none" stroke={color} strokeWidth={2} />
    ) : (
      <Circle cx={8} cy={8} r={6} fill={color} />
    )}
    {mark && <Path d={mark} fill="none" stroke={ink} strokeWidth={1.8} strokeLinecap="round" />}
  </>
);

/** A dot with radio waves on both sides. */
const RepeaterDot = ({ color }: Dot) => (
  <>
    <Circle cx={8} cy={8} r={3.2} fill={color} />
    <Path
      d="M3.9 3.5a6.2 6.2 0 0 0 0 9M12.1 3.5a6.2 6.2 0 0 1 0 9"
      fill="none"
      stroke={color}
      strokeWidth={1.8}
      strokeLinecap="round"
    />
  </>
);

export interface StatusProps {
  status?: DotStatus;
  repeater?: boolean;
  size?: number;
  testID?: string;
}

/**
 * A repeater's drawing uses only `color`, so an entry's `mark`, `ink` and `isHollow` have no
 * effect there.
 */
export const Status = ({ status, repeater = false, size = 16, testID }: StatusProps) => {
  if (!status || !Object.hasOwn(dots, status)) return null;
  // The annotation widens the entry to `Dot`, so that optional fields such as `repeats` can be
  // read even though some entries lack them.
  const dot: Dot = dots[status];
  return (
    // Keeps its size beside a long text, which wraps instead.
    <Svg width={size} height={size} viewBox="0 0 16 16" style={{ flexShrink: 0 }} testID={testID}>
      {repeater && dot.repeats ? <RepeaterDot {...dot} /> : <PlainDot {...dot} />}
    </Svg>
  );
};

// Empty states: a picture of an access point, with the status beside it

const waves = 'M67 50v.01M56 42a15.5 15.5 0 0 1 22 0M46.5 32a29 29 0 0 1 41 0';
/**
 * Typed as plain strings so that `includes` accepts any value. It is narrower than the `alerts`
 * table: `warning` has a sign there but gives no picture here.
 */
const emptyStatuses: readonly string[] = ['negative', 'positive', 'informational'];

export interface EmptyProps {
  status?: 'negative' | 'positive' | 'informational';
  size?: number;
}

/**
 * The width follows from the height: 120 × 1.125 = 135, the proportions of the view box. The sign
 * is 24 × 1.5 = 36 wide and covers 82 to 118 across and 72 to 108 down, over the lower right of
 * the device. Only `positive` shows unbroken waves; the other statuses show them dotted.
 */
export const Empty = ({ status, size }: EmptyProps) => {
  if (!status || !emptyStatuses.includes(status)) return null;
  // A size of 0 also gives the default of 120.
  const height = size || 120;
  return (
    <Svg width={height * 1.125} height={height} viewBox="0 0 135 120">
      <G fill="none" stroke={T.ColorNeutral8} strokeWidth={3} strokeLinecap="round">
        <Circle cx={67} cy={58} r={50} fill={T.ColorNeutral8} fillOpacity={0.14} stroke="none" />
        <Rect x={27} y={64} width={80} height={24} rx={9} fill={T.ColorNeutral8} fillOpacity={0.22} />
        <Path d="M41 76h.01M52 76h.01" strokeWidth={5} />
        <Path d="M66 76h22" />
        <Path d={waves} strokeWidth={4} strokeDasharray={status === 'positive' ? undefined : '1 8'} />
      </G>
      <G transform="translate(82 72) scale(1.5)">
        <AlertMark status={status} />
      </G>
    </Svg>
  );
};
