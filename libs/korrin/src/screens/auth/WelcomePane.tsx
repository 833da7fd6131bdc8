/*
 * Draws one pane of the tour: a picture with title and message, the links and buttons around it,
 * and a sign of the position within the tour. It holds no state and reports each press through the
 * callbacks it was given. On the web it adds arrows to the previous and next pane and a link to
 * register; elsewhere it draws page dots instead. The way to the sign-in sits either in the header
 * or in the footer, never in both.
 */
import { KvoText } from '@korrin/components/KvoText';
import { PageIndicator } from '@korrin/components/PageIndicator';
import { RoundedButton } from '@korrin/components/RoundedButton';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { useThemeColors, useThemeMode } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { I18n } from '@korrin/i18n/translator';
import { isWeb } from '@korrin/platform/build';
import { sizeSelect } from '@korrin/tokens/legacyTheme';
import { type DimensionValue, ScrollView, StyleSheet, View } from 'react-native';
import { Picture, type WelcomePicture } from './art/welcome';
import { SignInCard } from './SignInBackground';
import { TextLink } from './TextLink';

export interface WelcomePaneProps {
  /**
   * Serves as the test ID of the pane.
   */
  id: string;
  title: string;
  message: string;
  image: WelcomePicture;
  /** Counted from 0. */
  position: number;
  /**
   * Needed to find the last pane: with 4 panes, position 3 fails the test 3 < 3, so the forward
   * arrow is hidden.
   */
  totalPanes: number;
  onDismiss: () => void;
  onRegister: () => void;
  onPressPrevPage: () => void;
  onPressNextPage: () => void;
  /**
   * With 'top' the login is a text link in the header, with 'bottom' a full button in the footer.
   */
  primaryActionPosition?: 'top' | 'bottom';
}

interface ChevronProps {
  direction: 'back' | 'forward';
  onPress: () => void;
  /**
   * If false, only the icon is left out; the box of fixed width around it stays, so the body
   * between the arrows doesn't shift.
   */
  isShown: boolean;
}

/** The first and the last pane lack one arrow, but keep its space. */
const Chevron = ({ direction, onPress, isShown }: ChevronProps) => {
  const { navigation } = useThemeColors();
  return (
    <View style={styles.chevron}>
      {isShown && (
        <TavrinIcon
          name={direction === 'back' ? 'chevron-back' : 'chevron-forward'}
          size="l"
          color={navigation.primary}
          onPress={onPress}
          accessibilityLabel={I18n.t(direction === 'back' ? 'PREVIOUS' : 'NEXT')}
          testID={`WELCOME.${direction}`}
        />
      )}
    </View>
  );
};

/** One pane of the tour, with the way back to the sign-in. */
export const WelcomePane = ({
  id,
  title,
  message,
  image,
  position,
  totalPanes,
  onDismiss,
  onRegister,
  onPressPrevPage,
  onPressNextPage,
  primaryActionPosition = 'top',
}: WelcomePaneProps) => {
  // The theme mode is the key into the picture, so the names of the modes and the keys of
  // WelcomePicture must stay the same.
  const drawing = image[useThemeMode()];
  const isActionOnTop = primaryActionPosition === 'top';
  const logIn = I18n.t('WELCOME_INTRO.LOG_IN');
  // Only the footer button uses this width. On the web it is a share of the pane whatever the
  // size; elsewhere it narrows from 100% to 60% on extra large screens.
  const buttonWidth: DimensionValue = isWeb() ? '30%' : sizeSelect({ default: '100%', extraLarge: '60%' });

  // Kept in a constant because it is placed in two ways below: between the arrows on the web, and
  // alone elsewhere.
  const body = (
    <View style={styles.body}>
      <Picture drawing={drawing} height={sizeSelect({ default: 230, small: 160 })} />
      <View style={styles.texts}>
        <KvoText textStyle="heading" accessibilityRole="header" screenStyles={styles.title}>
          {title}
        </KvoText>
        <KvoText screenStyles={styles.message}>{message}</KvoText>
      </View>
    </View>
  );

  // The page indicator counts from 1, so position 0 is passed as page 1. The header and footer
  // boxes are rendered even when they are empty, which keeps the middle in place from pane to
  // pane.
  return (
    <SignInCard>
      <View style={styles.pane} testID={id}>
        <View style={styles.header}>
          {isWeb() && (
            <TextLink text={I18n.t('LOGIN.CREATE_ACCOUNT_TEXT.REGISTER_NOW')} onPress={onRegister} />
          )}
          {isActionOnTop && <TextLink text={logIn} onPress={onDismiss} />}
        </View>
        <ScrollView contentContainerStyle={styles.middle}>
          {isWeb() ? (
            <View style={styles.row}>
              <Chevron direction="back" onPress={onPressPrevPage} isShown={position > 0} />
              {body}
              <Chevron direction="forward" onPress={onPressNextPage} isShown={position < totalPanes - 1} />
            </View>
          ) : (
            body
          )}
        </ScrollView>
        <View style={styles.footer}>
          {!isActionOnTop && (
            <View style={{ width: buttonWidth }}>
              <RoundedButton onPress={onDismiss}>{logIn}</RoundedButton>
            </View>
          )}
        </View>
        {!isWeb() && (
          <View style={styles.dots}>
            <PageIndicator numPages={totalPanes} activePage={position + 1} />
          </View>
        )}
      </View>
    </SignInCard>
  );
};

/**
 * A fixed height, because the header can be empty: off the web, a pane with its login at the
 * bottom has no links there.
 */
const HEADER_HEIGHT = 48;

const styles = StyleSheet.create({
  pane: { flex: 1, padding: SPACING.default },
  header: {
    height: HEADER_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: SPACING.large,
  },
  middle: { flexGrow: 1, justifyContent: 'center' },
  row: { flexDirection: 'row', alignItems: 'center' },
  chevron: { width: 40 },
  body: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  // As high as the longest text, so that the picture is in the same place on every pane.
  texts: { minHeight: 190, alignItems: 'center' },
  title: { marginTop: SPACING.large, textAlign: 'center' },
  message: { marginTop: SPACING.default, maxWidth: 380, textAlign: 'center' },
  footer: { minHeight: 64, alignItems: 'center', justifyContent: 'center' },
  dots: { height: SPACING.extraLarge },
});

export default WelcomePane;
