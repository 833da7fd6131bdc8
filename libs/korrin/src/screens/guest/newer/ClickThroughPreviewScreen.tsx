/*
 * Opens the `previewURL` it was given as a screen parameter in a web view, with a centred spinner
 * passed along as what to show while the page loads.
 */
import { useScreenParams } from '@korrin/components/navigation';
import { Box } from '@korrin/design/Box';
import { Loader } from '@korrin/design/Loader';
import { WebPage } from '@korrin/platform/webView';

/** Shows the landing page as guests see it. */
export const ClickThroughPreviewScreen = () => {
  const { previewURL } = useScreenParams<'ClickThroughPreview'>();
  const loading = (
    <Box flex={1} alignItems="center" justifyContent="center">
      <Loader.Spinner size="large" />
    </Box>
  );
  return <WebPage source={{ uri: previewURL }} loading={loading} />;
};

export default ClickThroughPreviewScreen;
