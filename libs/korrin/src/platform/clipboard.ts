import { getStringAsync, setStringAsync } from 'expo-clipboard';
import { OS } from './build';

export const getString = (): Promise<string> => getStringAsync();

export const setString = async (text: string): Promise<void> => {
  if (!(await setStringAsync(text))) throw new Error('The clipboard refused the text');
};

/** Whether a number waits to be pasted. iOS would ask the user before it tells, so there the answer is no. */
export const hasNumber = async (): Promise<boolean> =>
  OS === 'android' && /^\s*\d[\d\s]*$/.test(await getStringAsync());
