import { getPageAddress } from '@korrin/platform/page';
import { useEffect, useState } from 'react';

let isStart = true;

/**
 * The tab that the page's address names when the app starts, so that a reload or a bookmark opens it. Whoever goes on to
 * another site begins at the first tab.
 */
export const useStartTab = <Route extends string>(
  tabs: readonly { route: Route; hash: string }[],
): Route | undefined => {
  const [start] = useState(() =>
    isStart ? tabs.find(({ hash }) => getPageAddress()?.endsWith(`#${hash}`))?.route : undefined,
  );
  useEffect(() => {
    isStart = false;
  }, []);
  return start;
};
