import KvoSpinner from '@korrin/design/KvoSpinner';
import { SPACING } from '@korrin/domain/constants';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { KvoText } from './KvoText';
import PressableOpacity from './PressableOpacity';
import { TavrinIcon } from './TavrinIcon';

const t = makeTranslator({ scope: 'REFRESH_BUTTON' });
const UPDATED_SHOWN_FOR = 1250;

interface RefreshButtonProps {
  onRefresh: () => unknown;
}

/** Stands above a list where it can't be pulled down, as in the browser. */
export const RefreshButton = ({ onRefresh }: RefreshButtonProps) => {
  const [isUpdating, setIsUpdating] = useState(false);
  const [isUpdated, setIsUpdated] = useState(false);

  const refresh = async () => {
    setIsUpdating(true);
    // Or the last success would stand beside a failure.
    setIsUpdated(false);
    try {
      await onRefresh();
      setIsUpdated(true);
      setTimeout(() => setIsUpdated(false), UPDATED_SHOWN_FOR);
    } catch {
      // Whoever refreshes tells of the failure; here the button has to come back.
    }
    setIsUpdating(false);
  };
  return (
    <View style={styles.box} aria-live="polite">
      {/* It stays where it is while it updates, so that it keeps the focus of a keyboard. */}
      <PressableOpacity
        onPress={isUpdating ? undefined : refresh}
        aria-busy={isUpdating}
        accessibilityLabel={isUpdating || isUpdated ? undefined : I18n.t('REFRESH')}
        style={styles.row}
      >
        {isUpdating ? (
          <>
            <KvoSpinner size="small" />
            <KvoText textStyle="smallLight" screenStyles={styles.text}>
              {t('UPDATING')}
            </KvoText>
          </>
        ) : (
          <>
            <TavrinIcon name="refresh" size={23} color={LEGACY_COLORS.spinner} />
            {isUpdated && <KvoText textStyle="smallLight">{t('UPDATED')}</KvoText>}
          </>
        )}
      </PressableOpacity>
    </View>
  );
};

const styles = StyleSheet.create({
  box: { alignItems: 'flex-start', marginLeft: SPACING.default, marginTop: SPACING.default },
  row: { flexDirection: 'row', alignItems: 'center' },
  text: { marginLeft: SPACING.meager },
});

export default RefreshButton;
