/**
 * Does nothing, so shared code can call it here too.
 */
export const tapLightly = (): void => {};
