/** Labels, series, colours and date ranges of the presence charts, which show a site's visitors. */
import { I18n } from '@korrin/i18n/translator';
import LEGACY_COLORS from '@korrin/tokens/legacy/legacyColors';
import { TIMESTAMP_KEY, UTC_TIMEZONE } from './constants';
import { addTimespanToDate, getEndOfYesterdayAsDate, subtractTimespanFromDate } from './dates';
import { chartDateFormatter } from './formatters';
import { defaultTimespans } from './timespans';

/**
 * Translates at the moment of the call. The tables below therefore hold translation keys or
 * functions, and nothing is fixed in one language when the module loads.
 */
const text = (key: string): string => I18n.t(key, { scope: 'LOCATION_ANALYTICS' });

// Figures above the charts

export interface SummaryLabel {
  label: string;
  units?: string;
}
export interface LabelledSummary extends SummaryLabel {
  value: number;
}

export const getNumberVisitorsSummaryLabel = (): SummaryLabel => ({
  label: text('PROXIMITY_CARD.NUM_VISITORS'),
  units: undefined,
});
export const getCaptureRateSummaryLabel = (): SummaryLabel => ({
  label: text('PROXIMITY_CARD.CAPTURE_RATE'),
  units: '%',
});
export const getAverageLengthSummaryLabel = (): SummaryLabel => ({
  label: text('ENGAGEMENT_CARD.AVERAGE_VISIT_LENGTH'),
  units: text('ENGAGEMENT_CARD.AVERAGE_VISIT_LENGTH_UNITS'),
});
export const getNumNewVisitorsSummaryLabel = (): SummaryLabel => ({
  label: text('LOYALTY_CARD.NEW_VISITORS'),
  units: undefined,
});
export const getReturningVisitorsSummaryLabel = (): SummaryLabel => ({
  label: text('LOYALTY_CARD.RETURNING_VISITORS'),
  units: '%',
});

/**
 * Takes functions instead of finished labels, so they are translated when a summary is labelled.
 * The order of the pairs is the order of the result: { numVisitors: 12, captureRate: 30 } gives
 * the visitors with 12, then the capture rate with 30 and "%". Without a summary the result is
 * undefined.
 */
const makeSummaryLabeller =
  <Name extends string>(labels: readonly (readonly [Name, () => SummaryLabel])[]) =>
  (summary?: Readonly<Record<Name, number>> | null): LabelledSummary[] | undefined =>
    summary ? labels.map(([name, getLabel]) => ({ ...getLabel(), value: summary[name] })) : undefined;

export const labelProximitySummaryData = makeSummaryLabeller([
  ['numVisitors', getNumberVisitorsSummaryLabel],
  ['captureRate', getCaptureRateSummaryLabel],
]);
export const labelEngagementSummaryData = makeSummaryLabeller([
  ['averageLength', getAverageLengthSummaryLabel],
]);
export const labelLoyaltySummaryData = makeSummaryLabeller([
  ['numNewVisitors', getNumNewVisitorsSummaryLabel],
  ['returningRate', getReturningVisitorsSummaryLabel],
]);
export const labelSummaryCardSummaryData = makeSummaryLabeller([
  ['numVisitors', getNumberVisitorsSummaryLabel],
  ['averageLength', getAverageLengthSummaryLabel],
]);

// Series, whose keys are the translated texts of the legend

export interface DataKey {
  x: string;
  y: string;
  color?: string;
}
/**
 * Pairs a field name in the data rows with the translation key of its legend text.
 */
type Series<Name extends string> = readonly (readonly [Name, key: string])[];

/**
 * The order matters beyond the legend: data keys come out in this order, and
 * generateColoredDataKeys picks colours by position.
 */
