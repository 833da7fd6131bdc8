import type { StyleProp, ViewProps, ViewStyle } from 'react-native';

/** For a page that isn't a scroll view. Phones use the full width. */
export const centredPage = (style: StyleProp<ViewStyle>): ViewProps => ({ style });
