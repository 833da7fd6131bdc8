/*
 * Draws the help about QR codes in two parts that callers combine: a header that folds, and a card
 * with a sample code and two buttons. Whether the header is open is state kept by the expandable
 * base class, while the presses on the card go straight to the caller. The corners are divided
 * between the parts, so that an open header and the card below it look like one box.
 */
import { ExpandableContainer, type ExpandableContainerProps } from '@korrin/components/DropDownRow';
import { KvoText } from '@korrin/components/KvoText';
import { ButtonType, RoundedButton } from '@korrin/components/RoundedButton';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { Touchable } from '@korrin/components/Touchable';
import { WrappingButtonRow } from '@korrin/components/WrappingRow';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { isWeb } from '@korrin/platform/build';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { StyleSheet, View } from 'react-native';
import QRCode from 'react-native-qrcode-svg';

const t = makeTranslator({ scope: 'ONBOARDING_FULLSTACK.ADD_HARDWARE.QR' });

interface HeaderProps {
  isExpanded: boolean;
  /**
   * Left out when the header can't be folded. It's then disabled and has no arrow.
   */
  onPress?: () => void;
}

const Header = ({ isExpanded, onPress }: HeaderProps) => {
  const { infoCard, navigation } = useThemeColors();
  // Later styles win, so an open header loses the rounding of its bottom corners, where the card
  // joins on. When closed, the last entry is `false`, which React Native ignores, and all four
  // corners stay round.
  return (
    <Touchable
      accessibilityState={{ expanded: isExpanded }}
      disabled={!onPress}
      onPress={onPress}
      underlayColor={infoCard.backgroundColor}
    >
      <View style={[styles.header, infoCard, isExpanded && styles.openHeader]}>
        <KvoText textStyle="subheading" screenStyles={[styles.title, { color: navigation.primary }]}>
          {t(isWeb() ? 'TITLE_WEB' : 'TITLE')}
        </KvoText>
        {onPress && (
          <TavrinIcon
            name={isExpanded ? 'expand-more' : 'expand-less'}
            size="s"
            color={LEGACY_COLORS.secondaryTextColor}
          />
        )}
      </View>
    </Touchable>
  );
};

/** A header that opens and closes the help for the QR code. */
export class QRInfoExpandable extends ExpandableContainer<ExpandableContainerProps> {
  renderMain() {
    // A container that is always expanded passes no handler, which is what turns off both the
    // press and the arrow in the header.
    const { alwaysExpanded } = this.props;
    return (
      <Header isExpanded={this.state.isExpanded} onPress={alwaysExpanded ? undefined : this.onHeaderPress} />
    );
  }
}

/**
 * Primary and secondary give the order of the buttons, not their look: the first is drawn in the
 * secondary style and the second in the tertiary one.
 */
interface QRInfoCardProps {
  onPrimaryPress: () => void;
  onSecondaryPress: () => void;
  primaryTestID?: string;
  secondaryTestID?: string;
}

/** Shows what a QR code looks like, with a button for typing the serial instead. */
export const QRInfoCard = ({
  onPrimaryPress,
  onSecondaryPress,
  primaryTestID,
  secondaryTestID,
}: QRInfoCardProps) => {
  const { infoCard } = useThemeColors();
  // The sample is a real code, but it holds the translated hint about entering a serial, not a
  // serial. That text comes from the general translator because its key lies outside the scope of
  // `t`.
  return (
    <View style={[styles.card, infoCard]}>
      <KvoText>{t('MESSAGE')}</KvoText>
      <View style={styles.sample}>
        <QRCode value={I18n.t('ENTER_SERIAL_HINT')} size={96} quietZone={8} />
      </View>
      <KvoText>{t('BODY')}</KvoText>
      <WrappingButtonRow>
        <RoundedButton
          buttonType={ButtonType.secondary}
          containerStyles={styles.button}
          onPress={onPrimaryPress}
          testID={primaryTestID}
        >
          {t('PRIMARY_BUTTON')}
        </RoundedButton>
        <RoundedButton buttonType={ButtonType.tertiary} onPress={onSecondaryPress} testID={secondaryTestID}>
          {t('SECONDARY_BUTTON')}
        </RoundedButton>
      </WrappingButtonRow>
    </View>
  );
};

/**
 * Shared by the header and the card, so that their outlines match.
 */
const RADIUS = 6;

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    padding: SPACING.default,
    borderRadius: RADIUS,
  },
  openHeader: { borderBottomLeftRadius: 0, borderBottomRightRadius: 0 },
  title: { flexShrink: 1 },
  card: {
    paddingHorizontal: SPACING.default,
    paddingBottom: SPACING.default,
    borderBottomLeftRadius: RADIUS,
    borderBottomRightRadius: RADIUS,
  },
  button: { marginEnd: SPACING.default },
  sample: { alignItems: 'center', marginVertical: SPACING.default },
});
