import { askOnWayBack, noteExitQuestion } from '@korrin/domain/exitQuestions';
import { useNavigation, usePreventRemove } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef } from 'react';

/**
 * While `isAsked` is true, calls `ask` when the user is about to leave the screen: by a button, a swipe or Android's back key.
 * `isAskedOnMove` is the same for a move to another site, which closes the screen, too. `ask` gets a function that leaves the
 * screen. Returns a function that leaves without the question.
 */
export const useExitQuestion = (
  isAsked: boolean,
  ask: (leave: () => void) => unknown,
  isAskedOnMove = isAsked,
): ((go: () => void) => void) => {
  const navigation = useNavigation();
  const isFree = useRef(false);
  const leave = (go: () => void) => {
    isFree.current = true;
    go();
    isFree.current = false;
  };
  usePreventRemove(isAsked, ({ data: { action } }) => {
    const go = () => navigation.dispatch(action);
    if (isFree.current) go();
    else void askOnWayBack(() => ask(() => leave(go)));
  });
  const askBeforeMove = useEffectEvent((go: () => void) => ask(() => leave(go)));
  useEffect(() => (isAskedOnMove ? noteExitQuestion((go) => askBeforeMove(go)) : undefined), [isAskedOnMove]);
  return leave;
};
