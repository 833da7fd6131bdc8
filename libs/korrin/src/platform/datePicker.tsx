import RNDateTimePicker, {
  type AndroidNativeProps,
  DateTimePickerAndroid,
  type IOSNativeProps,
} from '@react-native-community/datetimepicker';
import { OS } from './build';

export type DateMode = 'date' | 'time' | 'datetime';

export interface DateChoice {
  mode: DateMode;
  value: Date;
  minimumDate?: Date;
  maximumDate?: Date;
  minuteInterval?: IOSNativeProps['minuteInterval'];
  display?: 'default' | 'spinner';
}

export interface DateFieldProps extends DateChoice {
  isDark: boolean;
  /** Called with `undefined` while a typed date is incomplete or out of bounds. */
  onChange: (date: Date | undefined) => void;
  accessibilityLabel?: string;
}

/** The date wheels of iOS, which the caller shows in a card of its own. */
export const DateField = ({ isDark, onChange, display = 'spinner', ...choice }: DateFieldProps) => (
  <RNDateTimePicker
    {...choice}
    display={display}
    themeVariant={isDark ? 'dark' : 'light'}
    textColor={isDark ? 'white' : 'black'}
    onValueChange={(_, date) => onChange(date)}
  />
);

const ask = (mode: AndroidNativeProps['mode'], choice: Omit<DateChoice, 'mode'>) =>
  new Promise<Date | undefined>((resolve, reject) => {
    DateTimePickerAndroid.open({
      ...choice,
      mode,
      onValueChange: (_, date) => resolve(date),
      onDismiss: () => resolve(undefined),
      onError: reject,
    });
  });

const askOnAndroid = async ({ mode, ...choice }: DateChoice): Promise<Date | undefined> => {
  if (mode !== 'datetime') return ask(mode, choice);
  const day = await ask('date', choice);
  return day && ask('time', { ...choice, value: day });
};

/** Opens Android's dialog for a date, a time or both. Resolves with `undefined` if the user cancels. iOS has no such dialog. */
export const askForDate = OS === 'android' ? askOnAndroid : undefined;
