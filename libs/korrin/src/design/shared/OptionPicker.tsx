import { type ReactNode, type Ref, useEffect, useRef } from 'react';
import { BottomSheet, type BottomSheetMethods } from '../BottomSheet';
import { type SnapPoint, useBottomSheetModalMethods } from '../BottomSheet/shared';
import { Icon } from '../Icon';

export interface PickerOption<Value> {
  label: string;
  value: Value;
  description?: string;
  /** For a `FilterPicker`, whose list can be narrowed by tags: the values of this option's tags. */
  tags?: readonly unknown[];
}

export interface PickerProps<Value> {
  ref?: Ref<BottomSheetMethods>;
  options?: readonly PickerOption<Value>[];
  onSelectOption: (value: Value) => void;
  selectedOption?: { label?: string; value: Value } | null;
  snapPoints?: readonly SnapPoint[];
  testID?: string;
}

const check: ReactNode = <Icon name="Check" color="brandAccent.icon.active" />;

/** A sheet for choosing one of a few options. The caller opens it. */
export const OptionPicker = <Value,>({
  ref,
  options,
  onSelectOption,
  selectedOption,
  snapPoints,
  testID,
}: PickerProps<Value>) => {
  const sheet = useRef<BottomSheetMethods>(null);
  useBottomSheetModalMethods(ref, sheet);
  const closing = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(closing.current), []);
  return (
    <BottomSheet.Modal ref={sheet} index={0} snapPoints={snapPoints}>
      <BottomSheet.FlashList
        testID={testID}
        data={options}
        getItemData={({ label, description, value }) => {
          const selected = selectedOption?.value === value;
          return {
            testID: `PICKER_OPTION_${label}`,
            title: label,
            description,
            hidePressable: true,
            selected,
            rightAccessory: selected ? check : undefined,
            onPress: () => {
              onSelectOption(value);
              // Lets the screen show the new choice before the sheet closes.
              closing.current = setTimeout(() => sheet.current?.dismiss());
            },
          };
        }}
      />
    </BottomSheet.Modal>
  );
};