const PROXIMITY_SERIES = [
  ['connected', 'PROXIMITY_CARD.CONNECTED'],
  ['passerby', 'PROXIMITY_CARD.PASSERSBY'],
  ['visitors', 'PROXIMITY_CARD.VISITORS'],
] as const;
const ENGAGEMENT_SERIES = [
  ['fiveToTwentyMin', 'ENGAGEMENT_CARD.FIVE_TWENTY_MIN'],
  ['twentyToSixtyMin', 'ENGAGEMENT_CARD.TWENTY_SIXTY_MIN'],
  ['oneHrToSixHrs', 'ENGAGEMENT_CARD.ONE_SIX_HRS'],
  ['sixPlusHrs', 'ENGAGEMENT_CARD.SIX_PLUS_HRS'],
] as const;
const LOYALTY_SERIES = [
  ['daily', 'LOYALTY_CARD.DAILY'],
  ['weekly', 'LOYALTY_CARD.WEEKLY'],
  ['occasionally', 'LOYALTY_CARD.OCCASIONAL'],
  ['firstTime', 'LOYALTY_CARD.FIRST_TIME'],
] as const;

/**
 * Replaces each field name with its translated text and keeps the timestamp under its own key. The
 * texts become object keys, so two series of one chart must not share a translation, or the later
 * would overwrite the earlier. Missing rows give undefined.
 */
const makeRowTranslator =
  <Name extends string>(series: Series<Name>) =>
  (rows?: readonly ({ timestamp: number } & Readonly<Record<Name, number>>)[] | null) =>
    rows?.map(
      (row): Record<string, number> => ({
        [TIMESTAMP_KEY]: row.timestamp,
        ...Object.fromEntries(series.map(([name, key]) => [text(key), row[name]])),
      }),
    );

export const translateProximityData = makeRowTranslator(PROXIMITY_SERIES);
export const translateEngagementData = makeRowTranslator(ENGAGEMENT_SERIES);
export const translateLoyaltyData = makeRowTranslator(LOYALTY_SERIES);

/**
 * Uses the same lookup as makeRowTranslator, so y matches the keys of the rows as long as both are
 * made in the same language.
 */
const makeDataKeys = (series: Series<string>) => (): DataKey[] =>
  series.map(([, key]) => ({ x: TIMESTAMP_KEY, y: text(key) }));

export const getProximityCardDataKeys = makeDataKeys(PROXIMITY_SERIES);
export const getEngagementCardDataKeys = makeDataKeys(ENGAGEMENT_SERIES);
export const getLoyaltyCardDataKeys = makeDataKeys(LOYALTY_SERIES);
/** The keys of the summary card's rows aren't translated. */
export const SUMMARY_CARD_DATA_KEY: DataKey = { x: TIMESTAMP_KEY, y: 'visitors' };

/** The columns of the colour tables: purple marks the first of two compared ranges, teal the second. */
export enum ColorOptions {
  /**
   * The numbers are used as indexes into SeriesColors and must follow the order of its columns.
   */
  standard = 0,
  primaryCompared = 1,
  secondaryCompared = 2,
}
type SeriesColors = readonly [standard: string, primaryCompared: string, secondaryCompared: string];

const { pie1, pie2, pie3, pie4 } = LEGACY_COLORS;
const { comparePurple, comparePurpleLight, comparePurpleLighter, comparePurpleLightest } = LEGACY_COLORS;
const { compareTeal, compareTealLight, compareTealLighter, compareTealLightest } = LEGACY_COLORS;

/**
 * One row for each entry of PROXIMITY_SERIES, in the same order.
 */
export const PROXIMITY_CARD_COLORS: readonly SeriesColors[] = [
  [pie3, comparePurple, compareTeal],
  [pie2, comparePurpleLight, compareTealLight],
  [pie1, comparePurpleLighter, compareTealLighter],
];
export const ENGAGEMENT_CARD_COLORS: readonly SeriesColors[] = [
  [pie4, comparePurple, compareTeal],
  [pie3, comparePurpleLight, compareTealLight],
  [pie2, comparePurpleLighter, compareTealLighter],
  [pie1, comparePurpleLightest, compareTealLightest],
];
/**
 * Can be shared because both charts have four series.
 */
export const LOYALTY_CARD_COLORS = ENGAGEMENT_CARD_COLORS;

/**
 * Returns coloured copies. The key's position picks the row and the option the column: the second
 * proximity key with primaryCompared gets comparePurpleLight. A key beyond the table's end gets an
 * undefined colour.
 */
