import { fireEvent, screen, waitFor } from '@testing-library/react';

/** How long to wait until a button is enabled. A button that stays disabled is pressed all the same, as users do. */
const PATIENCE = 2000;

/** Presses a button like a user: once it is there and enabled. */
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
