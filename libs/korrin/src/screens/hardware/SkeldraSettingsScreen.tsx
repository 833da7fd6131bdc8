/*
 * Shows the settings of the protection once the organisation's account is ready, and until then
 * reads the status or describes what the protection blocks. The editor combines the site's
 * settings and the offered policies into one draft. The policy and the excluded websites are
 * chosen on other screens, which write to that draft through callbacks. On saving, only what the
 * user changed is laid over the current settings, so that changes made elsewhere in the meantime
 * survive.
 */
import { type SkeldraPolicy, useSkeldraProtection } from '@korrin/api/resources/dnsSecurity';
import { InlineAlert } from '@korrin/components/alerts';
import { FullScreenContainerView } from '@korrin/components/containers';
import { DisclosureRow } from '@korrin/components/DisclosureRow';
import { DropDownRow } from '@korrin/components/DropDownRow';
import { EditorScreen } from '@korrin/components/EditorScreen';
import { useEditorHeader } from '@korrin/components/editorHeader';
import { KvoText } from '@korrin/components/KvoText';
import { useScreenNavigation } from '@korrin/components/navigation';
import { SwitchRow } from '@korrin/components/switchRows';
import { useCloseButton } from '@korrin/components/useCloseButton';
import { useEditor } from '@korrin/components/useEditor';
import { useReading } from '@korrin/components/useReading';
import { Waiting } from '@korrin/components/Waiting';
import { SPACING } from '@korrin/domain/constants';
import { isSameContent } from '@korrin/domain/sameContent';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import {
  getSecurityItemListDescriptions,
  isSkeldraAccountReadySelector,
} from '@korrin/store/selectors/dnsSecurity';
import { useCurrentNetworkId, useCurrentOrganizationId } from '@korrin/store/session';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { policyTitle, useLumoSkeldraPolicies } from './skeldraPolicies';
import { useApplyProtection, withOwnExclusions } from './useApplyProtection';

const t = makeTranslator({ scope: 'SKELDRA' });

const explainer = makeTranslator({ scope: 'ONBOARDING_FULLSTACK.SKELDRA_EXPLAINER' });

/** The kinds of threats that the protection blocks. */
const SecurityItems = () =>
  getSecurityItemListDescriptions().map(({ TITLE, DESCRIPTION }) => (
    <DropDownRow key={TITLE} noMargin title={TITLE}>
      <KvoText textStyle="smallSecondary" screenStyles={styles.description}>
        {DESCRIPTION}
      </KvoText>
    </DropDownRow>
  ));

/** Shown if the site has no gateway, or if the organisation has no account for the protection yet. */
const SecurityDescription = () => {
  // The editor sets up its own header with `useEditorHeader`. This view has no editor, so it needs
  // a close button of its own.
  useCloseButton({ side: 'headerLeft' });
  return (
    <FullScreenContainerView withScroll>
      <SecurityItems />
    </FullScreenContainerView>
  );
};

interface ProtectionDraft {
  enabled: boolean;
  /**
   * Null if the site has no policy and none of the offered ones is the default.
   */
  policyId: number | null;
  excluded: string[];
}

/**
 * Takes the first policy marked as default, or null if there is none.
 */
const defaultIdOf = (policies: readonly SkeldraPolicy[]) =>
  policies.find((policy) => policy.default)?.id ?? null;

