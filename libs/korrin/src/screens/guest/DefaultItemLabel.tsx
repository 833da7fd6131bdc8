/*
 * Builds one text out of two nested ones, so that the option and the word after it flow as a
 * single line while each has its own colour.
 */
import { KvoText } from '@korrin/components/KvoText';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { I18n } from '@korrin/i18n/translator';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';

interface DefaultItemLabelProps {
  children: string;
  rowIsSelected?: boolean;
  rowIsDisabled?: boolean;
  /** In place of "Default". */
  altDefaultLabel?: string;
}

/** The label of an option, followed by a word in parentheses, such as "(Default)". */
export const DefaultItemLabel = ({
  children,
  rowIsSelected = false,
  rowIsDisabled = false,
  altDefaultLabel = I18n.t('DEFAULT'),
}: DefaultItemLabelProps) => {
  const { text } = useThemeColors();
  const secondary = { color: LEGACY_COLORS.secondaryTextColor };
  // Selection wins over this colour: a row that is both selected and disabled gets
  // `primaryButton`. The word in parentheses stays secondary in every case.
  const plain = rowIsDisabled ? secondary : { color: text.default.color };
  return (
    <KvoText screenStyles={rowIsSelected ? { color: LEGACY_COLORS.primaryButton } : plain}>
      {children}
      <KvoText screenStyles={secondary}>{I18n.t('DEFAULT_ITEM_LABEL', { label: altDefaultLabel })}</KvoText>
    </KvoText>
  );
};
