/*
 * Describes the settings page as data: sections with their rows, and the advanced rows apart from
 * them. What varies is held in functions that are given what they need: `SettingsFacts` to choose
 * texts and visibility, `SettingsTools` to act. So nothing here calls a hook or reads the store
 * itself. Translations and platform checks also run inside these functions, when a row is asked
 * and not when the module loads.
 */
import type { ScreenNavigation } from '@korrin/components/navigation';
import { RoundedButton } from '@korrin/components/RoundedButton';
import type { useAnalytics } from '@korrin/components/useAnalytics';
import { SPACING } from '@korrin/domain/constants';
import { CUSTOM_FILTERS } from '@korrin/domain/filters';
import { capitalizeFirstLetter, toList } from '@korrin/domain/formatters';
import { communityUrl, documentationUrl } from '@korrin/domain/links';
import { OnboardingFlows, OnboardingNodeStatus, OnboardingStage } from '@korrin/domain/onboarding';
import { I18n } from '@korrin/i18n/translator';
import { isWeb, platformSelect } from '@korrin/platform/build';
import { FIREBASE_EVENTS } from '@korrin/store/actions/analytics';
import type { BioAuthType } from '@korrin/store/actions/biometrics';
import type { Actions } from '@korrin/store/actions/index';
import { FONT_SIZES } from '@korrin/tokens/fonts';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

/** The facts that decide which rows are shown, and with which texts. */
export interface SettingsFacts {
  hasWireless: boolean;
  hasGateway: boolean;
  /**
   * Kept apart from `hasGateway`: the two VPN rows ask for this one, while local addressing and
   * port forwarding ask for any gateway.
   */
  hasVpnGateway: boolean;
  hasSecurity: boolean;
  hasAlpha: boolean;
  hasOtherOrganizations: boolean;
  organization?: string | null;
  /**
   * When it is missing, the account row's subtitle simply leaves out the biometric part.
   */
  bioAuthType?: BioAuthType;
}

/** What rows need to open their screens. */
export interface SettingsTools {
  navigate: ScreenNavigation['navigate'];
  /**
   * The function that the `useAnalytics` hook returns, not the hook, so rows may call it from a
   * press.
   */
  logEvent: ReturnType<typeof useAnalytics>;
  actions: Actions;
}

export interface SettingsRow {
  /** The translation key of the row's texts, TITLE and SUBTITLE. */
  texts: string;
  title?: () => string;
  /**
   * May yield nothing, as it does for the organization row when the name is `null` or unknown.
   */
  subtitle?: (facts: SettingsFacts) => string | null | undefined;
  isShown?: (facts: SettingsFacts) => boolean;
  /**
   * The result is `unknown` so that a row can return whatever its call gives. Callers can't rely
   * on it.
   */
  open: (tools: SettingsTools) => unknown;
  /** A button of its own, beside the title. */
  button?: (tools: SettingsTools) => ReactNode;
}

export interface SettingsSection {
  heading: string;
  /**
   * Decides on the heading and its rows together, whereas a row's own `isShown` concerns that row
   * alone.
   */
  isShown?: (facts: SettingsFacts) => boolean;
  rows: readonly SettingsRow[];
}

/**
 * Only iOS tells the types apart: `face-id` gives FACE_ID and any other type TOUCH_ID. On Android
 * and in browsers the type makes no difference, and the key is ANDROID_AUTH.
 */
const bioAuthText = (type: BioAuthType): string => {
  const ofIphone = type === 'face-id' ? 'FACE_ID' : 'TOUCH_ID';
  const key = platformSelect({ ios: ofIphone, android: 'ANDROID_AUTH', web: 'ANDROID_AUTH' } as const);
  return I18n.t(`SETTINGS.ACCOUNT.YOUR_ACCOUNT.SUBTITLE.${key}`);
};

/**
 * Joins the parts into one list. The first letter is capitalized afterwards, on the whole text,
 * because the first part varies: the biometric one if there is a type, otherwise the time zone.
 */
const accountSubtitle = ({ bioAuthType }: SettingsFacts): string =>
  capitalizeFirstLetter(
    toList([
      ...(bioAuthType ? [bioAuthText(bioAuthType)] : []),
      I18n.t('ACCOUNT.SET_TIME_ZONE'),
      I18n.t('ACCOUNT.SET_LANGUAGE'),
      I18n.t('ACCOUNT.CHANGE_ORG_NAME'),
      I18n.t('LOG_OUT'),
    ]),
  );

