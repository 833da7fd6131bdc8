/*
 * Shows a centred spinner and hands the screen's props to `useLoading`, which does the work.
 */
import { Loader } from '@korrin/design/Loader';
import { withCodePush } from '@korrin/platform/scriptUpdates';
import { View } from 'react-native';
import { type LoadingScreenProps, useLoading } from '../useLoading';

export const LoadingScreen = withCodePush((props: LoadingScreenProps) => {
  // Its result is ignored, so nothing it returns changes the spinner.
  useLoading(props);
  return (
    <View style={{ flex: 1, alignItems: 'center', justifyContent: 'center' }}>
      <Loader.Spinner size="large" testID="spinnerLoader" />
    </View>
  );
});
