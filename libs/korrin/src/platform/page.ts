/** Functions for the web page around the app. On a phone they do nothing but run the work that they are given. */
export const whenIdle = (work: () => void): void => void setTimeout(work);
/**
 * There is no page to load again, so a call returns at once and changes nothing.
 */
export const reloadPage = (): void => {};
/**
 * Callers that reload only when the server can be reached get false and so leave the app as it is.
 */
export const isPageServed = async (): Promise<boolean> => false;
export const replaceLocation = (_url: string): void => {};
export const replaceHash = (_fragment: string): void => {};
export const setPageTitle = (_title: string): void => {};
export const setPageLanguage = (_tag: string): void => {};
export const tellOtherTabs = (_news: string): void => {};
/**
 * The listener is dropped, but callers still get a function to call when they stop listening, just
 * as in the browser.
 */
export const onOtherTabs =
  (_news: string, _listener: () => void): (() => void) =>
  () => {};
/**
 * With no tabs to wait for, the work starts at once, and its result or failure reaches the caller
 * unchanged.
 */
export const afterOtherTabs = <Result>(
  _name: string,
  _longest: number,
  work: () => Promise<Result>,
): Promise<Result> => work();
export const onPageReturn = (_listener: () => void): void => {};
export const onPageActivity =
  (_listener: (idleFor: number, isInOtherTab?: boolean) => void): (() => void) =>
  () => {};
export const ignoreStrayDoubleClicks = (): void => {};
export const openPopup = (_url: string, _name: string): void => {};
export const removePageElement = (_id: string): void => {};
export const getPageAddress = (): string | null => null;
export const clearPageAddress = (): void => {};
export const setHistoryDepth = (_depth: number): void => {};
export const onBrowserBack =
  (_goBackTo: (depth: number) => boolean): (() => void) =>
  () => {};
