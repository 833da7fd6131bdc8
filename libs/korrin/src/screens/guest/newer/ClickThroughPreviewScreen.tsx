import { useScreenParams } from '@korrin/components/navigation';
import { Loader } from '@korrin/design/Loader';
import { WebPage } from '@korrin/platform/webView';

/** The page as guests see it. */
export const ClickThroughPreviewScreen = () => {
  const { previewURL } = useScreenParams<'ClickThroughPreview'>();
  return <WebPage source={{ uri: previewURL }} loading={<Loader.Spinner />} />;
};

export default ClickThroughPreviewScreen;
