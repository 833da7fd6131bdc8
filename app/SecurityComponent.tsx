import { useAppForeground } from '@korrin/components/appState';
import LoadingScreen from '@korrin/components/LoadingScreen';
import { showUpdateAlert } from '@korrin/domain/dialogs';
import { onAppStateChange } from '@korrin/platform/appState';
import { __TAVRIN_LUMO__ } from '@korrin/platform/build';
import { sendMilestoneEvent } from '@korrin/store/actions/analytics';
import { setTheme } from '@korrin/store/actions/preferences';
import { resetLoginState, tryBioAuthLogin } from '@korrin/store/actions/signIn';
import { useAppDispatch, useAppSelector } from '@korrin/store/hooks';
import { getUserTheme, isUserBioAuthEnabled } from '@korrin/store/selectors/preferences';
import { getIsSamlUser, isAuthenticatedState, isUpdateRequired } from '@korrin/store/selectors/root';
import { type ReactNode, useEffect, useRef, useState } from 'react';

/**
 * Before a stored session opens, asks for a fingerprint or face if the user has turned that on and didn't use single sign-on. The
 * enterprise app asks again when the user returns to it. Also tells the user when the app must be updated.
 */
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

  // On older Androids, typing the phone's PIN in place of a fingerprint sends the app to the background. The return to the app
  // must not start another check, or the checks would never end.
  const isChecking = useRef(false);
  const hasLeftForCheck = useRef(false);
  useEffect(
    () =>
      onAppStateChange((activity) => {
        if (activity === 'background') hasLeftForCheck.current = isChecking.current;
      }),
    [],
  );

  // If the check fails for any reason, the user is signed out.
  const check = async () => {
    isChecking.current = true;
    try {
      await dispatch(tryBioAuthLogin());
    } catch {
      dispatch(resetLoginState());
    }
    isChecking.current = false;
  };

  useAppForeground(async () => {
    if (__TAVRIN_LUMO__) sendMilestoneEvent('app_foreground');
    if (userTheme === 'system') dispatch(setTheme('system'));
    if (__TAVRIN_LUMO__ || !isBioAuthEnabled || !isAuthenticated || hasLeftForCheck.current) return;
    await check();
  });

  const [checks] = useState(() => [check]);

  if (isOpen) return children;
  return (
    <LoadingScreen devMessage="Waiting on bio auth" promises={checks} onFinishLoad={() => setIsOpen(true)} />
  );
}
