/** An address may come from outside: "javascript:" and its kin would run in this page, others start other apps. */
export const assertWebPage = (url: string): void => {
  if (!/^https?:\/\//i.test(url)) throw new Error('Not the address of a web page');
};
