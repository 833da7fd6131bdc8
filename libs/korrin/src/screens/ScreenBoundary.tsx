import { KvoText } from '@korrin/components/KvoText';
import { TouchableText } from '@korrin/components/TouchableText';
import { SPACING } from '@korrin/domain/constants';
import { I18n } from '@korrin/i18n/translator';
import { useCurrentNetworkId, useCurrentOrganizationId } from '@korrin/store/session';
import { CommonActions, NavigationContext, NavigationRouteContext } from '@react-navigation/native';
import { type ReactNode, use, useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ErrorBoundary } from './ErrorBoundary';

const FailedScreen = ({ tryAgain }: { tryAgain: () => void }) => {
  const navigation = use(NavigationContext);
  return (
    <View style={styles.failed}>
      <KvoText textStyle="subheading" screenStyles={styles.message}>
        {I18n.t('ENDPOINT_ERRORS.GENERIC_ERROR_MESSAGE')}
      </KvoText>
      <TouchableText textStyle="heading" text={I18n.t('RETRY')} onPress={tryAgain} />
      {/* Many a screen draws its own way out, which is gone with it. */}
      {navigation?.canGoBack() && (
        <TouchableText textStyle="heading" text={I18n.t('CLOSE')} onPress={() => navigation.goBack()} />
      )}
    </View>
  );
};

/** Counts how often the user has left a company or a site. To choose one where none was chosen is no move. */
const useMoves = (): number => {
  const organizationId = useCurrentOrganizationId();
  const networkId = useCurrentNetworkId();
  const [seen, setSeen] = useState({ organizationId, networkId, moves: 0 });
  if (seen.organizationId === organizationId && seen.networkId === networkId) return seen.moves;
  const hasLeft =
    (seen.organizationId && seen.organizationId !== organizationId) ||
    (seen.networkId && seen.networkId !== networkId);
  const moves = seen.moves + (hasLeft ? 1 : 0);
  setSeen({ organizationId, networkId, moves });
  return moves;
};

/** Takes a screen out of its stack once the user has moved, unless it is the first one there. */
const useCloseAfter = (moves: number): void => {
  const navigation = use(NavigationContext);
  const route = use(NavigationRouteContext);
  const close = useEffectEvent(() => {
    if (!moves || !route || !navigation) return;
    navigation.dispatch((state) => {
      const routes = state.routes.filter(({ key }, index) => index === 0 || key !== route.key);
      return CommonActions.reset({ ...state, routes, index: Math.min(state.index, routes.length - 1) });
    });
  });
  useEffect(() => close(), [moves]);
};

interface ScreenBoundaryProps {
  /** For a screen that moves the user itself and has something to do or to say after that. */
  staysOnMove?: boolean;
  children: ReactNode;
}

/**
 * Stands around each screen. When the user goes on to another company or site, the first screen of each stack starts anew and
 * what was opened from there closes: nothing typed or chosen for one reaches the next. A screen that can't be drawn says so,
 * and the others stay open with what was typed in them.
 */
export const ScreenBoundary = ({ staysOnMove = false, children }: ScreenBoundaryProps) => {
  const counted = useMoves();
  const moves = staysOnMove ? 0 : counted;
  useCloseAfter(moves);
  return (
    <ErrorBoundary key={moves} fallback={(tryAgain) => <FailedScreen tryAgain={tryAgain} />}>
      {children}
    </ErrorBoundary>
  );
};

const styles = StyleSheet.create({
  failed: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: SPACING.default },
  message: { marginHorizontal: SPACING.large, textAlign: 'center' },
});
