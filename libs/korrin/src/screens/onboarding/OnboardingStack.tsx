import { CancelButton } from '@korrin/components/headerButtons';
import { useDefaultScreenOptions } from '@korrin/components/screenOptions';
import { OnboardingStage } from '@korrin/domain/onboarding';
import { isWeb } from '@korrin/platform/build';
import { replaceHash } from '@korrin/platform/page';
import { setOnboardingStage } from '@korrin/store/actions/onboarding';
import { useAppDispatch, useAppSelector } from '@korrin/store/hooks';
import { onboardingStage } from '@korrin/store/selectors/onboarding';
import {
  type NavigationProp,
  type ParamListBase,
  type RouteProp,
  StackActions,
} from '@react-navigation/native';
import {
  createNativeStackNavigator,
  type NativeStackNavigationOptions,
} from '@react-navigation/native-stack';
import { useLayoutEffect } from 'react';
import { addHardwareScreens } from '../registries/addHardwareScreens';
import { onboardingSetupCompleteScreen } from '../registries/onboardingSetupCompleteScreen';
import { skeldraScreens } from '../registries/skeldraScreens';
import { twoFactorScreens } from '../registries/twoFactorScreens';
import { makeRegistry } from '../registry';
import { getOnboardingScreen, getStageOfScreen } from './stages';

const Stack = createNativeStackNavigator();

const routes = makeRegistry([
  { name: 'GetStarted', modal: true, title: 'ONBOARDING_FULLSTACK.GET_STARTED.TITLE' },
  addHardwareScreens,
  { name: 'PlugIn', title: 'ONBOARDING_FULLSTACK.PLUG_IN.TITLE' },
  { name: 'OnboardingNotificationsRequest', title: 'ONBOARDING_FULLSTACK.NOTIFICATIONS_REQUEST.TITLE' },
  { name: 'ConnectAndUpgrade', modal: true, title: 'ONBOARDING_FULLSTACK.CONNECT_AND_UPGRADE.TITLE' },
  { name: 'LEDColorLegend', modal: true, title: 'LEDS.TITLE' },
  {
    name: 'ConnectAndUpgradeStatus',
    modal: true,
    title: 'ONBOARDING_FULLSTACK.CONNECT_AND_UPGRADE_STATUS.TITLE',
  },
  { name: 'SkeldraExplainer', modal: true, title: 'ONBOARDING_FULLSTACK.SKELDRA_EXPLAINER.TITLE' },
  skeldraScreens,
  { name: 'OnboardingAlerts', modal: true, title: 'SETTINGS.NOTIFICATIONS' },
  twoFactorScreens,
  { name: 'ClientVPNSetup', modal: true, title: 'ONBOARDING_FULLSTACK.CLIENT_VPN_SETUP.TITLE' },
  { name: 'ClientVPNInstruction', modal: true, title: 'ONBOARDING_FULLSTACK.CLIENT_VPN_INSTRUCTION.TITLE' },
  { name: 'WiFiSetupCreate', modal: true, title: 'ONBOARDING_FULLSTACK.WIFI_SETUP.CREATE.TITLE' },
  { name: 'SSIDShare', modal: true },
  { name: 'SSIDSharePDF', title: 'SSID_SHARE_PDF.TITLE' },
  {
    name: 'WiFiSetupCreateSuccess',
    modal: true,
    title: 'ONBOARDING_FULLSTACK.WIFI_SETUP.CREATE_SUCCESS.TITLE',
  },
  onboardingSetupCompleteScreen,
]);

/** The screen at which the wizard continues: never the page with the VPN's secret, which the wizard doesn't store. */
const getReturnScreen = (stage: string) =>
  getOnboardingScreen(
    stage === OnboardingStage.clientVPNInstruction ? OnboardingStage.clientVPNSetup : stage,
  );

interface Opened {
  navigation: NavigationProp<ParamListBase>;
  route: RouteProp<ParamListBase>;
}

/** If the wizard continues at a step of the second factor, there is no screen to go back to, so it gets a cancel button. */
const wayBack = ({ navigation, route }: Opened): NativeStackNavigationOptions => {
  const isFirst = navigation.getState().routes[0]?.key === route.key;
  if (!isFirst || !['SetupTwoFactor', 'VerifyTwoFactor'].includes(route.name)) return {};
  const cancel = () => navigation.dispatch(StackActions.replace('IntroTwoFactor'));
  return { headerLeft: () => <CancelButton onPress={cancel} /> };
};

/** The wizard of the first set-up. It opens where the user left it, or at the screen that it is opened with. */
export default function OnboardingStack() {
  const dispatch = useAppDispatch();
  const options = useDefaultScreenOptions();
  const initialRoute = getReturnScreen(useAppSelector(onboardingStage));

  useLayoutEffect(() => {
    if (isWeb()) replaceHash('onboarding');
  }, []);

  return (
    <Stack.Navigator
      initialRouteName={initialRoute}
      screenOptions={(opened) => ({ ...options, ...wayBack(opened) })}
      screenListeners={({ route }) => ({
        // The phone may end the app at any time, so save the step that is shown, not the last one that was completed.
        focus: () => {
          const stage = getStageOfScreen(route.name);
          if (stage) dispatch(setOnboardingStage(stage));
        },
      })}
    >
      {routes(Stack)}
    </Stack.Navigator>
  );
}
