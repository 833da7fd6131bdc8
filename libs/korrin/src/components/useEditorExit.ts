import { askToSave } from '@korrin/domain/dialogs';
import {
  CommonActions,
  type NavigationProp,
  NavigationRouteContext,
  type ParamListBase,
  useNavigation,
} from '@react-navigation/native';
import { use, useEffect, useRef } from 'react';
import type { Editor } from './useEditor';
import { useExitQuestion } from './useExitQuestion';

export interface ExitOptions {
  /** Leaving discards the changes without a question. Only a move to another site still asks. */
  discardsChanges?: boolean;
  /** Called after a save, before the screen closes. */
  onSaved?: () => void;
  /** The screen stays open after a save, or `onSaved` closes it. */
  staysOpen?: boolean;
}

/**
 * Closes an editor's screen after a save, and asks before changes are lost, whichever way the user leaves: by a button, a
 * swipe or Android's back key. Part of `useEditorHeader`; take it alone for a screen that saves from a button of its own.
 */
export const useEditorExit = (
  { isChanged, isSaving, save }: Pick<Editor<object>, 'isChanged' | 'isSaving' | 'save'>,
  { discardsChanges = false, onSaved, staysOpen = false }: ExitOptions = {},
) => {
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const route = use(NavigationRouteContext);
  const close = () => navigation.goBack();
  const show = () => {
    if (route) navigation.dispatch(CommonActions.navigate(route.name, route.params, { pop: true }));
  };

  const isThere = useRef(false);
  useEffect(() => {
    isThere.current = true;
    return () => {
      isThere.current = false;
    };
  }, []);

  const saveAndThen = async (go?: () => void) => {
    // When several screens close at once, this one may ask about its changes while other screens cover it.
    const wasShown = navigation.isFocused();
    const isSaved = await save();
    // Bring this screen to the front, where the user sees why it can't be saved.
    if (!isSaved && !wasShown && isThere.current) show();
    // The user may have left meanwhile.
    if (!isSaved || navigation.isFocused() !== wasShown) return;
    leave(() => {
      onSaved?.();
      go?.();
    });
  };

  const offerToSave = async (go: () => void) => {
    const answer = await askToSave();
    if (answer === 'positive') await saveAndThen(go);
    if (answer === 'negative') go();
  };
  // Don't ask about changes that are already being saved.
  const isAtStake = isChanged && !isSaving;
  const leave = useExitQuestion(isAtStake && !discardsChanges, offerToSave, isAtStake);

  const saveAndClose = () => {
    // A screen still takes presses while it closes. A second save would create a new item twice.
    if (navigation.isFocused()) void saveAndThen(staysOpen ? undefined : close);
  };
  return { close, save: saveAndClose };
};
