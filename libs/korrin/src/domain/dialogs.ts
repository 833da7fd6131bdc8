import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { __TAVRIN_LUMO__, isWeb, platformSelect } from '@korrin/platform/build';
import { appStoreUrl as openEnterpriseStore } from './enterpriseLinks';
import { failureText, isSessionEnd } from './failures';
import { isString } from './guards';
import { appSettingsUrl, appStoreUrl as openLumoStore } from './links';
import { navRef } from './navRef';
import { ALERT_BUTTONS, type AlertCallback, type AlertOptions, ask, presentAlert } from './platformAlerts';

export type { ActionSheetOptions, AlertCallback, AlertOptions } from './platformAlerts';
export { ALERT_BUTTONS, ask, getButtons, showActionSheet, showErrorAlert } from './platformAlerts';
export { getAlertRoot, removeWebAlertComponent, showWebActionSheet, showWebAlert } from './webAlerts';

// Like `ALERT_BUTTONS`, these texts don't follow a later change of the app's language.
const NETWORK_ERROR_TITLE = I18n.t('NETWORK_ERROR');
const WARNING_TITLE = I18n.t('WARNING');
const NETWORK_ERROR_MESSAGE = I18n.t('SERVER_ERROR_TEXT');
const UNSAVED_CHANGES_MESSAGE = I18n.t('UNSAVED_CHANGES.MESSAGE');

const isGenericError = (title: unknown, message: unknown): boolean =>
  isString(title) &&
  isString(message) &&
  title.includes(I18n.t('ERROR')) &&
  message.includes(I18n.t('SERVER_ERROR_TEXT'));

/** Shows an alert, except for the generic "Error" about a failed request: many screens would show it at the same time. */
export const showAlert = (
  title: string,
  message?: string | null,
  onPositive?: AlertCallback,
  options?: AlertOptions,
): Promise<void> | undefined =>
  isGenericError(title, message) ? undefined : presentAlert(title, message, onPositive, options);

/**
 * Shows an alert with the reason of a failure: `save().catch(showFailure)`. Accepts whatever a request, an action or a query
 * rejects with. Shows nothing if the session has ended, because the sign-in form says so. Resolves when the alert has closed.
 */
export const showFailure = async (failure: unknown): Promise<void> => {
  if (!isSessionEnd(failure)) await ask(I18n.t('ERROR'), failureText(failure));
};

interface NetworkErrorOptions {
  errorMessage?: string | null;
  noCancel?: boolean;
  onNegativePress?: AlertCallback;
}

/** Shows even the generic error that `showAlert` leaves out, because the user needs its Retry button to continue. */
export const showNetworkErrorWithRetry = (
  onRetry: AlertCallback,
  { errorMessage, noCancel, onNegativePress }: NetworkErrorOptions = {},
) =>
  presentAlert(NETWORK_ERROR_TITLE, errorMessage || NETWORK_ERROR_MESSAGE, onRetry, {
    positiveText: ALERT_BUTTONS.retry,
    ...(!noCancel && { negativeText: ALERT_BUTTONS.cancel, onNegativePress }),
  });

export const showSaveWarning = (onSave?: AlertCallback, onDiscard?: AlertCallback) =>
  showAlert(WARNING_TITLE, UNSAVED_CHANGES_MESSAGE, onSave, {
    positiveText: ALERT_BUTTONS.save,
    negativeText: ALERT_BUTTONS.discard,
    onNegativePress: onDiscard,
  });

/** Like `showSaveWarning`, but resolves only when the alert has closed. The caller can then show another one. */
export const askToSave = () =>
  ask(WARNING_TITLE, UNSAVED_CHANGES_MESSAGE, {
    positiveText: ALERT_BUTTONS.save,
    negativeText: ALERT_BUTTONS.discard,
  });

export const confirmSaveWarning = (onSave?: AlertCallback, onCancel?: AlertCallback, message?: string) =>
  showAlert(WARNING_TITLE, message, onSave, {
    positiveText: ALERT_BUTTONS.save,
    negativeText: ALERT_BUTTONS.cancel,
    onNegativePress: onCancel,
  });

