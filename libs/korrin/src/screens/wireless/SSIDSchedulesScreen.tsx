/*
 * Edits a weekly schedule as one row for each weekday, next to a switch that turns the schedule
 * on. `formatSSIDSchedule` turns the loaded schedule into these rows, and
 * `formatScheduleToOutagesInSeconds` turns them back into ranges in seconds on saving. A template
 * fills the draft with ready rows, which can then be changed day by day. The name of the chosen
 * template is state of this screen only and isn't saved.
 */
import { useChangeSSIDSchedules, useSSIDSchedules, useSsid } from '@korrin/api/resources/ssids';
import { FullScreenContainerView } from '@korrin/components/containers';
import { useEditorHeader } from '@korrin/components/editorHeader';
import { CancelButton, CloseButton } from '@korrin/components/headerButtons';
import { KvoText } from '@korrin/components/KvoText';
import { LoadingSpinner } from '@korrin/components/LoadingSpinner';
import { RefreshControlScrollView } from '@korrin/components/refresh';
import { SectionHeader } from '@korrin/components/SectionHeader';
import { SwitchRow } from '@korrin/components/switchRows';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { Touchable } from '@korrin/components/Touchable';
import { useEditor } from '@korrin/components/useEditor';
import { useRequiredNetworkId } from '@korrin/components/useRequiredNetworkId';
import { SPACING } from '@korrin/domain/constants';
import { showActionSheet } from '@korrin/domain/dialogs';
import { isSameContent } from '@korrin/domain/sameContent';
import {
  formatScheduleToOutagesInSeconds,
  formatSSIDSchedule,
  type ScheduleRow,
  type ScheduleRows,
  WEEKDAYS,
  type Weekday,
} from '@korrin/domain/ssidSchedules';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useActions } from '@korrin/store/actions/index';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { EditableSsidNameHeader } from './EditableSsidNameHeader';
import { OutageScheduleRow } from './OutageScheduleRow';
import { type ScheduleTemplate, scheduleTemplates } from './scheduleTemplates';

const t = makeTranslator({ scope: 'SSID_CONFIGURATION.SCHEDULED_SSIDS' });

/**
 * The action sheet reports an index into this array, so its labels and the lookup of the choice
 * both have to use this order.
 */
const templates = Object.keys(scheduleTemplates) as ScheduleTemplate[];
const labelOf = (template: ScheduleTemplate) => t(`SCHEDULES_TEMPLATES.${template}`);

/** Sets the hours of the week in which a Wi-Fi network is on. */
export const SSIDSchedulesScreen = ({ ssidNumber }: { ssidNumber: number }) => {
  const { getScheduleForSSID } = useActions();
  const networkId = useRequiredNetworkId('SSIDSchedulesScreen');
  const { data: ssid } = useSsid({ networkId, ssidNumber });
  const reading = useSSIDSchedules({ networkId, ssidNumber });
  const schedule = reading.data;
  const { mutateAsync } = useChangeSSIDSchedules();
  // The switch and the weekdays lie side by side in one flat draft, so `edit` takes either of
  // them, or a whole template.
  const editor = useEditor<{ isEnabled: boolean } & ScheduleRows>({
    // `undefined` until the cloud's hours are loaded, so that saving can't clear them.
    stored: schedule && { isEnabled: schedule.enabled, ...formatSSIDSchedule(schedule) },
    reading,
    // Works from the changed fields and ignores the full draft. Taking out `isEnabled` leaves only
    // weekdays in `days`. The refresh at the end isn't awaited and its failure is dropped, so it
    // can't make a finished save look failed.
    save: async (_draft, { isEnabled, ...days }) => {
      // `change` builds the new schedule on the one it is handed. If this user changed Monday and
      // someone else Tuesday, `held` brings the new Tuesday, `days` has only Monday, and both
      // survive. `??` lets a switch that was turned off through as false, and keeps the held value
      // only if the switch wasn't touched.
      await mutateAsync({
        networkId,
        ssidNumber,
        // Another administrator may have set the hours of another day meanwhile.
        change: (held) => ({
          enabled: isEnabled ?? held.enabled,
          rangesInSeconds: formatScheduleToOutagesInSeconds({ ...formatSSIDSchedule(held), ...days }),
        }),
      });
      // Updates the lists of Wi-Fi networks, which mark those with a schedule.
      getScheduleForSSID(ssidNumber).catch(() => {});
    },
  });
  // The button offers to cancel only while there are changes to lose.
  useEditorHeader(editor, { LeaveButton: editor.isChanged ? CancelButton : CloseButton });
  const { draft, edit } = editor;

  // Starts as custom even if the stored hours match a template, since they aren't compared with
  // the templates on loading.
  const [template, setTemplate] = useState<ScheduleTemplate>('CUSTOM');
  const chooseTemplate = () =>
    showActionSheet(
      templates.map(labelOf),
      (index) => {
        const chosen = templates[index];
        setTemplate(chosen);
        // Puts the template's rows into the draft. They are saved like hours that were set by
        // hand.
        edit(scheduleTemplates[chosen]);
      },
      { title: t('CHOOSE_TEMPLATE') },
    );
  const changeDay = (day: Weekday, row: ScheduleRow) => {
    // Compares the content, so an edit that ends at the template's own hours keeps its name. One
    // differing day is enough to make the whole week custom, while the rows of the other days
    // stay.
    if (!isSameContent(row, scheduleTemplates[template][day])) setTemplate('CUSTOM');
    edit({ [day]: row });
  };

  return (
    <FullScreenContainerView>
      <RefreshControlScrollView onRefresh={reading.refetch}>
        <EditableSsidNameHeader title={ssid?.name} enabled={ssid?.enabled} />
        <SwitchRow
          value={draft?.isEnabled}
          subtitle={t('SCHEDULE_TOGGLE_SUBTITLE')}
          onValueChange={(isEnabled) => edit({ isEnabled })}
        >
          {t('SCHEDULE_TOGGLE')}
        </SwitchRow>
        {draft?.isEnabled && (
          <>
            <Touchable onPress={chooseTemplate}>
              <View style={styles.template}>
                <KvoText>{labelOf(template)}</KvoText>
                <TavrinIcon name="caret-down" size="xxs" color={LEGACY_COLORS.secondaryTextColor} />
              </View>
            </Touchable>
            {WEEKDAYS.map((day) => {
              // A day without a row is left out, heading included.
              const row = draft[day];
              const name = I18n.t(`DAYS_OF_THE_WEEK.${day.toUpperCase()}`);
              return (
                row && (
                  <View key={day}>
                    <SectionHeader textStyle="label">{name}</SectionHeader>
                    <OutageScheduleRow day={name} row={row} onChange={(changed) => changeDay(day, changed)} />
                  </View>
                )
              );
            })}
          </>
        )}
      </RefreshControlScrollView>
      <LoadingSpinner visible={editor.isPending} />
    </FullScreenContainerView>
  );
};

const styles = StyleSheet.create({
  template: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    padding: SPACING.default,
  },
});

export default SSIDSchedulesScreen;
