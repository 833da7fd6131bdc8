import { stringIsURL } from '@korrin/domain/strings';
import { useState } from 'react';
import type { SplashState, SplashValues } from './splashState';

export interface SplashPrompts {
  state: SplashState;
  /** `update` gets the state, and returns the parts of it that change. */
  change: (update: (state: SplashState) => Partial<SplashState>) => void;
}

/** Holds what is being typed in the prompts of a landing-page editor, until it's applied to the editor's draft. */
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
