import type { ViewStyle } from 'react-native';

/** The greatest width of a page's content, since longer lines are hard to read. */
export const PAGE_MEASURE = 720;

/** For the content of a scroll view. The scroll view itself is as wide as the window, so the user can scroll anywhere. */
export const centredContent: ViewStyle = { width: '100%', maxWidth: PAGE_MEASURE, alignSelf: 'center' };
