/*
 * Lets the user choose a VLAN of the template and edit the id and subnet under which it will
 * arrive. The typed values live in the parent: each keystroke goes up through `stagedVlanUpdater`
 * and returns as `staged`, together with the errors found in it. The card keeps only whether it is
 * open and which errors it last showed. From those it derives the border colors, a single banner
 * and a single suggestion button.
 */
import { type BannerType, IconBanner } from '@korrin/components/IconBanner';
import { KvoText } from '@korrin/components/KvoText';
import { KvoTextInput, type KvoTextInputProps } from '@korrin/components/KvoTextInput';
import { RoundedButton } from '@korrin/components/RoundedButton';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { makeTranslator } from '@korrin/i18n/scoped';
import { platformSelect } from '@korrin/platform/build';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { NetworkKind } from './choice';
import { importFormatVlanId, type StagedVlan, type TemplateVlan, type VlanError } from './importRules';
import { NetworkCard } from './NetworkCard';

const t = makeTranslator({ scope: 'IMPORT_EXPORT_NETWORKS.IMPORT.CARD' });

/** The most serious error first. */
const banners: readonly { error: VlanError; type: BannerType; text: string }[] = [
  { error: 'default_id', type: 'negative', text: 'VLAN_DEFAULT_ID' },
  { error: 'ip_overlap', type: 'negative', text: 'VLAN_IP_OVERLAP' },
  { error: 'invalid_ip', type: 'negative', text: 'VLAN_INVALID_IP' },
  { error: 'duplicate_id', type: 'warning', text: 'VLAN_DUPLICATE_ID' },
];

const ErrorMessageBanner = ({ errorArr }: { errorArr: readonly VlanError[] }) => {
  // Walks through `banners` and not through the errors, so the order of that table decides. For
  // `duplicate_id` and `ip_overlap` together, the overlap is shown, whichever comes first in
  // `errorArr`.
  const banner = banners.find(({ error }) => errorArr.includes(error));
  // The key changes with the error, so React mounts a new banner instead of altering the one on
  // display.
  return banner ? (
    <IconBanner
      key={banner.error}
      bannerType={banner.type}
      alertText={t(banner.text)}
      textStyle="small"
      testID={`${banner.text}_BANNER`}
    />
  ) : null;
};

interface TextInputBoxProps extends Pick<KvoTextInputProps, 'value' | 'onChangeText' | 'keyboardType'> {
  header: string;
  width: number;
  borderColor?: string;
  testID?: string;
}

/**
 * The header doubles as the accessibility label, as the visible text is a separate element that
 * isn't tied to the input. Without a `borderColor` the border has the color of placeholders, which
 * marks a field without errors.
 */
const TextInputBox = ({ header, width, borderColor, ...input }: TextInputBoxProps) => {
  const { placeholder } = useThemeColors().text;
  return (
    <View style={{ width }}>
      <KvoText textStyle="smallSecondary">{header}</KvoText>
      <KvoTextInput
        {...input}
        accessibilityLabel={header}
        autoCorrect={false}
        screenStyles={[styles.input, { borderColor: borderColor ?? placeholder.color }]}
      />
    </View>
  );
};

/** The number pads of phones lack the slash. */
const subnetKeyboard = platformSelect<KvoTextInputProps['keyboardType']>({
  ios: 'numbers-and-punctuation',
  android: 'default',
  web: 'default',
});

interface VlanNetworkCardProps {
  vlan: TemplateVlan;
  /**
   * The id is kept as text, so the field can be empty or half typed. The subnet may be missing and
   * is then shown as an empty field.
   */
  staged: StagedVlan;
  /**
   * Takes only the field that changed. The parent merges it, so typing an id leaves the subnet
   * alone.
   */
  stagedVlanUpdater: (change: Partial<StagedVlan>) => void;
  /** The errors in the id and the subnet that the user has typed. */
  errors: readonly VlanError[];
  /** True if the typed subnet has no place for some of the reserved addresses. */
  losesAddresses: boolean;
  /** `undefined` until the firewall rules and the subnets of the other sites are known. */
  suggestIp?: () => void;
  suggestId: () => void;
  isSelected: boolean;
  tapHandler: (kind: NetworkKind, key: string) => void;
}

