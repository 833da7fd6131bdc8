/** Date patterns that several languages share. Most name the day before the month. All other patterns are taken from English. */
export const dayFirstDateFormats = {
  DATE_FORMATS: {
    ABBR_DOW_MONTH_DAY_YEAR: 'ddd MMM D YYYY',
    ABBR_MONTH_DAY: 'D MMM',
    ABBR_MONTH_DAY_YEAR: 'D MMMM YYYY',
    ABBR_MONTH_DAY_YEAR_HOUR_MINUTE_24_HOUR: 'DD/MM/YY HH:mm',
  },
};
