import { SPACING } from '@korrin/domain/constants';
import { I18n } from '@korrin/i18n/translator';
import { platformSelect } from '@korrin/platform/build';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { StyleSheet, useWindowDimensions, type ViewStyle } from 'react-native';
import { TavrinIcon } from './TavrinIcon';

interface DeleteButtonProps {
  show?: boolean;
  onPress?: () => void;
  /** Puts the button at the right edge of the window instead of the left edge of its row. */
  hasCustomStyle?: boolean;
  testID?: string;
}

const HIDDEN_LEFT = -36;
const ROOM_AT_RIGHT = 40;

/** The round minus button of a row in edit mode. While `show` is false, it lies just outside the row. */
export const DeleteButton = ({
  show = false,
  onPress,
  hasCustomStyle = false,
  testID,
}: DeleteButtonProps) => {
  const { width } = useWindowDimensions();
  const position = hasCustomStyle
    ? { marginStart: show ? width - ROOM_AT_RIGHT : width }
    : { marginLeft: show ? 0 : HIDDEN_LEFT };
  return (
    <TavrinIcon
      name="remove-circle"
      size="xs"
      color="red"
      // A hidden button must not get the keyboard focus.
      onPress={show ? onPress : undefined}
      testID={testID}
      containerStyle={[styles.button, position]}
      accessibilityLabel={I18n.t('DELETE')}
    />
  );
};

const styles = StyleSheet.create({
  button: {
    width: 20,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
    marginRight: SPACING.default - SPACING.tiny,
    ...platformSelect<ViewStyle>({
      ios: {
        borderRadius: 10,
        shadowColor: LEGACY_COLORS.tileShadowColor,
        shadowOpacity: 0.12,
        shadowOffset: { width: 0, height: 2 },
        shadowRadius: 4,
      },
      android: { borderRadius: 10, elevation: 1 },
      web: { borderRadius: '50%' },
    }),
  },
});

export default DeleteButton;