/** Lets the app's root show the wizard again, from its first stage. */
const launchOnboarding = ({ actions }: SettingsTools): void => {
  // Stage, flow, status and nodes are all put back, because progress left from an earlier run
  // would otherwise mix with the new one.
  actions.setOnboardingStage(OnboardingStage.getStarted);
  actions.setOnboardingFlow(OnboardingFlows.mainOnboarding);
  actions.setOnboardingStatus(OnboardingNodeStatus.unstarted);
  // Skipping and completing are separate flags. Both are cleared, since the user may have ended
  // the earlier run in either way.
  actions.setOnboardingSkipped(false);
  actions.setOnboardingIsForced(true);
  actions.setOnboardingNodes({});
  actions.setOnboardingIsComplete(false);
};

/**
 * A section or row without `isShown` sets no condition. The conditions come from two sources:
 * facts about the site and the user, and the platform, which `isWeb` reads directly.
 */
export const settingsSections: readonly SettingsSection[] = [
  {
    heading: 'SETTINGS.FEATURE.HEADING',
    rows: [
      {
        texts: 'WHATS_NEW',
        subtitle: () => I18n.t('WHATS_NEW.HIGHLIGHTED_FEATUERS'),
        open: ({ navigate }) => navigate('WhatsNewList'),
      },
      {
        texts: 'SETTINGS.FEATURE.DOCS',
        open: ({ logEvent }) => {
          // `void` marks that the event isn't waited for, so the documentation opens without delay
          // even if logging is slow.
          void logEvent(FIREBASE_EVENTS.openedDocumentationFromSettings);
          documentationUrl();
        },
      },
    ],
  },
  {
    heading: 'SETTINGS.ALERTS.HEADING',
    isShown: () => !isWeb(),
    rows: [{ texts: 'SETTINGS.ALERTS.ALERTS_HISTORY', open: ({ navigate }) => navigate('Alerts') }],
  },
  {
    heading: 'SETTINGS.SECURITY.HEADING',
    isShown: ({ hasSecurity }) => hasSecurity,
    rows: [{ texts: 'SETTINGS.SECURITY', open: ({ navigate }) => navigate('SkeldraSettings') }],
  },
  {
    heading: 'SETTINGS.ACCESS.HEADING',
    rows: [
      {
        texts: 'SETTINGS.ACCESS.NETWORK',
        isShown: ({ hasWireless }) => hasWireless,
        // The list of wireless networks serves two rows. The override names the screen for a
        // network's details: the configuration here, `NATBridge` for address translation in the
        // advanced rows.
        open: ({ navigate }) => navigate('SSIDsList', { detailsScreenOverride: { name: 'SSIDConfigure' } }),
      },
      {
        texts: 'SETTINGS.ACCESS.LOCATION_ANALYTICS',
        open: ({ navigate }) => navigate('ToggleLocationAnalytics'),
      },
      {
        texts: 'SETTINGS.ACCESS.BLOCKED_CLIENTS',
        open: ({ navigate }) =>
          navigate('ClientList', {
            title: I18n.t('SETTINGS.ACCESS.BLOCKED_CLIENTS.TITLE'),
            blockedClients: true,
            filter: CUSTOM_FILTERS.BLOCKED_CLIENT,
          }),
      },
    ],
  },
  {
    heading: 'SETTINGS.USAGE.HEADING',
    rows: [
      { texts: 'SETTINGS.USAGE.BLOCKING', open: ({ navigate }) => navigate('BlockContent', {}) },
      { texts: 'SETTINGS.USAGE.LIMITS', open: ({ navigate }) => navigate('SetUsage', {}) },
      { texts: 'SETTINGS.USAGE.SWITCH_QOS', open: ({ navigate }) => navigate('SwitchQoSRulesList') },
      { texts: 'SETTINGS.USAGE.SPEED_TEST', open: ({ navigate }) => navigate('SpeedTest') },
    ],
  },
  {
    heading: 'SETTINGS.ACCOUNT.HEADING',
    rows: [
      {
        texts: 'SETTINGS.ACCOUNT.YOUR_ACCOUNT',
        subtitle: accountSubtitle,
        open: ({ navigate }) => navigate('Account'),
      },
      {
        texts: 'SETTINGS.ADMIN',
        open: ({ navigate }) => navigate('AdminAndAuthUser', { isFromClientVPN: false }),
      },
      {
        texts: 'SETTINGS.ACCOUNT.TWO_FACTOR_AUTH',
        open: ({ navigate }) => navigate('IntroTwoFactor', { isOnboarding: false }),
      },
      { texts: 'SETTINGS.ACCOUNT.CREATE_SITE', open: ({ navigate }) => navigate('CreateNetwork') },
      { texts: 'SETTINGS.ACCOUNT.CHOOSE_NETWORK', open: ({ navigate }) => navigate('NetworkChoose') },
      { texts: 'SETTINGS.ACCOUNT.DELETE_LOCATION', open: ({ navigate }) => navigate('OrgDelete') },
      {
        texts: 'SETTINGS.ADVANCED.CHANGE_ORG',
        // This text sits at the key itself, not at a TITLE below it, so the row has to fetch its
        // title on its own.
        title: () => I18n.t('SETTINGS.ADVANCED.CHANGE_ORG'),
        subtitle: ({ organization }) => organization,
        // With a single organization there is nothing to change to, so the row is left out.
        isShown: ({ hasOtherOrganizations }) => hasOtherOrganizations,
        open: ({ navigate }) => navigate('OrgChoose', { showLocationTitle: true }),
      },
      {
        texts: 'SETTINGS.ADVANCED.CREATE_ORG',
        // The reverse of the alerts section and the About row, which are left out in browsers.
        isShown: () => isWeb(),
        open: ({ navigate }) => navigate('CreateOrganization'),
      },
    ],
  },
  {
    heading: 'SETTINGS.HELP.HEADING',
    rows: [
      {
        texts: 'SETTINGS.ADVANCED.SUPPORT_CASES',
        open: ({ navigate }) => navigate('SupportCasesList'),
        // Goes straight to the search that starts a new case, while a press on the row itself
        // opens the list of existing ones.
        button: ({ navigate }) => (
          <RoundedButton
            fontSize={FONT_SIZES.BODY.default}
            onPress={() => navigate('SearchSubject')}
            screenStyles={styles.openCase}
          >
            {I18n.t('SUPPORT_CENTER.OPEN_CASE_BUTTON')}
          </RoundedButton>
        ),
      },
      {
        texts: 'SETTINGS.HELP.COMMUNITY',
        open: ({ logEvent }) => {
          void logEvent(FIREBASE_EVENTS.openedCommunityFromSettings);
          communityUrl();
        },
      },
      { texts: 'SETTINGS.HELP.WISH', open: ({ navigate }) => navigate('Wish') },
    ],
  },
  {
    heading: 'SETTINGS.GENERAL.HEADING',
    rows: [
      {
        texts: 'SETTINGS.GENERAL.ABOUT',
        isShown: () => !isWeb(),
        open: ({ navigate }) => navigate('About'),
      },
      { texts: 'SETTINGS.GENERAL.THEME_SELECT', open: ({ navigate }) => navigate('ThemeSelect') },
    ],
  },
];

