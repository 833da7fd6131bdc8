import { copyValue } from '@korrin/design/List/copyValue';
import * as platformClipboard from '@korrin/platform/clipboard';

/** Copies a text and tells the user. */
export const kvoSetString = (text: string): void => void copyValue(text);

/** The clipboard of the phone or the browser. */
export const KvoClipboard = { ...platformClipboard, kvoSetString };

export default KvoClipboard;
