/*
 * Lays keyboard controls over a chart that the engine draws: one checkbox for each legend entry,
 * and one slider whose positions are the rows of `data`. The component keeps only the focused
 * entry and the reading position. Hidden lines come in through `isShown`, and each change goes out
 * as an action on `chart`, so that the engine does the drawing. Until `chart` exists, those
 * actions do nothing.
 */
import { type CSSProperties, type KeyboardEvent, useState } from 'react';
import { useTheme } from '../theme';
import type { ChartKeysProps } from './ChartKeys.tsx';
import { drawnDimensions, getDimensionLabel, getDimensionName, spokenRow } from './lineChartOptions';
import { readingSteps } from './readingKeys';

export type { ChartKeysProps } from './ChartKeys.tsx';

/**
 * Without `pointerEvents: 'none'`, this layer would keep the mouse from the drawing below. The
 * negative offset puts the focus outline inside the box, since the parent in `LineChart` cuts off
 * what overflows.
 */
const overChart: CSSProperties = { position: 'absolute', inset: 0, pointerEvents: 'none', outlineOffset: -2 };

/**
 * Makes a chart usable with the keyboard and screen readers. The Tab key moves to the entries of the legend, which Space hides or
 * shows, and then to the chart, where the arrow keys move from value to value.
 */
export const ChartKeys = ({
  chart,
  height,
  data = [],
  dimensions = [],
  showLegend,
  isShown = {},
  ...formatters
}: ChartKeysProps) => {
  const { color, SizeRadiusBorderSm } = useTheme();
  const [focused, setFocused] = useState<string>();
  const [place, setPlace] = useState<number>();

  const last = data.length - 1;
  // Until a key or focus sets `place`, reading starts at the last row. The limit matters when
  // `data` gets shorter: with 4 rows left, a place of 9 becomes 3. Without rows this is -1, but
  // then no slider is rendered that would use it.
  const current = Math.min(place ?? last, last);
  const read = (index: number) => {
    setPlace(index);
    const time = data[index][getDimensionName(dimensions[0])];
    // The first dimension names the field with the x value. Only the x position selects a row, so
    // half the height serves as any y inside the chart.
    const x = chart?.convertToPixel({ xAxisIndex: 0 }, Number(time));
    chart?.dispatchAction({ type: 'showTip', x, y: height / 2 });
  };
  const move = (event: KeyboardEvent) => {
    // Other keys, such as Tab, must keep what they do in the browser, so they return before
    // `preventDefault`.
    if (!Object.hasOwn(readingSteps, event.key)) return;
    event.preventDefault();
    read(Math.min(Math.max(current + readingSteps[event.key](data.length), 0), last));
  };

  const lines = drawnDimensions(dimensions).map(getDimensionLabel);
  // The first dimension holds the x values and can't be hidden. A line without an entry in
  // `isShown` counts as shown.
  const shown = dimensions.filter((line, index) => index === 0 || isShown[getDimensionLabel(line)] !== false);
  return (
    <>
      {showLegend &&
        lines.map((line) => (
          <button
            key={line}
            type="button"
            role="checkbox"
            aria-checked={isShown[line] !== false}
            aria-label={line}
            onClick={() => chart?.dispatchAction({ type: 'legendToggleSelect', name: line })}
            onFocus={() => setFocused(line)}
            onBlur={() => setFocused(undefined)}
            style={{
              position: 'absolute',
              top: 2,
              left: 2,
              padding: '2px 8px',
              border: 0,
              borderRadius: SizeRadiusBorderSm,
              font: '12px Inter',
              color: color.default.text.base,
              backgroundColor: color.default.bg.weak.base,
              // The engine draws the legend for the mouse. Of these buttons for the keyboard, only the focused one is visible.
              opacity: focused === line ? 1 : 0,
              pointerEvents: 'none',
            }}
          >
            {focused === line && line}
          </button>
        ))}
      {data.length > 0 && (
        <div
          role="slider"
          tabIndex={0}
          aria-label={lines.join(', ')}
          aria-valuemin={0}
          aria-valuemax={last}
          aria-valuenow={current}
          aria-valuetext={spokenRow(data[current], shown, formatters)}
          onFocus={() => read(current)}
          onBlur={() => chart?.dispatchAction({ type: 'updateAxisPointer', currTrigger: 'leave' })}
          onKeyDown={move}
          style={overChart}
        />
      )}
    </>
  );
};
