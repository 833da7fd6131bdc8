import {
  checkForOnboardingPolling,
  cleanupOnboarding,
  completeOnboarding,
  skipOnboarding,
} from '@korrin/store/actions/onboarding';
import { useAppDispatch, useAppSelector } from '@korrin/store/hooks';
import { onboardingStatus } from '@korrin/store/selectors/onboarding';
import { type ComponentType, useEffect } from 'react';

export interface OnboardingDataProps {
  status: ReturnType<typeof onboardingStatus>;
  skipOnboarding: () => unknown;
  cleanupOnboarding: () => unknown;
  completeOnboarding: () => unknown;
}

/** Hands a screen of the wizard its status and the ways out of it. */
export const withOnboardingData = <Props extends object>(
  Screen: ComponentType<Props & OnboardingDataProps>,
): ComponentType<Props> =>
  function OnboardingData(props: Props) {
    const dispatch = useAppDispatch();
    const status = useAppSelector(onboardingStatus);
    useEffect(() => {
      dispatch(checkForOnboardingPolling());
    }, [dispatch]);
    return (
      <Screen
        {...props}
        status={status}
        skipOnboarding={() => dispatch(skipOnboarding())}
        cleanupOnboarding={() => dispatch(cleanupOnboarding())}
        completeOnboarding={() => dispatch(completeOnboarding())}
      />
    );
  };