export const generateColoredDataKeys = (
  dataKeys: readonly DataKey[],
  colors: readonly SeriesColors[],
  option: ColorOptions = ColorOptions.standard,
): DataKey[] => dataKeys.map((dataKey, i) => ({ ...dataKey, color: colors[i]?.[option] }));

// Axes and legend

export const CHART_Y_AXIS_FORMAT = <Value>(value: Value): Value => value;
/**
 * Takes the timespan first and returns a function of the value alone, the form in which an axis
 * can call it. Dates are formatted in UTC.
 */
export const getChartXAxisFormatter =
  (timespan: number) =>
  (value: number): string =>
    chartDateFormatter(value, timespan, UTC_TIMEZONE);

/** If all series are selected, a tap on one selects only that one. When the last one is deselected, all are selected again. */
export const updateSelectedElements = (
  selected: ReadonlySet<string>,
  elements: readonly { label: string }[],
  label: string,
): Set<string> => {
  // Works on a new set, so the caller's selection stays as it was. With A, B and C all selected, a
  // tap on B starts from an empty set and gives B alone; a tap on C then gives B and C. Only the
  // sizes are compared, so the selection must hold nothing but labels of these elements.
  const next = new Set(selected.size === elements.length ? [] : selected);
  // delete returns false if the label wasn't in the set, and only then is it added.
  if (!next.delete(label)) next.add(label);
  return next.size > 0 ? next : new Set(elements.map((element) => element.label));
};

interface PresenceSummary<Row, Domain> {
  summaryData?: { numVisitors: number; averageLength: number };
  graphData: Row;
  domain: Domain;
}

/** Returns the props of the presence summary card. */
export const getLocationAnalyticsProps = <Row, Domain>(
  ssid: { name?: string } | null | undefined,
  { summaryData, graphData, domain }: PresenceSummary<Row, Domain>,
) => ({
  summaryData: labelSummaryCardSummaryData(summaryData),
  graphData,
  domain,
  ssidName: ssid?.name ?? '',
  dataKey: SUMMARY_CARD_DATA_KEY,
});

// Ranges that the user picks

export interface DateRange {
  startDate?: Date | null;
  endDate?: Date | null;
}
type WholeRange = { startDate: Date; endDate: Date };

/**
 * Narrows the type too, so callers can use both dates without further checks.
 */
const isWhole = (range?: DateRange | null): range is WholeRange =>
  Boolean(range?.startDate) && Boolean(range?.endDate);

export const isDateRangeEmpty = (range?: DateRange | null): boolean => !isWhole(range);

export const checkIfDateRangesDiffer = (a?: DateRange | null, b?: DateRange | null): boolean => {
  // A whole range differs from an incomplete one, but two incomplete ranges count as equal even if
  // one of them has a start.
  if (!isWhole(a) || !isWhole(b)) return isWhole(a) !== isWhole(b);
  // Date objects are compared by identity, so their times have to be compared instead.
  return a.startDate.getTime() !== b.startDate.getTime() || a.endDate.getTime() !== b.endDate.getTime();
};

/** Makes a range as long as the timespan. It keeps its start, or its end if it would otherwise end after yesterday. */
export const makeDateRangeValid = (
  range: DateRange,
  timespanKey: keyof typeof defaultTimespans,
): DateRange => {
  // An incomplete range is handed back as it is, since there is nothing to measure from.
  if (!isWhole(range)) return range;
  const { startDate, endDate } = range;
  const { value } = defaultTimespans[timespanKey];
  const end = addTimespanToDate(startDate, value);
  // With seven days and yesterday the 20th, a start on the 10th gives the 10th to the 17th. A
  // range from the 16th to the 20th would run to the 23rd, so it becomes the 13th to the 20th. The
  // given end is kept unchecked in that case, so it should not itself lie after yesterday.
  return end > getEndOfYesterdayAsDate()
    ? { startDate: subtractTimespanFromDate(endDate, value), endDate }
    : { startDate, endDate: end };
};
