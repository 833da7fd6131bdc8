/*
 * Draws the form of a VLAN, and leaves the draft and its saving to useVlanEditor. The mode depends
 * on whether a VLAN was passed in: with one, the screen changes it, stays open after a save and
 * confirms the save with an alert; without one, it makes a new VLAN. The header is set up before
 * there is a draft, and the fields follow once the draft exists. Which fields are shown or locked
 * depends on the flags from the hook and on whether this is the default VLAN.
 */
import type { Vlan } from '@korrin/api/resources/vlans';
import { IPAddressInputRow, SubnetMaskSelectionRow } from '@korrin/components/addressRows';
import { BannerAlert } from '@korrin/components/alerts';
import { EditorScreen } from '@korrin/components/EditorScreen';
import { useEditorHeader } from '@korrin/components/editorHeader';
import { CancelButton } from '@korrin/components/headerButtons';
import { InputRow } from '@korrin/components/InputRow';
import { KvoText } from '@korrin/components/KvoText';
import { SectionHeader } from '@korrin/components/SectionHeader';
import { SwitchRow } from '@korrin/components/switchRows';
import { DEFAULT_VLAN, KEYBOARD_TYPE, SPACING } from '@korrin/domain/constants';
import { showAlert } from '@korrin/domain/dialogs';
import { LumoStatus } from '@korrin/domain/enums';
import { calculateNumberOfIPAddresses } from '@korrin/domain/subnets';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { notifyNonOptional } from '@korrin/platform/crashReports';
import { useAppSelector } from '@korrin/store/hooks';
import { getQZSerial } from '@korrin/store/selectors/devices';
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import { subnetOf, useVlanEditor } from './useVlanEditor';

const t = makeTranslator({ scope: 'CONFIGURE_VLAN' });

export interface ConfigureVlanParams {
  /** Left out for a new VLAN. */
  vlan?: Vlan;
  /** The id that the form proposes for a new VLAN. */
  newId?: number;
  /** The VLAN's part of the provider's IPv6 prefix. */
  ipv6Subnet?: string;
}

/**
 * Takes a single string, so callers join label and value in a template. Text mixed with
 * expressions in JSX would be several children and wouldn't fit the type.
 */
const Line = ({ children }: { children: string }) => (
  <KvoText textStyle="small" screenStyles={styles.line}>
    {children}
  </KvoText>
);

