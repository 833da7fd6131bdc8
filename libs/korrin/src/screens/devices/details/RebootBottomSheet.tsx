/*
 * Asks for confirmation before rebooting a device, and shows that the reboot has begun. The sheet
 * mounts its content with a function that closes it. The content loads the network's clients,
 * counts those that would be cut off, and sends the request when the user confirms. From then on
 * the same button closes the sheet.
 */
import { useClients } from '@korrin/api/resources/clients';
import { useReboot } from '@korrin/api/resources/deviceOperations';
import { ActionSheet } from '@korrin/components/newer/ContentSheet';
import { Waiting } from '@korrin/components/newer/Waiting';
import { useTask } from '@korrin/components/useTask';
import type { BottomSheetMethods } from '@korrin/design/BottomSheet';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { Text } from '@korrin/design/Text';
import { cutOffByReboot } from '@korrin/domain/filters';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { DeviceIllustration } from '@korrin/images/DeviceIllustration';
import { type Ref, useState } from 'react';
import { Pulse } from './Pulse';

const t = makeTranslator({ scope: 'LIVE_TOOLS' });

interface RebootProps {
  serial: string;
  model: string;
  networkId: string;
  onClose: () => void;
}

/** Mounted while the sheet is open, so that it asks again each time the sheet opens. */
const Reboot = ({ serial, model, networkId, onClose }: RebootProps) => {
  const clients = useClients({ networkId });
  const { mutateAsync } = useReboot();
  // Nothing sets this back to false. The state is discarded when the content unmounts.
  const [isRebooting, setIsRebooting] = useState(false);
  // An answer without success is thrown as an error, so `setIsRebooting` isn't reached. Once the
  // request is no longer pending, the question and the confirm button return.
  const request = useTask(async () => {
    const { success } = await mutateAsync({ serial });
    if (!success) throw new Error();
    setIsRebooting(true);
  });
  // Covers the time from the press until the sheet closes: first the pending request, then the
  // accepted reboot. As the button changes its action with this value, a second press can't send
  // another request.
  const isStarted = request.isPending || isRebooting;

  const question = () => {
    // The question contains the number of clients, so it isn't asked before they have loaded.
    if (!clients.data) return <Waiting reading={clients} />;
    // Receives all clients of the network along with a function that narrows them to this device,
    // so the choice between them is left to `cutOffByReboot`, which also gets the model.
    const { length: count } = cutOffByReboot({ model }, clients.data, (all) =>
      all.filter(({ recentDeviceSerial }) => recentDeviceSerial === serial),
    );
    return (
      <Text size="p2" textAlign="center">
        {t('CONFIRM_REBOOT', { count, devices: count })}
      </Text>
    );
  };
  // The illustration pulses only after the request has succeeded. With the default pass of 1000
  // ms, 30 passes last 30 seconds, and the even number ends at full opacity.
  return (
    <Box gap="md">
      <Box alignItems="center">
        <Pulse passes={isRebooting ? 30 : 0}>
          <DeviceIllustration model={model} size="medium" />
        </Pulse>
      </Box>
      {isStarted ? (
        <Text size="p2" textAlign="center">
          {t('REBOOT_INITIATED')}
        </Text>
      ) : (
        question()
      )}
      <Button
        kind="secondary"
        text={isStarted ? I18n.t('CLOSE') : t('CONFIRM')}
        loading={request.isPending}
        onPress={isStarted ? onClose : () => void request.run()}
      />
    </Box>
  );
};

interface RebootBottomSheetProps {
  ref?: Ref<BottomSheetMethods>;
  serial: string;
  model: string;
  networkId: string;
}

/** Shows how many clients a reboot of the device disconnects, and reboots it. */
export const RebootBottomSheet = ({ ref, ...device }: RebootBottomSheetProps) => (
  <ActionSheet ref={ref} title={t('REBOOT')}>
    {(close) => <Reboot {...device} onClose={close} />}
  </ActionSheet>
);
