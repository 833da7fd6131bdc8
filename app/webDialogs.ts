/** Phones have dialogs of their own. */
export const registerWebDialogs = (): void => {};
