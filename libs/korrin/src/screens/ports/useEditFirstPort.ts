import { makeTranslator } from '@korrin/i18n/scoped';
import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect, useState } from 'react';
import type { SwitchPortSettingsParams } from './SwitchPortEditWrapper';
import { parseSwitchPortIds } from './switchPortIds';
import { useEditSwitchPort } from './switchPortQueries';

const t = makeTranslator({ scope: 'SWITCH_PORT_EDIT' });

/** The editor of a screen that edits one port at a time. Of several ports it edits the first, and names it in the header. */
export const useEditFirstPort = (
  { serialNumber, portIds }: SwitchPortSettingsParams,
  options?: Parameters<typeof useEditSwitchPort>[2],
) => {
  const navigation = useNavigation();
  const [[portNumber]] = useState(() => parseSwitchPortIds(portIds));
  const title = t('EDIT_PORT_NUMBER', { portNumber });
  useLayoutEffect(() => navigation.setOptions({ title }), [navigation, title]);
  return useEditSwitchPort(serialNumber, portNumber ? [portNumber] : [], options);
};
