/*
 * Connects the design system's inputs to react-hook-form. `FormRoot` puts the form's methods into
 * context, and the wrappers reach them through `useField`, which registers a name and returns its
 * value, its handlers and the element for its error. The wrappers spread the caller's props first
 * and the bound ones after them, so the form decides the value, while a caller's change handler
 * still runs because the wrapper calls it. A wrapper therefore needs a surrounding form to render.
 */
import { type ReactNode, useId } from 'react';
import {
  type FieldValues,
  FormProvider,
  type RegisterOptions,
  type UseFormReturn,
  useController,
  useFormContext,
} from 'react-hook-form';
import { View } from 'react-native';
import { Checkbox, type CheckboxProps } from '../Checkbox';
import { Input, type InputProps } from '../Input';
import { FlashList, type FlashListProps } from '../List';
import { Notification } from '../Notification';
import { Slider, type SliderProps } from '../Slider';
import type { PickerProps } from '../shared/OptionPicker';
import { Picker } from '../shared/Picker';
import { PickerCard, type PickerCardProps } from '../shared/PickerCard';
import { Toggle, type ToggleProps } from '../Toggle';

/**
 * The omitted rules are the ones `useController` doesn't accept, because it works with values and
 * not with registered DOM inputs.
 */
interface Binding {
  /**
   * A plain string, so the compiler doesn't compare it with the form's value type. A misspelt name
   * binds to a separate field instead of failing to compile.
   */
  name: string;
  rules?: Omit<RegisterOptions, 'valueAsNumber' | 'valueAsDate' | 'setValueAs' | 'disabled'>;
}

/** Returns the field of the surrounding form, and the element that shows its error. */
const useField = ({ name, rules }: Binding) => {
  const { control } = useFormContext();
  const { field, fieldState } = useController({ name, rules, control });
  // Reads the `context` option given to `useForm`, through a property that react-hook-form treats
  // as internal, so check it when the library is upgraded. Only an exact `true` silences the form.
  // Validation still runs then, and `invalid` is still reported; just the error line is left out.
  const isSilent = control._options.context?.disableErrorNotification === true;
  const errorId = useId();
  const errorLine =
    fieldState.error && !isSilent ? (
      <View id={errorId}>
        <Notification.Inline status="negative" message={fieldState.error.message} />
      </View>
    ) : null;
  // The id is returned only while the error line is drawn, so an input never refers to an element
  // that isn't there.
  return { field, invalid: fieldState.invalid, errorLine, errorId: errorLine ? errorId : undefined };
};

/**
 * Unlike the other wrappers, this one also passes on the field's ref, with which react-hook-form
 * can focus the first wrong field after a failed submit, and the error state with the id of the
 * error line.
 */
export const FormInput = <Value extends string | number = string>({
  name,
  rules,
  onChangeText,
  onBlur,
  ...others
}: Binding & InputProps<Value>) => {
  const { field, invalid, errorLine, errorId } = useField({ name, rules });
  return (
    <>
      <Input<Value>
        // A long list reuses its rows for other items. The key keeps typed text from moving to another item.
        key={name}
        {...others}
        ref={field.ref}
        value={field.value}
        errored={invalid}
        errorId={errorId}
        onChangeText={(text) => {
          // The form changes first, so a caller's handler that reads `getValues()` already finds
          // the new text.
          field.onChange(text);
          onChangeText?.(text);
        }}
        onBlur={(event) => {
          // Tells the form that the field was left, which marks it as touched and validates it in
          // the modes that do so on blur.
          field.onBlur();
          onBlur?.(event);
        }}
      />
      {errorLine}
    </>
  );
};

export const FormCheckbox = ({ name, rules, onValueChange, onBlur, ...others }: Binding & CheckboxProps) => {
  const { field, errorLine } = useField({ name, rules });
  return (
    <>
      <Checkbox
        {...others}
        checked={field.value}
        onValueChange={(checked) => {
          // The order matters to callers: after a click on an empty box, `getValues()` returns
          // true by the time `onValueChange` runs.
          field.onChange(checked);
          onValueChange?.(checked);
        }}
        onBlur={(event) => {
          field.onBlur();
          onBlur?.(event);
        }}
      />
      {errorLine}
    </>
  );
};

