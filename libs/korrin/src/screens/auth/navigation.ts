import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';

/** The stacks of the sign-in are their own: no screen of the app opens theirs. */
export type SignInNavigation = NavigationProp<ParamListBase>;

export const useSignInNavigation = () => useNavigation<SignInNavigation>();
