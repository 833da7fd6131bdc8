import { Box } from '@korrin/design/Box';
import { List } from '@korrin/design/List';
import { Notification } from '@korrin/design/Notification';
import { useController } from 'react-hook-form';

interface ChoiceFieldProps {
  name: string;
  label: string;
  options: readonly { value: string; title: string; description?: string }[];
  isLoading?: boolean;
  /** The error text if nothing was chosen. */
  required: string;
  /** Returns an error text if the value can't be chosen. */
  check?: (value: string) => string | undefined;
}

/** A field of the form around it, with radio buttons for a few options. */
export const ChoiceField = ({ name, label, options, isLoading, required, check }: ChoiceFieldProps) => {
  const { field, fieldState } = useController({ name, rules: { required, validate: check } });
  return (
    <Box gap="xs">
      <List label={label} loading={isLoading}>
        {options.map(({ value, title, description }) => (
          <List.RadioItem
            key={value}
            title={title}
            description={description}
            radioValue={value}
            checkedRadioValue={field.value}
            onRadioValueChange={field.onChange}
          />
        ))}
      </List>
      {fieldState.error && <Notification.Inline status="negative" message={fieldState.error.message} />}
    </Box>
  );
};
