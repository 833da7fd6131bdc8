import { OnboardingStage } from '@korrin/domain/onboarding';
import { type NavigationProp, type ParamListBase, StackActions } from '@react-navigation/native';
import { getOnboardingScreen } from './stages';

type Navigation = NavigationProp<ParamListBase>;

const wizardRoutes = new Set<string>([
  'OnboardingStack',
  // Over the newer layout, where nothing but the wizard may be open in it.
  'OlderScreens',
  ...Object.values(OnboardingStage).map((stage) => getOnboardingScreen(stage)),
]);

/** Whether this screen can open a route without the help of another stack. */
export const knowsRoute = (navigation: Navigation | undefined, name: string): boolean =>
  navigation !== undefined &&
  (navigation.getState().routeNames.includes(name) || knowsRoute(navigation.getParent(), name));

/** Closes the wizard's screens, in whatever stack they are, down to the screen that opened the first of them. */
export const leaveWizard = (navigation: Navigation): void => {
  const { key, routes } = navigation.getState();
  const first = routes.findIndex(({ name }) => wizardRoutes.has(name));
  const parent = navigation.getParent();
  if (first > 0) navigation.dispatch({ ...StackActions.pop(routes.length - first), target: key });
  else if (first === 0 && parent) leaveWizard(parent);
};
