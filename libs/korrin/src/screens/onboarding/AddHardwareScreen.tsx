/*
 * Lets a user add devices by a scanned or typed serial, in one of three ways that `processClaim`
 * chooses between. With `onSupportSerial`, the serial goes to that function and nothing is
 * claimed. In the first set-up, each serial gets a name and waits in the store until the Next
 * button claims the whole batch. Otherwise, a serial is claimed at once and named afterwards.
 * `reqPending` in the state and `runningClaim` in the module keep a second request from starting
 * while one is running, even if the screen was closed and opened again.
 */
import { workFor } from '@korrin/api/belonging';
import { ExitButton } from '@korrin/components/headerButtons';
import type { InputModalAlert } from '@korrin/components/InputModal';
import { KvoText } from '@korrin/components/KvoText';
import { ButtonType, RoundedButton } from '@korrin/components/RoundedButton';
import { SINGLE_DEVICE, SPACING } from '@korrin/domain/constants';
import { deviceName, isDeviceNameCharactersValid } from '@korrin/domain/deviceModels';
import { showFailure, showOnboardingAlert } from '@korrin/domain/dialogs';
import { LumoStatus } from '@korrin/domain/enums';
import { failureText, isSessionEnd } from '@korrin/domain/failures';
import { getProductType, getProductTypeTranslation } from '@korrin/domain/modelLists';
import { OnboardingFlows, OnboardingNodeStatus, OnboardingStage } from '@korrin/domain/onboarding';
import { ask } from '@korrin/domain/platformAlerts';
import {
  addSerialHyphens,
  validateDeviceSerial,
  validateDeviceSerialCharacters,
} from '@korrin/domain/serials';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { analytics } from '@korrin/platform/analytics';
import { platformSelect } from '@korrin/platform/build';
import { type Actions, basicMapDispatchToProps } from '@korrin/store/actions/index';
import type { AppDispatch } from '@korrin/store/hooks';
import type { ScannedHardware } from '@korrin/store/reducers/onboarding';
import { getDeviceNames, hasQHDevices } from '@korrin/store/selectors/devices';
import { getOnboardingNodes, onboardingScanned } from '@korrin/store/selectors/onboarding';
import { devicesState } from '@korrin/store/selectors/root';
import type { RootState } from '@korrin/store/state';
import { StyleSheet, View } from 'react-native';
import { connect } from 'react-redux';
import { BaseOnboardingScreen, type OnboardingScreenProps } from './BaseOnboardingScreen';
import { claimBatch, claimDevice } from './claims';
import { HardwarePrompts, type PromptsState } from './HardwarePrompts';
import { QRInfoCard, QRInfoExpandable } from './QRInfo';
import { ScanArea } from './scanner/ScanArea';
import { getNextOnboardingStageConfig } from './stages';
import { getAutoclaimableSerials } from './topology';
import { type TopologyNodesProps, withTopologyNodes } from './useFormattedTopology';
import { withOnboardingData } from './withOnboardingData';

const t = makeTranslator({ scope: 'ONBOARDING_FULLSTACK.ADD_HARDWARE' });

/**
 * Only the status `LumoStatus.good` counts as success. With any other, `message` is shown as an
 * error.
 */
interface SupportResult {
  status: string;
  message: string;
}

export interface AddHardwareParams {
  /** False after the first set-up. Each device is then claimed (added to the site) as soon as it's scanned. */
  isOnboarding?: boolean;
  presentedModally?: boolean;
  /** Adds a serial to a support case. With this function, the screen claims no devices. */
  onSupportSerial?: (serial: string) => SupportResult | Promise<SupportResult>;
}

interface AddHardwareProps
  extends OnboardingScreenProps,
    AddHardwareParams,
    TopologyNodesProps,
    ReturnType<typeof mapStateToProps>,
    ReturnType<typeof mapDispatchToProps> {
  actions: Actions;
}

