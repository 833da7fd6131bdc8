/*
 * Shows an attach icon that opens the document picker for images and hands the chosen one to the
 * parent as a name and base64 text. The parent keeps the file and reports back through `hasFile`,
 * which puts a badge on the icon.
 */
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { showFailure } from '@korrin/domain/dialogs';
import { pickDocument, readBase64 } from '@korrin/platform/files';
import type { StyleProp, ViewStyle } from 'react-native';

export interface ChosenFile {
  name: string;
  /** In base64. */
  content: string;
}

interface AttachFileButtonProps {
  hasFile: boolean;
  setFile: (file: ChosenFile) => void;
  containerStyle?: StyleProp<ViewStyle>;
}

/** Picks a picture for a message. */
export const AttachFileButton = ({ hasFile, setFile, containerStyle }: AttachFileButtonProps) => {
  const { active } = useThemeColors().text;
  const attachFile = async () => {
    const picked = await pickDocument(['image/*']);
    // Without a picked name nothing happens, and an earlier file stays. The content is read before
    // `setFile` is called, so a failed read also leaves the parent unchanged and ends in
    // `showFailure`.
    if (picked?.name) setFile({ name: picked.name, content: await readBase64(picked.uri) });
  };
  return (
    <TavrinIcon
      name="attach"
      size="s"
      color={active?.color}
      hasBadge={hasFile}
      hitSlop={SPACING.small}
      onPress={() => void attachFile().catch(showFailure)}
      containerStyle={containerStyle}
      accessibilityLabel="Attach"
      testID="ATTACH_FILE_BUTTON"
    />
  );
};
