import type { ChangeEvent } from 'react';
import { onStep, readFieldText, toFieldText } from './dateFields';
import type { DateChoice, DateFieldProps, DateMode } from './datePicker.tsx';

export type { DateChoice, DateFieldProps, DateMode } from './datePicker.tsx';

const kinds: Record<DateMode, string> = { date: 'date', time: 'time', datetime: 'datetime-local' };

/** The browser's own field for dates and times. */
export const DateField = ({
  mode,
  value,
  minimumDate,
  maximumDate,
  minuteInterval = 1,
  isDark,
  onChange,
  accessibilityLabel,
}: DateFieldProps) => {
  const read = ({ target: { value: text, validity } }: ChangeEvent<HTMLInputElement>) => {
    // Browsers let the user type any time. A time between two steps counts as the earlier step.
    const { valid, stepMismatch, rangeUnderflow, rangeOverflow } = validity;
    const isBetween = stepMismatch && !rangeUnderflow && !rangeOverflow;
    if (!text || !(valid || isBetween)) return onChange(undefined);
    const typed = readFieldText(text, value);
    onChange(isBetween ? onStep(typed, minuteInterval, 'before') : typed);
  };
  return (
    <input
      type={kinds[mode]}
      autoFocus
      aria-label={accessibilityLabel}
      defaultValue={toFieldText(value, mode)}
      // The browser counts the steps from `min`, so `min` has to be on a step itself.
      min={minimumDate && toFieldText(onStep(minimumDate, minuteInterval, 'after'), mode)}
      max={maximumDate && toFieldText(maximumDate, mode)}
      step={mode === 'date' ? undefined : minuteInterval * 60}
      onChange={read}
      style={{
        boxSizing: 'border-box',
        width: '100%',
        padding: 12,
        border: '1px solid rgba(128, 128, 128, 0.6)',
        borderRadius: 6,
        fontFamily: 'Inter, sans-serif',
        fontSize: 17,
        color: isDark ? 'white' : 'black',
        backgroundColor: 'transparent',
        colorScheme: isDark ? 'dark' : 'light',
      }}
    />
  );
};

/** Browsers have no date dialog. */
export const askForDate: ((choice: DateChoice) => Promise<Date | undefined>) | undefined = undefined;