/**
 * The whole state is spread into `HardwarePrompts`, so the names of the inherited fields are also
 * the names of its props.
 */
interface AddHardwareState extends PromptsState {
  /** True while a scanned serial is processed. The camera is paused meanwhile. */
  isProcessingSerial: boolean;
  /** New devices that the site's hardware has found, until they are claimed. Devices scanned in the wizard are in the store. */
  found: ScannedHardware;
}

/**
 * `found` is left out on purpose of every reset: `setState` merges, so devices that wait for their
 * claim survive when a prompt closes.
 */
const defaultState = {
  reqPending: false,
  showSerialModal: false,
  showNameModal: false,
  showSupportModal: false,
  serial: '',
  name: '',
  serialAlert: undefined,
  nameAlert: undefined,
  isProcessingSerial: false,
};

const bad = (message: string): InputModalAlert => ({ status: LumoStatus.bad, message });

/** The claim in progress. It outlives the screen, which must not send the same devices again when it's reopened. */
let runningClaim: Promise<void> | undefined;

/**
 * Takes a claim that has already started and remembers it until it ends, whether it succeeds or
 * fails.
 */
const holdClaim = async (claim: Promise<void>) => {
  runningClaim = claim;
  try {
    await claim;
  } finally {
    // A later claim may have taken the place of this one, and must not be forgotten when the
    // earlier one ends.
    if (runningClaim === claim) runningClaim = undefined;
  }
};

/** iOS opens no prompt while another is still closing. */
const PROMPT_PAUSE = platformSelect({ ios: 600, android: 0, web: 0 });

/** Adds hardware by the code on it or by its serial: to the site, or to a support case. */
export class AddHardwareScreen extends BaseOnboardingScreen<AddHardwareProps, AddHardwareState> {
  state: AddHardwareState = { ...defaultState, found: {} };

  protected nextStageConfig = getNextOnboardingStageConfig(OnboardingStage.addHardware);
  /**
   * Set only while a prompt waits for another to close. `canHandleClaim` treats that pause like an
   * open prompt, since no prompt is visible in the state then.
   */
  private promptTimer?: ReturnType<typeof setTimeout>;

  componentDidMount() {
    super.componentDidMount();
    // If the screen's code had to be fetched first, the `focus` event has already passed.
    if (this.props.navigation.isFocused()) this.componentDidAppear();
    // The screen was reopened during a claim. Its own state starts fresh, so the buttons and the
    // camera have to be blocked here until that claim ends.
    if (runningClaim) {
      this.setState({ reqPending: true });
      // `claimNode` and `sendBatch` catch a failed request themselves, so this also runs after a
      // claim that was refused.
      void runningClaim.then(() => this.setState({ reqPending: false }));
    }
  }

  componentWillUnmount() {
    super.componentWillUnmount();
    // Otherwise a prompt could still be opened on a screen that is gone.
    clearTimeout(this.promptTimer);
  }

  componentDidAppear() {
    const { actions, isOnboarding } = this.props;
    actions.setOnboardingStage(OnboardingStage.addHardware);
    // The user may open this screen for a support case in the middle of a set-up, whose flow must not change.
    if (this.isSupport()) return;
    // Only the flow of the first set-up ends with setting up a second factor.
    actions.setOnboardingFlow(isOnboarding ? OnboardingFlows.mainOnboarding : OnboardingFlows.addHardware);
  }

  setNavOptions() {
    this.props.navigation.setOptions({ headerRight: () => <ExitButton onPress={this.onClosePress} /> });
  }

  isSupport = () => this.props.onSupportSerial !== undefined;

  /**
   * Also ends the pending state, so it's meant for a request that is over. `closePrompt` is for
   * one that may still be running.
   */
  resetState = () => this.setState(defaultState);

  /** A running request continues when its prompt is closed. `reqPending` stays true, so that nothing else starts meanwhile. */
  closePrompt = () => this.setState(({ reqPending }) => ({ ...defaultState, reqPending }));

