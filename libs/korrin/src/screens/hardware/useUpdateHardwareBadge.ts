import { useAppDispatch, useAppSelector } from '@korrin/store/hooks';
import { areDevicesRead, devicesSelector } from '@korrin/store/selectors/devices';
import { getFetchingNodes } from '@korrin/store/selectors/root';
import { setBottomBarTab, useBottomTabConfig } from '@korrin/store/session';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { useEffect } from 'react';

const TAB = 'HardwareStack';
const badgeStyle = { backgroundColor: LEGACY_COLORS.badStatus };

/** Marks the hardware tab while the network has no hardware. */
export const useUpdateHardwareBadge = (): void => {
  const dispatch = useAppDispatch();
  const hasDevices = useAppSelector((state) => devicesSelector(state).length > 0);
  const isRead = useAppSelector(areDevicesRead);
  const isFetching = useAppSelector(getFetchingNodes);
  const hasBadge = Boolean(useBottomTabConfig().tabs?.[TAB]?.badgeText);
  useEffect(() => {
    // What couldn't be read isn't missing.
    if (isFetching || !(hasDevices || isRead) || hasBadge !== hasDevices) return;
    dispatch(hasDevices ? setBottomBarTab(TAB) : setBottomBarTab(TAB, '!', badgeStyle));
  }, [dispatch, isFetching, isRead, hasBadge, hasDevices]);
};
