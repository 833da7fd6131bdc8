/*
 * Shows a centred spinner while `useLoading` handles the work described by the props. The default
 * export joins this older screen with the newer one through an adapter, so both have to accept the
 * props that callers pass.
 */
import { withQuellonReplacementAdapter } from '@korrin/design/adapter';
import KvoSpinner from '@korrin/design/KvoSpinner';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { withCodePush } from '@korrin/platform/scriptUpdates';
import { View } from 'react-native';
import { LoadingScreen as NewerLoadingScreen } from './newer/LoadingScreen';
import { type LoadingScreenProps, useLoading } from './useLoading';

const OlderLoadingScreen = (props: LoadingScreenProps) => {
  useLoading(props);
  const { navigation } = useThemeColors();
  return (
    <View
      style={{
        flex: 1,
        alignItems: 'center',
        justifyContent: 'center',
        backgroundColor: navigation?.backgroundPrimary,
      }}
    >
      <KvoSpinner />
    </View>
  );
};

export default withQuellonReplacementAdapter(withCodePush(OlderLoadingScreen), NewerLoadingScreen);
