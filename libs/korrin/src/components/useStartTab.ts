import { getPageAddress } from '@korrin/platform/page';
import { useEffect, useState } from 'react';

let isStart = true;

/**
 * Returns the tab of the app that the URL names when the app starts, so that a reload or a bookmark opens this tab. Later, after
 * a move to another site, it returns `undefined`, which means the first tab.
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
