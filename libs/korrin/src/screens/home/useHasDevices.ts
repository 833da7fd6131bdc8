import { CUSTOM_FILTERS } from '@korrin/domain/filters';
import { useAppSelector } from '@korrin/store/hooks';
import { makeHardwareListDevices } from '@korrin/store/selectors/devices';
import { useState } from 'react';

const props = { customFilter: CUSTOM_FILTERS.DEFAULT };

/** Whether the site has hardware to speak of; nobody is told of none before it was looked for. */
export const useHasDevices = (isLoading: boolean): boolean => {
  const [selectDevices] = useState(makeHardwareListDevices);
  const isEmpty = useAppSelector((state) => Object.values(selectDevices(state, props)).flat().length === 0);
  return isLoading || !isEmpty;
};
