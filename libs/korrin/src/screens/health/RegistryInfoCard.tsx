/*
 * Shows the live registry state of one appliance as three lines of label and value, with an
 * explanation that can be unfolded. A hook delivers the state, and the helpers from
 * `./registryStatus` turn that one object into the texts and the status icon, so the lines belong
 * to the same moment. The only state kept here is whether the explanation is open.
 */
import { KvoText } from '@korrin/components/KvoText';
import PressableOpacity from '@korrin/components/PressableOpacity';
import { ButtonType, RoundedButton } from '@korrin/components/RoundedButton';
import { StatusIcon } from '@korrin/components/StatusIcon';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import KvoSpinner from '@korrin/design/KvoSpinner';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import type { GeneralStatus } from '@korrin/domain/enums';
import { customDocumentationUrl } from '@korrin/domain/links';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { contactOf, getRegistryDetails, getRegistryStatusColor } from './registryStatus';
import { useRegistryState } from './useRegistryState';

const t = makeTranslator({ scope: 'VPN_HEALTH_OVERVIEW.SITE_INFO' });

/**
 * One line of the card. The icon appears only if a status is passed, which just the registry line
 * does.
 */
const Fact = ({ label, value, status }: { label: string; value: string; status?: GeneralStatus }) => (
  <View style={styles.fact}>
    <View style={styles.line}>
      {status && <StatusIcon status={status} />}
      <KvoText>{label}</KvoText>
    </View>
    <KvoText textStyle="secondary">{value}</KvoText>
  </View>
);

/** How the security gateway reaches the registry through which the sites find each other. */
export const RegistryInfoCard = ({ applianceId }: { applianceId?: string }) => {
  const { navigation } = useThemeColors();
  const live = useRegistryState(applianceId);
  // Starts folded, and is folded again whenever the card is mounted anew.
  const [isExpanded, setIsExpanded] = useState(false);
  // The background depends on the theme, so it can't be part of the static styles. The spinner
  // uses the same array, which gives it the padding and background of the finished card.
  const card = [styles.card, { backgroundColor: navigation.backgroundPrimary }];
  // Must stay below the hooks, since they have to run on each render, whether or not there is a
  // state yet. Past this line, `live` is known to exist for the helpers.
  if (!live) return <KvoSpinner style={[styles.spinner, card]} />;
  // The text and the documentation button appear together when the card is open. The toggle is
  // there in both cases and announces its state to screen readers through `aria-expanded`.
  return (
    <View style={card}>
      <Fact
        label={t('REGISTRY_PORT')}
        value={getRegistryDetails(live)}
        status={getRegistryStatusColor(live)}
      />
      <Fact label={t('PRIVATE_IP')} value={contactOf(live, 'private_contact')} />
      <Fact label={t('PUBLIC_IP')} value={contactOf(live, 'public_contact')} />
      {isExpanded && <KvoText textStyle="smallSecondary">{t('MORE_INFO_TEXT')}</KvoText>}
      <View style={styles.line}>
        {isExpanded && (
          <RoundedButton
            buttonType={ButtonType.secondary}
            onPress={() => customDocumentationUrl(t('LEARN_MORE_LINK'), I18n.t('DOCS.URL.ENTERPRISE'))}
          >
            {I18n.t('LEARN_MORE')}
          </RoundedButton>
        )}
        <PressableOpacity
          accessibilityRole="button"
          aria-expanded={isExpanded}
          onPress={() => setIsExpanded(!isExpanded)}
          style={styles.toggle}
        >
          <KvoText screenStyles={{ color: navigation.primary }}>{t(isExpanded ? 'LESS' : 'MORE')}</KvoText>
          <TavrinIcon
            name={isExpanded ? 'chevron-down' : 'chevron-up'}
            size="xs"
            color={navigation.primary}
          />
        </PressableOpacity>
      </View>
    </View>
  );
};

/**
 * `fact` may wrap, so a long value moves below its label instead of being squeezed. `toggle` fills
 * the rest of its line and aligns its content to the end, so it stays at that edge with or without
 * the button before it.
 */
const styles = StyleSheet.create({
  card: { padding: SPACING.default, rowGap: SPACING.small },
  spinner: { alignItems: 'center' },
  line: { flexDirection: 'row', alignItems: 'center', columnGap: SPACING.small },
  fact: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: SPACING.small,
  },
  toggle: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    columnGap: SPACING.tiny,
  },
});

export default RegistryInfoCard;
