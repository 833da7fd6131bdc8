/** Whether the site's devices accept the password: it has to be long enough, and contain a special character. */
export const isStrongPassword = (password: string): boolean =>
  password.length >= 8 && /[^A-Za-z0-9 ]/.test(password);
