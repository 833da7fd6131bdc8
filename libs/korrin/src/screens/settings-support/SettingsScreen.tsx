/*
 * Builds the settings page from the tables in `settingsSections`: the screen gathers facts about
 * the network, the account and the phone, and sections and rows decide from these whether they are
 * shown. `Rows` turns the remaining entries into disclosure rows and hands them the tools they
 * need to navigate, log or dispatch. The advanced rows take the same path, but sit inside a
 * drop-down at the end of the page.
 */
import { DropDownRow } from '@korrin/components/DropDownRow';
import { KvoText } from '@korrin/components/KvoText';
import { useScreenNavigation } from '@korrin/components/navigation';
import { SimpleDisclosureRow } from '@korrin/components/SimpleDisclosureRow';
import { SummaryList } from '@korrin/components/SummaryList';
import { useAnalytics } from '@korrin/components/useAnalytics';
import { centredContent } from '@korrin/design/centred';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { isQZ55 } from '@korrin/domain/deviceModels';
import { I18n } from '@korrin/i18n/translator';
import { type BioAuthType, getBioAuthType } from '@korrin/store/actions/biometrics';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { hasQWDevices, hasQZDevices, qzDeviceSelector } from '@korrin/store/selectors/devices';
import { isSkeldraAccountReadySelector } from '@korrin/store/selectors/dnsSecurity';
import { currentOrganization, getOrgCount } from '@korrin/store/selectors/organizations';
import { useHasAlphaFeatures } from '@korrin/store/useNFOs';
import { useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import AlphaFeatures from './AlphaFeatures';
import { advancedRows, type SettingsFacts, type SettingsRow, settingsSections } from './settingsSections';

/**
 * Gives undefined until the phone has answered, and also if the query fails, so the facts can
 * change once after the first render.
 */
const useBioAuthType = (): BioAuthType | undefined => {
  const [type, setType] = useState<BioAuthType>();
  useEffect(() => {
    // If this fails, the phone counts as one without fingerprint or face recognition.
    getBioAuthType().then(setType, () => undefined);
  }, []);
  return type;
};

/**
 * Every fact is read on each render, whether or not a row needs it, which keeps the order of the
 * hooks fixed. The organization count has to be above 1: with 1 there is no other organization,
 * with 2 there is.
 */
const useSettingsFacts = (): SettingsFacts => ({
  hasWireless: useAppSelector(hasQWDevices),
  hasGateway: useAppSelector(hasQZDevices),
  hasVpnGateway: Boolean(isQZ55(useAppSelector(qzDeviceSelector))),
  hasSecurity: Boolean(useAppSelector(isSkeldraAccountReadySelector)),
  hasAlpha: useHasAlphaFeatures(),
  hasOtherOrganizations: useAppSelector(getOrgCount) > 1,
  organization: useAppSelector(currentOrganization).name,
  bioAuthType: useBioAuthType(),
});

interface RowsProps {
  heading?: string;
  rows: readonly SettingsRow[];
  facts: SettingsFacts;
}

const Rows = ({ heading, rows, facts }: RowsProps) => {
  // Collected here because hooks can't be called from the entries' `open` and `button` functions,
  // which run later or inside a loop.
  const tools = {
    navigate: useScreenNavigation().navigate,
    logEvent: useAnalytics(),
    actions: useActions(),
  };
  // An entry's own `subtitle` function has the last word: if it returns null, the row has no
  // subtitle and doesn't fall back to the translated one. Only an entry without such a function
  // uses `SUBTITLE` under its `texts` key.
  const drawRow = ({ texts, title, subtitle, open, button }: SettingsRow) => {
    // For a `texts` of "A.B" and no `title` function, the label is the translation of "A.B.TITLE".
    const label = title?.() ?? I18n.t(`${texts}.TITLE`);
    return (
      <SimpleDisclosureRow
        subtitle={subtitle ? (subtitle(facts) ?? undefined) : I18n.t(`${texts}.SUBTITLE`)}
        onPress={() => open(tools)}
        hasControls={button !== undefined}
      >
        {button ? (
          <View style={styles.withButton}>
            <KvoText>{label}</KvoText>
            {button(tools)}
          </View>
        ) : (
          label
        )}
      </SimpleDisclosureRow>
    );
  };
  // An entry without `isShown` is kept, since the missing call gives undefined and `??` turns that
  // into true. A result of false stays false, which `||` would not allow.
  return (
    <SummaryList
      hasSeparators
      // The last row draws its own line.
      disableBottomBorder
      heading={heading && I18n.t(heading)}
      contentRows={rows.filter(({ isShown }) => isShown?.(facts) ?? true)}
      customRenderRow={drawRow}
    />
  );
};

/** The first page of the app's settings tab. */
const SettingsScreen = () => {
  const { backgroundPrimary } = useThemeColors().navigation;
  const facts = useSettingsFacts();
  // Read only when the timeout in `showEnd` fires. By then the page may be gone and the ref null,
  // hence the optional call there.
  const page = useRef<ScrollView>(null);
  // Called when the user opens or closes the advanced settings, which are at the end of the page.
  const showEnd = () => setTimeout(() => page.current?.scrollToEnd({ animated: true }));
  // The heading also serves as the React key below, so no two of the shown sections may share one.
  const sections = settingsSections.filter(({ isShown }) => isShown?.(facts) ?? true);
  return (
    <ScrollView
      ref={page}
      style={{ backgroundColor: backgroundPrimary }}
      contentContainerStyle={centredContent}
      testID="SETTINGS_SCREEN"
    >
      {sections.map(({ heading, rows }) => (
        <Rows key={heading} heading={heading} rows={rows} facts={facts} />
      ))}
      <AlphaFeatures />
      <DropDownRow title={I18n.t('SETTINGS.ADVANCED.HEADING')} onChange={showEnd} testID="SETTINGS.ADVANCED">
        <Rows rows={advancedRows} facts={facts} />
      </DropDownRow>
    </ScrollView>
  );
};

/**
 * The button moves to the next line when a long label leaves no room beside it.
 */
const styles = StyleSheet.create({
  withButton: { flexDirection: 'row', alignItems: 'center', flexWrap: 'wrap', columnGap: SPACING.small },
});

export default SettingsScreen;
