import type { Svg } from 'react-native-svg';

/** Returns a drawing that is on the screen as a picture: a PNG in base64 on phones, SVG markup in the browser. */
export const pictureOf = (drawing: Svg): Promise<string> =>
  new Promise((resolve) => drawing.toDataURL(resolve));
