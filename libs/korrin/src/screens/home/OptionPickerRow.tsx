import { PickerModalRow } from '@korrin/components/PickerModal';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { useState } from 'react';
import { StyleSheet } from 'react-native';

interface OptionPickerRowProps {
  label: string;
  options: readonly { label?: string; value: string }[];
  value: string;
  /** Chosen if the user confirms the picker without a selection. */
  fallback?: string;
  onChange: (value: string) => void;
  isError?: boolean;
  testID: string;
}

/** A row of a form about a company, with a picker for one of its fields. */
export const OptionPickerRow = ({
  label,
  options,
  value,
  fallback,
  onChange,
  isError,
  testID,
}: OptionPickerRowProps) => {
  const { backgroundPrimary } = useThemeColors().navigation;
  const [isOpen, setIsOpen] = useState(false);
  return (
    <PickerModalRow
      loginStyle
      label={label}
      title={label}
      subtitle={options.find((option) => option.value === value)?.label ?? ''}
      items={options}
      selectedValue={value}
      visible={isOpen}
      onPress={() => setIsOpen(true)}
      onExit={() => setIsOpen(false)}
      onValueSelect={(chosen) => {
        const next = chosen || fallback;
        if (next) onChange(next);
        setIsOpen(false);
      }}
      isError={isError}
      containerStyles={[styles.row, { backgroundColor: backgroundPrimary }]}
      testID={testID}
    />
  );
};

const styles = StyleSheet.create({
  // Cancels the margin that the texts in the row have of their own.
  row: { marginHorizontal: -SPACING.default },
});
