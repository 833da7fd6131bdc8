/*
 * Pages through guides for cabling each kind of device, taken from a fixed table. The pages are
 * chosen either by the one product type passed in, or by the kinds of hardware that the store says
 * were scanned. With a product type the screen stands alone, without the exit button and the
 * footer button; otherwise it acts as a step of the wizard, and its button hands over to the base
 * class. The body reads the chosen pages on each render, and the height measured for them decides
 * whether they can scroll.
 */
import { ExitButton } from '@korrin/components/headerButtons';
import { KvoText } from '@korrin/components/KvoText';
import { RoundedButton } from '@korrin/components/RoundedButton';
import { IndicatorViewPager } from '@korrin/components/ViewPager';
import { SPACING } from '@korrin/domain/constants';
import { pppoeUrl } from '@korrin/domain/links';
import { ProductType } from '@korrin/domain/networks';
import { OnboardingStage } from '@korrin/domain/onboarding';
import { makeTranslator } from '@korrin/i18n/scoped';
import { IS_ON_JAPANESE } from '@korrin/i18n/translator';
import { Cabling, type CablingPicture } from '@korrin/images/guides/Cabling';
import { type Actions, basicMapDispatchToProps } from '@korrin/store/actions/index';
import {
  onboardingDevices,
  onboardingIsComplete,
  showSkeldraOnboarding,
} from '@korrin/store/selectors/onboarding';
import { hasConfiguredWiFiSelector } from '@korrin/store/selectors/ssids';
import type { RootState } from '@korrin/store/state';
import { ScrollView, StyleSheet, View } from 'react-native';
import { connect } from 'react-redux';
import { createSelector } from 'reselect';
import { BaseOnboardingScreen, type OnboardingScreenProps } from './BaseOnboardingScreen';
import { getNextOnboardingStageConfig, getPluginHardwareMap } from './stages';
import { withOnboardingData } from './withOnboardingData';

const t = makeTranslator({ scope: 'ONBOARDING_FULLSTACK.PLUG_IN' });

interface Page {
  productType: ProductType;
  title: string;
  description: string;
  picture: CablingPicture;
  /** The text of a link to the instructions for internet connections that need a sign-in. */
  link?: string;
}

/**
 * The order here is the order in the pager, because filtering keeps it. With an appliance and an
 * access point scanned but no switch, the first page and the last three are shown, four in all.
 * The texts are translated once, when the module loads. Titles are also the React keys of the
 * pages, so they must differ from each other.
 */
const PAGES: readonly Page[] = [
  {
    productType: ProductType.appliance,
    title: t('GATEWAY_TO_MODEM.TITLE'),
    description: t('GATEWAY_TO_MODEM.DESCRIPTION'),
    picture: 'gatewayToModem',
    link: IS_ON_JAPANESE ? t('GATEWAY_TO_MODEM.PPPOE') : undefined,
  },
  {
    productType: ProductType.switch,
    title: t('SWITCH_TO_UPSTREAM.TITLE'),
    description: t('SWITCH_TO_UPSTREAM.DESCRIPTION'),
    picture: 'switchToModem',
  },
  {
    productType: ProductType.wireless,
    title: t('AP_PLACEMENT.TITLE'),
    description: t('AP_PLACEMENT.DESCRIPTION'),
    picture: 'cableOrMesh',
  },
  {
    productType: ProductType.wireless,
    title: t('AP_TO_UPSTREAM.TITLE'),
    description: t('AP_TO_UPSTREAM.DESCRIPTION'),
    picture: 'accessPointToSwitch',
  },
  {
    productType: ProductType.wireless,
    title: t('MESH_AP_PLACEMENT.TITLE'),
    description: t('MESH_AP_PLACEMENT.DESCRIPTION'),
    picture: 'mesh',
  },
];

export interface PlugInParams {
  /** False outside of the first set-up. */
  isOnboarding?: boolean;
  /** Shows only the pages for this type, without the buttons of the wizard. */
  productType?: string;
}

interface PlugInProps extends OnboardingScreenProps, PlugInParams, ReturnType<typeof mapStateToProps> {
  /**
   * Looked up by product type; a truthy entry lets the pages of that type through.
   */
  scannedHardwareMap: ReturnType<typeof getPluginHardwareMap>;
  hasConfiguredWiFi: boolean;
  actions: Actions;
}

/** The lowest height of the pages. If there is less room, they scroll. */
const MIN_HEIGHT = 485;

