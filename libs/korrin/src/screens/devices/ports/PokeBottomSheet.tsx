import { ActionSheet } from '@korrin/components/newer/ContentSheet';
import type { BottomSheetMethods } from '@korrin/design/BottomSheet';
import { Box } from '@korrin/design/Box';
import { List } from '@korrin/design/List';
import { makeTranslator } from '@korrin/i18n/scoped';
import { type Ref, useState } from 'react';
import { type PingTarget, PingTest } from '../details/PingTest';

const t = makeTranslator({ scope: 'POKE_DEVICE' });

interface PokeProps {
  /** The id that the console uses for the switch. */
  deviceId: string;
  portId: string;
  hosts: readonly Required<PingTarget>[];
}

const Poke = ({ deviceId, portId, hosts }: PokeProps) => {
  const [chosen, setChosen] = useState(hosts[0]?.host);
  const isOnly = hosts.length === 1;
  return (
    <Box gap="md">
      <PingTest deviceId={deviceId} target={hosts.find(({ host }) => host === chosen)} text={t('TITLE')} />
      {/* If several hosts are behind the port, the user chooses one. */}
      <List label={isOnly ? undefined : t('CHOOSE.MESSAGE', { port_number: portId })}>
        {hosts.map(({ name, host }) =>
          isOnly ? (
            <List.Item key={host} title={name} description={host} />
          ) : (
            <List.RadioItem
              key={host}
              title={name}
              description={host}
              radioValue={host}
              checkedRadioValue={chosen}
              onRadioValueChange={setChosen}
            />
          ),
        )}
      </List>
    </Box>
  );
};

/** Lets a switch ping what is connected to one of its ports. */
export const PokeBottomSheet = ({ ref, ...port }: PokeProps & { ref?: Ref<BottomSheetMethods> }) => (
  <ActionSheet ref={ref} title={t('TITLE')}>
    {() => <Poke {...port} />}
  </ActionSheet>
);
