/*
 * Renders the about page: rows with version details, a link to the open-source licences and a
 * banner for joining the beta. The store supplies only the feature set, which decides whether the
 * update row is shown. The other values are read from the platform and API helpers at each render.
 * Both links depend on the platform, one through a function chosen at load and the other through a
 * check at the press.
 */
import { getRevision } from '@korrin/api/baseUrls';
import { ListRow } from '@korrin/components/ListRow';
import type { ScreenNavigation } from '@korrin/components/navigation';
import { SimpleDisclosureRow } from '@korrin/components/SimpleDisclosureRow';
import { SummaryList } from '@korrin/components/SummaryList';
import { centredContent } from '@korrin/design/centred';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { ALERT_BUTTONS, ask } from '@korrin/domain/dialogs';
import { launchAndroidBeta, launchIOSBeta, launchOpenSourceUrl } from '@korrin/domain/links';
import { I18n } from '@korrin/i18n/translator';
import { isWeb, platformSelect } from '@korrin/platform/build';
import { getBuildNumber, getVersion } from '@korrin/platform/deviceInfo';
import { getUpdateLabel } from '@korrin/platform/scriptUpdates';
import { getNFOs, NfoFeatureKeys } from '@korrin/store/selectors/features';
import type { RootState } from '@korrin/store/state';
import { PureComponent, type ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { connect } from 'react-redux';
import { MessageBanner } from './MessageBanner';

/**
 * Chosen once, when the module loads. The web shares the iOS entry.
 */
const launchBeta = platformSelect({ android: launchAndroidBeta, ios: launchIOSBeta, web: launchIOSBeta });

interface VersionRow {
  label: string;
  value: string;
}

interface LinkRow {
  label: string;
  onPress: () => void;
}

/**
 * The store's props are derived from `mapStateToProps`, so a field added there is typed here too.
 */
interface AboutProps extends ReturnType<typeof mapStateToProps> {
  navigation: ScreenNavigation;
}

/** The background follows the theme, which can change while the page is open. */
const Background = ({ children }: { children: ReactNode }) => {
  const { backgroundPrimary } = useThemeColors().navigation;
  return <View style={[styles.fill, { backgroundColor: backgroundPrimary }]}>{children}</View>;
};

/** Shows the version of the app, and leads to the licences of its open-source software. */
export class AboutScreen extends PureComponent<AboutProps> {
  /**
   * Static, so the list gets the same function at each render.
   */
  static renderRow = ({ label, value }: VersionRow) => (
    <ListRow value={value} rowStyles={styles.row}>
      {label}
    </ListRow>
  );

  static renderDisclosureRow = ({ label, onPress }: LinkRow) => (
    <SimpleDisclosureRow onPress={onPress}>{label}</SimpleDisclosureRow>
  );

  /**
   * Asks before leaving the app. Resolves to true if the user agreed, and to false, without
   * opening anything, after any other answer.
   */
  alert = async () => {
    const answer = await ask(I18n.t('ABOUT.REDIRECT'), '', { negativeText: ALERT_BUTTONS.cancel });
    if (answer === 'positive') launchBeta();
    return answer === 'positive';
  };

  /**
   * The web opens a URL, while the apps go to a screen of their own. As an arrow function it keeps
   * `this` when the row calls it as a bare `onPress`.
   */
  launchOpenSource = () =>
    isWeb() ? launchOpenSourceUrl() : this.props.navigation.navigate('OpenSourceLicenses');

  render() {
    const { nfos } = this.props;
    // Only null or undefined becomes the word for none. The row is built at each render, even if
    // it isn't shown.
    const update = { label: I18n.t('CODE_PUSH_UPDATE'), value: getUpdateLabel() ?? I18n.t('NONE') };
    // Three rows, or four if the feature set has `hasMobileAlphaFeatures`.
    const versions: VersionRow[] = [
      { label: I18n.t('VERSION'), value: getVersion() },
      { label: I18n.t('BUILD'), value: getBuildNumber() },
      { label: I18n.t('REVISION'), value: getRevision() },
      ...(nfos.has(NfoFeatureKeys.hasMobileAlphaFeatures) ? [update] : []),
    ];
    return (
      <Background>
        <ScrollView contentContainerStyle={[centredContent, styles.content]}>
          <SummaryList
            hasSeparators
            disableBottomBorder
            contentRows={versions}
            customRenderRow={AboutScreen.renderRow}
          />
          <SummaryList<LinkRow>
            heading={I18n.t('LEGAL')}
            contentRows={[]}
            disclosureRows={[{ label: I18n.t('OPEN_SOURCE'), onPress: this.launchOpenSource }]}
            customRenderRow={AboutScreen.renderDisclosureRow}
          />
        </ScrollView>
        <MessageBanner message={I18n.t('ABOUT.JOIN_BETA')} onPress={this.alert} />
      </Background>
    );
  }
}

/**
 * The result is compared field by field, so a change of the store renders the page again only if
 * `getNFOs` returns another object.
 */
const mapStateToProps = (state: RootState) => ({ nfos: getNFOs(state) });

const styles = StyleSheet.create({
  fill: { flex: 1 },
  // Room at the end, so that the last row can be scrolled out from under the banner.
  content: { paddingBottom: 2 * SPACING.extraLarge + SPACING.large },
  row: { marginHorizontal: SPACING.default },
});

/**
 * The connected component supplies `nfos`; whoever renders the named class directly has to pass
 * it.
 */
export default connect(mapStateToProps)(AboutScreen);
