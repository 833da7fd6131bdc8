import type { ViewStyle } from 'react-native';

/** Lines longer than this are hard to read, and a row's ends hard to connect. */
export const PAGE_MEASURE = 720;

/** For what scrolls: the page itself still scrolls over the whole window. */
export const centredContent: ViewStyle = { width: '100%', maxWidth: PAGE_MEASURE, alignSelf: 'center' };