export const confirmDeleteWarning = (onConfirm?: AlertCallback, message?: string, onCancel?: AlertCallback) =>
  showAlert(WARNING_TITLE, message, onConfirm, {
    positiveText: ALERT_BUTTONS.ok,
    negativeText: ALERT_BUTTONS.cancel,
    onNegativePress: onCancel,
  });

/** Asks before a deletion or another far-reaching change. */
export const showDeleteConfirmAlert = (title: string, message: string, onConfirm: AlertCallback): void => {
  presentAlert(title, message, onConfirm, {
    positiveText: ALERT_BUTTONS.ok,
    negativeText: ALERT_BUTTONS.cancel,
    isDestructive: true,
  });
};

export const showOkayAlert = (title: string, message?: string): void => {
  presentAlert(title, message);
};

export type OnboardingAlertKind =
  'NO_WIFI' | 'NO_HARDWARE_ADDED' | 'HARDWARE_NOT_CONNECTED' | 'SCANNED_HARDWARE_NOT_CONNECTED';

const EXIT_ALERTS = 'ONBOARDING_FULLSTACK.EXIT_ALERTS';

export const showOnboardingAlert = (
  kind: OnboardingAlertKind,
  onExit?: AlertCallback,
  onStay?: AlertCallback,
): void => {
  const t = makeTranslator({ scope: `${EXIT_ALERTS}.${kind}` });
  showAlert(t('TITLE'), t('MESSAGE'), onStay, {
    positiveText: t('CANCEL_BUTTON'),
    negativeText: I18n.t(`${EXIT_ALERTS}.EXIT_SETUP`),
    onNegativePress: onExit,
  });
};

interface ContactSupportAlert extends AlertOptions {
  title?: string;
  message?: unknown;
  onExit?: AlertCallback;
  /** Parameters of the contact-support screen. */
  params?: object;
}

export const showAlertWithContactSupportButton = ({
  title = I18n.t('ERROR'),
  message = I18n.t('SERVER_ERROR_TEXT'),
  onExit,
  params,
  ...options
}: ContactSupportAlert): void => {
  presentAlert(title, message, onExit, {
    ...options,
    negativeText: I18n.t('CONTACT_SUPPORT'),
    onNegativePress: () => navRef.navigate('ContactSupport', params),
  });
};

/** Tells the user that this version is too old. The only button opens the app's page in the store. */
export const showUpdateAlert = (): void => {
  const t = makeTranslator({ scope: 'FORCED_UPDATE_ALERT' });
  showAlert(
    t('TITLE'),
    t(__TAVRIN_LUMO__ ? 'MESSAGE' : 'MESSAGE_ENTERPRISE'),
    __TAVRIN_LUMO__ ? openLumoStore : openEnterpriseStore,
    { positiveText: t('APP_STORE_BUTTON') },
  );
};

/** Asks the user to open the system settings, where a refused permission can be granted. */
export const showRequestPermissions = (
  title: string,
  iosMessage: string,
  androidMessage: string,
  positiveText?: string | null,
  negativeText: string | null = ALERT_BUTTONS.cancel,
) => {
  if (isWeb()) return null;
  const message = platformSelect({ ios: iosMessage, android: androidMessage });
  return showAlert(title, message, appSettingsUrl, { positiveText, negativeText });
};

const permissionTexts = { storage: 'STORAGE_PERMISSIONS', photos: 'PHOTO_PERMISSIONS' } as const;

export const askForPermission = (kind: keyof typeof permissionTexts) => {
  const t = makeTranslator({ scope: permissionTexts[kind] });
  return showRequestPermissions(
    t('TITLE'),
    t('REQUEST_IOS'),
    t('REQUEST_ANDROID'),
    I18n.t('OPEN_APP_SETTINGS.TITLE'),
  );
};
