/*
 * Shows the web app's licences page inside the app, with a spinner as its loading view; the safe
 * area leaves out the top edge, so no inset is added there, and the export pairs this screen with
 * its newer counterpart.
 */
import { LoadingSpinner } from '@korrin/components/LoadingSpinner';
import { withQuellonReplacementAdapter } from '@korrin/design/adapter';
import { webApp } from '@korrin/domain/links';
import { WebPage } from '@korrin/platform/webView';
import { SafeAreaView } from 'react-native-safe-area-context';
import NewerOpenSourceLicensesScreen from './newer/OpenSourceLicensesScreen';

/** The licences of the open-source software in the app. */
const OpenSourceLicensesScreen = () => (
  <SafeAreaView style={{ flex: 1 }} edges={['bottom', 'left', 'right']}>
    <WebPage source={{ uri: `${webApp}/licenses` }} loading={<LoadingSpinner visible />} />
  </SafeAreaView>
);

export default withQuellonReplacementAdapter(OpenSourceLicensesScreen, NewerOpenSourceLicensesScreen);
