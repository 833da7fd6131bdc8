import { PickerModalRow } from '@korrin/components/PickerModal';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { useState } from 'react';
import { StyleSheet } from 'react-native';

interface OptionPickerRowProps {
  label: string;
  options: readonly { label?: string; value: string }[];
  value: string;
  /** Applied when nothing has been chosen yet. */
  fallback?: string;
  onChange: (value: string) => void;
  isError?: boolean;
  testID: string;
}

/** A choice of a form about a company, which opens its picker by itself. */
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
  // The texts in the row bring a margin of their own.
  row: { marginHorizontal: -SPACING.default },
});
