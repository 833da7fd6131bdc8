/*
 * Lets the user choose a day and an hour for maintenance, with a wheel on iOS and a drop-down
 * elsewhere. Both variants take the same props, so the picker renders whichever one the platform
 * selected. It keeps no choice itself: the values come from the parent, and a change to either one
 * reports both.
 */
import { KvoText } from '@korrin/components/KvoText';
import { PickerModal } from '@korrin/components/PickerModal';
import PressableOpacity from '@korrin/components/PressableOpacity';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { WheelPicker } from '@korrin/components/WheelPicker';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { makeTranslator } from '@korrin/i18n/scoped';
import { platformSelect } from '@korrin/platform/build';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { createWindowOptions, type MaintenanceWindow, type WindowOption } from './maintenanceWindow';

const t = makeTranslator({ scope: 'FIRMWARE_UPDATES.SELECT' });

interface ChoiceProps {
  /**
   * Only the drop-down shows this; the wheel has no place for it.
   */
  title: string;
  options: readonly WindowOption[];
  /**
   * Compared with the values of the options. If none is equal, nothing counts as chosen.
   */
  value: string;
  onChange: (value: string) => void;
}

/** While nothing is chosen, the wheel shows the first option. The user has to turn the wheel to choose that one. */
const WheelChoice = ({ options, value, onChange }: ChoiceProps) => (
  <WheelPicker
    entries={options}
    selectedIndex={options.findIndex((option) => option.value === value)}
    onTurn={(index) => onChange(options[index].value)}
    style={styles.choice}
  />
);

const DropDownChoice = ({ title, options, value, onChange }: ChoiceProps) => {
  const [isOpen, setIsOpen] = useState(false);
  const { border, text } = useThemeColors();
  // Undefined when nothing is chosen: the box then shows the title as a prompt. With a title "Day"
  // and a choice "Monday", a screen reader hears "Day: Monday", though the box shows just
  // "Monday".
  const label = options.find((option) => option.value === value)?.label;
  return (
    <View style={styles.choice}>
      <PressableOpacity
        onPress={() => setIsOpen(true)}
        accessibilityLabel={label ? `${title}: ${label}` : title}
        style={[styles.box, { borderColor: border.borderColor }]}
      >
        <KvoText numberOfLines={1} screenStyles={styles.label}>
          {label ?? title}
        </KvoText>
        <TavrinIcon name="caret-down" size="xxs" color={text.default.color} />
      </PressableOpacity>
      <PickerModal
        visible={isOpen}
        title={title}
        items={options}
        selectedValue={value}
        onExit={() => setIsOpen(false)}
        onValueSelect={(chosen) => {
          // The list closes whatever was picked, but an empty value isn't reported, so the earlier
          // choice stays.
          setIsOpen(false);
          if (chosen) onChange(chosen);
        }}
      />
    </View>
  );
};

/**
 * Selected once when the module loads. A component picked anew inside the render could change its
 * identity, and React would then mount it again and lose its open state.
 */
const Choice = platformSelect({ ios: WheelChoice, android: DropDownChoice, web: DropDownChoice });

interface MaintenanceWindowPickerProps extends MaintenanceWindow {
  /**
   * Gets both values although one has changed. The other is passed on as it came in, so it may
   * still be unchosen.
   */
  onChange: (dayOfWeek: string, hourOfDay: string) => void;
}

export const MaintenanceWindowPicker = ({ dayOfWeek, hourOfDay, onChange }: MaintenanceWindowPickerProps) => {
  // Built once per mount, so the wheel and the list keep the same option arrays between renders.
  const [{ days, hours }] = useState(createWindowOptions);
  return (
    <View style={styles.row}>
      <Choice
        title={t('DAY')}
        options={days}
        value={dayOfWeek}
        onChange={(day) => onChange(day, hourOfDay)}
      />
      <Choice
        title={t('TIME')}
        options={hours}
        value={hourOfDay}
        onChange={(hour) => onChange(dayOfWeek, hour)}
      />
    </View>
  );
};

/**
 * In React Native padding counts as part of the width, so two halves of 50% fit side by side
 * without wrapping.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', marginTop: SPACING.large, paddingHorizontal: SPACING.small },
  choice: { width: '50%', paddingHorizontal: SPACING.small },
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING.small,
    padding: SPACING.medium,
    borderWidth: 1,
    borderRadius: 6,
  },
  label: { flex: 1 },
});

export default MaintenanceWindowPicker;
