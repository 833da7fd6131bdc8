import { stringIsURL } from '@korrin/domain/strings';
import { useState } from 'react';
import type { SplashState, SplashValues } from './splashState';

export interface SplashPrompts {
  state: SplashState;
  /** Takes a function of the state that gives the parts that change. */
  change: (update: (state: SplashState) => Partial<SplashState>) => void;
}

/** What is being typed in the prompts of a landing-page editor, beside the values that the editor would save. */
export const useSplashPrompts = ({
  draft,
  edit,
}: {
  draft: SplashValues | undefined;
  edit: (changes: SplashValues) => void;
}): SplashPrompts => {
  const [prompts, setPrompts] = useState<Omit<SplashState, 'customStates' | 'isCustomURLValid'>>({
    stagedStates: {},
    showModalStates: {},
  });
  const state: SplashState = {
    ...prompts,
    customStates: draft ?? {},
    isCustomURLValid: stringIsURL(draft?.adminSplashURL ?? ''),
  };
  return {
    state,
    change: (update) => {
      const { customStates, isCustomURLValid: _, ...next } = { ...state, ...update(state) };
      setPrompts(next);
      if (customStates !== state.customStates) edit(customStates);
    },
  };
};
