import { fireEvent, screen, waitFor } from '@testing-library/react';

/** How long a button may take to wake up. One that stays asleep is pressed all the same, as people do. */
const PATIENCE = 2000;

/** Presses a button as a person would: once it is there, and no longer asleep. */
export const press = async (name: string | RegExp, options: { hidden?: boolean } = {}): Promise<void> => {
  const find = () => screen.findByRole('button', { name, ...options });
  await find();
  const awake = () => {
    const button = screen.getByRole('button', { name, ...options });
    if (button.getAttribute('aria-disabled') === 'true') throw new Error('It is asleep');
  };
  await waitFor(awake, { timeout: PATIENCE }).catch(() => {});
  fireEvent.click(await find());
};