  /** Opens the next prompt, after closing the one for the serial if that is open. */
  private openNextPrompt = (openPrompt: () => void) => {
    // Has to be read before the next line closes the prompt, as it decides whether a pause is
    // needed.
    const isPromptOpen = this.state.showSerialModal;
    this.setState({ showSerialModal: false });
    const open = () => {
      // The pause is over. From here on, the flag of the opened prompt keeps scans out.
      this.promptTimer = undefined;
      openPrompt();
    };
    // On iOS, the next prompt opens 600 ms after the serial prompt starts to close. With a pause
    // of 0, or if no serial prompt was open, it opens right away.
    if (isPromptOpen && PROMPT_PAUSE > 0) this.promptTimer = setTimeout(open, PROMPT_PAUSE);
    else open();
  };

  // An error is shown in the prompt that the user typed into. After a scan, it's shown in an alert, which pauses the camera.

  private showError = async (message: string) => {
    this.setState({ reqPending: false });
    // After a scan, `onSerialScanned` is still waiting for this method. `isProcessingSerial`
    // therefore stays true, and no other code is taken until the user has closed the alert.
    await ask(I18n.t('ERROR'), message);
    this.resetState();
  };

  setSerialErrorState = async (message: string) => {
    // What counts is whether the prompt is open now. If the user typed a serial and closed the
    // prompt during the request, the error still appears, as an alert.
    if (this.state.showSerialModal) this.setState({ reqPending: false, serialAlert: bad(message) });
    else await this.showError(message);
  };

  setNameErrorState = async (message: string) => {
    // The same choice for names: a save can fail after its prompt was closed.
    if (this.state.showNameModal) this.setState({ reqPending: false, nameAlert: bad(message) });
    else await this.showError(message);
  };

  /** Devices to claim together. */
  getBatch = (): ScannedHardware => (this.props.isOnboarding ? this.props.scanned : this.state.found);

  /**
   * Replaces the whole batch, so a caller that adds a device has to pass the earlier ones, too.
   * `networkId` is only handed to the store; the local state keeps no site.
   */
  private setBatch = (batch: ScannedHardware, networkId?: string) => {
    if (this.props.isOnboarding) this.props.actions.setOnboardingScanned(batch, networkId);
    else this.setState({ found: batch });
  };

  // Serials

  changeSerial = (typed: string) => {
    // iPhones turn two hyphens into a dash.
    const text = typed.trim().replace(/—$/, '--');
    // The text before this change. Comparing with it tells typing from deleting.
    const { serial: last } = this.state;
    // The hyphens are added here, but many users also type those that they see on the device.
    const isHyphen = text === `${last}-`;
    // If the field ends with a hyphen that was added here, typing another would double it: "ABCD-"
    // becomes "ABCD--" and is ignored. The replacement above turns the iPhone's dash into the same
    // text, so it's ignored as well.
    if (isHyphen && last.endsWith('-')) return;
    // Hyphens are added only when the text grows. If they were added after a deletion, the user
    // could never delete one.
    const serial = text.length > last.length && !isHyphen ? addSerialHyphens(text) : text;
    // An empty field is no error, so that clearing it also clears the message.
    const problem = serial ? validateDeviceSerialCharacters(serial) : undefined;
    this.setState({ serial, serialAlert: problem ? bad(problem) : undefined });
  };

  /**
   * In the first set-up, the batch is what was scanned so far. Later, devices are claimed one by
   * one, and `setNewNode` enters each in `onboardingNodes`. Only scans are checked: a serial typed
   * again in the set-up replaces its entry in the batch.
   */
  alreadyScanned = (serial: string): boolean =>
    Object.hasOwn(this.props.isOnboarding ? this.getBatch() : this.props.onboardingNodes, serial);

