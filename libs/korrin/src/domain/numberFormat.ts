interface Scale {
  step: number;
  units: readonly string[];
}

const SCALES: Readonly<Record<string, Scale>> = {
  '': { step: 1, units: [''] },
  a: { step: 1000, units: ['', 'k', 'm', 'b', 't'] },
  bb: { step: 1024, units: ['B', 'KiB', 'MiB', 'GiB', 'TiB', 'PiB', 'EiB'] },
  bitb: { step: 1024, units: ['bit', 'Kibit', 'Mibit', 'Gibit', 'Tibit', 'Pibit', 'Eibit'] },
  bitd: { step: 1000, units: ['bit', 'kbit', 'Mbit', 'Gbit', 'Tbit', 'Pbit', 'Ebit'] },
  '%': { step: 1, units: ['%'] },
};

const PATTERN = /^0(?:\.(\[?)(0+)\]?)?( ?)([a-z%]*)$/;

// Shifting the decimal point in the text rounds 1.005 up, which multiplying doesn't.
const round = (value: number, decimals: number): number => {
  const [digits, exponent = '0'] = String(value).split('e');
  const shifted = Math.round(Number(`${digits}e${Number(exponent) + decimals}`));
  return shifted / 10 ** decimals;
};

/**
 * Formats a number by a pattern: "0.0" has one decimal, and "0.[0]" has one unless it's zero. A suffix chooses the unit: "a" for
 * thousands (12.3k), "%", "bb" for binary bytes, "bitb" for binary and "bitd" for decimal bits.
 */
export const formatNumber = (value: number, pattern: string): string => {
  const [, optional = '', zeros = '', blank = '', kind = ''] = PATTERN.exec(pattern) ?? [];
  const { step, units } = SCALES[kind] ?? SCALES[''];
  let scaled = kind === '%' ? value * 100 : value;
  let rounded = round(scaled, zeros.length);
  let unit = 0;
  // What rounds up to a whole step belongs to the next unit: "1.0m", not "1000.0k".
  while (Math.abs(rounded) >= step && unit < units.length - 1) {
    scaled /= step;
    rounded = round(scaled, zeros.length);
    unit += 1;
  }
  return `${optional ? rounded : rounded.toFixed(zeros.length)}${blank}${units[unit]}`;
};
