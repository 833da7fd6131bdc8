import { getStringAsync, setStringAsync } from 'expo-clipboard';
import { OS } from './build';

export const getString = (): Promise<string> => getStringAsync();

export const setString = async (text: string): Promise<void> => {
  if (!(await setStringAsync(text))) throw new Error('The clipboard refused the text');
};

/** Whether the clipboard contains a number. Always false on iOS, which would ask the user for permission first. */
export const hasNumber = async (): Promise<boolean> =>
  OS === 'android' && /^\s*\d[\d\s]*$/.test(await getStringAsync());
