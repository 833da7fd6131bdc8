import { FEATURE_FLAGS } from '@korrin/domain/buildConfig';
import { ClusterNames } from '@korrin/domain/networks';
import { useAppSelector } from '@korrin/store/hooks';
import { getCurrentCluster } from '@korrin/store/selectors/root';
import { useScreenNavigation } from './navigation';
import { TextLink } from './TextLink';

export const ChooseClusterButton = () => {
  const navigation = useScreenNavigation();
  const cluster = useAppSelector(getCurrentCluster);
  if (!FEATURE_FLAGS.showClusters) return null;
  return <TextLink text={ClusterNames[cluster]} onPress={() => navigation.navigate('ChooseCluster')} />;
};

export default ChooseClusterButton;
