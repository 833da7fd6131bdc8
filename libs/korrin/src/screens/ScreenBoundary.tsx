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
      {/* Many screens render their own close button, which is gone when the screen has failed. */}
      {navigation?.canGoBack() && (
        <TouchableText textStyle="heading" text={I18n.t('CLOSE')} onPress={() => navigation.goBack()} />
      )}
    </View>
  );
};

/** Counts how often the user has left a company or a site. Choosing the first one doesn't count. */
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

/** Removes a screen from its stack when the user has gone to another company or site, unless it's the stack's first screen. */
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
  /** For a screen that leads the user to another company or site, and still has something to do or to show after that. */
  staysOnMove?: boolean;
  children: ReactNode;
}

/**
 * Wraps each screen. When the user goes to another company or site, the first screen of each stack is mounted again, and the
 * screens above it close. So nothing that was typed or chosen for one site reaches the next. If a screen fails to render, it
 * shows a message, and the other screens keep what was typed in them.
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