export const FormToggle = ({ name, rules, onValueChange, ...others }: Binding & ToggleProps) => {
  const { field, errorLine } = useField({ name, rules });
  return (
    <>
      <Toggle
        {...others}
        checked={field.value}
        onValueChange={(value) => {
          field.onChange(value);
          onValueChange?.(value);
        }}
      />
      {errorLine}
    </>
  );
};

export const FormSlider = ({ name, rules, onValueChange, ...others }: Binding & SliderProps) => {
  const { field, errorLine } = useField({ name, rules });
  return (
    <>
      <Slider
        {...others}
        value={field.value}
        onValueChange={(value) => {
          field.onChange(value);
          onValueChange?.(value);
        }}
      />
      {errorLine}
    </>
  );
};

/** Returns the props that connect a picker to the form's field. */
const usePickedOption = <Value,>(
  binding: Binding,
  options: readonly { label: string; value: Value }[] | undefined,
  onSelectOption: ((value: Value) => void) | undefined,
) => {
  const { field, errorLine } = useField(binding);
  // The form stores the bare value, but a picker wants the whole option, so it is looked up on
  // each render. The comparison is `===`, so object values must be the same reference. Without
  // options or a match, nothing is selected.
  const picked = {
    selectedOption: options?.find(({ value }) => value === field.value),
    onSelectOption: (value: Value) => {
      field.onChange(value);
      onSelectOption?.(value);
    },
  };
  return { picked, errorLine };
};

/**
 * The form supplies the selection, so callers can't pass `selectedOption`, and they need
 * `onSelectOption` only if they want to hear of a change themselves.
 */
type Optional<Props extends { onSelectOption: unknown }> = Omit<Props, 'onSelectOption' | 'selectedOption'> &
  Partial<Pick<Props, 'onSelectOption'>>;

export const FormPicker = <Value,>({
  name,
  rules,
  onSelectOption,
  ...others
}: Binding & Optional<PickerProps<Value>>) => {
  const { picked, errorLine } = usePickedOption({ name, rules }, others.options, onSelectOption);
  return (
    <>
      <Picker {...others} {...picked} />
      {errorLine}
    </>
  );
};

export const FormPickerCard = <Value,>({
  name,
  rules,
  onSelectOption,
  ...others
}: Binding & Optional<PickerCardProps<Value>>) => {
  const { picked, errorLine } = usePickedOption({ name, rules }, others.options, onSelectOption);
  return (
    <>
      <PickerCard {...others} {...picked} />
      {errorLine}
    </>
  );
};

/** A list in a form. Rows that are radio buttons show and set the field; other rows are drawn as in any list. */
export const FormFlashList = <Item,>({
  name,
  rules,
  getItemData,
  ...others
}: Binding & FlashListProps<Item>) => {
  const { field, errorLine } = useField({ name, rules });
  return (
    <>
      <FlashList
        {...others}
        getItemData={(...args) => {
          const item = getItemData(...args);
          // Other rows pass through untouched. A radio row is copied, not changed in place, so the
          // caller's own item keeps its original value and handler.
          if (item.kind !== 'radio') return item;
          return {
            ...item,
            checkedRadioValue: field.value,
            onRadioValueChanged: (value: unknown) => {
              item.onRadioValueChanged?.(value);
              field.onChange(value);
            },
          };
        }}
      />
      {errorLine}
    </>
  );
};

/**
 * Takes the result of `useForm` spread into props, as in `<Form {...form}>`. What is left after
 * `children` goes to the provider.
 */
const FormRoot = <Values extends FieldValues>({
  children,
  ...form
}: UseFormReturn<Values> & { children?: ReactNode }) => <FormProvider {...form}>{children}</FormProvider>;

export const Form = Object.assign(FormRoot, {
  Input: FormInput,
  Checkbox: FormCheckbox,
  Picker: FormPicker,
  PickerCard: FormPickerCard,
  Toggle: FormToggle,
  FlashList: FormFlashList,
  Slider: FormSlider,
});
