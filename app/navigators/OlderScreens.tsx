import { queryClient } from '@korrin/api/queries';
import { addHardwareScreens } from '@korrin/screens/registries/addHardwareScreens';
import { healthScreens } from '@korrin/screens/registries/healthScreens';
import { securityScreens } from '@korrin/screens/registries/securityScreens';
import { useEffect } from 'react';
import { makeTabStack } from './makeTabStack';
import { settingsTable } from './SettingsStack';

const Stack = makeTabStack([...settingsTable, addHardwareScreens, healthScreens, securityScreens], {
  closes: true,
});

/** The older layout's screens over the newer layout, for whatever that has no screen of its own for. */
export default function OlderScreens() {
  // What was changed here is on show behind it.
  useEffect(() => () => void queryClient.invalidateQueries(), []);
  return <Stack />;
}
