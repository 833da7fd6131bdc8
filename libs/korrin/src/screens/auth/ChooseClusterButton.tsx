/*
 * Shows the name of the current cluster as a link that opens the screen for choosing another.
 */
import { FEATURE_FLAGS } from '@korrin/domain/buildConfig';
import { ClusterNames } from '@korrin/domain/networks';
import { useAppSelector } from '@korrin/store/hooks';
import { getCurrentCluster } from '@korrin/store/selectors/root';
import { useSignInNavigation } from './navigation';
import { TextLink } from './TextLink';

export const ChooseClusterButton = () => {
  const navigation = useSignInNavigation();
  const cluster = useAppSelector(getCurrentCluster);
  // This follows the hooks because React needs them called in the same order on each render.
  if (!FEATURE_FLAGS.showClusters) return null;
  return <TextLink text={ClusterNames[cluster]} onPress={() => navigation.navigate('ChooseCluster')} />;
};

export default ChooseClusterButton;
