import { OnboardingStage } from '@korrin/domain/onboarding';
import { type NavigationProp, type ParamListBase, StackActions } from '@react-navigation/native';
import { getOnboardingScreen } from './stages';

type Navigation = NavigationProp<ParamListBase>;

const wizardRoutes = new Set<string>([
  'OnboardingStack',
  // In the newer layout, the wizard opens inside this modal, which is closed as well if it contains nothing else.
  'OlderScreens',
  ...Object.values(OnboardingStage).map((stage) => getOnboardingScreen(stage)),
]);

/** Whether one of the stacks around this screen has the route. */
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
