import type { Svg } from 'react-native-svg';

/** The picture of a drawing that is on the screen: base64 text of a PNG on phones, vector markup in the browser. */
export const pictureOf = (drawing: Svg): Promise<string> =>
  new Promise((resolve) => drawing.toDataURL(resolve));