  /**
   * The camera can report the same code again and again while it's in view. A code that comes at a
   * wrong moment, or twice, is therefore dropped without a message.
   */
  canHandleClaim = (serial: string): boolean => {
    const { isProcessingSerial, reqPending, showSerialModal, showNameModal, showSupportModal } = this.state;
    const isPromptOpen =
      showSerialModal || showNameModal || showSupportModal || this.promptTimer !== undefined;
    return !isProcessingSerial && !reqPending && !isPromptOpen && !this.alreadyScanned(serial);
  };

  onSerialScanned = async (serial: string) => {
    if (!this.canHandleClaim(serial)) return;
    this.setState({ isProcessingSerial: true });
    // Ends only after the claim and any alert about it, which keeps the camera paused for the
    // whole time.
    await this.processClaim(true, serial);
    this.setState({ isProcessingSerial: false });
  };

  submitSerial = () => void this.processClaim(false);

  /**
   * Scanned and typed serials meet here. Without `scanned`, the serial is the one in the prompt.
   */
  processClaim = async (isScanned: boolean, scanned?: string) => {
    if (this.state.reqPending) return;
    // Serials are used as keys of the batch, so they are brought to one spelling before they are
    // checked or stored.
    const serial = (scanned ?? this.state.serial).toUpperCase();
    if (!validateDeviceSerial(serial)) {
      await this.setSerialErrorState(I18n.t('DEVICES.REGEX_ERROR_TEXT'));
    } else if (this.isSupport()) {
      // Both outcomes of `processSupportHardware` end the pending state: the error methods do, and
      // so does the reset that comes with the success prompt.
      this.setState({ reqPending: true });
      await this.processSupportHardware(serial);
    } else if (this.props.isOnboarding) {
      // A scanned serial hasn't been in the state yet, and `processSaveName` reads it from there.
      // Nothing is sent to the cloud at this point.
      this.setState({ serial });
      this.showNamePress();
    } else {
      this.setState({ reqPending: true });
      void analytics.logEvent(isScanned ? 'hardware_claimed_qr' : 'hardware_claimed_typed');
      // The claim starts with the call of `claimNode`, and `holdClaim` remembers it in case the
      // user leaves the screen.
      await holdClaim(this.claimNode(serial));
    }
  };

  processSupportHardware = async (serial: string) => {
    try {
      // The function may answer at once or with a promise; `await` takes both. An error that it
      // throws ends in the `catch` below.
      const result = await this.props.onSupportSerial?.(serial);
      if (result?.status === LumoStatus.good) {
        const supportAlert = {
          ...result,
          primaryButtonText: I18n.t('DONE'),
          primaryButtonPress: this.resetState,
        };
        // The reset is part of opening the prompt. During the pause on iOS, `reqPending` is thus
        // still true and blocks other input.
        this.openNextPrompt(() => this.setState({ ...defaultState, showSupportModal: true, supportAlert }));
      } else await this.setSerialErrorState(result?.message ?? failureText(undefined));
    } catch (failure) {
      await this.setSerialErrorState(failureText(failure));
    }
  };

  // Names

  showNamePress = () => this.openNextPrompt(() => this.setState({ showNameModal: true }));

  /**
   * Checks only the characters while the user types. Whether the name is taken is checked when
   * it's submitted.
   */
  changeName = (name: string) =>
    this.setState({
      name,
      nameAlert: isDeviceNameCharactersValid(name) ? undefined : bad(t('NAME_HARDWARE.INVALID_FORMAT')),
    });

  processSaveName = async () => {
    const { deviceNames, isOnboarding } = this.props;
    const { serial, name, reqPending } = this.state;
    if (reqPending) return;
    // Upper and lower case make no difference: "attic" is refused if there is an "Attic".
    if (deviceNames.some((other) => other.toLowerCase() === name.toLowerCase())) {
      await this.setNameErrorState(I18n.t('DEVICES.DUPLICATE_NAME_TEXT'));
    } else if (!isDeviceNameCharactersValid(name)) {
      await this.setNameErrorState(t('NAME_HARDWARE.INVALID_FORMAT'));
    } else if (isOnboarding) {
      // The device isn't claimed yet, so the name is kept in the batch and sent along with the
      // claim. The earlier entries are copied because `setBatch` replaces them all.
      this.setBatch({ ...this.getBatch(), [serial]: { name } });
      this.resetState();
    } else {
      this.setState({ reqPending: true });
      // Outside the first set-up, the device was claimed before the name prompt opened, so its
      // name is an update of an existing device.
      await this.saveName(serial, name);
    }
  };

