/*
 * Finds out which biometric check the phone offers and handles checks that failed. The type is
 * asked from the platform at each call and isn't kept. A failure is looked up by its reason in a
 * table of notices, with a general notice for unknown reasons; its event is logged and its alert,
 * if it has one, is shown.
 */
import { showAlert } from '@korrin/domain/dialogs';
import { analytics } from '@korrin/platform/analytics';
import { hasHardware, isEnrolled, supportedKinds } from '@korrin/platform/biometrics';
import { platformSelect } from '@korrin/platform/build';
import { convertStringToFBEvent, FIREBASE_EVENTS } from './analytics';

export const BioAuthTypes = { faceId: 'face-id', touchId: 'touch-id' } as const;
export type BioAuthType = (typeof BioAuthTypes)[keyof typeof BioAuthTypes];

export const BioAuthFailures = {
  noCredentials: 'No saved credentials',
  loginNotEnrolled: 'Not enrolled on login',
  userCancel: 'user_cancel',
  systemCancel: 'system_cancel',
} as const;

/** Returns the biometric check that the phone offers; `undefined` if it has none, or if the user hasn't set one up. */
export const getBioAuthType = async (): Promise<BioAuthType | undefined> => {
  // Enrolment is asked about only if there is hardware.
  if (!(await hasHardware()) || !(await isEnrolled())) return undefined;
  const kinds = await supportedKinds();
  // A fingerprint wins if the phone lists several kinds. A list without one counts as face
  // recognition, whatever it holds, and an empty list gives undefined.
  if (kinds.includes('fingerprint')) return BioAuthTypes.touchId;
  return kinds.length > 0 ? BioAuthTypes.faceId : undefined;
};

interface FailureNotice {
  event: string;
  /**
   * Without an alert the failure is only logged, as when the user or the system cancels the check.
   */
  alert?: [title: string, message: string];
}

const notices: Record<string, FailureNotice> = {
  [BioAuthFailures.noCredentials]: {
    event: FIREBASE_EVENTS.bioAuthCredentialsFailure,
    alert: ['No Credentials Saved', 'Please log in with your password to enable biometric authentication.'],
  },
  [BioAuthFailures.loginNotEnrolled]: {
    event: FIREBASE_EVENTS.bioAuthLoginNotEnrolled,
    alert: [
      'No Saved Biometric Data',
      platformSelect({
        android: 'Please add a fingerprint: Settings > Security > Fingerprints',
        ios: 'Please add an appearance: Settings > Face ID & Passcode > Set Up Face ID',
        web: '',
      }),
    ],
  },
  [BioAuthFailures.userCancel]: { event: FIREBASE_EVENTS.bioAuthCancelFailure },
  [BioAuthFailures.systemCancel]: { event: FIREBASE_EVENTS.bioAuthCancelFailure },
};

/**
 * The reason becomes part of the event name, so unknown failures can still be told apart.
 */
const unknownFailure = (reason: string): FailureNotice => ({
  event: convertStringToFBEvent(reason, 'bio_auth'),
  alert: [
    'Something Went Wrong',
    'Please try logging in with your password and submit a wish if the problem persists.',
  ],
});

export const handleBioAuthFailure = (reason: string): void => {
  // A plain lookup would also find inherited names: the reason 'constructor' would return a
  // function instead of a notice.
  const { event, alert } = Object.hasOwn(notices, reason) ? notices[reason] : unknownFailure(reason);
  void analytics.logEvent(event);
  if (alert) showAlert(...alert);
};
