/*
 * Shows the web app's page of licenses inside the app, with a loading screen until it appears.
 */
import { LoadingScreen } from '@korrin/components/newer/LoadingScreen';
import { Screen } from '@korrin/design/Screen';
import { webApp } from '@korrin/domain/links';
import { WebPage } from '@korrin/platform/webView';

const OpenSourceLicensesScreen = () => (
  <Screen.View>
    <WebPage source={{ uri: `${webApp}/licenses` }} loading={<LoadingScreen />} />
  </Screen.View>
);

export default OpenSourceLicensesScreen;
