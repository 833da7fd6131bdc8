/*
 * Gives a light tap without waiting; a failure is ignored.
 */
import { ImpactFeedbackStyle, impactAsync } from 'expo-haptics';

export const tapLightly = (): void => {
  impactAsync(ImpactFeedbackStyle.Light).catch(() => {});
};
