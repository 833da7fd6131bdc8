import { useAppDispatch, useAppSelector } from '@korrin/store/hooks';
import { makeHardwareListDevices } from '@korrin/store/selectors/devices';
import { getFetchingNodes } from '@korrin/store/selectors/root';
import { setBottomBarTab, useBottomTabConfig } from '@korrin/store/session';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { useEffect, useState } from 'react';

const TAB = 'HardwareStack';
const badgeStyle = { backgroundColor: LEGACY_COLORS.badStatus };

/** Marks the hardware tab while the network has no hardware. */
export const useUpdateHardwareBadge = (): void => {
  const dispatch = useAppDispatch();
  const [selectDevices] = useState(makeHardwareListDevices);
  const isEmpty = useAppSelector((state) => Object.values(selectDevices(state)).flat().length === 0);
  const isFetching = useAppSelector(getFetchingNodes);
  const hasBadge = Boolean(useBottomTabConfig().tabs?.[TAB]?.badgeText);
  useEffect(() => {
    if (isFetching || hasBadge === isEmpty) return;
    dispatch(isEmpty ? setBottomBarTab(TAB, '!', badgeStyle) : setBottomBarTab(TAB));
  }, [dispatch, isFetching, hasBadge, isEmpty]);
};
