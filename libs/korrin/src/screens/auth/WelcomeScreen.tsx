/*
 * Shows the tour as a pager with one pane for each entry of a fixed list. The screen owns the
 * pager and gives the panes their callbacks, so a press on an arrow goes from the pane to this
 * screen and through the ref to the pager. Closing goes back to the screen below, while
 * registering opens the account form.
 */
import { ViewPager } from '@korrin/components/ViewPager';
import { showAlert } from '@korrin/domain/dialogs';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { isWeb } from '@korrin/platform/build';
import { Component, createRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { welcomePictures } from './art/welcome';
import type { SignInNavigation } from './navigation';
import { SignInBackground } from './SignInBackground';
import { WelcomePane } from './WelcomePane';

const t = makeTranslator({ scope: 'WELCOME_INTRO' });

/**
 * The order here is the order of the tour, and whichever entry comes last gets the login button at
 * the bottom. The ids double as React keys, so they must be unique.
 */
const panes = [
  {
    id: 'welcome-pane-1',
    title: t('CHECK_IN.TITLE'),
    message: t('CHECK_IN.MESSAGE'),
    image: welcomePictures.checkIn,
  },
  {
    id: 'welcome-pane-2',
    title: t('MULTIPLE_NETWORKS.TITLE'),
    message: t('MULTIPLE_NETWORKS.MESSAGE'),
    image: welcomePictures.multipleNetworks,
  },
  {
    id: 'welcome-pane-3',
    title: t('WEB_BLOCKING.TITLE'),
    message: t('WEB_BLOCKING.MESSAGE'),
    image: welcomePictures.webBlocking,
  },
  {
    id: 'welcome-pane-4',
    title: t('USAGE_LIMITS.TITLE'),
    message: t('USAGE_LIMITS.MESSAGE'),
    image: welcomePictures.usageLimits,
  },
];

/**
 * Uses the general translator with full keys, since t is bound to the scope of the tour.
 */
const tellOfAccount = () => showAlert(I18n.t('VERIFY_EMAIL.TITLE'), I18n.t('VERIFY_EMAIL.MESSAGE'));

/** A short tour of the app, over the sign-in. */
export default class WelcomeScreen extends Component<{ navigation: SignInNavigation }> {
  /**
   * Empty until the pager is mounted, hence the optional calls in the arrow callbacks.
   */
  private pager = createRef<ViewPager>();

  close = () => this.props.navigation.goBack();

  /**
   * The alert is handed over as a callback, so it is up to the account form when to show it.
   */
  register = () => this.props.navigation.navigate('CreateAccount', { onCreatedAccount: tellOfAccount });

  /**
   * With four panes, positions 0 to 2 have the login at the top and position 3 has it at the
   * bottom. The pager's own page indicator is asked for only on the web, because the panes draw
   * their dots everywhere else.
   */
  render() {
    return (
      <SignInBackground>
        <ViewPager ref={this.pager} style={styles.fill} showPageIndicator={isWeb()}>
          {panes.map((pane, position) => (
            <View key={pane.id} style={styles.fill}>
              <WelcomePane
                {...pane}
                position={position}
                totalPanes={panes.length}
                primaryActionPosition={position === panes.length - 1 ? 'bottom' : 'top'}
                onDismiss={this.close}
                onRegister={this.register}
                onPressPrevPage={() => this.pager.current?.onPressPrevPage()}
                onPressNextPage={() => this.pager.current?.onPressNextPage()}
              />
            </View>
          ))}
        </ViewPager>
      </SignInBackground>
    );
  }
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
