import { SPACING } from '@korrin/domain/constants';
import { showFailure } from '@korrin/domain/dialogs';
import { GeneralStatus } from '@korrin/domain/enums';
import { failureText } from '@korrin/domain/failures';
import { I18n } from '@korrin/i18n/translator';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { memo, type ReactNode, useEffect, useRef, useState } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { InputModal, type InputModalAlert } from './InputModal';
import { KvoText } from './KvoText';
import { TavrinIcon } from './TavrinIcon';

export interface EditableNameHeaderProps {
  /** The current name. */
  title?: string;
  /** What the name belongs to, such as "device". Part of the prompt's title. */
  entity?: string;
  /** Without it, the name can't be edited. */
  save?: ((name: string) => Promise<unknown>) | null;
  icon?: ReactNode;
  promptIcon?: ReactNode;
  titleStyle?: StyleProp<TextStyle>;
  shouldFlex?: boolean;
  containerStyles?: StyleProp<ViewStyle>;
  testID?: string;
}

/** A name at the top of a screen. The user can change it in a prompt. */
export const EditableNameHeader = memo(
  ({
    title = '',
    entity,
    save,
    icon,
    promptIcon,
    titleStyle,
    shouldFlex = false,
    containerStyles,
    testID,
  }: EditableNameHeaderProps) => {
    const [isOpen, setIsOpen] = useState(false);
    const [name, setName] = useState(title);
    const [alert, setAlert] = useState<InputModalAlert | null>(null);
    const [isSaving, setIsSaving] = useState(false);
    const [promptTitle] = useState(() => I18n.t('EDITABLE_NAME_HEADER_MODAL_TITLE_TEXT', { entity }));

    const [lastTitle, setLastTitle] = useState(title);
    if (title !== lastTitle) {
      setLastTitle(title);
      // Don't overwrite what the user is typing.
      if (title && (!isOpen || name === lastTitle)) setName(title);
    }
    // The latest title, for callbacks: the screen may already pass the new name while `save` is still in progress.
    const currentTitle = useRef(title);
    useEffect(() => {
      currentTitle.current = title;
    }, [title]);

    /** Counts how often the prompt was closed. When a save ends, the prompt may be closed, or open again for another edit. */
    const closings = useRef(0);
    // Leaving the screen also counts as closing the prompt.
    useEffect(
      () => () => {
        closings.current += 1;
      },
      [],
    );
    const open = save ? () => setIsOpen(true) : undefined;
    const close = () => {
      closings.current += 1;
      setIsOpen(false);
      setName(currentTitle.current);
      setIsSaving(false);
      setAlert(null);
    };
    const submit = async () => {
      const before = closings.current;
      setIsSaving(true);
      try {
        await save?.(name);
        if (before === closings.current) close();
      } catch (reason) {
        if (before !== closings.current) return showFailure(reason);
        setAlert({ message: failureText(reason), status: GeneralStatus.bad });
        setIsSaving(false);
      }
    };

    return (
      <View style={[styles.header, containerStyles]}>
        {icon}
        <View
          testID={testID}
          style={[styles.title, Boolean(icon) && styles.besideIcon, shouldFlex && styles.flexible]}
        >
          <KvoText textStyle="heading" screenStyles={[styles.name, titleStyle]} onPress={open}>
            {title}
          </KvoText>
        </View>
        {save && (
          <TavrinIcon
            name="edit"
            size="s"
            color={LEGACY_COLORS.secondaryButton}
            containerStyle={styles.pencil}
            onPress={open}
            testID={testID && `${testID}.EDIT`}
            accessibilityLabel={promptTitle}
          />
        )}
        <InputModal
          autoFocus
          value={name}
          title={promptTitle}
          visible={isOpen}
          alert={alert}
          promptIcon={promptIcon}
          loading={isSaving}
          onChangeText={(text) => {
            setName(text);
            setAlert(null);
          }}
          onPrimaryPress={submit}
          onSubmitEditing={submit}
          onExit={close}
        />
      </View>
    );
  },
);

const styles = StyleSheet.create({
  // A long name wraps. Otherwise it would push the pencil off the screen.
  header: { flexDirection: 'row', alignItems: 'center', padding: SPACING.default, maxWidth: '100%' },
  title: { flexShrink: 1 },
  besideIcon: { marginLeft: SPACING.small },
  flexible: { flex: 1, flexWrap: 'wrap' },
  // Keeps a word that is longer than the line from pushing the pencil off the screen in the browser.
  name: { maxWidth: '100%' },
  pencil: { marginLeft: SPACING.small, alignSelf: 'center' },
});

export default EditableNameHeader;
