import { useState } from 'react';
import { Dimensions, type LayoutChangeEvent } from 'react-native';

/** The width of the view that gets `onLayout`. Until it is measured, the width of the window without the `taken` points. */
export const useMeasuredWidth = (taken: number) => {
  const [width, setWidth] = useState(() => Math.max(0, Dimensions.get('window').width - taken));
  return { width, onLayout: ({ nativeEvent }: LayoutChangeEvent) => setWidth(nativeEvent.layout.width) };
};
