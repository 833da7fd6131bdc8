/*
 * Puts a captcha between a button press and the caller's action. The press opens
 * `CaptchaChallenge` through its ref, and `onMessage` sorts the single string that comes back into
 * a token, a cancellation or a failure.
 */
import { captchaSiteKey } from '@korrin/api/baseUrls';
import { useAppSelector } from '@korrin/store/hooks';
import { getCurrentCluster } from '@korrin/store/selectors/root';
import { useEffect, useRef, useState } from 'react';
import { CaptchaChallenge, type CaptchaChallengeHandle } from './CaptchaChallenge';
import { RoundedButton, RoundedButtonType } from './RoundedButton';

/**
 * How long the button and the challenge stay away before they are mounted again.
 */
const RESET_MS = 1000;

interface CaptchaButtonProps {
  /** Called with the token of a solved challenge, or without one if the user cancelled. */
  onCaptchaComplete: (token?: string) => void;
  buttonType?: RoundedButtonType;
  buttonText: string;
  disabled?: boolean;
}

/** A button that makes the user solve a captcha challenge first. */
export default function CaptchaButton({
  onCaptchaComplete,
  buttonType = RoundedButtonType.tertiary,
  buttonText,
  disabled,
}: CaptchaButtonProps) {
  const [isDrawn, setIsDrawn] = useState(true);
  const cluster = useAppSelector(getCurrentCluster);
  const challenge = useRef<CaptchaChallengeHandle>(null);
  const redraw = useRef<ReturnType<typeof setTimeout>>(undefined);
  // Stops a pending redraw when the component goes away.
  useEffect(() => () => clearTimeout(redraw.current), []);

  // Unmounting the challenge throws away its state, so the next attempt starts with a new one.
  const startAfresh = () => {
    setIsDrawn(false);
    redraw.current = setTimeout(() => setIsDrawn(true), RESET_MS);
  };

  const onMessage = (message: string) => {
    if (!message) return;
    if (message === 'cancel') {
      startAfresh();
      onCaptchaComplete();
    } else if (message === 'error' || message === 'expired') {
      // The caller isn't told about these two, and the user can simply try again.
      startAfresh();
    } else {
      // Anything else is the token. No redraw is scheduled here, so the button stays hidden until
      // it is mounted anew.
      onCaptchaComplete(message);
      setIsDrawn(false);
    }
  };

  if (!isDrawn) return null;
  return (
    <>
      <CaptchaChallenge ref={challenge} siteKey={captchaSiteKey(cluster)} onMessage={onMessage} />
      <RoundedButton buttonType={buttonType} disabled={disabled} onPress={() => challenge.current?.show()}>
        {buttonText}
      </RoundedButton>
    </>
  );
}
