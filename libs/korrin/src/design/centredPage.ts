import type { StyleProp, ViewProps, ViewStyle } from 'react-native';

/** For a page that doesn't scroll by itself. On phones it takes the width that it is given. */
export const centredPage = (style: StyleProp<ViewStyle>): ViewProps => ({ style });
