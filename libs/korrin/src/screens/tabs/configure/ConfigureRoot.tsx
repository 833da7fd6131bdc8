import { useCurrentNetworkId } from '@korrin/store/session';
import { ConfigureScreen } from './ConfigureScreen';
import { NetworkConfigureScreen } from './NetworkConfigureScreen';

/** The settings of the current site or, while no site is chosen, of the organisation. */
const ConfigureRoot = () => {
  const networkId = useCurrentNetworkId();
  return networkId ? <NetworkConfigureScreen key={networkId} /> : <ConfigureScreen />;
};

export default ConfigureRoot;
