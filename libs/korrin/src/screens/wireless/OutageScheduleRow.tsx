/*
 * Draws the controls for one day of a schedule: an on/off choice, a start and an end time, and an
 * "all day" checkbox. The parent owns the row; edits go up through `onChange` and are expected
 * back as props. The one thing kept locally is that "all day" was unticked, which the row's values
 * can't express. A row with `outages` shows them as text in place of the time fields and the
 * checkbox.
 */
import { CheckBox } from '@korrin/components/CheckBox';
import { KvoDatePicker } from '@korrin/components/KvoDatePicker';
import { KvoSegmentedControl } from '@korrin/components/KvoSegmentedControl';
import { KvoText } from '@korrin/components/KvoText';
import { Touchable } from '@korrin/components/Touchable';
import { SPACING } from '@korrin/domain/constants';
import { formatTime, formatTimeStringToDate, toList } from '@korrin/domain/formatters';
import { type ScheduleRow, spellOutage } from '@korrin/domain/ssidSchedules';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

const t = makeTranslator({ scope: 'SSID_CONFIGURATION.SCHEDULED_SSIDS.SCHEDULE_ROW' });

/**
 * Times are compared as text, so this has to be spelled like the times in a row. If `from` is
 * missing and `to` is '12:00 am', the two are equal and the day counts as all day.
 */
const MIDNIGHT = '12:00 am';

interface OutageScheduleRowProps {
  day: string;
  row: ScheduleRow;
  onChange: (row: ScheduleRow) => void;
}

/** The hours of one day in which a Wi-Fi network is on or off. */
export const OutageScheduleRow = ({ day, row, onChange }: OutageScheduleRowProps) => {
  // A row without any fields means "on, all day": `isActive` is true and both times are midnight.
  const { isActive = true, from = MIDNIGHT, to = MIDNIGHT, outages } = row;
  // True after the user has unticked "all day". Both times are still equal then, which would otherwise count as all day.
  const [isOpened, setIsOpened] = useState(false);
  // Any two equal times count as all day, not just midnight: '8:00 am' to '8:00 am' does, '12:00
  // am' to '6:00 am' doesn't.
  const isAllDay = from === to && !isOpened;
  // Reports defaulted fields as well, so the parent receives explicit values even if it passed an
  // empty row. `outages` isn't copied: choosing a segment while outages are shown reports a row
  // without them.
  const change = (changes: ScheduleRow) => {
    setIsOpened(false);
    onChange({ isActive, from, to, ...changes });
  };
  // Unticking tells the parent nothing, since no time has changed yet; it just enables the
  // pickers. Ticking resets both times to midnight.
  const toggleAllDay = () => {
    if (isAllDay) setIsOpened(true);
    else change({ from: MIDNIGHT, to: MIDNIGHT });
  };

  // A plain function and not a component, because a component defined here would have a new type
  // on each render and its picker would be remounted. The chosen time is formatted with the
  // English locale, so the stored text doesn't vary with the app's language.
  const timeField = (field: 'from' | 'to', label: string, time: string) => (
    <View style={styles.time}>
      <KvoText textStyle="secondary">{label}</KvoText>
      <KvoDatePicker
        mode="time"
        minuteInterval={15}
        date={formatTimeStringToDate(time)}
        dateLabel={formatTimeStringToDate(time)}
        format={I18n.t('DATE_FORMATS.ABBR_HOUR_MINUTE')}
        disabled={isAllDay}
        accessibilityLabel={`${day}, ${label}`}
        onConfirm={(date) => change({ [field]: formatTime(date, { locale: 'en' }) })}
      />
    </View>
  );
  // `Number(!isActive)` gives 0 for an active day and 1 for an inactive one, matching the order of
  // `values`. With outages the index is -1, which matches neither segment.
  return (
    <View style={styles.row}>
      <KvoSegmentedControl
        values={[t('AVAILABLE'), t('UNAVAILABLE')]}
        selectedIndex={outages ? -1 : Number(!isActive)}
        onTabPress={(index) => change({ isActive: index === 0 })}
        screenStyles={styles.buttons}
      />
      {outages ? (
        <KvoText textStyle="secondary">{`${t('UNAVAILABLE')}: ${toList(outages.map(spellOutage))}`}</KvoText>
      ) : (
        <>
          <View style={styles.times}>
            {timeField('from', t('START_TIME'), from)}
            {timeField('to', t('END_TIME'), to)}
          </View>
          <Touchable
            onPress={toggleAllDay}
            isChecked={isAllDay}
            accessibilityLabel={`${day}, ${t('ALL_DAY')}`}
          >
            <View style={styles.allDay}>
              <CheckBox selected={isAllDay} />
              <KvoText textStyle="secondary">{t('ALL_DAY')}</KvoText>
            </View>
          </Touchable>
        </>
      )}
    </View>
  );
};

const styles = StyleSheet.create({
  row: { paddingHorizontal: SPACING.default, paddingBottom: SPACING.small },
  buttons: { marginVertical: SPACING.small },
  times: { flexDirection: 'row', gap: SPACING.default },
  time: { flex: 1, alignItems: 'flex-start' },
  allDay: { flexDirection: 'row', alignItems: 'center', gap: SPACING.small, paddingVertical: SPACING.small },
});

export default OutageScheduleRow;
