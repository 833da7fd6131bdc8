import { openOlder, useNewerNavigation } from '@korrin/components/navigation';
import { useCurrentNetworkId } from '@korrin/store/session';

/** Starts a support case. The form lists the hardware of one site, so a user who sees all sites has to choose one first. */
export const useOpenCase = () => {
  const { navigate } = useNewerNavigation();
  const hasSite = Boolean(useCurrentNetworkId());
  return () =>
    hasSite
      ? openOlder('SearchSubject')
      : navigate('NetworkSelection', { opens: 'OlderScreens', params: { screen: 'SearchSubject' } });
};
