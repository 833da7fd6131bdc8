import { type AlertCallback, showAlert } from '@korrin/domain/dialogs';
import { appStoreUrl } from '@korrin/domain/links';
import { navRef } from '@korrin/domain/navRef';
import { makeTranslator } from '@korrin/i18n/scoped';
import { askForRating as askInStore } from '@korrin/platform/ratingPrompt';
import { FIREBASE_EVENTS, sendRatingEvent } from '@korrin/store/actions/analytics';

const t = makeTranslator({ scope: 'RATING' });

const rateInStore = async (): Promise<void> => {
  sendRatingEvent(FIREBASE_EVENTS.sentForRating);
  // If the phone can't ask for a rating itself, open the app's page in the store.
  if (!(await askInStore().catch(() => false))) appStoreUrl();
};

const contactSupport = (): void => {
  sendRatingEvent(FIREBASE_EVENTS.sentToSupport);
  navRef.navigate('SearchSubject');
};

const askFurther = (
  group: 'GOOD_EXPERIENCE' | 'BAD_EXPERIENCE',
  message: string,
  onYes: AlertCallback,
): void => {
  showAlert(t(`${group}.TITLE`), message, onYes, {
    positiveText: t(`${group}.YES`),
    negativeText: t(`${group}.NO`),
    isRatePrompt: true,
  });
};

/** Asks whether the user likes the app. If so, the user can rate it in the store, otherwise contact the support. */
export const askForRating = (): void => {
  sendRatingEvent(FIREBASE_EVENTS.requestedRating);
  showAlert(
    t('FIRST_PROMPT.TITLE.LUMO'),
    t('FIRST_PROMPT.MESSAGE'),
    () => {
      sendRatingEvent(FIREBASE_EVENTS.ratedPositiveExperience);
      askFurther('GOOD_EXPERIENCE', t('GOOD_EXPERIENCE.MESSAGE'), rateInStore);
    },
    {
      positiveText: t('FIRST_PROMPT.GOOD'),
      negativeText: t('FIRST_PROMPT.BAD'),
      neutralText: t('FIRST_PROMPT.LATER'),
      onNegativePress: () => {
        sendRatingEvent(FIREBASE_EVENTS.ratedNegativeExperience);
        askFurther('BAD_EXPERIENCE', t('BAD_EXPERIENCE.MESSAGE.LUMO'), contactSupport);
      },
      isRatePrompt: true,
    },
  );
};
