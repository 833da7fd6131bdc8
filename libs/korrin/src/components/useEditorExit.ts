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
  /** Leaves without a question, and the changes are gone. Who only moves to another site is asked all the same. */
  discardsChanges?: boolean;
  /** Called after a save, before the screen closes. */
  onSaved?: () => void;
  /** For a screen that stays after a save, or that `onSaved` leaves in its own way. */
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
    // Whoever closes several screens at once is asked by one that others cover.
    const wasShown = navigation.isFocused();
    const isSaved = await save();
    // Only here the user sees what is missing.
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
  // What is being saved is not lost.
  const isAtStake = isChanged && !isSaving;
  const leave = useExitQuestion(isAtStake && !discardsChanges, offerToSave, isAtStake);

  const saveAndClose = () => {
    // A screen on its way out still takes presses, and something new would be made twice.
    if (navigation.isFocused()) void saveAndThen(staysOpen ? undefined : close);
  };
  return { close, save: saveAndClose };
};
