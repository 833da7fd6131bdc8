import '@korrin/domain/publicSuffixList';
import { BottomSheetProvider } from '@korrin/design/BottomSheet';
import ResetTwoFactorStack from '@korrin/screens/auth/ResetTwoFactorStack';
import TwoFactorStack from '@korrin/screens/auth/TwoFactorStack';
import OnboardingStack from '@korrin/screens/onboarding/OnboardingStack';
import NewerRootStack from './navigators/NewerRootStack';
import TabContainer from './navigators/TabContainer';

const frames = {
  twoFactorReset: ResetTwoFactorStack,
  twoFactor: TwoFactorStack,
  firstRun: OnboardingStack,
  newer: NewerRootStack,
  older: TabContainer,
};

export interface SignedInProps {
  frame: keyof typeof frames;
}

/** Everything that is shown only after the password was accepted. A browser fetches it while the user types the password. */
export default function SignedIn({ frame }: SignedInProps) {
  const Frame = frames[frame];
  return (
    <BottomSheetProvider>
      <Frame />
    </BottomSheetProvider>
  );
}
