/*
 * Loads the given URL in a web view, with a spinner as its loading view and a close button on the
 * left of the header.
 */
import { LoadingSpinner } from '@korrin/components/LoadingSpinner';
import { useCloseButton } from '@korrin/components/useCloseButton';
import { WebPage } from '@korrin/platform/webView';

/** A landing page as guests see it. */
const SplashPagePreviewScreen = ({ previewURL }: { previewURL: string }) => {
  useCloseButton({ side: 'headerLeft' });
  return <WebPage source={{ uri: previewURL }} loading={<LoadingSpinner visible />} />;
};

export default SplashPagePreviewScreen;
