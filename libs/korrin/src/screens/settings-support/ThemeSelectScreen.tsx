/*
 * Lets the user pick a theme, see a sample of it and save it. The choice lives in the state of the
 * screen and the stored theme comes from the store as a prop; the difference between the two
 * enables the Save button and the question about unsaved changes. Saving dispatches the choice,
 * and once the prop has caught up, the screen counts as unchanged again. The export combines this
 * screen with the one for the newer design.
 */
import { FullScreenContainerView } from '@korrin/components/containers';
import { DefaultHeader } from '@korrin/components/DefaultHeader';
import { CancelButton, SaveButton } from '@korrin/components/headerButtons';
import type { ScreenNavigation } from '@korrin/components/navigation';
import { RadioSelectionList } from '@korrin/components/RadioSelectionList';
import { SimpleDisclosureRow } from '@korrin/components/SimpleDisclosureRow';
import { useExitQuestion } from '@korrin/components/useExitQuestion';
import { withQuellonReplacementAdapter } from '@korrin/design/adapter';
import { SPACING } from '@korrin/domain/constants';
import { showSaveWarning } from '@korrin/domain/dialogs';
import { makeTranslator } from '@korrin/i18n/scoped';
import { __TAVRIN_LUMO__ } from '@korrin/platform/build';
import { type Actions, basicMapDispatchToProps } from '@korrin/store/actions/index';
import { getHasBetaFeatures } from '@korrin/store/selectors/features';
import { getUserTheme } from '@korrin/store/selectors/preferences';
import type { RootState } from '@korrin/store/state';
import { THEMES, themeColors } from '@korrin/tokens/legacyTheme';
import { PureComponent } from 'react';
import { StyleSheet, useColorScheme, View } from 'react-native';
import { connect } from 'react-redux';
import NewerThemeSelectScreen from './newer/ThemeSelectScreen';
import { themeOptions } from './themeOptions';

const t = makeTranslator({ scope: 'THEME_SELECT' });

/**
 * An option without isOnlyFor is always offered. One for 'beta' needs the beta features, and one
 * with any other value is left out of builds where __TAVRIN_LUMO__ is set.
 */
export const radioOptions = (hasBetaFeatures: boolean) =>
  themeOptions().filter(
    ({ isOnlyFor }) => !isOnlyFor || (isOnlyFor === 'beta' ? hasBetaFeatures : !__TAVRIN_LUMO__),
  );

const ThemePreviewComponent = ({ theme }: { theme: string }) => {
  // This hook renders the sample again when the phone changes between light and dark.
  const deviceTheme = useColorScheme() ?? THEMES.light;
  // The system choice isn't a set of colours, so it is resolved first: with a dark phone, 'system'
  // shows the dark sample. If the phone reports no scheme, the sample is light.
  const shown = theme === THEMES.system ? deviceTheme : theme;
  return (
    <>
      <DefaultHeader title={t('SAMPLE.HEADER.TITLE')} description={t('SAMPLE.HEADER.DESCRIPTION')} />
      <View style={[styles.sample, { borderColor: themeColors(shown).navigation.primary }]}>
        <SimpleDisclosureRow theme={shown} subtitle={t('SAMPLE.ROW.DESCRIPTION')}>
          {t('SAMPLE.ROW.TITLE')}
        </SimpleDisclosureRow>
      </View>
    </>
  );
};

/**
 * Draws nothing. It exists as a component because the screen is a class, and classes can't call
 * hooks.
 */
const UnsavedChoice = ({ isChanged, save }: { isChanged: boolean; save: () => unknown }) => {
  // Don't ask when the user signs out or changes the site: in browsers, saving reloads the page, which would prevent that.
  useExitQuestion(isChanged, (leave) => showSaveWarning(save, leave), false);
  return null;
};

interface ThemeSelectProps extends ReturnType<typeof mapStateToProps> {
  actions: Actions;
  navigation: ScreenNavigation;
}

/** Chooses the theme of the app. On phones, the screen stays open after saving, so that the user sees the new colours. */
class ThemeSelectScreen extends PureComponent<ThemeSelectProps, { selected: string }> {
  /**
   * The stored theme is copied only once, when the screen is created. A later change of the prop
   * doesn't move the selection.
   */
  state = { selected: this.props.theme };

  componentDidMount() {
    this.setHeader();
  }

  /**
   * The navigator draws the header, not render(), so the buttons have to be handed over again
   * after each update. Otherwise Save would stay disabled after a choice.
   */
  componentDidUpdate() {
    this.setHeader();
  }

  isChanged = () => this.state.selected !== this.props.theme;

  /**
   * This and the other handlers are arrow functions in fields, so they keep their this when they
   * are passed on as callbacks.
   */
  setHeader = () =>
    this.props.navigation.setOptions({
      headerLeft: () => <CancelButton onPress={this.close} />,
      headerRight: () => <SaveButton disabled={!this.isChanged()} onPress={this.save} />,
    });

  /**
   * Returns what the action returns, so that the save warning, which gets this same function, can
   * work with the result.
   */
  save = () => this.props.actions.setTheme(this.state.selected);

  close = () => this.props.navigation.goBack();

  render() {
    const { selected } = this.state;
    return (
      <FullScreenContainerView withScroll>
        <UnsavedChoice isChanged={this.isChanged()} save={this.save} />
        <DefaultHeader title={t('HEADER.TITLE')} description={t('HEADER.DESCRIPTION')} />
        <RadioSelectionList<string>
          options={radioOptions(this.props.hasBetaFeatures)}
          selectedValue={selected}
          onSelect={(value) => this.setState({ selected: value })}
          screenStyles={styles.options}
        />
        <ThemePreviewComponent theme={selected} />
      </FullScreenContainerView>
    );
  }
}

const mapStateToProps = (state: RootState) => ({
  theme: getUserTheme(state),
  hasBetaFeatures: getHasBetaFeatures(state),
});

const styles = StyleSheet.create({
  options: { marginHorizontal: SPACING.default },
  sample: { margin: SPACING.default, borderWidth: 1 },
});

/**
 * The connected class serves the older design and NewerThemeSelectScreen the newer one. Both are
 * reached through this one export.
 */
export default withQuellonReplacementAdapter(
  connect(mapStateToProps, basicMapDispatchToProps)(ThemeSelectScreen),
  NewerThemeSelectScreen,
);
