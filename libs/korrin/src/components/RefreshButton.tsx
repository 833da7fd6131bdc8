import KvoSpinner from '@korrin/design/KvoSpinner';
import { SPACING } from '@korrin/domain/constants';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { StyleSheet, View } from 'react-native';
import { KvoText } from './KvoText';
import PressableOpacity from './PressableOpacity';
import { RefreshFailure } from './RefreshFailure';
import { TavrinIcon } from './TavrinIcon';
import { useRefreshing } from './useRefreshing';

const t = makeTranslator({ scope: 'REFRESH_BUTTON' });

interface RefreshButtonProps {
  /** Returns a promise that settles when the refresh has ended, such as `allRead(clients.refetch(), getSsids(networkId))`. */
  onRefresh: () => unknown;
}

/** Shown above lists in the browser, where the user can't pull them down to refresh them. */
export const RefreshButton = ({ onRefresh }: RefreshButtonProps) => {
  const { state, refresh } = useRefreshing(onRefresh);
  const isUpdating = state === 'updating';
  return (
    <View style={styles.box} aria-live="polite">
      {/* The button isn't replaced while the list is being refreshed, so that it keeps the keyboard focus. */}
      <PressableOpacity
        onPress={isUpdating ? undefined : refresh}
        aria-busy={isUpdating}
        accessibilityLabel={isUpdating || state === 'updated' ? undefined : I18n.t('REFRESH')}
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
            {state === 'updated' && <KvoText textStyle="smallLight">{t('UPDATED')}</KvoText>}
          </>
        )}
      </PressableOpacity>
      {state === 'failed' && <RefreshFailure />}
    </View>
  );
};

const styles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING.small,
    marginLeft: SPACING.default,
    marginTop: SPACING.default,
  },
  row: { flexDirection: 'row', alignItems: 'center' },
  text: { marginLeft: SPACING.meager },
});

export default RefreshButton;