  saveName = async (serial: string, name: string) => {
    try {
      await this.props.actions.updateDevice(serial, { name });
      this.resetState();
    } catch (failure) {
      // If the session has ended, the prompts just close. Any other failure leaves the name in
      // place, so that the user can try again.
      if (isSessionEnd(failure)) this.resetState();
      else await this.setNameErrorState(failureText(failure));
    }
  };

  toNameNodeModel = (): string => {
    // The device is known only once it's in the store. Until then, or while no serial was entered,
    // the prompt uses the general word for a device.
    const device = this.props.nodes[this.state.serial];
    return (device && getProductTypeTranslation(getProductType(device.model))) || I18n.t(SINGLE_DEVICE);
  };

  // Claims

  /** Asks before a gateway takes the place of the one that the site has. */
  private confirmSwap = async (gateway: { name?: string | null; serial: string }): Promise<boolean> => {
    const answer = await ask(t('NEW_QZ.TITLE'), t('NEW_QZ.MESSAGE'), {
      positiveText: t('NEW_QZ.CONFIRM', { device_name: deviceName(gateway, true) }),
      negativeText: t('NEW_QZ.CANCEL'),
    });
    // Only an explicit yes swaps the gateway. Any other answer leaves the one that the site has.
    return answer === 'positive';
  };

  /**
   * Passes `confirmSwap` along, so that the question is asked only if the claim finds it
   * necessary.
   */
  claimNode = async (serial: string) => {
    try {
      // A claim that ends without success but also without an error shows no message. It only
      // frees the screen for the next serial.
      if (await this.props.claimDevice(serial, this.confirmSwap)) this.setNewNode(serial);
      else this.setState({ reqPending: false });
    } catch (failure) {
      if (isSessionEnd(failure)) this.resetState();
      else await this.setSerialErrorState(failureText(failure));
    }
  };

  setNewNode = (serial: string) => {
    // From now on, the device counts as scanned: `alreadyScanned` drops its code, and the camera's
    // counter includes it.
    this.props.actions.addOnboardingNode(serial);
    // Success is shown in the prompt for serials, which opens here after a scan, too. Its button
    // leads on to the name prompt, which needs `serial` to know the device.
    this.setState({
      reqPending: false,
      serial,
      serialAlert: {
        status: LumoStatus.good,
        message: t('ALERT.SUCCESS'),
        primaryButtonText: t('ALERT.BUTTON_TITLE'),
        primaryButtonPress: this.showNamePress,
      },
      showSerialModal: true,
    });
  };

  /**
   * With devices in the batch, `sendBatch` moves on to the next stage after the claim. With none,
   * there is nothing to wait for.
   */
  handleNextButton = () => {
    if (this.state.reqPending) return;
    const batch = this.getBatch();
    if (Object.keys(batch).length > 0) void this.claimBatch(batch);
    else this.onPrimaryPress();
  };

  /**
   * Every batch goes through here and not directly to `sendBatch`, so that a reopened screen can
   * see that it's still being sent.
   */
  claimBatch = (...claim: Parameters<typeof claimBatch>) => holdClaim(this.sendBatch(...claim));

  private sendBatch = async (...claim: Parameters<typeof claimBatch>) => {
    this.setState({ reqPending: true });
    // The batch is stored before it's sent. If the claim fails, its devices are still there, and
    // the same button can send them again.
    this.setBatch(...claim);
    try {
      await this.props.claimBatch(...claim);
    } catch (failure) {
      this.setState({ reqPending: false });
      await showFailure(failure);
      // Returns before the batch is emptied and before the next stage opens.
      return;
    }
    this.setBatch({});
    this.setState({ reqPending: false });
    // The user may have left during the claim, and must not be moved on from another screen.
    if (this.props.navigation.isFocused()) this.onPrimaryPress();
  };

