import { useReading } from '@korrin/components/useReading';
import { useRequiredNetworkId } from '@korrin/components/useRequiredNetworkId';
import { useActions } from '@korrin/store/actions/index';
import { useAppDispatch } from '@korrin/store/hooks';
import type { ComponentType } from 'react';
import { createSSID } from '../wireless/createSSID';

export interface SSIDCreateProps {
  /** Resolves with the number of the new Wi-Fi network. Rejects with a message for the user. */
  createSSID: (name: string, psk: string, isGuestNetwork: boolean) => Promise<number>;
}

/** Lets a screen create a Wi-Fi network. Loads the site's devices when it opens, since the IP addressing depends on them. */
export const withSSIDCreate = <Props extends object>(
  Screen: ComponentType<Props & SSIDCreateProps>,
): ComponentType<Props> =>
  function SSIDCreate(props: Props) {
    const dispatch = useAppDispatch();
    const { loadNodesAndStatuses } = useActions();
    const networkId = useRequiredNetworkId('withSSIDCreate');
    useReading(() => loadNodesAndStatuses(networkId), networkId);
    return <Screen {...props} createSSID={(...network) => dispatch(createSSID(...network))} />;
  };
