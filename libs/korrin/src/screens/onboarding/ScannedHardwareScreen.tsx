/*
 * Lists the outcome of scanning in two sections, accepted devices and refused ones, both read from
 * the store. The same two lists decide the heading and what happens when the user wants to leave:
 * go at once, or first be asked in an alert. The footer leads on to the next stage, which depends
 * on whether any device was accepted.
 */
import HardwareRow, { ProductIconSize } from '@korrin/components/deviceRows/HardwareRow';
import { ExitButton } from '@korrin/components/headerButtons';
import { KvoTable } from '@korrin/components/KvoTable';
import { KvoText } from '@korrin/components/KvoText';
import { ButtonType, RoundedButton } from '@korrin/components/RoundedButton';
import { SectionListHeader } from '@korrin/components/SectionListHeader';
import { SPACING } from '@korrin/domain/constants';
import { showOnboardingAlert } from '@korrin/domain/dialogs';
import { OnboardingNodeStatus, OnboardingStage } from '@korrin/domain/onboarding';
import type { OnboardingRow } from '@korrin/domain/onboardingRows';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { isWeb } from '@korrin/platform/build';
import { type Actions, basicMapDispatchToProps } from '@korrin/store/actions/index';
import {
  onbaordingErroredNodeRowData,
  onboardingScannedNodeRowData,
} from '@korrin/store/selectors/onboarding';
import type { RootState } from '@korrin/store/state';
import { StyleSheet, View } from 'react-native';
import { connect } from 'react-redux';
import { BaseOnboardingScreen, type OnboardingScreenProps } from './BaseOnboardingScreen';
import { getNextOnboardingStageConfig } from './stages';
import { withOnboardingData } from './withOnboardingData';

const t = makeTranslator({ scope: 'ONBOARDING_FULLSTACK.SCANNED_HARDWARE' });

interface ScannedHardwareProps extends OnboardingScreenProps, ReturnType<typeof mapStateToProps> {
  actions: Actions;
}

/** Lists the devices that were added to the site, and those that the cloud refused. */
export class ScannedHardwareScreen extends BaseOnboardingScreen<ScannedHardwareProps> {
  protected isScrollable = false;
  /**
   * Counts accepted devices only, and only when the screen is created. With no accepted device and
   * two refused ones this is true, although `isEmpty` is false, because there is still something
   * to list.
   */
  protected nextStageConfig = getNextOnboardingStageConfig(OnboardingStage.scannedHardware, {
    noScannedHardware: this.props.nodeRows.length === 0,
  });

  componentDidDisappear() {
    this.props.actions.setOnboardingStage(OnboardingStage.scannedHardware);
  }

  setNavOptions() {
    this.props.navigation.setOptions({ headerRight: () => <ExitButton onPress={this.onClosePress} /> });
  }

  /**
   * Refused devices count as well, so the message about missing hardware appears only if both
   * lists are empty.
   */
  isEmpty = () => this.props.nodeRows.length + this.props.errorRows.length === 0;

  /**
   * Shared by the exit button in the header and the skip button. Finished hardware needs no
   * question, so that is tested first, even before an empty list. In the other two cases the alert
   * gets two callbacks: one leaves, the other carries on, either to adding hardware or to the next
   * stage.
   */
  onClosePress = () => {
    const exit = () => this.close();
    if (this.props.status === OnboardingNodeStatus.finished) exit();
    else if (this.isEmpty()) {
      const addHardware = () => this.pushOnboardingScreen(OnboardingStage.addHardware);
      showOnboardingAlert('NO_HARDWARE_ADDED', exit, addHardware);
    } else showOnboardingAlert('SCANNED_HARDWARE_NOT_CONNECTED', exit, () => this.onPrimaryPress());
  };

  /**
   * A field rather than an inline function, so the table gets the same function on each render.
   */
  renderRow = ({ name, description, model, status }: OnboardingRow) => (
    <View style={styles.row}>
      <HardwareRow
        name={name}
        description={description}
        model={model}
        status={status}
        productIconSize={ProductIconSize.small}
        showStatusIcon
      />
    </View>
  );

  renderBody() {
    const { nodeRows, errorRows } = this.props;
    // The keys of the table data are also the translation keys of the section headings, so
    // renaming one means renaming the text too. An empty section shows no heading: with three
    // accepted devices and no refused ones, only `READY_MESSAGE` is seen.
    return (
      <>
        <KvoText textStyle="heading" screenStyles={styles.heading}>
          {t(this.isEmpty() ? 'NO_HARDWARE_MESSAGE' : 'MESSAGE')}
        </KvoText>
        <KvoTable
          data={{ READY_MESSAGE: nodeRows, ERROR_MESSAGE: errorRows }}
          renderRow={this.renderRow}
          renderSectionHeader={({ section: { key, data } }) =>
            data.length > 0 ? <SectionListHeader withHorizontalMargin heading={t(key)} /> : null
          }
        />
      </>
    );
  }

  getFooterData() {
    // On the web the first entry is `false` instead of a button, so whatever draws the footer has
    // to skip such entries.
    return {
      buttons: [
        !isWeb() && (
          <RoundedButton key="skip" buttonType={ButtonType.secondary} onPress={this.onClosePress}>
            {I18n.t('SKIP')}
          </RoundedButton>
        ),
        <RoundedButton key="next" onPress={() => this.onPrimaryPress()}>
          {this.nextStageConfig.nextButtonText}
        </RoundedButton>,
      ],
    };
  }
}

const mapStateToProps = (state: RootState) => ({
  nodeRows: onboardingScannedNodeRowData(state),
  errorRows: onbaordingErroredNodeRowData(state),
});

const styles = StyleSheet.create({
  heading: { textAlign: 'center', margin: SPACING.default },
  row: { paddingHorizontal: SPACING.default },
});

/**
 * `connect` is on the outside, so `withOnboardingData` receives the rows and the actions together
 * with the props of the route.
 */
export default connect(mapStateToProps, basicMapDispatchToProps)(withOnboardingData(ScannedHardwareScreen));
