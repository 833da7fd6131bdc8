import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';

/** Screens open each other by route name, whatever stack they are mounted in. */
export type ScreenNavigation = NavigationProp<ParamListBase>;

export const useScreenNavigation = () => useNavigation<ScreenNavigation>();