/** Makes a wired network on the security gateway, or changes one. */
const ConfigureVlanScreen = ({ vlan: opened, newId, ipv6Subnet }: ConfigureVlanParams) => {
  const { editor, canUseIpv6, hasRulesToMove, isHub } = useVlanEditor(opened, { newId });
  // Depends on the screen's parameter and not on the draft, so typing an id or a name can't change
  // the mode.
  const isNew = !opened;
  useEditorHeader(editor, {
    LeaveButton: CancelButton,
    // If the VLAN has already moved to its new subnet, but its firewall rules couldn't follow yet, ask before the user leaves.
    discardsChanges: !isNew && !hasRulesToMove,
    staysOpen: !isNew,
    // A new VLAN gets no alert, because the condition ends the expression before the call.
    onSaved: () => !isNew && showAlert(I18n.t('SUCCESS'), t('SUCCESS_MESSAGE')),
  });
  const gateway = useAppSelector(getQZSerial);
  // A missing gateway is only reported, and the form is still drawn. As an effect that depends on
  // the gateway, the report is made on mounting and when the gateway changes, not at every render.
  useEffect(() => {
    notifyNonOptional("param 'securityAppliance' undefined for ConfigureVlanScreen", gateway);
  }, [gateway]);

  const { draft, edit } = editor;
  // This return has to stay below all the hooks, because React needs the same hooks in the same
  // order at every render. Without a draft, the screen gets the editor but no fields.
  if (!draft) return <EditorScreen editor={editor} />;
  // The name and id of the default VLAN are locked, and its automatic firewall switch is left out.
  // A new VLAN doesn't count as the default one, whatever id is typed, because opened is
  // undefined.
  const isDefault = opened?.id === DEFAULT_VLAN;
  // The draft holds the mask as text: '24' becomes the number 24 before the addresses are counted.
  const addressCount = calculateNumberOfIPAddresses(Number.parseInt(draft.subnetMask, 10));
  // The last heading needs at least one switch below it: the site-to-site switch needs a hub, and
  // the firewall switch needs a VLAN other than the default one. The default VLAN of a site that
  // isn't a hub has neither, so the heading is left out too.
  return (
    <EditorScreen editor={editor}>
      {isNew && (
        <KvoText textStyle="subheading" accessibilityRole="header" screenStyles={styles.subheading}>
          {t('SUBHEADING')}
        </KvoText>
      )}
      {isDefault && <BannerAlert alertType={LumoStatus.warning} alertText={t('BANNER')} />}
      <InputRow
        description={t('NAME_DESCRIPTION')}
        placeholder={t('NAME_PLACEHOLDER')}
        value={draft.name}
        editable={!isDefault}
        onChangeText={(name) => edit({ name })}
      >
        {t('NAME')}
      </InputRow>
      <InputRow
        context="vlanID"
        placeholder={t('ID_PLACEHOLDER')}
        keyboardType={KEYBOARD_TYPE.numeric}
        value={draft.id}
        editable={!isDefault}
        onChangeText={(id) => edit({ id })}
      >
        {t('ID')}
      </InputRow>

      <SectionHeader style={styles.section}>{t('IPV4_HEADING')}</SectionHeader>
      <IPAddressInputRow
        title={t('IP.QZ')}
        context="qzIPAddress"
        cidrAddress={draft.applianceIp}
        leaveEditableBlank={false}
        onAddressChange={(applianceIp) => edit({ applianceIp })}
      />
      <SubnetMaskSelectionRow
        value={draft.subnetMask}
        onApplySubnetMask={(subnetMask) => edit({ subnetMask })}
      />
      <Line>{t('SUBNET_COUNT', { address_count: addressCount })}</Line>
      <Line>{`${t('SUBNET')}: ${subnetOf(draft)}`}</Line>

      {canUseIpv6 && (
        <>
          <SectionHeader style={styles.section}>{t('IPV6_HEADING')}</SectionHeader>
          <SwitchRow value={draft.useIpv6} onValueChange={(useIpv6) => edit({ useIpv6 })}>
            {t('IPV6')}
          </SwitchRow>
          <Line>{`${t('SUBNET')}: ${ipv6Subnet ?? ''}`}</Line>
        </>
      )}

      {(isHub || !isDefault) && <SectionHeader style={styles.section}>{t('OTHER')}</SectionHeader>}
      {isHub && (
        <SwitchRow
          value={draft.useSiteToSiteVPN}
          onValueChange={(useSiteToSiteVPN) => edit({ useSiteToSiteVPN })}
        >
          {t('SITE_TO_SITE_VPN')}
        </SwitchRow>
      )}
      {!isDefault && (
        <SwitchRow
          subtitle={t('SECURE.SUBTITLE')}
          context="automaticFirewall"
          value={draft.isSecureNetworkEnabled}
          onValueChange={(isSecureNetworkEnabled) => edit({ isSecureNetworkEnabled })}
        >
          {t('SECURE.TITLE')}
        </SwitchRow>
      )}
    </EditorScreen>
  );
};

/**
 * The bottom margin of 0 overrides the general margin on that side, so the subheading adds no
 * space above what follows it.
 */
const styles = StyleSheet.create({
  subheading: { margin: SPACING.default, marginBottom: 0 },
  section: { marginTop: SPACING.default },
  line: { marginHorizontal: SPACING.default, marginTop: SPACING.small },
});

export default ConfigureVlanScreen;
