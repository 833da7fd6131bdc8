import { useAppDispatch, useAppSelector } from '@korrin/store/hooks';
import { areDevicesRead, devicesSelector } from '@korrin/store/selectors/devices';
import { getFetchingNodes } from '@korrin/store/selectors/root';
import { setBottomBarTab, useBottomTabConfig } from '@korrin/store/session';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { useEffect } from 'react';

const TAB = 'HardwareStack';
const badgeStyle = { backgroundColor: LEGACY_COLORS.badStatus };

/** Marks the app's hardware tab while the site has no hardware. */
export const useUpdateHardwareBadge = (): void => {
  const dispatch = useAppDispatch();
  const hasDevices = useAppSelector((state) => devicesSelector(state).length > 0);
  const isRead = useAppSelector(areDevicesRead);
  const isFetching = useAppSelector(getFetchingNodes);
  const hasBadge = Boolean(useBottomTabConfig().tabs?.[TAB]?.badgeText);
  useEffect(() => {
    // If the hardware couldn't be loaded, the site may still have some.
    if (isFetching || !(hasDevices || isRead) || hasBadge !== hasDevices) return;
    dispatch(hasDevices ? setBottomBarTab(TAB) : setBottomBarTab(TAB, '!', badgeStyle));
  }, [dispatch, isFetching, isRead, hasBadge, hasDevices]);
};
