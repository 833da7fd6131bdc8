/*
 * Draws the rows with checkboxes on the screen that exports networks. `CheckBoxRow` is the base,
 * and the header and the rows for a Wi-Fi network or a VLAN fill it with their icon, text and test
 * ids. None of them holds state: the tick comes in as a property, and a press only reports the
 * kind and key to the screen, which passes down the new selection.
 */
import { CheckBox } from '@korrin/components/CheckBox';
import type { Features } from '@korrin/components/contextHelpTopics';
import { KvoText } from '@korrin/components/KvoText';
import { SimpleDisclosureRow } from '@korrin/components/SimpleDisclosureRow';
import { Touchable } from '@korrin/components/Touchable';
import { SPACING } from '@korrin/domain/constants';
import { makeTranslator } from '@korrin/i18n/scoped';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { NetworkIcon } from '../NetworkIcon';
import type { NetworkKind } from './choice';

const t = makeTranslator({ scope: 'IMPORT_EXPORT_NETWORKS.EXPORT' });

interface CheckBoxRowProps {
  children: ReactNode;
  subtitle?: string;
  icon?: ReactNode;
  /**
   * The row doesn't flip this itself. Unless the parent changes it in `onPress`, the tick stays as
   * it was.
   */
  selected: boolean;
  onPress: () => void;
  /**
   * Applied after the row's own style, so it wins where both set the same property.
   */
  screenStyles?: StyleProp<ViewStyle>;
  testID: string;
  /**
   * A help topic for the label. It also adds space before the checkbox.
   */
  context?: Features;
  /** Default: the row's `testID` with the ending ".CHECKBOX". */
  boxTestID?: string;
}

/** A checkbox that the user ticks or clears by pressing anywhere on its row. */
export const CheckBoxRow = ({
  children,
  subtitle,
  icon,
  selected,
  onPress,
  context,
  screenStyles,
  testID,
  boxTestID = `${testID}.CHECKBOX`,
}: CheckBoxRowProps) => (
  <Touchable transparentBackground isChecked={selected} onPress={onPress} testID={testID}>
    <View style={[styles.row, screenStyles]}>
      <View style={styles.label}>
        <SimpleDisclosureRow icon={icon} subtitle={subtitle} context={context}>
          {children}
        </SimpleDisclosureRow>
      </View>
      <View style={[styles.box, context && styles.besideHelp]}>
        <CheckBox selected={selected} testID={boxTestID} />
      </View>
    </View>
  </Touchable>
);

/**
 * Kept literal with `as const`, so that the translator gets exact keys and not just any string. A
 * new kind of network needs an entry here.
 */
const headings = { ssid: 'SSID_LIST_HEADER', vlan: 'VLAN_LIST_HEADER' } as const;

interface SelectAllHeaderProps {
  type: NetworkKind;
  isAllSelected: boolean;
  /**
   * Receives the state before the press, so true means that the user wants to clear them all.
   */
  selectAllTapHandler: (type: NetworkKind, isAllSelected: boolean) => void;
}

/**
 * Ticks or clears a whole kind at once. For "ssid" the row gets the test id SELECT_ALL_HEADER_SSID
 * and the box just SSID, in place of the usual ending.
 */
export const SelectAllHeader = ({ type, isAllSelected, selectAllTapHandler }: SelectAllHeaderProps) => (
  <CheckBoxRow
    selected={isAllSelected}
    onPress={() => selectAllTapHandler(type, isAllSelected)}
    screenStyles={styles.heading}
    testID={`SELECT_ALL_HEADER_${type.toUpperCase()}`}
    boxTestID={type.toUpperCase()}
  >
    <KvoText textStyle="secondary">{t(headings[type])}</KvoText>
  </CheckBoxRow>
);

interface ExportRowProps {
  isSelected: boolean;
  /**
   * The key is the number of a Wi-Fi network or the id of a VLAN. The two can coincide, so the
   * kind has to go with it.
   */
  tapHandler: (type: NetworkKind, key: number) => void;
}

export const SsidExportRow = ({
  ssid: { number, name, enabled },
  isSelected,
  tapHandler,
}: ExportRowProps & { ssid: { number: number; name: string; enabled: boolean } }) => (
  <CheckBoxRow
    icon={<NetworkIcon name="wifi" size="s" isActive={enabled} />}
    selected={isSelected}
    onPress={() => tapHandler('ssid', number)}
    testID={`SSID_EXPORT_ROW.${number}`}
  >
    {name}
  </CheckBoxRow>
);

/**
 * Unlike a Wi-Fi network, a VLAN comes without an `enabled` flag here, so its icon gets no active
 * state.
 */
export const VlanExportRow = ({
  vlan: { id, name },
  isSelected,
  tapHandler,
}: ExportRowProps & { vlan: { id: number; name: string } }) => (
  <CheckBoxRow
    icon={<NetworkIcon name="sitemap" size="s" />}
    selected={isSelected}
    onPress={() => tapHandler('vlan', id)}
    testID={`VLAN_EXPORT_ROW.${id}`}
  >
    {name}
  </CheckBoxRow>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  label: { flex: 1 },
  box: { marginEnd: SPACING.default },
  besideHelp: { marginStart: SPACING.small },
  heading: { marginTop: SPACING.default },
});