const GuidePage = ({ title, description, picture, link }: Page) => (
  <View style={styles.page}>
    <KvoText textStyle="heading" screenStyles={styles.text}>
      {title}
    </KvoText>
    <View style={styles.picture}>
      <Cabling picture={picture} />
    </View>
    <KvoText screenStyles={styles.text}>{description}</KvoText>
    {link && (
      <KvoText textStyle="pressable" accessibilityRole="link" onPress={pppoeUrl} screenStyles={styles.text}>
        {link}
      </KvoText>
    )}
  </View>
);

/** How each kind of device is connected. */
export class PlugInScreen extends BaseOnboardingScreen<PlugInProps, { scrollable: boolean }> {
  /**
   * Scrolling stays off until the first measurement of the content arrives in `followHeight`.
   */
  state = { scrollable: false };

  protected isScrollable = false;
  /**
   * Worked out once, when the screen is created. Later changes of these two props don't alter the
   * next stage or the text of its button.
   */
  protected nextStageConfig = getNextOnboardingStageConfig(OnboardingStage.plugIn, {
    onboardingComplete: this.props.onboardingComplete,
    showSkeldra: this.props.showSkeldra,
  });

  componentDidDisappear() {
    this.props.actions.setOnboardingStage(OnboardingStage.plugIn);
  }

  setNavOptions() {
    const { navigation, productType } = this.props;
    // With a product type the header is left as it is, since there is no wizard to leave.
    if (!productType) {
      navigation.setOptions({ headerRight: () => <ExitButton onPress={this.closeWithWifi} /> });
    }
  }

  /**
   * A given product type bypasses the scanned hardware completely, so its guide can be read even
   * if nothing was scanned. A type without an entry in the table gives an empty list.
   */
  getPages = (): readonly Page[] => {
    const { productType, scannedHardwareMap } = this.props;
    return PAGES.filter((page) =>
      productType ? page.productType === productType : scannedHardwareMap[page.productType],
    );
  };

  /**
   * The content grows to fill the view but never gets lower than the minimum. In a view 600 high
   * it measures 600, so everything fits and scrolling is off; in a view 400 high it stops at 485,
   * and the equality turns scrolling on. This works only while the content style and this check
   * use the same constant.
   */
  followHeight = (_: number, height: number) => this.setState({ scrollable: height === MIN_HEIGHT });

  renderBody() {
    const pages = this.getPages();
    // Reached when no known hardware was scanned, or when the product type matches no page. The
    // message then takes the place of the pager.
    if (pages.length === 0) {
      return (
        <KvoText textStyle="heading" screenStyles={styles.text}>
          {t('NO_HARDWARE_MESSAGE')}
        </KvoText>
      );
    }
    // The content style needs `flexGrow`: without it the content would stay at its minimum height
    // in a tall view too, and scrolling would be turned on there.
    return (
      <ScrollView
        scrollEnabled={this.state.scrollable}
        contentContainerStyle={styles.content}
        onContentSizeChange={this.followHeight}
      >
        <IndicatorViewPager style={styles.pager}>
          {pages.map((page) => (
            <GuidePage key={page.title} {...page} />
          ))}
        </IndicatorViewPager>
      </ScrollView>
    );
  }

  getFooterData() {
    // An empty object leaves out the button that leads to the next stage.
    if (this.props.productType) return {};
    return {
      buttons: [
        <RoundedButton key="next" onPress={() => this.onPrimaryPress({ inWizard: true })}>
          {this.nextStageConfig.nextButtonText}
        </RoundedButton>,
      ],
    };
  }
}

/**
 * Memoized, so the map is built again only when the list of devices changes. A new object for each
 * change of the store would make `connect` render the screen every time.
 */
const newHardware = createSelector([onboardingDevices], getPluginHardwareMap);

const mapStateToProps = (state: RootState) => ({
  scannedHardwareMap: newHardware(state),
  hasConfiguredWiFi: hasConfiguredWiFiSelector(state),
  showSkeldra: showSkeldraOnboarding(state),
  onboardingComplete: onboardingIsComplete(state),
});

const styles = StyleSheet.create({
  content: { flexGrow: 1, minHeight: MIN_HEIGHT },
  pager: { flex: 1 },
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: SPACING.default },
  text: { textAlign: 'center', maxWidth: 480, margin: SPACING.small },
  picture: { alignSelf: 'stretch', alignItems: 'center', marginVertical: SPACING.default },
});

export default connect(mapStateToProps, basicMapDispatchToProps)(withOnboardingData(PlugInScreen));
