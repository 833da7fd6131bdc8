import { DropDownRow } from '@korrin/components/DropDownRow';
import { KvoText } from '@korrin/components/KvoText';
import { type ScreenNavigation, useScreenNavigation } from '@korrin/components/navigation';
import { RoundedButton } from '@korrin/components/RoundedButton';
import { SimpleDisclosureRow } from '@korrin/components/SimpleDisclosureRow';
import { SummaryList } from '@korrin/components/SummaryList';
import { useAnalytics } from '@korrin/components/useAnalytics';
import { centredContent } from '@korrin/design/centred';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { isQZ55 } from '@korrin/domain/deviceModels';
import { CUSTOM_FILTERS } from '@korrin/domain/filters';
import { capitalizeFirstLetter } from '@korrin/domain/formatters';
import { communityUrl, documentationUrl } from '@korrin/domain/links';
import { OnboardingFlows, OnboardingNodeStatus, OnboardingStage } from '@korrin/domain/onboarding';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { isWeb, platformSelect } from '@korrin/platform/build';
import { FIREBASE_EVENTS } from '@korrin/store/actions/analytics';
import { type BioAuthType, getBioAuthType } from '@korrin/store/actions/biometrics';
import { type Actions, useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { hasQWDevices, hasQZDevices, qzDeviceSelector } from '@korrin/store/selectors/devices';
import { isSkeldraAccountReadySelector } from '@korrin/store/selectors/dnsSecurity';
import { currentOrganization, getOrgCount } from '@korrin/store/selectors/organizations';
import { useHasAlphaFeatures } from '@korrin/store/useNFOs';
import { FONT_SIZES } from '@korrin/tokens/fonts';
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import AlphaFeatures from './AlphaFeatures';

const t = makeTranslator({ scope: 'SETTINGS' });

interface HubRow {
  label: ReactNode;
  subtitle?: string;
  onPress: () => void;
  /** The label is more than a text, with a button of its own. */
  hasControls?: boolean;
}

interface HubSection {
  heading: string;
  rows: HubRow[];
}

/** Keeps of a list what holds now: `when(isWeb(), row)`. */
const when = <Item,>(isShown: boolean | undefined, ...items: Item[]): Item[] => (isShown ? items : []);

const bioAuthText = (type: BioAuthType | undefined): string | undefined => {
  if (!type) return undefined;
  const ofIphone = type === 'face-id' ? 'FACE_ID' : 'TOUCH_ID';
  const key = platformSelect({ ios: ofIphone, android: 'ANDROID_AUTH', web: 'ANDROID_AUTH' } as const);
  return t(`ACCOUNT.YOUR_ACCOUNT.SUBTITLE.${key}`);
};

const accountSubtitle = (bioAuthType: BioAuthType | undefined): string => {
  const rest = [
    I18n.t('ACCOUNT.SET_TIME_ZONE'),
    I18n.t('ACCOUNT.SET_LANGUAGE'),
    I18n.t('ACCOUNT.CHANGE_ORG_NAME'),
    I18n.t('LOG_OUT'),
  ].join(', ');
  const bioAuth = bioAuthText(bioAuthType);
  return bioAuth ? `${bioAuth}, ${rest}` : capitalizeFirstLetter(rest);
};

/** Has the app's root show the wizard again, from its first stage. */
const launchOnboarding = (actions: Actions): void => {
  actions.setOnboardingStage(OnboardingStage.getStarted);
  actions.setOnboardingFlow(OnboardingFlows.mainOnboarding);
  actions.setOnboardingStatus(OnboardingNodeStatus.unstarted);
  actions.setOnboardingSkipped(false);
  actions.setOnboardingIsForced(true);
  actions.setOnboardingNodes({});
  actions.setOnboardingIsComplete(false);
};

const SupportLabel = ({ navigate }: Pick<ScreenNavigation, 'navigate'>) => (
  <View style={styles.support}>
    <KvoText>{t('ADVANCED.SUPPORT_CASES.TITLE')}</KvoText>
    <RoundedButton
      fontSize={FONT_SIZES.BODY.default}
      onPress={() => navigate('SearchSubject')}
      screenStyles={styles.openCase}
    >
      {I18n.t('SUPPORT_CENTER.OPEN_CASE_BUTTON')}
    </RoundedButton>
  </View>
);

const useSections = (): { sections: HubSection[]; advancedRows: HubRow[] } => {
  const { navigate } = useScreenNavigation();
  const actions = useActions();
  const logEvent = useAnalytics();
  const hasWireless = useAppSelector(hasQWDevices);
  const hasGateway = useAppSelector(hasQZDevices);
  const hasVpnGateway = isQZ55(useAppSelector(qzDeviceSelector));
  const hasSecurity = useAppSelector(isSkeldraAccountReadySelector);
  const { name: organization } = useAppSelector(currentOrganization);
  const hasOtherOrganizations = useAppSelector(getOrgCount) > 1;
  const hasAlpha = useHasAlphaFeatures();
  const [bioAuthType, setBioAuthType] = useState<BioAuthType>();
  useEffect(() => {
    // A phone that can't tell has none.
    getBioAuthType().then(setBioAuthType, () => undefined);
  }, []);

  const showDocumentation = () => {
    void logEvent(FIREBASE_EVENTS.openedDocumentationFromSettings);
    documentationUrl();
  };
  const showCommunity = () => {
    void logEvent(FIREBASE_EVENTS.openedCommunityFromSettings);
    communityUrl();
  };

  const sections: HubSection[] = [
    {
      heading: t('FEATURE.HEADING'),
      rows: [
        {
          label: I18n.t('WHATS_NEW.TITLE'),
          subtitle: I18n.t('WHATS_NEW.HIGHLIGHTED_FEATUERS'),
          onPress: () => navigate('WhatsNewList'),
        },
        { label: t('FEATURE.DOCS.TITLE'), subtitle: t('FEATURE.DOCS.SUBTITLE'), onPress: showDocumentation },
      ],
    },
    ...when(!isWeb(), {
      heading: t('ALERTS.HEADING'),
      rows: [
        {
          label: t('ALERTS.ALERTS_HISTORY.TITLE'),
          subtitle: t('ALERTS.ALERTS_HISTORY.SUBTITLE'),
          onPress: () => navigate('Alerts'),
        },
      ],
    }),
    ...when(hasSecurity, {
      heading: t('SECURITY.HEADING'),
      rows: [
        {
          label: t('SECURITY.TITLE'),
          subtitle: t('SECURITY.SUBTITLE'),
          onPress: () => navigate('SkeldraSettings'),
        },
      ],
    }),
    {
      heading: t('ACCESS.HEADING'),
      rows: [
        ...when(hasWireless, {
          label: t('ACCESS.NETWORK.TITLE'),
          subtitle: t('ACCESS.NETWORK.SUBTITLE'),
          onPress: () => navigate('SSIDsList', { detailsScreenOverride: { name: 'SSIDConfigure' } }),
        }),
        {
          label: t('ACCESS.LOCATION_ANALYTICS.TITLE'),
          subtitle: t('ACCESS.LOCATION_ANALYTICS.SUBTITLE'),
          onPress: () => navigate('ToggleLocationAnalytics'),
        },
        {
          label: t('ACCESS.BLOCKED_CLIENTS.TITLE'),
          subtitle: t('ACCESS.BLOCKED_CLIENTS.SUBTITLE'),
          onPress: () =>
            navigate('ClientList', {
              title: t('ACCESS.BLOCKED_CLIENTS.TITLE'),
              blockedClients: true,
              filter: CUSTOM_FILTERS.BLOCKED_CLIENT,
            }),
        },
      ],
    },
    {
      heading: t('USAGE.HEADING'),
      rows: [
        {
          label: t('USAGE.BLOCKING.TITLE'),
          subtitle: t('USAGE.BLOCKING.SUBTITLE'),
          onPress: () => navigate('BlockContent', {}),
        },
        {
          label: t('USAGE.LIMITS.TITLE'),
          subtitle: t('USAGE.LIMITS.SUBTITLE'),
          onPress: () => navigate('SetUsage', {}),
        },
        {
          label: t('USAGE.SWITCH_QOS.TITLE'),
          subtitle: t('USAGE.SWITCH_QOS.SUBTITLE'),
          onPress: () => navigate('SwitchQoSRulesList'),
        },
        {
          label: t('USAGE.SPEED_TEST.TITLE'),
          subtitle: t('USAGE.SPEED_TEST.SUBTITLE'),
          onPress: () => navigate('SpeedTest'),
        },
      ],
    },
    {
      heading: t('ACCOUNT.HEADING'),
      rows: [
        {
          label: t('ACCOUNT.YOUR_ACCOUNT.TITLE'),
          subtitle: accountSubtitle(bioAuthType),
          onPress: () => navigate('Account'),
        },
        {
          label: t('ADMIN.TITLE'),
          subtitle: t('ADMIN.SUBTITLE'),
          onPress: () => navigate('AdminAndAuthUser', { isFromClientVPN: false }),
        },
        {
          label: t('ACCOUNT.TWO_FACTOR_AUTH.TITLE'),
          subtitle: t('ACCOUNT.TWO_FACTOR_AUTH.SUBTITLE'),
          onPress: () => navigate('IntroTwoFactor', { isOnboarding: false }),
        },
        {
          label: t('ACCOUNT.CREATE_SITE.TITLE'),
          subtitle: t('ACCOUNT.CREATE_SITE.SUBTITLE'),
          onPress: () => navigate('CreateNetwork'),
        },
        {
          label: t('ACCOUNT.CHOOSE_NETWORK.TITLE'),
          subtitle: t('ACCOUNT.CHOOSE_NETWORK.SUBTITLE'),
          onPress: () => navigate('NetworkChoose'),
        },
        {
          label: t('ACCOUNT.DELETE_LOCATION.TITLE'),
          subtitle: t('ACCOUNT.DELETE_LOCATION.SUBTITLE'),
          onPress: () => navigate('OrgDelete'),
        },
        ...when(hasOtherOrganizations, {
          label: t('ADVANCED.CHANGE_ORG'),
          subtitle: organization,
          onPress: () => navigate('OrgChoose', { showLocationTitle: true }),
        }),
        ...when(isWeb(), {
          label: t('ADVANCED.CREATE_ORG.TITLE'),
          subtitle: t('ADVANCED.CREATE_ORG.SUBTITLE'),
          onPress: () => navigate('CreateOrganization'),
        }),
      ],
    },
    {
      heading: t('HELP.HEADING'),
      rows: [
        {
          label: <SupportLabel navigate={navigate} />,
          subtitle: t('ADVANCED.SUPPORT_CASES.SUBTITLE'),
          onPress: () => navigate('SupportCasesList'),
          hasControls: true,
        },
        {
          label: t('HELP.COMMUNITY.TITLE'),
          subtitle: t('HELP.COMMUNITY.SUBTITLE'),
          onPress: showCommunity,
        },
        { label: t('HELP.WISH.TITLE'), subtitle: t('HELP.WISH.SUBTITLE'), onPress: () => navigate('Wish') },
      ],
    },
    {
      heading: t('GENERAL.HEADING'),
      rows: [
        ...when(!isWeb(), {
          label: t('GENERAL.ABOUT.TITLE'),
          subtitle: t('GENERAL.ABOUT.SUBTITLE'),
          onPress: () => navigate('About'),
        }),
        {
          label: t('GENERAL.THEME_SELECT.TITLE'),
          subtitle: t('GENERAL.THEME_SELECT.SUBTITLE'),
          onPress: () => navigate('ThemeSelect'),
        },
      ],
    },
  ];

  const advancedRows: HubRow[] = [
    ...when(hasWireless, {
      label: t('ADVANCED.SITE_WIDE_WIRELESS.TITLE'),
      subtitle: t('ADVANCED.SITE_WIDE_WIRELESS.SUBTITLE'),
      onPress: () => navigate('WirelessSettings'),
    }),
    ...when(hasWireless, {
      label: t('ADVANCED.ADDRESS_TRANSLATION.TITLE'),
      subtitle: t('ADVANCED.ADDRESS_TRANSLATION.SUBTITLE'),
      onPress: () =>
        navigate('SSIDsList', { detailsScreenOverride: { name: 'NATBridge', presentedModally: true } }),
    }),
    {
      label: t('ADVANCED.FIRMWARE_UPDATES.TITLE'),
      subtitle: t('ADVANCED.FIRMWARE_UPDATES.SUBTITLE'),
      onPress: () => navigate('FirmwareUpgrades'),
    },
    {
      label: t('ADVANCED.LSP_PASSWORD.TITLE'),
      subtitle: t('ADVANCED.LSP_PASSWORD.SUBTITLE'),
      onPress: () => navigate('LSPPassword'),
    },
    ...when(hasVpnGateway, {
      label: t('ADVANCED.CLIENT_VPN.TITLE'),
      subtitle: t('ADVANCED.CLIENT_VPN.SUBTITLE'),
      onPress: () => navigate('ClientVPNSettingsWrapper'),
    }),
    ...when(hasVpnGateway, {
      label: t('ADVANCED.SITE_TO_SITE_VPN.TITLE'),
      subtitle: t('ADVANCED.SITE_TO_SITE_VPN.SUBTITLE'),
      onPress: () => navigate('SiteToSiteVPNSettingsWrapper'),
    }),
    ...when(hasGateway, {
      label: t('ADVANCED.LOCAL_ADDRESSING.TITLE'),
      subtitle: t('ADVANCED.LOCAL_ADDRESSING.SUBTITLE'),
      onPress: () => navigate('VlansList', { readOnly: true }),
    }),
    ...when(hasGateway, {
      label: t('ADVANCED.PORT_FORWARDING.TITLE'),
      subtitle: t('ADVANCED.PORT_FORWARDING.SUBTITLE'),
      onPress: () => navigate('PortForwarding'),
    }),
    ...when(hasAlpha, {
      label: t('ADVANCED.ONBOARDING.TITLE'),
      subtitle: t('ADVANCED.ONBOARDING.SUBTITLE'),
      onPress: () => launchOnboarding(actions),
    }),
  ];
  return { sections, advancedRows };
};

const Rows = ({ heading, rows }: { heading?: string; rows: HubRow[] }) => (
  <SummaryList
    hasSeparators
    // The last row has a line of its own.
    disableBottomBorder
    heading={heading}
    contentRows={rows}
    customRenderRow={({ label, ...row }) => <SimpleDisclosureRow {...row}>{label}</SimpleDisclosureRow>}
  />
);

/** The first page of the settings tab: all that can be set, and where. */
const SettingsScreen = () => {
  const { backgroundPrimary } = useThemeColors().navigation;
  const { sections, advancedRows } = useSections();
  const page = useRef<ScrollView>(null);
  // What unfolds at the foot of the page would stay out of sight.
  const showEnd = () => setTimeout(() => page.current?.scrollToEnd({ animated: true }));
  return (
    <ScrollView
      ref={page}
      style={{ backgroundColor: backgroundPrimary }}
      contentContainerStyle={centredContent}
      testID="SETTINGS_SCREEN"
    >
      {sections.map((section) => (
        <Rows key={section.heading} {...section} />
      ))}
      <AlphaFeatures />
      <DropDownRow title={t('ADVANCED.HEADING')} onChange={showEnd} testID="SETTINGS.ADVANCED">
        <Rows rows={advancedRows} />
      </DropDownRow>
    </ScrollView>
  );
};

const styles = StyleSheet.create({
  support: { flexDirection: 'row', alignItems: 'center', flexWrap: 'wrap', columnGap: SPACING.small },
  openCase: { height: 'auto', paddingVertical: SPACING.tiny, paddingHorizontal: SPACING.small },
});

export default SettingsScreen;
