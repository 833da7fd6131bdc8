/*
 * Lists the clusters and lets the user switch to another before signing in. The store holds the
 * selection: `choose` writes it through an action, and `mapStateToProps` reads it back to mark the
 * selected row. Choosing and cancelling both end in `close`, so the screen keeps no state of its
 * own.
 */
import { masterURL } from '@korrin/api/baseUrls';
import { FullScreenContainerView } from '@korrin/components/containers';
import { CancelButton } from '@korrin/components/headerButtons';
import { KvoTable } from '@korrin/components/KvoTable';
import { KvoText } from '@korrin/components/KvoText';
import { NestedTableModalRow } from '@korrin/components/NestedTableModalRow';
import { NESTED_TABLE_MODAL_ROWTYPE } from '@korrin/components/rowConstants';
import { SPACING } from '@korrin/domain/constants';
import { type ClusterName, NetworkUtils } from '@korrin/domain/networks';
import { I18n } from '@korrin/i18n/translator';
import { type Actions, basicMapDispatchToProps } from '@korrin/store/actions/index';
import { currentTheme } from '@korrin/store/selectors/preferences';
import { getCurrentCluster } from '@korrin/store/selectors/root';
import type { RootState } from '@korrin/store/state';
import { themeColors } from '@korrin/tokens/legacyTheme';
import { Component } from 'react';
import { StyleSheet } from 'react-native';
import { connect } from 'react-redux';
import type { SignInNavigation } from './navigation';

interface ClusterOption {
  /**
   * Identifies the cluster in the store, in the lookup of its URL and in the row's test ID.
   * `cluster` is just the text shown.
   */
  key: ClusterName;
  cluster: string;
}

interface ChooseClusterProps extends ReturnType<typeof mapStateToProps> {
  actions: Actions;
  navigation: SignInNavigation;
}

export class ChooseClusterScreen extends Component<ChooseClusterProps> {
  componentDidMount() {
    // The button needs this instance's `close`, so it is set from here once the screen has
    // mounted.
    this.props.navigation.setOptions({ headerLeft: () => <CancelButton onPress={this.close} /> });
  }

  /**
   * An arrow function, like the two below, so `this` stays bound when it is handed over as a
   * callback.
   */
  close = () => this.props.navigation.goBack();

  choose = (key: ClusterName) => {
    // The store is updated before the screen closes, so the screen underneath comes back with the
    // new cluster already requested.
    this.props.actions.setCurrentCluster(key);
    this.close();
  };

  /**
   * Shows the cluster's URL below its name. Only the row whose key equals the current cluster gets
   * the selected type.
   */
  renderRow = ({ key, cluster }: ClusterOption) => (
    <NestedTableModalRow
      subtitle={masterURL(key)}
      rowType={key === this.props.currentCluster ? NESTED_TABLE_MODAL_ROWTYPE.isSelected : undefined}
      onPress={() => this.choose(key)}
      testID={`CLUSTER.${key}`}
    >
      {cluster}
    </NestedTableModalRow>
  );

  render() {
    const { navigation } = themeColors(this.props.theme);
    return (
      <FullScreenContainerView screenStyles={{ backgroundColor: navigation.backgroundPrimary }}>
        <KvoText textStyle="heading" screenStyles={styles.heading}>
          {I18n.t('LOGIN.CHOOSE_CLUSTER')}
        </KvoText>
        <KvoTable
          data={NetworkUtils.getClusterOptions()}
          keyExtractor={({ key }: ClusterOption) => key}
          renderRow={this.renderRow}
        />
      </FullScreenContainerView>
    );
  }
}

const mapStateToProps = (state: RootState) => ({
  currentCluster: getCurrentCluster(state),
  theme: currentTheme(state),
});

const styles = StyleSheet.create({ heading: { margin: SPACING.default } });

/**
 * The connected version, which takes `actions` and the two store values from the store. The bare
 * class above expects them as props.
 */
export default connect(mapStateToProps, basicMapDispatchToProps)(ChooseClusterScreen);
