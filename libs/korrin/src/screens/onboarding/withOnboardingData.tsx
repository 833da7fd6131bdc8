/*
 * Wraps a wizard screen so that it gets the state of the set-up from the store as props, along
 * with callbacks that dispatch the onboarding actions. When it opens, it also dispatches the check
 * for polling, so a wrapped screen needn't start that itself. The injected props come after the
 * screen's own, so they win over any of the same name.
 */
import type { OnboardingNodeStatus, OnboardingStage } from '@korrin/domain/onboarding';
import {
  checkForOnboardingPolling,
  cleanupOnboarding,
  completeOnboarding,
  setOnboardingStage,
  skipOnboarding,
} from '@korrin/store/actions/onboarding';
import { useAppDispatch, useAppSelector } from '@korrin/store/hooks';
import { onboardingDevices, onboardingStatus } from '@korrin/store/selectors/onboarding';
import { hasConfiguredWiFiSelector } from '@korrin/store/selectors/ssids';
import { type ComponentType, useEffect } from 'react';
import { createSelector } from 'reselect';
import { getPluginHardwareMap, type HardwareMap } from './stages';

export interface OnboardingDataProps {
  /** The status of the slowest new device. */
  status?: OnboardingNodeStatus;
  /** The kinds of products that are being set up. */
  scannedHardwareMap?: HardwareMap;
  hasConfiguredWiFi?: boolean;
  setOnboardingStage?: (stage: OnboardingStage) => unknown;
  skipOnboarding?: () => unknown;
  cleanupOnboarding?: () => unknown;
  completeOnboarding?: () => unknown;
}

/**
 * Built once for the module, so the wrapped screens share one memoised result: the map is worked
 * out again only when `onboardingDevices` returns a new value, and otherwise stays the same object
 * between renders.
 */
const hardwareMap = createSelector([onboardingDevices], getPluginHardwareMap);

/** Gives a screen of the wizard the data of the set-up, and the functions that end the wizard. */
export const withOnboardingData = <Props extends object>(
  Screen: ComponentType<Props & OnboardingDataProps>,
): ComponentType<Props> =>
  function OnboardingData(props: Props) {
    const dispatch = useAppDispatch();
    const status = useAppSelector(onboardingStatus);
    const scannedHardwareMap = useAppSelector(hardwareMap);
    const hasConfiguredWiFi = useAppSelector(hasConfiguredWiFiSelector);
    useEffect(() => {
      // Dispatched in an effect, because rendering must not change the store.
      dispatch(checkForOnboardingPolling());
    }, [dispatch]);
    return (
      <Screen
        {...props}
        status={status}
        scannedHardwareMap={scannedHardwareMap}
        hasConfiguredWiFi={hasConfiguredWiFi}
        setOnboardingStage={(stage) => dispatch(setOnboardingStage(stage))}
        skipOnboarding={() => dispatch(skipOnboarding())}
        cleanupOnboarding={() => dispatch(cleanupOnboarding())}
        completeOnboarding={() => dispatch(completeOnboarding())}
      />
    );
  };
