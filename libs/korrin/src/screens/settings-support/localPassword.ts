/** Whether the network's devices take it: long enough, and with a character that is no letter, digit or blank. */
export const isStrongPassword = (password: string): boolean =>
  password.length >= 8 && /[^A-Za-z0-9 ]/.test(password);
