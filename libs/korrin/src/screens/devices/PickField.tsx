import { Input, type InputProps } from '@korrin/design/Input';
import { PressArea } from '@korrin/design/PressArea';
import { View } from 'react-native';

interface PickFieldProps extends Pick<InputProps<string>, 'label' | 'value' | 'placeholder' | 'helperText'> {
  onPress: () => void;
}

/** Looks like a text field, but the user chooses the value in a bottom sheet. */
export const PickField = ({ onPress, ...field }: PickFieldProps) => (
  <PressArea onPress={onPress} aria-label={[field.label, field.value].filter(Boolean).join(': ')}>
    <View aria-hidden style={{ pointerEvents: 'none' }}>
      <Input {...field} readOnly tabIndex={-1} />
    </View>
  </PressArea>
);