  /** Claims the devices of the batch. If it's empty, offers to claim all new hardware that is connected to the site's devices. */
  startAutoClaimProccess = async () => {
    if (this.state.reqPending) return;
    const batch = this.getBatch();
    // Devices that are left from a failed claim are sent first, without searching for new hardware
    // or asking again.
    if (Object.keys(batch).length > 0) {
      await this.claimBatch(batch);
      return;
    }
    // Covers the search and the question as well as the claim, so that no scan or second tap comes
    // between them.
    this.setState({ reqPending: true });
    // While the question is open, the user may tap a notification that leads to another site. The claim is still for this one.
    const networkId = workFor('network').place.network ?? undefined;
    try {
      // Two devices can see the same neighbour.
      const serials = [...new Set(getAutoclaimableSerials(await this.props.fetchTopologyNodes()))];
      // A user who has left the screen isn't asked, and may be at another site.
      const isHere = this.props.navigation.isFocused();
      // An empty result is told only to a user who is still here. If the screen was left, the
      // method ends without a word.
      if (isHere && serials.length === 0) {
        await ask(t('AUTO_CLAIM.NO_NEW_HARDWARES.TITLE'), t('AUTO_CLAIM.NO_NEW_HARDWARES.MESSAGE'));
      } else if (isHere && (await this.confirmAutoClaim(serials))) {
        // The devices have no names yet, so each serial gets an empty entry. The site noted above
        // is passed along because the current one may have changed since.
        await this.claimBatch(Object.fromEntries(serials.map((serial) => [serial, {}])), networkId);
      }
    } catch (failure) {
      await showFailure(failure);
    }
    // Needed for the ways that send no claim: no hardware found, a declined question, a left
    // screen or an error.
    this.setState({ reqPending: false });
  };

  private confirmAutoClaim = async (serials: readonly string[]): Promise<boolean> => {
    // The serials are listed one per line, so that the user can compare them with the devices
    // before agreeing.
    const message = t('AUTO_CLAIM.NEW_HARDWARES.MESSAGE', { serials: serials.join('\n') });
    const answer = await ask(t('AUTO_CLAIM.NEW_HARDWARES.TITLE'), message, {
      positiveText: t('AUTO_CLAIM.NEW_HARDWARES.PRIMARY_BUTTON'),
      negativeText: I18n.t('CANCEL'),
    });
    return answer === 'positive';
  };

  // Leaving the screen

  onClosePress = () => {
    const { navigation, onboardingNodes, status, isOnboarding } = this.props;
    const exit = () => this.close();
    // Support comes first, since neither the devices of a set-up nor its warnings matter there.
    if (this.isSupport()) navigation.goBack();
    else if (Object.keys(onboardingNodes).length > 0) {
      // Devices that have finished let the user leave at once. Otherwise a warning offers to leave
      // anyway or to go on to the next stage.
      if (status === OnboardingNodeStatus.finished) this.close(true);
      else showOnboardingAlert('HARDWARE_NOT_CONNECTED', exit, () => this.onPrimaryPress());
    } else if (isOnboarding) showOnboardingAlert('NO_HARDWARE_ADDED', exit);
    else this.close(true);
  };

  serialNumberPress = () => this.setState({ showSerialModal: true });

  showQRLocationScreen = () => this.props.navigation.navigate('QRLocation');

  // Rendering

  getNumDevicesScanned = (): number =>
    Object.keys(this.props.isOnboarding ? this.getBatch() : this.props.onboardingNodes).length;

  renderCamera = () => (
    <ScanArea
      count={this.getNumDevicesScanned()}
      isLoading={this.state.reqPending}
      isProcessingSerial={this.state.isProcessingSerial}
      onSerialScan={this.onSerialScanned}
    />
  );

