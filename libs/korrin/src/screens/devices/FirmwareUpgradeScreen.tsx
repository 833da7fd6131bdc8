/*
 * Lets the user edit the weekly time slot for firmware upgrades of one site. The stored slot goes
 * into an editor, which holds a draft. The two pickers show the draft and change one field of it
 * each. The header takes the same editor and saves the draft through the mutation, after which a
 * toast confirms it.
 */
import { useFirmwareUpgrades, useUpdateFirmwareUpgrades } from '@korrin/api/resources/appliance';
import { useScreenParams } from '@korrin/components/navigation';
import { useEditorHeader } from '@korrin/components/newer/editorHeader';
import { useEditor } from '@korrin/components/useEditor';
import type { BottomSheetMethods } from '@korrin/design/BottomSheet';
import { Box } from '@korrin/design/Box';
import { PressArea } from '@korrin/design/PressArea';
import { Screen } from '@korrin/design/Screen';
import { Picker, type PickerProps } from '@korrin/design/shared/Picker';
import { Heading, Text } from '@korrin/design/Text';
import { showToast } from '@korrin/design/toast';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useRef } from 'react';

const t = makeTranslator({ scope: 'FIRMWARE_UPDATES' });

/**
 * The value is the form in which the API stores the day, the label is for the user. Sunday gives
 * the key `DAYS_OF_THE_WEEK.SUNDAY` and the value Sun. The labels are translated once, when the
 * module loads.
 */
const DAYS = ['Sunday', 'Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday'].map((day) => ({
  label: I18n.t(`DAYS_OF_THE_WEEK.${day.toUpperCase()}`),
  value: day.slice(0, 3),
}));

/**
 * Hours 0 and 12 leave a remainder of 0, which becomes 12: hour 0 is 12 AM, hour 12 is 12 PM, and
 * hour 13 is 1 PM with the value 13:00. The values have no leading zero, and a stored hour has to
 * match that form to be found among the options.
 */
const HOURS = Array.from({ length: 24 }, (_, hour) => ({
  label: `${hour % 12 || 12} ${hour < 12 ? 'AM' : 'PM'}`,
  value: `${hour}:00`,
}));

interface ChoiceProps extends Pick<PickerProps<string>, 'options' | 'onSelectOption' | 'snapPoints'> {
  title: string;
  value?: string;
}

/** A box that shows the chosen option. Pressing it opens the list of options. */
const Choice = ({ title, value, options, ...picker }: ChoiceProps) => {
  const sheet = useRef<BottomSheetMethods>(null);
  // Nothing is selected while the value is still unknown or if it equals none of the options. The
  // box then shows a blank, and the spoken label ends after the title.
  const selected = options?.find((option) => option.value === value);
  return (
    <>
      <Heading size="h4">{title}</Heading>
      <PressArea onPress={() => sheet.current?.present()} aria-label={`${title}: ${selected?.label ?? ''}`}>
        <Box
          borderWidth="medium"
          borderColor="control.border.base"
          borderRadius="sm"
          backgroundColor="default.bg.weak.base"
          padding="sm"
        >
          <Text>{selected?.label ?? ' '}</Text>
        </Box>
      </PressArea>
      <Picker ref={sheet} options={options} selectedOption={selected} {...picker} />
    </>
  );
};

/** Chooses the hour of the week at which the hardware of a site may restart with new firmware. */
export const FirmwareUpgradeScreen = () => {
  const { networkId } = useScreenParams<'FirmwareUpgrade'>();
  const upgrades = useFirmwareUpgrades({ networkId });
  const { mutateAsync } = useUpdateFirmwareUpgrades();
  // `stored` stays undefined until the reading has data. After that, Sunday at 4:00 fills in for a
  // site that has no slot yet, since spreading a missing slot adds nothing. The defaults must come
  // before the spread, or they would overwrite the stored choice.
  const editor = useEditor({
    stored: upgrades.data && { dayOfWeek: 'Sun', hourOfDay: '4:00', ...upgrades.data.upgradeWindow },
    reading: upgrades,
    // Sends the complete slot, so changing the day alone sends the hour along with it.
    save: (upgradeWindow) => mutateAsync({ networkId, firmwareUpgrades: { upgradeWindow } }),
  });
  // The draft may be missing while the reading is under way, hence the optional access below,
  // which leaves both boxes blank.
  const { draft, edit } = editor;
  useEditorHeader(editor, { discardsChanges: true, onSaved: () => showToast(t('SUCCESS')) });

  return (
    <Screen addDefaultPadding>
      <Heading>{t('HEADING')}</Heading>
      <Text>{t('DESCRIPTION')}</Text>
      <Choice
        title={t('SELECT.DAY')}
        options={DAYS}
        value={draft?.dayOfWeek}
        onSelectOption={(day) => edit({ dayOfWeek: day })}
        snapPoints={['CONTENT_HEIGHT']}
      />
      <Choice
        title={t('SELECT.TIME')}
        options={HOURS}
        value={draft?.hourOfDay}
        onSelectOption={(hour) => edit({ hourOfDay: hour })}
        snapPoints={['95%']}
      />
    </Screen>
  );
};

export default FirmwareUpgradeScreen;
