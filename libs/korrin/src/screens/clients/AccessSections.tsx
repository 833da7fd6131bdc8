/*
 * Draws the two groups of switches that edit a client's access: one blocks it, the other limits
 * its usage. Both read the same draft from the access editor and call `edit` with entries for the
 * chosen connections, so they agree on the client's state without talking to each other. The
 * stored access is the baseline: it decides whether a section starts open, and freeOn gets it when
 * a block or limit is lifted. Nothing is saved here.
 */
import { CheckBox } from '@korrin/components/CheckBox';
import { DropDownRow } from '@korrin/components/DropDownRow';
import { KvoText } from '@korrin/components/KvoText';
import { LimitSlider } from '@korrin/components/LimitSlider';
import { ListRow } from '@korrin/components/ListRow';
import { SwitchRow } from '@korrin/components/switchRows';
import {
  blockOn,
  type ClientAccess,
  freeOn,
  isBlockedBy,
  isLimitedBy,
  WIRED,
} from '@korrin/domain/clientAccess';
import { SPACING } from '@korrin/domain/constants';
import { makeTranslator } from '@korrin/i18n/scoped';
import { StyleSheet, View } from 'react-native';
import type { AccessEditor } from './useAccessEditor';

const block = makeTranslator({ scope: 'BLOCK_CLIENT' });
const limit = makeTranslator({ scope: 'THROTTLE_CLIENT' });

interface SectionProps {
  access: AccessEditor;
  stored: ClientAccess;
  disabled: boolean;
}

interface SelectAllRowProps {
  label: string;
  selected: boolean;
  onPress: () => void;
  testID: string;
}

/**
 * Holds no state of its own: the caller works out `selected` from the draft, so the box also gets
 * ticked when the last single switch is turned on.
 */
const SelectAllRow = ({ label, selected, onPress, testID }: SelectAllRowProps) => (
  <ListRow
    rowStyles={styles.row}
    onPress={onPress}
    isChecked={selected}
    accessory={<CheckBox selected={selected} />}
    testID={testID}
  >
    {label}
  </ListRow>
);

/** Toggles that block the client on each Wi-Fi network, and on the wired connection. */
export const BlockSection = ({ access, stored, disabled }: SectionProps) => {
  const { editor, ssids, gateway, onAir } = access;
  const { draft = {}, edit } = editor;
  // `connections` includes the wired one even without a gateway, while `shown` has it only if
  // there's a gateway and so a switch for it. The select-all box takes its state from `shown`, but
  // pressing it acts on `connections`, so a wired block is set and lifted along with the others
  // even when it has no switch.
  const connections = [...onAir, WIRED];
  const shown = gateway ? connections : onAir;
  // For an empty list `every` would be true, and the select-all box would be ticked with no
  // switches above it.
  if (shown.length === 0) return null;
  const isAllBlocked = shown.every((connection) => isBlockedBy(draft[connection]));
  const setBlocked = (chosen: readonly string[], isBlocked: boolean) =>
    edit(isBlocked ? blockOn(chosen) : freeOn(stored, chosen));
  const switchFor = (connection: string, name: string, testID = connection) => (
    <SwitchRow
      key={connection}
      value={isBlockedBy(draft[connection])}
      onValueChange={(isBlocked) => setBlocked([connection], isBlocked)}
      disabled={disabled}
      testID={`BLOCK_CLIENT.${testID}`}
    >
      {name}
    </SwitchRow>
  );
  // When all blocks are lifted, freeOn gets just the connections that are blocked in the draft.
  // Without a gateway, the wired one may not be among them, and its draft must then stay as it is.
  return (
    <DropDownRow
      noMargin
      title={block('HEADING')}
      openInitially={connections.some((connection) => isBlockedBy(stored[connection]))}
      testID="BLOCK_CLIENT"
    >
      <KvoText screenStyles={styles.text}>{block('SUBHEADING')}</KvoText>
      {gateway && switchFor(WIRED, gateway.name || gateway.serial, 'WIRED')}
      {ssids.map(({ number, name }) => switchFor(String(number), name))}
      <SelectAllRow
        label={block('SELECT_ALL_CHECKBOX')}
        selected={isAllBlocked}
        onPress={() =>
          setBlocked(
            isAllBlocked ? connections.filter((connection) => isBlockedBy(draft[connection])) : connections,
            !isAllBlocked,
          )
        }
        testID="BLOCK_CLIENT.ALL"
      />
    </DropDownRow>
  );
};

/** Sets the client's usage limit, and selects the Wi-Fi networks on which it applies. */
export const LimitSection = ({ access, stored, disabled }: SectionProps) => {
  const { editor, ssids, onAir, limitIndex, setLimitIndex, limitedOn, groupsOf } = access;
  const { draft = {}, edit } = editor;
  if (ssids.length === 0) return null;
  const isAllLimited = onAir.every((number) => isLimitedBy(draft[number]));
  const setLimited = (chosen: readonly string[], isLimited: boolean) =>
    edit(isLimited ? limitedOn(chosen) : freeOn(stored, chosen));
  // When every network is limited, a press only lifts the limits. Otherwise the order of the
  // spread matters: if limitedOn gives entries for networks 0 and 1, and groupsOf gives one for 1,
  // the later entry wins, so 0 becomes limited and 1 keeps its group. One press can call `edit`
  // twice, so the second call has to build on the result of the first, or the lifted wired block
  // would be lost.
  const toggleAll = () => {
    if (isAllLimited) return setLimited(onAir, false);
    // Limiting the client on all Wi-Fi networks also lifts a block on its wired connection.
    if (isBlockedBy(draft[WIRED])) edit(freeOn(stored, [WIRED]));
    // Where the client is in another kind of group, it stays there.
    edit({ ...limitedOn(onAir), ...groupsOf(stored) });
  };
  return (
    <View style={styles.section}>
      <DropDownRow
        noMargin
        title={limit('HEADING')}
        openInitially={onAir.some((number) => isLimitedBy(stored[number]))}
        testID="THROTTLE_CLIENT"
      >
        <KvoText screenStyles={styles.text}>{limit('SUBHEADING')}</KvoText>
        <View style={styles.slider}>
          <LimitSlider label={limit('SUBTITLE')} limitIndex={limitIndex} onValueChange={setLimitIndex} />
        </View>
        {ssids.map(({ number, name }) => (
          <SwitchRow
            key={number}
            value={isLimitedBy(draft[number])}
            onValueChange={(isLimited) => setLimited([String(number)], isLimited)}
            disabled={disabled}
            testID={`THROTTLE_CLIENT.${number}`}
          >
            {name}
          </SwitchRow>
        ))}
        <SelectAllRow
          label={limit('SELECT_ALL_CHECKBOX')}
          selected={isAllLimited}
          onPress={toggleAll}
          testID="THROTTLE_CLIENT.ALL"
        />
      </DropDownRow>
    </View>
  );
};

const styles = StyleSheet.create({
  section: { marginVertical: SPACING.default },
  text: { marginHorizontal: SPACING.default, marginVertical: SPACING.small },
  slider: { marginVertical: SPACING.default },
  row: { paddingHorizontal: SPACING.default },
});
