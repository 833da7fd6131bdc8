import LoadingScreen from '@korrin/components/LoadingScreen';
import { useAppForeground } from '@korrin/components/pending';
import { showUpdateAlert } from '@korrin/domain/dialogs';
import { __TAVRIN_LUMO__ } from '@korrin/platform/build';
import { sendMilestoneEvent } from '@korrin/store/actions/analytics';
import { setTheme } from '@korrin/store/actions/preferences';
import { resetLoginState, tryBioAuthLogin } from '@korrin/store/actions/signIn';
import { useAppDispatch, useAppSelector } from '@korrin/store/hooks';
import { getUserTheme, isUserBioAuthEnabled } from '@korrin/store/selectors/preferences';
import { getIsSamlUser, isAuthenticatedState, isUpdateRequired } from '@korrin/store/selectors/root';
import { type ReactNode, useEffect, useState } from 'react';

/** Keeps the app closed until a stored session's owner has shown a finger or a face, where they asked for that. */
export default function SecurityComponent({ children }: { children: ReactNode }) {
  const dispatch = useAppDispatch();
  const isSamlUser = useAppSelector(getIsSamlUser);
  const isAuthenticated = useAppSelector(isAuthenticatedState);
  const isBioAuthEnabled = useAppSelector(isUserBioAuthEnabled);
  const userTheme = useAppSelector(getUserTheme);
  const mustUpdate = useAppSelector(isUpdateRequired);

  // Decided once, at the start: switching biometric sign-in on later doesn't lock the running app.
  const [isOpen, setIsOpen] = useState(() => isSamlUser === true || !isAuthenticated || !isBioAuthEnabled);

  useEffect(() => {
    if (mustUpdate) showUpdateAlert();
  }, [mustUpdate]);

  useAppForeground(async () => {
    if (__TAVRIN_LUMO__) sendMilestoneEvent('app_foreground');
    if (userTheme === 'system') dispatch(setTheme('system'));
    if (__TAVRIN_LUMO__ || !isBioAuthEnabled || !isAuthenticated) return;
    try {
      await dispatch(tryBioAuthLogin());
    } catch {
      dispatch(resetLoginState());
    }
  });

  // Whatever kept the check from passing, the session behind the gate doesn't open unchecked.
  const [checks] = useState(() => [
    async () => {
      try {
        await dispatch(tryBioAuthLogin());
      } catch {
        dispatch(resetLoginState());
      }
    },
  ]);

  if (isOpen) return children;
  return (
    <LoadingScreen devMessage="Waiting on bio auth" promises={checks} onFinishLoad={() => setIsOpen(true)} />
  );
}
