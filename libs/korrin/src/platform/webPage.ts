/** A URL may come from outside the app. A "javascript:" URL would run in this page, and some other schemes start other apps. */
export const assertWebPage = (url: string): void => {
  if (!/^https?:\/\//i.test(url)) throw new Error('Not the address of a web page');
};