/** The rows of the advanced settings, which the user can open at the end of the page. */
export const advancedRows: readonly SettingsRow[] = [
  {
    texts: 'SETTINGS.ADVANCED.SITE_WIDE_WIRELESS',
    isShown: ({ hasWireless }) => hasWireless,
    open: ({ navigate }) => navigate('WirelessSettings'),
  },
  {
    texts: 'SETTINGS.ADVANCED.ADDRESS_TRANSLATION',
    isShown: ({ hasWireless }) => hasWireless,
    // `presentedModally` goes along with the override, unlike in the access section, where the
    // same list is opened without it.
    open: ({ navigate }) =>
      navigate('SSIDsList', { detailsScreenOverride: { name: 'NATBridge', presentedModally: true } }),
  },
  { texts: 'SETTINGS.ADVANCED.FIRMWARE_UPDATES', open: ({ navigate }) => navigate('FirmwareUpgrades') },
  { texts: 'SETTINGS.ADVANCED.LSP_PASSWORD', open: ({ navigate }) => navigate('LSPPassword') },
  {
    texts: 'SETTINGS.ADVANCED.CLIENT_VPN',
    isShown: ({ hasVpnGateway }) => hasVpnGateway,
    open: ({ navigate }) => navigate('ClientVPNSettingsWrapper'),
  },
  {
    texts: 'SETTINGS.ADVANCED.SITE_TO_SITE_VPN',
    isShown: ({ hasVpnGateway }) => hasVpnGateway,
    open: ({ navigate }) => navigate('SiteToSiteVPNSettingsWrapper'),
  },
  {
    texts: 'SETTINGS.ADVANCED.LOCAL_ADDRESSING',
    isShown: ({ hasGateway }) => hasGateway,
    open: ({ navigate }) => navigate('VlansList', { readOnly: true }),
  },
  {
    texts: 'SETTINGS.ADVANCED.PORT_FORWARDING',
    isShown: ({ hasGateway }) => hasGateway,
    open: ({ navigate }) => navigate('PortForwarding'),
  },
  {
    texts: 'SETTINGS.ADVANCED.ONBOARDING',
    // The one row here that doesn't navigate: `launchOnboarding` only calls actions.
    isShown: ({ hasAlpha }) => hasAlpha,
    open: launchOnboarding,
  },
];

/**
 * Can stand below the rows that use it, because `button` reads `styles` only when it is called,
 * after the whole module has run.
 */
const styles = StyleSheet.create({
  openCase: { height: 'auto', paddingVertical: SPACING.tiny, paddingHorizontal: SPACING.small },
});
