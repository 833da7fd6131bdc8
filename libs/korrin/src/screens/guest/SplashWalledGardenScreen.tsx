/*
 * Edits a staged copy of the list and hands its valid entries to the caller when the screen loses
 * focus or unmounts, so there is no save button for the whole list. A single state object holds
 * the list as well as the visibility and text of both dialogs. The dialogs apply their text
 * through `addWalledGardenRange` and `editWalledGardenRange`, which receive the held state and
 * return the next one. Invalid entries can stay in the staged list, where they arm the exit
 * question, but they are filtered out when the list is handed back.
 */
import { FullScreenContainerView } from '@korrin/components/containers';
import { DefaultHeader } from '@korrin/components/DefaultHeader';
import { EditableRow } from '@korrin/components/EditableRow';
import { CloseButton } from '@korrin/components/headerButtons';
import { InputModal } from '@korrin/components/InputModal';
import { useScreenNavigation } from '@korrin/components/navigation';
import { NoDataFooter } from '@korrin/components/placeholders';
import { SectionListHeader } from '@korrin/components/SectionListHeader';
import { useEditMode } from '@korrin/components/useEditMode';
import { useExitQuestion } from '@korrin/components/useExitQuestion';
import { confirmSaveWarning } from '@korrin/domain/dialogs';
import { walledGardenDocumentationURL } from '@korrin/domain/links';
import { removeElementAtIndex } from '@korrin/domain/text';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useEffect, useEffectEvent, useLayoutEffect, useState } from 'react';
import {
  addWalledGardenRange,
  editWalledGardenRange,
  type WalledGardenRange,
  type WalledGardenState,
} from './splashState';
import { WalledGardenRow } from './WalledGardenRow';

const t = makeTranslator({ scope: 'SPLASH_CONFIG.CONFIGURE.WALLED_GARDEN' });

export interface SplashWalledGardenParams {
  ssidName: string;
  currentRanges?: WalledGardenRange[];
  /** Called with the valid entries whenever the user leaves the screen. */
  updateWalledGardenRanges: (ranges: WalledGardenRange[]) => void;
}

/** Edits the list of addresses that guests can reach before they have passed the landing page. */
export const SplashWalledGardenScreenComponent = ({
  ssidName,
  currentRanges = [],
  updateWalledGardenRanges,
}: SplashWalledGardenParams) => {
  const navigation = useScreenNavigation();
  const isEditMode = useEditMode({ hasClose: false });
  // `currentRanges` is just the starting value: React reads it on the first render, so a later
  // change of the parameter doesn't replace what the user has staged.
  const [state, setState] = useState<WalledGardenState>({
    stagedRanges: currentRanges,
    showAddModal: false,
    addModalCurrentRanges: '',
    showEditModal: false,
    editModalCurrentRange: '',
  });
  // Merges into the state that React holds at that moment, so two changes in one batch don't
  // overwrite each other. A key that is left out keeps its value, while a key that is given as
  // `undefined`, like `editModalAlert` below, is cleared.
  const change = (changes: Partial<WalledGardenState>) => setState((held) => ({ ...held, ...changes }));
  const { stagedRanges } = state;

  // An effect event sees the latest `stagedRanges` without being a dependency. If the list were a
  // dependency of the effect below, each edit would run its cleanup and hand back the list too
  // early.
  const handBack = useEffectEvent(() =>
    updateWalledGardenRanges(stagedRanges.filter(({ isValid }) => isValid)),
  );
  // Leaving can cause a blur and then an unmount, so the callback may get the same list twice and
  // has to tolerate that. The blur also covers the case where another screen opens on top and this
  // one stays mounted.
  useEffect(() => {
    const stopListening = navigation.addListener('blur', () => handBack());
    return () => {
      stopListening();
      handBack();
    };
  }, [navigation]);

  // `every` is true for an empty list, so deleting all entries doesn't raise the question. One
  // invalid entry among several is enough to raise it.
  useExitQuestion(!stagedRanges.every(({ isValid }) => isValid), (leave) =>
    confirmSaveWarning(leave, undefined, t('INVALID_WARNING')),
  );
  // A layout effect sets the button before the screen is painted, so the default header button
  // doesn't appear first. Going back this way also passes through the blur or unmount that hands
  // back the list.
  useLayoutEffect(() => {
    navigation.setOptions({ headerLeft: () => <CloseButton onPress={() => navigation.goBack()} /> });
  }, [navigation]);

  // Shared by the dialog's button and the keyboard's submit key, so that both apply an edit in the
  // same way.
  const applyEntry = () => setState(editWalledGardenRange);
  // Each row's key joins the range with its position, so two equal ranges still get different
  // keys. Pressing a row stores its index beside its text, because the text alone couldn't tell
  // equal entries apart, and clears the alert left from an earlier edit.
  return (
    <FullScreenContainerView withScroll keyboardShouldPersistTaps="handled">
      <DefaultHeader
        hasHelplink
        onPress={walledGardenDocumentationURL}
        title={t('TITLE')}
        description={t('SCREEN_DESCRIPTION')}
      />
      <SectionListHeader
        withHorizontalMargin
        heading={t('SECTION_HEADER', { ssidName })}
        onPress={() => change({ showAddModal: true, addModalCurrentRanges: '' })}
      />
      {stagedRanges.map((entry, index) => (
        <EditableRow
          key={`${entry.range},${index}`}
          isEditing={isEditMode}
          onDelete={() => change({ stagedRanges: removeElementAtIndex(stagedRanges, index) })}
        >
          <WalledGardenRow
            range={entry}
            onPress={() =>
              change({
                showEditModal: true,
                editModalCurrentIndex: index,
                editModalCurrentRange: entry.range,
                editModalAlert: undefined,
              })
            }
          />
        </EditableRow>
      ))}
      <NoDataFooter data={stagedRanges} noDataString={t('EMPTY')} />

      <InputModal
        visible={state.showAddModal}
        title={t('ADD_MODAL_TITLE')}
        subtitle={t('ADD_MODAL_SUBTITLE')}
        placeholder={t('SCREEN_MODAL_PLACEHOLDER')}
        multiline
        autoCapitalize="none"
        value={state.addModalCurrentRanges}
        onChangeText={(addModalCurrentRanges) => change({ addModalCurrentRanges })}
        primaryButtonText={I18n.t('SUBMIT')}
        onPrimaryPress={() => setState(addWalledGardenRange)}
        onExit={() => change({ showAddModal: false, addModalCurrentRanges: '' })}
      />
      <InputModal
        visible={state.showEditModal}
        title={t('EDIT_MODAL_TITLE')}
        placeholder={t('SCREEN_MODAL_PLACEHOLDER')}
        autoCapitalize="none"
        alert={state.editModalAlert}
        value={state.editModalCurrentRange}
        onChangeText={(editModalCurrentRange) => change({ editModalCurrentRange })}
        primaryButtonText={I18n.t('SPLASH_CONFIG.PROMPT_BUTTON')}
        onPrimaryPress={applyEntry}
        onSubmitEditing={applyEntry}
        onExit={() => change({ showEditModal: false, editModalCurrentRange: '' })}
      />
    </FullScreenContainerView>
  );
};

export default SplashWalledGardenScreenComponent;
