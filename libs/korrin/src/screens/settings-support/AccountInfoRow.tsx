import { InputModal, type InputModalProps } from '@korrin/components/InputModal';
import { KvoText } from '@korrin/components/KvoText';
import { ListRow } from '@korrin/components/ListRow';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { SPACING } from '@korrin/domain/constants';
import { LumoStatus } from '@korrin/domain/enums';
import { noneIfFalsey } from '@korrin/domain/strings';
import { useState } from 'react';
import { StyleSheet } from 'react-native';

interface AccountInfoRowProps extends Pick<InputModalProps, 'keyboardType' | 'autoCapitalize' | 'loading'> {
  label: string;
  /** The value that the cloud has. */
  stored?: string | null;
  /** The title of the dialog in which the value is changed. */
  title: string;
  canEdit: boolean;
  /** Called when the user saves the value. It has to call `close` itself. */
  onSave: (text: string, close: () => void) => unknown;
  /** Why the value couldn't be saved. */
  notice?: string;
  testID: string;
}

/** A fact about the account, with a pencil for changing it. */
export const AccountInfoRow = ({
  label,
  stored,
  title,
  canEdit,
  onSave,
  notice,
  testID,
  ...dialog
}: AccountInfoRowProps) => {
  const [typed, setTyped] = useState<string>();
  const [isOpen, setIsOpen] = useState(false);
  const text = typed ?? stored ?? '';
  const close = () => setIsOpen(false);
  const save = () => onSave(text, close);
  return (
    <>
      <ListRow
        rowStyles={styles.row}
        leftStyle={styles.label}
        rightStyle={styles.value}
        value={
          <KvoText selectable textStyle="secondary" screenStyles={styles.valueText} testID={testID}>
            {noneIfFalsey(stored)}
          </KvoText>
        }
        accessory={
          canEdit && (
            <TavrinIcon
              name="edit"
              size="s"
              onPress={() => setIsOpen(true)}
              accessibilityLabel={title}
              containerStyle={styles.pencil}
              hitSlop={SPACING.small}
            />
          )
        }
      >
        {label}
      </ListRow>
      <InputModal
        {...dialog}
        visible={isOpen}
        title={title}
        value={text}
        onChangeText={setTyped}
        onPrimaryPress={save}
        onSubmitEditing={save}
        onExit={close}
        alert={notice === undefined ? undefined : { status: LumoStatus.bad, message: notice }}
      />
    </>
  );
};

const styles = StyleSheet.create({
  row: { marginHorizontal: SPACING.default },
  label: { width: 'auto', marginRight: SPACING.small },
  value: { flexShrink: 1, alignItems: 'center' },
  // `minWidth` lets a long name without spaces continue on the next line.
  valueText: { flexShrink: 1, minWidth: 0, textAlign: 'right' },
  pencil: { marginLeft: SPACING.small },
});
