import { EditorScreen } from '@korrin/components/EditorScreen';
import { CancelButton } from '@korrin/components/headerButtons';
import { useScreenNavigation } from '@korrin/components/navigation';
import { RoundedButton } from '@korrin/components/RoundedButton';
import { useCancelablePromise } from '@korrin/components/useCancelablePromise';
import { SPACING } from '@korrin/domain/constants';
import { ALERT_BUTTONS, ask } from '@korrin/domain/dialogs';
import { I18n } from '@korrin/i18n/translator';
import { OS } from '@korrin/platform/build';
import { useActions } from '@korrin/store/actions/index';
import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { guideIntoNetwork } from './guideIntoNetwork';
import { LoadingModal } from './LoadingModal';
import { NewSSIDForm, useNewSSID } from './NewSSIDForm';
import { getSsid, openSettings } from './wifiUtils';

/** The next steps that the set-up flow offers. After the network is created, one of them is passed back to the flow. */
interface StepObject {
  step?: string;
  title?: string;
  screen?: string;
  /** The next step if the phone has joined the new Wi-Fi network. */
  primaryNextStep?: unknown;
  notConnectedNextStep?: unknown;
  /** The next step if the user has to join the network by hand. */
  secondaryNextStep?: unknown;
}

export interface GuidedParams {
  onboardingCallback: (nextStep: unknown) => void;
  stepObject?: StepObject;
}

const isAndroid = OS === 'android';
const SETTINGS_DELAY = 5;

/** Adds a Wi-Fi network as a step of a set-up flow, and helps the user to connect the phone to it. */
export const GuidedCreateSSID = ({ onboardingCallback, stepObject = {} }: GuidedParams) => {
  const navigation = useScreenNavigation();
  const { getHbyNodesStatus } = useActions();
  const { cancelablePromise } = useCancelablePromise();
  const editor = useNewSSID({ isGuided: true });
  const [connecting, setConnecting] = useState(false);
  const guide = useRef<AbortController>(undefined);
  useEffect(() => () => guide.current?.abort(), []);

  useLayoutEffect(() => {
    navigation.setOptions({
      headerBackVisible: false,
      headerLeft: () => (connecting ? null : <CancelButton onPress={() => navigation.goBack()} />),
    });
  }, [navigation, connecting]);

  const leaveWith = (nextStep: unknown) => {
    if (!isAndroid) onboardingCallback(nextStep);
    navigation.goBack();
    if (isAndroid) setTimeout(() => onboardingCallback(nextStep));
  };
  const dismiss = async (name?: string) => {
    const current = await cancelablePromise(getSsid().catch(() => undefined));
    const isConnected = current !== undefined && current === name;
    leaveWith(isConnected ? stepObject.primaryNextStep : stepObject.notConnectedNextStep);
  };
  const showWifiSettingsInstructions = async (name: string) => {
    if (!isAndroid) return leaveWith(stepObject.secondaryNextStep);
    const answer = await ask(I18n.t('SUCCESS'), I18n.t('WIFI_SETTING_TEXT', { name }), {
      positiveText: I18n.t('CREATE_SSID.SETTINGS'),
      negativeText: ALERT_BUTTONS.later,
    });
    await dismiss(name);
    // Opens the phone's settings a moment later, since the set-up flow has to take its next step first.
    if (answer === 'positive') setTimeout(openSettings, SETTINGS_DELAY);
  };

  /** Ends the attempt to join the network. Returns false if it has already ended, for example because the user skipped it. */
  const finishAutoConnect = (own = guide.current) => {
    if (!own || own.signal.aborted) return false;
    own.abort();
    setConnecting(false);
    return true;
  };
  const createAndConnect = async () => {
    Keyboard.dismiss();
    const { name = '', psk = '' } = editor.draft ?? {};
    if (!(await cancelablePromise(editor.save()))) return;
    const own = new AbortController();
    guide.current = own;
    setConnecting(true);
    const { isUpToUser } = await guideIntoNetwork({
      name,
      psk,
      signal: own.signal,
      getNodes: async () => (await getHbyNodesStatus()).response,
    });
    if (!finishAutoConnect(own)) return;
    await (isUpToUser ? showWifiSettingsInstructions(name) : dismiss(name));
  };

  return (
    <View style={styles.fill}>
      <EditorScreen editor={editor}>
        <NewSSIDForm editor={editor} onSubmit={createAndConnect} />
        <RoundedButton containerStyles={styles.button} onPress={createAndConnect}>
          Create and connect
        </RoundedButton>
      </EditorScreen>
      <LoadingModal
        visible={connecting}
        title={I18n.t('WIFI_CONNECT_LOADING_TITLE')}
        subtitle={I18n.t('WIFI_CONNECT_LOADING_SUBTITLE')}
        buttonTitle={I18n.t('ONBOARDING.CONNECT_TO_WIFI.SECONDARY_BUTTON')}
        buttonOnPress={() => {
          if (finishAutoConnect()) void dismiss(editor.draft?.name);
        }}
      />
    </View>
  );
};

const styles = StyleSheet.create({ fill: { flex: 1 }, button: { margin: SPACING.default } });