/** A VLAN of the template. If it has the id of one of the site's VLANs, it replaces that VLAN. */
export const VlanNetworkCard = ({
  vlan,
  staged,
  stagedVlanUpdater,
  errors,
  losesAddresses,
  suggestIp,
  suggestId,
  isSelected,
  tapHandler,
}: VlanNetworkCardProps) => {
  const { iconBanner } = useThemeColors();
  const [isOpen, setIsOpen] = useState(false);
  // Copied from `errors` during rendering. The lists are compared by content, because a new array
  // with the same errors would otherwise set the state again and again.
  const [shownErrors, setShownErrors] = useState<readonly VlanError[]>([]);
  // A VLAN that isn't selected isn't checked, and keeps showing its last errors.
  if (isSelected && errors.join() !== shownErrors.join()) setShownErrors(errors);

  const has = (error: VlanError) => shownErrors.includes(error);
  // An address error takes precedence over an id error. With both `ip_overlap` and `duplicate_id`
  // the button first suggests a subnet, and once that is accepted it turns into the one for the
  // id.
  const hasWrongIp = has('ip_overlap') || has('invalid_ip');
  // A theme without banner colors gives `undefined`, and the input then falls back to its normal
  // border.
  const colorOf = (type: BannerType) => iconBanner?.[type].color;
  // A field can have only one color, so the id that can't be used wins over the one that merely
  // replaces an existing VLAN.
  const idColor = () => {
    if (has('default_id')) return colorOf('negative');
    return has('duplicate_id') ? colorOf('warning') : undefined;
  };
  // The key comes from the template's VLAN and not from the typed id, so the VLAN stays chosen
  // while its id is edited.
  const press = () => {
    tapHandler('vlan', importFormatVlanId(vlan));
    setIsOpen(!isOpen);
  };
  // The button exists only while errors are shown. For an address error it is disabled until
  // `suggestIp` arrives, whereas an id can be suggested without waiting. The warning about lost
  // addresses depends on the current choice and not on the stored errors, so it disappears as soon
  // as the VLAN is deselected.
  return (
    <NetworkCard
      name={vlan.name}
      type="vlan"
      isSelected={isSelected}
      dropDown={isOpen}
      onRowPress={press}
      onDropDownPress={() => setIsOpen(!isOpen)}
      testID={`VLAN_NETWORK_CARD.${vlan.id}`}
    >
      <View testID={`VLAN_NETWORK_CARD.DROP_DOWN.${vlan.id}`} style={styles.body}>
        <View style={styles.fields}>
          <TextInputBox
            header="Vlan ID"
            width={60}
            keyboardType="numeric"
            value={staged.idText}
            onChangeText={(idText) => stagedVlanUpdater({ idText })}
            borderColor={idColor()}
          />
          <TextInputBox
            header="IP Address"
            width={200}
            keyboardType={subnetKeyboard}
            value={staged.subnet ?? ''}
            onChangeText={(subnet) => stagedVlanUpdater({ subnet })}
            borderColor={hasWrongIp ? colorOf('negative') : undefined}
          />
        </View>
        {shownErrors.length > 0 && (
          <RoundedButton
            buttonType="secondary"
            onPress={hasWrongIp ? suggestIp : suggestId}
            disabled={hasWrongIp && !suggestIp}
            containerStyles={styles.suggestion}
            textStyles={styles.bold}
            testID={`SUGGEST_BUTTON_${hasWrongIp ? 'IP' : 'ID'}`}
          >
            {t(hasWrongIp ? 'VLAN_SUGGEST_IP' : 'VLAN_SUGGEST_ID')}
          </RoundedButton>
        )}
        <ErrorMessageBanner errorArr={shownErrors} />
        {isSelected && losesAddresses && (
          <IconBanner bannerType="warning" alertText={t('VLAN_LOST_ADDRESSES')} textStyle="small" />
        )}
      </View>
    </NetworkCard>
  );
};

/**
 * The two inputs have fixed widths of 60 and 200, so `fields` wraps to put the second below the
 * first where the screen is too narrow.
 */
const styles = StyleSheet.create({
  body: { paddingHorizontal: SPACING.default, paddingBottom: SPACING.default, gap: SPACING.small },
  fields: { flexDirection: 'row', flexWrap: 'wrap', gap: SPACING.default },
  input: { borderWidth: 1, borderRadius: 4, padding: SPACING.small, marginTop: SPACING.tiny },
  suggestion: { alignSelf: 'flex-start' },
  bold: { fontWeight: 'bold' },
});