  renderQRInfo = () => (
    <View style={styles.help}>
      <KvoText screenStyles={styles.message}>{t(this.isSupport() ? 'SUPPORT.MESSAGE' : 'MESSAGE')}</KvoText>
      <QRInfoExpandable testID="QR_EXPANDABLE">
        <QRInfoCard
          onPrimaryPress={this.serialNumberPress}
          onSecondaryPress={this.showQRLocationScreen}
          primaryTestID="QR_INFO_CARD.PRIMARY"
          secondaryTestID="QR_INFO_CARD.SECONDARY"
        />
      </QRInfoExpandable>
    </View>
  );

  renderPrompts = () => (
    <HardwarePrompts
      {...this.state}
      productLine={this.toNameNodeModel()}
      isSupport={this.isSupport()}
      onChangeSerial={this.changeSerial}
      onSubmitSerial={this.submitSerial}
      onChangeName={this.changeName}
      onSubmitName={this.processSaveName}
      onClose={this.closePrompt}
    />
  );

  renderBody() {
    return (
      <>
        {this.renderCamera()}
        {this.renderQRInfo()}
        {this.renderPrompts()}
      </>
    );
  }

  /**
   * Depends on the state as well as the props: both buttons of the normal footer are disabled
   * during a request, and their handlers check `reqPending` once more.
   */
  getFooterData() {
    const { hasAnyQH, navigation } = this.props;
    const { reqPending } = this.state;
    // A support case has no batch to claim and no next stage, so its only button goes back.
    if (this.isSupport()) {
      return {
        buttons: [
          <RoundedButton key="finish" onPress={() => navigation.goBack()}>
            {t('SUPPORT.BUTTON_TITLE')}
          </RoundedButton>,
        ],
      };
    }
    // The first entry is `false` instead of a button if `hasAnyQH` is false.
    return {
      buttons: [
        hasAnyQH && (
          <RoundedButton
            key="autoClaim"
            buttonType={ButtonType.secondary}
            disabled={reqPending}
            onPress={this.startAutoClaimProccess}
            testID="ADD_HARDWARE.AUTO_CLAIM_BUTTON"
          >
            {t('AUTO_CLAIM.BUTTON_TITLE')}
          </RoundedButton>
        ),
        <RoundedButton
          key="next"
          disabled={reqPending}
          onPress={this.handleNextButton}
          testID="ADD_HARDWARE.NEXT_BUTTON"
        >
          {this.nextStageConfig.nextButtonText}
        </RoundedButton>,
      ],
    };
  }
}

/**
 * `nodes` and `deviceNames` cover the devices known to the store, while `scanned` holds those of
 * the set-up that still wait for their claim.
 */
const mapStateToProps = (state: RootState) => ({
  onboardingNodes: getOnboardingNodes(state),
  scanned: onboardingScanned(state),
  nodes: devicesState(state),
  hasAnyQH: hasQHDevices(state),
  deviceNames: getDeviceNames(state),
});

const mapDispatchToProps = (dispatch: AppDispatch) => ({
  ...basicMapDispatchToProps(dispatch),
  // Has the same name as the imported function, but dispatches what that returns. The methods
  // await the result, so a failed claim reaches their `catch`.
  claimDevice: (...claim: Parameters<typeof claimDevice>) => dispatch(claimDevice(...claim)),
  claimBatch: (...claim: Parameters<typeof claimBatch>) => dispatch(claimBatch(...claim)),
});

const styles = StyleSheet.create({
  help: { padding: SPACING.default, gap: SPACING.default },
  message: { textAlign: 'center' },
});

/**
 * `connect` is the outermost wrapper, so the two inside get the props from the store and have to
 * hand them on to the screen.
 */
export default connect(
  mapStateToProps,
  mapDispatchToProps,
)(withTopologyNodes(withOnboardingData(AddHardwareScreen)));
