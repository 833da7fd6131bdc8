/*
 * Offers access and trunk as two radio options, each with its own text fields. The values belong
 * to the parent: a choice or a typed text leaves through `edit` as a partial change, and the new
 * value comes back through `port`. `useVlanTexts` sits between the two for the VLAN and voice VLAN
 * fields, while the allowed VLANs are passed on directly.
 */
import { PortVlanTypes } from '@korrin/api/schemas';
import { FormTextInput } from '@korrin/components/FormTextInput';
import { RadioSelectionList } from '@korrin/components/RadioSelectionList';
import { SummaryListHeading } from '@korrin/components/SummaryListHeading';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { BOX_BORDER_RADIUS, SPACING } from '@korrin/domain/constants';
import { makeTranslator } from '@korrin/i18n/scoped';
import { __TAVRIN_LUMO__ } from '@korrin/platform/build';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { PortVlans } from './portVlans';
import { useVlanTexts } from './useVlanTexts';

const t = makeTranslator({ scope: 'SWITCH_PORT_EDIT' });

/**
 * A component of its own, so the theme hook runs in its render and not inside the functions that
 * build the fields.
 */
const FieldCard = ({ children }: { children: ReactNode }) => (
  <View style={[styles.card, useThemeColors().infoCard]}>{children}</View>
);

interface PortVlanConfigProps {
  port: PortVlans;
  edit: (changes: PortVlans) => void;
}

/** Puts a port into one VLAN, or lets it carry several. */
export const PortVlanConfig = ({ port, edit }: PortVlanConfigProps) => {
  const { type, allowedVlans } = port;
  // Both sets of fields spread the same `vlanText`. The VLAN of an access port and the native VLAN
  // of a trunk are thus one value under two titles, and a change to its handling affects both.
  const { vlanText, voiceText } = useVlanTexts(port, edit);
  // The voice field depends on the key being present, not on its value: `{ voiceVlan: undefined }`
  // shows an empty choice to fill in, `{}` shows no field. Whoever builds `port` must leave the
  // key out where a voice VLAN doesn't apply.
  const accessFields = () => (
    <FieldCard>
      <FormTextInput
        title={t('VLAN.TITLE')}
        placeholder={t('VLAN.PLACEHOLDER')}
        {...vlanText}
        inputMode="numeric"
        testID="VLAN_CONFIG.VLAN"
      />
      {'voiceVlan' in port && (
        <FormTextInput
          title={t('VOICE_VLAN.TITLE')}
          placeholder={t('VOICE_VLAN.PLACEHOLDER')}
          {...voiceText}
          inputMode="numeric"
          testID="VLAN_CONFIG.VOICE_VLAN"
        />
      )}
    </FieldCard>
  );
  // The allowed VLANs stay free text and aren't parsed or checked here; `edit` gets exactly what
  // was typed. A missing value is shown as an empty text, which keeps the input controlled.
  const trunkFields = () => (
    <FieldCard>
      <FormTextInput
        title={t('NATIVE_VLAN.TITLE')}
        placeholder={t('NATIVE_VLAN.PLACEHOLDER')}
        {...vlanText}
        inputMode="numeric"
        testID="VLAN_CONFIG.NATIVE_VLAN"
      />
      <FormTextInput
        title={t('ALLOWED_VLANS.TITLE')}
        placeholder={t('ALLOWED_VLANS.PLACEHOLDER')}
        value={allowedVlans ?? ''}
        autoCapitalize="none"
        onChangeText={(text) => edit({ allowedVlans: text })}
        testID="VLAN_CONFIG.ALLOWED_VLANS"
      />
    </FieldCard>
  );
  // An option loses its fields only if the other one is chosen. With a `type` that is neither
  // access nor trunk, both options therefore keep theirs.
  return (
    <View>
      {!__TAVRIN_LUMO__ && <SummaryListHeading>{t('VLAN.TITLE')}</SummaryListHeading>}
      <RadioSelectionList
        testID="VLAN_CONFIG.OPTIONS"
        screenStyles={styles.options}
        selectedValue={type}
        onSelect={(chosen) => edit({ type: chosen })}
        options={[
          {
            label: t('ACCESS'),
            value: PortVlanTypes.access,
            textInputComponent: type === PortVlanTypes.trunk ? undefined : accessFields,
          },
          {
            label: t('TRUNK'),
            value: PortVlanTypes.trunk,
            textInputComponent: type === PortVlanTypes.access ? undefined : trunkFields,
          },
        ]}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  options: { marginHorizontal: SPACING.default },
  card: {
    marginTop: SPACING.default,
    paddingHorizontal: SPACING.default,
    paddingTop: SPACING.small,
    borderRadius: BOX_BORDER_RADIUS,
  },
});
