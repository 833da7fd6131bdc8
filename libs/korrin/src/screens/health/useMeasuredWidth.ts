import { useState } from 'react';
import { Dimensions, type LayoutChangeEvent } from 'react-native';

/** The room that a bar finds beside its neighbours, for the view that gets `onLayout`. Until that is known, the window's less so much. */
export const useMeasuredWidth = (taken: number) => {
  const [width, setWidth] = useState(() => Math.max(0, Dimensions.get('window').width - taken));
  return { width, onLayout: ({ nativeEvent }: LayoutChangeEvent) => setWidth(nativeEvent.layout.width) };
};
