import { ActionSheet } from '@korrin/components/newer/ContentSheet';
import type { BottomSheetMethods } from '@korrin/design/BottomSheet';
import { Box } from '@korrin/design/Box';
import { PortDiagram } from '@korrin/design/ports/PortDiagram';
import { Text } from '@korrin/design/Text';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useCableTest } from '@korrin/store/liveTools/feeds';
import { type Ref, useEffect, useState } from 'react';
import { isCableGood } from '../../live-tools/cableVerdict';
import { Pulse } from '../details/Pulse';

const t = makeTranslator({ scope: 'CABLE_TEST' });

/** How long to wait for a result, in seconds. The animation makes one pass each second. */
const PATIENCE = 10;

interface CableTestProps {
  deviceId: string;
  portIds: readonly string[];
}

/** Mounted while the sheet is open. Starts the test at once. */
const CableTest = ({ deviceId, portIds }: CableTestProps) => {
  const result = useCableTest(deviceId, portIds);
  const [isLate, setIsLate] = useState(false);
  useEffect(() => {
    const end = setTimeout(() => setIsLate(true), PATIENCE * 1000);
    return () => clearTimeout(end);
  }, []);

  const isOver = isLate || result !== undefined;
  // No result in time counts as a broken cable.
  const isGood = result !== undefined && isCableGood(result);
  return (
    <Box gap="md" alignItems="center">
      <Pulse passes={isOver ? 0 : PATIENCE}>
        <PortDiagram.Port size="md" state={isOver ? (isGood ? 'fullSpeed' : 'critical') : undefined} />
      </Pulse>
      <Text size="p2" textAlign="center">
        {isOver ? t(isGood ? 'PASS.DESCRIPTION' : 'FAIL.DESCRIPTION') : t('DESCRIPTION')}
      </Text>
      {isOver && !isGood && (
        <Text size="p2" textAlign="center">
          {t('FAIL.TROUBLESHOOTING.MESSAGE')}
        </Text>
      )}
    </Box>
  );
};

/** Measures the cable on ports of a switch. */
export const CableTestBottomSheet = ({
  ref,
  deviceId,
  portIds,
}: CableTestProps & { ref?: Ref<BottomSheetMethods> }) => (
  <ActionSheet ref={ref} title={t('TITLE', { portNumber: portIds.join(',') })}>
    {() => <CableTest deviceId={deviceId} portIds={portIds} />}
  </ActionSheet>
);
