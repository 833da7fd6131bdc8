/*
 * Draws a figure with a smaller unit beside it. The time and percent variants only prepare the
 * value or the unit, and `NumeralInternal` does the drawing for both.
 */
import { makeTranslator } from '@korrin/i18n/scoped';
import { Box } from './Box';
import { ShiftBy } from './Screen';
import { Heading } from './Text';

export interface NumeralProps {
  value?: number | string | null;
  units?: string;
  size?: 'n1' | 'n2';
  showNoData?: boolean;
}

export const NumeralInternal = ({ value, units, size, showNoData = true }: NumeralProps) => {
  if (!showNoData && !value) return null;
  // Without a `size`, the figure is drawn like `n2`.
  const isLarge = size === 'n1';
  return (
    <Box flexDirection="row" flexWrap="wrap" alignItems="flex-end">
      <Heading size={isLarge ? 'h1' : 'h2'}>{value ?? '-'}</Heading>
      {/* A negative shift moves the smaller unit up to the baseline of the figure. */}
      <ShiftBy y={isLarge ? -4 : -1}>
        <Heading size={isLarge ? 'h3' : 'h4'}>{units}</Heading>
      </ShiftBy>
    </Box>
  );
};

const timeUnits = { hour: 'HOUR', minute: 'MINUTE', second: 'SECOND', millisecond: 'MILLISECOND' } as const;

export interface TimeNumeralProps extends Omit<NumeralProps, 'units'> {
  units?: keyof typeof timeUnits;
}

export const TimeNumeral = ({ units, ...others }: TimeNumeralProps) => {
  const t = makeTranslator({ scope: 'TIMEUNITS_SHORTHAND' });
  // `Object.hasOwn` also turns away names that every object inherits, such as `toString`, if a
  // unit comes from unchecked data.
  if (!units || !Object.hasOwn(timeUnits, units)) return null;
  return <NumeralInternal {...others} units={t(timeUnits[units])} />;
};

export interface PercentNumeralProps extends Omit<NumeralProps, 'units' | 'value'> {
  value?: number | null;
}

export const PercentNumeral = ({ value, ...others }: PercentNumeralProps) => {
  // Takes a fraction: 0.256 is shown as 26 and 0 as 0. Null and NaN become undefined, which is
  // drawn as a dash unless `showNoData` is false.
  const isKnown = typeof value === 'number' && !Number.isNaN(value);
  return <NumeralInternal {...others} value={isKnown ? Math.round(value * 100) : undefined} units="%" />;
};

export const Numeral = Object.assign(NumeralInternal, { Time: TimeNumeral, Percent: PercentNumeral });
