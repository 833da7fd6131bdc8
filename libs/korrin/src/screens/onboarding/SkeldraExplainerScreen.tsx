/*
 * Shows three slides about the security gateway in a pager, either as a step of the onboarding
 * wizard or on their own. The store supplies `hasQZWithVPN`, which `getNextOnboardingStageConfig`
 * turns into the configuration that labels the next button. `isInWizard` decides what differs
 * between the two uses: the first slide's text, the bottom margin and the footer. In the wizard,
 * the last character of the first text gives way to the hint about the next button.
 */
import { ExitButton } from '@korrin/components/headerButtons';
import { KvoText } from '@korrin/components/KvoText';
import { RoundedButton } from '@korrin/components/RoundedButton';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { IndicatorViewPager } from '@korrin/components/ViewPager';
import { SPACING } from '@korrin/domain/constants';
import { OnboardingStage } from '@korrin/domain/onboarding';
import { makeTranslator } from '@korrin/i18n/scoped';
import { hasQZWithVPNSelector } from '@korrin/store/selectors/devices';
import type { RootState } from '@korrin/store/state';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { connect } from 'react-redux';
import { BaseOnboardingScreen, type OnboardingScreenProps } from './BaseOnboardingScreen';
import { getNextOnboardingStageConfig } from './stages';
import { withOnboardingData } from './withOnboardingData';

const t = makeTranslator({ scope: 'ONBOARDING_FULLSTACK.SKELDRA_EXPLAINER' });

/**
 * The order here is the order of the pages. `as const` keeps the keys literal, so `textOf` accepts
 * just these three, and each key also serves as the translation key of its text.
 */
const slides = [
  { key: 'SECURITY_GATEWAY', icon: 'lumo-globe' },
  { key: 'BLOCK_WEBSITES', icon: 'lumo-search' },
  { key: 'BLOCK_DOWNLOADS', icon: 'lumo-malware' },
] as const;

/** In a wide window, a larger icon would leave no room for the text. */
const LARGEST_ICON = 220;

/**
 * The icon takes a third of the window's width up to the limit: at 390 it is 130, and from 660 on
 * it stays at 220. The hook renders the slide again when the window is resized or rotated.
 * `flexGrow` in the content style centres a short text, while a long one can still scroll.
 */
const Slide = ({ icon, text }: { icon: string; text: string }) => {
  const { width } = useWindowDimensions();
  return (
    <ScrollView contentContainerStyle={styles.slide}>
      <TavrinIcon name={icon} size={Math.min(width / 3, LARGEST_ICON)} hasGradient />
      <KvoText textStyle="smallSecondary" screenStyles={styles.text}>
        {text}
      </KvoText>
    </ScrollView>
  );
};

/**
 * Both flags are optional and either one is enough for the wizard. With neither, the slides stand
 * alone.
 */
export interface SkeldraExplainerParams {
  isOnboarding?: boolean;
  /** True if the wizard continues after this screen. The settings open the slides alone. */
  inWizard?: boolean;
}

interface SkeldraExplainerProps extends OnboardingScreenProps, SkeldraExplainerParams {
  /** Whether the gateway offers client VPN. */
  hasQZWithVPN: boolean;
}

/** What the security gateway protects the site from. */
export class SkeldraExplainer extends BaseOnboardingScreen<SkeldraExplainerProps> {
  protected isScrollable = false;
  protected stage = OnboardingStage.skeldraExplainer;
  /**
   * Field initializers run once, after the base constructor has set `this.props`. The
   * configuration therefore reflects the value of `hasQZWithVPN` at that moment.
   */
  protected nextStageConfig = getNextOnboardingStageConfig(OnboardingStage.skeldraExplainer, {
    hasQZWithVPN: this.props.hasQZWithVPN,
  });

  setNavOptions() {
    this.props.navigation.setOptions({ headerRight: () => <ExitButton onPress={() => this.close()} /> });
  }

  /**
   * The result can be `undefined` when no flag is given, so use it as a condition and don't
   * compare it with `false`.
   */
  isInWizard = () => this.props.isOnboarding || this.props.inWizard;

  /** In the wizard, the first text ends with a hint to tap the next button. */
  textOf = (key: (typeof slides)[number]['key']): string =>
    key === 'SECURITY_GATEWAY' && this.isInWizard() ? t(key).slice(0, -1) + t('TAP_NEXT') : t(key);

  renderBody() {
    return (
      <View style={[styles.pages, !this.isInWizard() && styles.withMargin]}>
        <IndicatorViewPager style={styles.pages}>
          {slides.map(({ key, icon }) => (
            <Slide key={key} icon={icon} text={this.textOf(key)} />
          ))}
        </IndicatorViewPager>
      </View>
    );
  }

  /**
   * Outside the wizard there is no next step, so the footer stays empty and the exit button in the
   * header closes the slides.
   */
  getFooterData() {
    if (!this.isInWizard()) return {};
    return {
      buttons: [
        <RoundedButton key="next" onPress={() => this.onPrimaryPress()}>
          {this.nextStageConfig.nextButtonText}
        </RoundedButton>,
      ],
    };
  }
}

const mapStateToProps = (state: RootState) => ({ hasQZWithVPN: hasQZWithVPNSelector(state) });

const styles = StyleSheet.create({
  pages: { flex: 1 },
  withMargin: { marginBottom: SPACING.large },
  slide: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACING.large,
    padding: SPACING.large,
  },
  text: { textAlign: 'center', maxWidth: 480 },
});

export default connect(mapStateToProps)(withOnboardingData(SkeldraExplainer));
