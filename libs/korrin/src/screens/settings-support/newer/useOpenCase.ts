import { openOlder, useNewerNavigation } from '@korrin/components/navigation';
import { useCurrentNetworkId } from '@korrin/store/session';

/** Begins a support case. Its form lists the hardware of one site: whoever looks at all of them says first which one is meant. */
export const useOpenCase = () => {
  const { navigate } = useNewerNavigation();
  const hasSite = Boolean(useCurrentNetworkId());
  return () =>
    hasSite
      ? openOlder('SearchSubject')
      : navigate('NetworkSelection', { opens: 'OlderScreens', params: { screen: 'SearchSubject' } });
};
