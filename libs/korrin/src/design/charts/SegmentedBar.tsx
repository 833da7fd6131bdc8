/*
 * Turns fractions into adjacent rectangles, clipped to a bar with round ends. `barPieces` returns
 * one piece for each entry, in the same order, so a piece's position also finds its datum and
 * colour. `isValid` decides only what is reported: an invalid entry still takes up its place in
 * the bar.
 */
import { notify } from '@korrin/platform/crashReports';
import { useEffect } from 'react';
import Svg, { ClipPath, Defs, G, Rect } from 'react-native-svg';
import { useDrawingId } from '../drawingId';
import { barPieces } from './drawing';

interface SegmentedBarProps<Datum> {
  data: readonly Datum[];
  width: number;
  height: number;
  /** The radius of the bar's rounded ends. */
  radius: number;
  background?: string;
  colorOf: (datum: Datum, position: number) => string | undefined;
  isValid: (percentage: unknown) => boolean;
}

/** A bar with a segment for each entry of `data`. */
export const SegmentedBar = <Datum extends { percentage?: number | null }>({
  data,
  width,
  height,
  radius,
  background,
  colorOf,
  isValid,
}: SegmentedBarProps<Datum>) => {
  const mask = useDrawingId('chartMask');
  const invalid = data.filter(({ percentage }) => !isValid(percentage)).length;
  // No dependencies: invalid data is reported at each render.
  useEffect(() => {
    // Sends one report for each invalid entry, and does so in an effect, to keep rendering free of
    // side effects.
    for (let reported = 0; reported < invalid; reported += 1) notify('Invalid datum percentage');
  });
  // A missing percentage counts as 0, which still gives a piece one pixel wide. Pieces that
  // together exceed `width` are cut off by the clip path.
  const pieces = barPieces(
    data.map(({ percentage }) => percentage ?? 0),
    width,
  );
  return (
    <Svg width={Math.round(width)} height={height}>
      <Defs>
        <ClipPath id={mask}>
          <Rect width={width} height={height} rx={radius} ry={radius} />
        </ClipPath>
      </Defs>
      <G clipPath={`url(#${mask})`}>
        <Rect width={width} height={height} fill={background} />
        {pieces.map((piece, position) => (
          <Rect key={position} {...piece} height={height} fill={colorOf(data[position], position)} />
        ))}
      </G>
    </Svg>
  );
};
