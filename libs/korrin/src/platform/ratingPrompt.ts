import { isAvailableAsync, requestReview } from 'expo-store-review';

/** Asks for a rating in the store; false when the phone can't ask. */
export const askForRating = async (): Promise<boolean> => {
  if (!(await isAvailableAsync())) return false;
  await requestReview();
  return true;
};
