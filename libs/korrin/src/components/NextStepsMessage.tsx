/*
 * Stacks an icon, a message and up to two buttons in a centred column. The first button is the
 * primary one and the second the destructive one; each is drawn only if its text is given, so a
 * callback alone shows nothing. The component holds no state and leaves all actions to its
 * callbacks.
 */
import { SPACING } from '@korrin/domain/constants';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { KvoText } from './KvoText';
import { ButtonType, RoundedButton } from './RoundedButton';
import { TavrinIcon, type TavrinIconProps } from './TavrinIcon';

export interface NextStepsMessageProps {
  message?: string;
  iconName?: string;
  /**
   * Takes whatever sizes the icon itself accepts, so the two can't drift apart.
   */
  iconSize?: TavrinIconProps['size'];
  iconColor?: string;
  buttonText?: string;
  onPress?: () => void;
  /**
   * Without this text there is no second button, and both `deleteAction` and `disabled` have no
   * effect.
   */
  deleteText?: string;
  deleteAction?: () => void;
  /** Disables only the button with the `deleteText`. */
  disabled?: boolean;
  testID?: string;
}

/**
 * Created once outside the component, so the default for `deleteAction` is the same function in
 * each render.
 */
const doNothing = () => {};

/** Shown instead of an empty list. Says what the user can do next. */
export const NextStepsMessage = memo(
  ({
    message,
    iconName = 'alert',
    iconSize = 'xl',
    iconColor = LEGACY_COLORS.lumoPurple,
    buttonText,
    onPress,
    deleteText,
    deleteAction = doNothing,
    disabled,
    testID,
  }: NextStepsMessageProps) => (
    <View style={styles.column} testID={testID}>
      <TavrinIcon name={iconName} size={iconSize} color={iconColor} />
      <KvoText textStyle="heading" screenStyles={styles.message}>
        {message}
      </KvoText>
      {buttonText && (
        <RoundedButton buttonType={ButtonType.primary} onPress={onPress}>
          {buttonText}
        </RoundedButton>
      )}
      {deleteText && (
        <RoundedButton buttonType={ButtonType.destructive} onPress={deleteAction} disabled={disabled}>
          {deleteText}
        </RoundedButton>
      )}
    </View>
  ),
);

const styles = StyleSheet.create({
  column: {
    width: '100%',
    alignItems: 'center',
    paddingHorizontal: SPACING.large,
    paddingVertical: SPACING.extraLarge,
  },
  message: { textAlign: 'center', paddingTop: SPACING.small, paddingBottom: SPACING.default },
});

export default NextStepsMessage;
