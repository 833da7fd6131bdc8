import { askOnWayBack, noteExitQuestion } from '@korrin/domain/exitQuestions';
import { useNavigation, usePreventRemove } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef } from 'react';

/**
 * While `isAsked`, nobody leaves the screen without an answer, whichever way they take: a button, a swipe or Android's back
 * key. A move to another site closes it as well, and `isAskedOnMove` decides about that. `ask` is handed what leaves after
 * all. Gives a way to leave without the question.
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
