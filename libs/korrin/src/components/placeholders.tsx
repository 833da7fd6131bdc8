/*
 * Shows a text where data is missing. `NoData` centres a message above a button and leaves the
 * reload to its caller, while `NoDataFooter` decides by `isEmpty` whether to draw anything.
 */
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { I18n } from '@korrin/i18n/translator';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { KvoText } from './KvoText';
import { Touchable } from './Touchable';

interface NoDataProps {
  /**
   * The default text is translated anew in each render that leaves this out, as is the button's.
   */
  children?: ReactNode;
  button?: string;
  /**
   * The button is drawn even without a handler.
   */
  onPress?: () => void;
}

/** Fills a screen whose data failed to load. */
export const NoData = ({
  children = I18n.t('SERVERS_UNREACHABLE'),
  button = I18n.t('REFRESH'),
  onPress,
}: NoDataProps) => {
  const { primary } = useThemeColors().navigation;
  return (
    <View style={styles.noData}>
      <KvoText textStyle="subheading" screenStyles={styles.message}>
        {children}
      </KvoText>
      <Touchable transparentBackground onPress={onPress}>
        <KvoText textStyle="heading" screenStyles={{ color: primary }}>
          {button}
        </KvoText>
      </Touchable>
    </View>
  );
};

interface NoDataFooterProps {
  data?: object | string | null;
  noDataString?: string;
}

/**
 * Null, undefined and an empty string stop at the first test. `Object.keys` then counts list items
 * as well as record keys, so `[]` and `{}` are empty, but `[0]` is not.
 */
const isEmpty = (data: NoDataFooterProps['data']) => !data || Object.keys(data).length === 0;

/** Says that the list above it is empty, or shows nothing if it isn't. */
export const NoDataFooter = ({ data, noDataString }: NoDataFooterProps) =>
  isEmpty(data) ? <KvoText screenStyles={styles.footer}>{noDataString}</KvoText> : null;

const styles = StyleSheet.create({
  noData: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  message: { margin: SPACING.large, textAlign: 'center' },
  footer: { color: LEGACY_COLORS.secondaryTextColor, paddingHorizontal: SPACING.default },
});

export default NoData;
