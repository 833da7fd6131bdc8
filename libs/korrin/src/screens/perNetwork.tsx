import { useCurrentNetworkId } from '@korrin/store/session';
import type { ReactNode } from 'react';

/**
 * For the settings of the current network, whose screens stay open in their tab while another one is chosen: they start
 * anew, since what was typed for one network isn't meant for the next.
 */
export const perNetwork = <Props extends object>(Screen: (props: Props) => ReactNode) =>
  function ScreenPerNetwork(props: Props) {
    return <Screen key={useCurrentNetworkId()} {...props} />;
  };
