/*
 * Chooses how a status value is shown: a category comes first, then data units, then shortening.
 */
import { formatThousands } from '@korrin/domain/formatters';
import { isNumber } from '@korrin/domain/guards';
import { formatAndParseKibibytes } from '@korrin/domain/traffic';

export type StatusValue = number | string | null;

interface ShownValue {
  number?: StatusValue;
  unit?: string;
}

const SHOWN_WHOLE = 9999;

/** Returns the number and the unit that a `QuickStatusBox` shows. Large numbers without a `category` are shortened. */
export const shownValue = (
  value: StatusValue | undefined,
  { category, isData = false }: { category?: string; isData?: boolean },
): ShownValue => {
  if (category) return { number: value, unit: category };
  if (isData && isNumber(value)) {
    const { value: amount, unit } = formatAndParseKibibytes(value);
    return { number: amount.toFixed(amount >= 100 ? 0 : 1), unit };
  }
  // Numeric strings are shortened too. Null counts as 0 and `-` as NaN, so neither exceeds the
  // limit and both stay as they are.
  if (Number(value) > SHOWN_WHOLE) {
    // Splits a text such as `12.3k` into `12.3` and `k`; the number is then rounded to 12.
    const [, digits, unit] = /^(\d+\.*\d)(\w+)$/.exec(formatThousands(Number(value), '0.0a')) ?? [];
    return digits ? { number: Math.round(Number.parseFloat(digits)), unit } : {};
  }
  return { number: value };
};