const SecurityEditor = () => {
  const { navigate } = useScreenNavigation();
  const networkId = useCurrentNetworkId();
  const protection = useSkeldraProtection({ networkId });
  const policies = useLumoSkeldraPolicies(useCurrentOrganizationId());
  const apply = useApplyProtection();
  // Kept only while the editor is mounted, so a closed card returns the next time the screen opens
  // if the protection is still off.
  const [isCardClosed, setIsCardClosed] = useState(false);
  /** The cloud's list as it was before the user changed it. */
  const exclusionsBefore = useRef<readonly string[]>([]);
  // The draft needs both readings. Until both have data, `stored` is undefined, so no half-filled
  // draft with a missing default policy can appear.
  const editor = useEditor<ProtectionDraft>({
    stored:
      protection.data && policies.data
        ? {
            enabled: protection.data.skeldraProtectionEnabled,
            // The site may have a stricter policy than the app offers. It stays until the user picks another one.
            policyId: protection.data.skeldraPolicyId || defaultIdOf(policies.data),
            excluded: protection.data.excludedDomains,
          }
        : undefined,
    reading: [protection, policies],
    // Each field is decided separately against `current`. A field the user didn't change keeps its
    // current value, with one exception: if the site has no policy, the draft's default is sent.
    // Turning on the protection for such a site with a default policy of id 7 therefore also
    // stores 7. The exclusions are merged from three lists: the current one, the one from before
    // the user's changes, and the draft's.
    save: ({ enabled, policyId, excluded }, changes) =>
      apply(networkId ?? '', (current) => ({
        skeldraProtectionEnabled: changes.enabled === undefined ? current.skeldraProtectionEnabled : enabled,
        skeldraPolicyId: changes.policyId === undefined ? current.skeldraPolicyId || policyId : policyId,
        excludedDomains: changes.excluded
          ? withOwnExclusions(current.excludedDomains, exclusionsBefore.current, excluded)
          : current.excludedDomains,
      })),
  });
  useEditorHeader(editor);

  const { draft, edit } = editor;
  // This return must stay below all the hooks, because React needs the same hooks in the same
  // order at every render.
  if (!draft) return <EditorScreen editor={editor} />;
  const { enabled, policyId, excluded } = draft;
  const offered = policies.data ?? [];
  // Undefined if the site has a policy that isn't offered. The row then has no subtitle, but the
  // draft keeps the policy's id.
  const selectedPolicy = offered.find(({ id }) => id === policyId);
  const choosePolicy = () =>
    navigate('SkeldraPolicies', {
      selectedPolicy,
      skeldraPolicies: offered,
      updateSelectedPolicy: ({ id }) => edit({ policyId: id }),
    });
  // Remembers the list that the user's changes start from, before the other screen opens. While
  // the draft equals the stored list, the stored list is that base. Once they differ, the older
  // base is kept: if the user added B to a list of A, and the cloud's list has since become A and
  // C, the base remains A. Taking the newer list as the base would make C look like a website that
  // the user removed.
  const exclude = () => {
    const stored = protection.data?.excludedDomains;
    if (stored && isSameContent(excluded, stored)) exclusionsBefore.current = stored;
    navigate('SkeldraExcludedURLs', {
      passedExcludedURLs: excluded,
      // If the user only looked at the list, ignore it: the cloud's list may be newer by now.
      updateURLs: (urls) => !isSameContent(urls, excluded) && edit({ excluded: urls }),
    });
  };
  // The two rows follow the switch in the draft, so they dim and stop reacting as soon as it is
  // turned off. The card follows the stored setting instead, and stays visible after the switch is
  // turned on until the loaded data says that the protection is enabled.
  return (
    <EditorScreen editor={editor}>
      <SwitchRow
        value={enabled}
        subtitle={t('ENABLE.DESCRIPTION')}
        onValueChange={(isOn) => edit({ enabled: isOn })}
      >
        {t('ENABLE.TITLE')}
      </SwitchRow>
      <View style={!enabled && styles.off}>
        <DisclosureRow
          subtitle={selectedPolicy && policyTitle(selectedPolicy)}
          onPress={enabled ? choosePolicy : undefined}
        >
          {t('POLICY.TITLE')}
        </DisclosureRow>
        <DisclosureRow onPress={enabled ? exclude : undefined}>{t('EXCLUDED_URLS.TITLE')}</DisclosureRow>
      </View>
      <SecurityItems />
      <InlineAlert
        screenStyles={styles.card}
        visible={!isCardClosed && protection.data?.skeldraProtectionEnabled === false}
        alertTitle={explainer('TITLE')}
        alertMessage={explainer('DESCRIPTION')}
        primaryButtonText={I18n.t('LEARN_MORE')}
        onPrimaryPress={() => navigate('SkeldraExplainer', { isOnboarding: false })}
        onExit={() => setIsCardClosed(true)}
      />
    </EditorScreen>
  );
};

/** The settings of the protection, which keeps the site's clients away from dangerous websites. */
const SkeldraSettingsScreen = () => {
  // Once the selector is true, the editor appears whatever the state of the reading. If the
  // reading succeeds and the selector is still false, the description is shown. Loading and
  // failure are left to `Waiting`.
  const { getSkeldraStatus } = useActions();
  const isReady = useAppSelector(isSkeldraAccountReadySelector);
  const reading = useReading(getSkeldraStatus, useCurrentOrganizationId(), isReady);
  if (isReady) return <SecurityEditor />;
  return reading.isSuccess ? <SecurityDescription /> : <Waiting reading={reading} />;
};

const styles = StyleSheet.create({
  off: { opacity: 0.5 },
  card: { marginTop: SPACING.default },
  description: { marginHorizontal: SPACING.default, marginBottom: SPACING.small },
});

export default SkeldraSettingsScreen;
