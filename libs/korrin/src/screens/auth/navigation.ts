import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';

/** The sign-in has stacks of its own, whose route names and params aren't typed. */
export type SignInNavigation = NavigationProp<ParamListBase>;

export const useSignInNavigation = () => useNavigation<SignInNavigation>();
