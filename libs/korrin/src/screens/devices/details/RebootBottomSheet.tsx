import { useClients } from '@korrin/api/resources/clients';
import { useReboot } from '@korrin/api/resources/deviceOperations';
import { ActionSheet } from '@korrin/components/newer/ContentSheet';
import type { BottomSheetMethods } from '@korrin/design/BottomSheet';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { Loader } from '@korrin/design/Loader';
import { Text } from '@korrin/design/Text';
import { showFailure } from '@korrin/domain/dialogs';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { DeviceIllustration } from '@korrin/images/DeviceIllustration';
import { useCurrentNetworkId } from '@korrin/store/session';
import { type Ref, useState } from 'react';
import { Pulse } from './Pulse';

const t = makeTranslator({ scope: 'LIVE_TOOLS' });

interface RebootProps {
  model: string;
  /** How many clients lose their connection; not known yet when absent. */
  clientCount?: number;
  isRequested: boolean;
  reboot: () => Promise<void>;
  onClose: () => void;
}

const Reboot = ({ model, clientCount, isRequested, reboot, onClose }: RebootProps) => {
  const [isStarted, setIsStarted] = useState(false);
  const [isRebooting, setIsRebooting] = useState(false);
  const start = async () => {
    setIsStarted(true);
    try {
      await reboot();
      setIsRebooting(true);
    } catch (failure) {
      setIsStarted(false);
      await showFailure(failure);
    }
  };
  const question =
    clientCount === undefined ? (
      <Loader.Spinner />
    ) : (
      <Text size="p2" textAlign="center">
        {t('CONFIRM_REBOOT', { count: clientCount, devices: clientCount })}
      </Text>
    );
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
        question
      )}
      <Button
        kind="secondary"
        text={isStarted ? I18n.t('CLOSE') : t('CONFIRM')}
        loading={isRequested}
        onPress={isStarted ? onClose : start}
      />
    </Box>
  );
};

interface RebootBottomSheetProps {
  ref?: Ref<BottomSheetMethods>;
  serial: string;
  model: string;
}

/** Says whom a reboot of the device cuts off, and reboots it. */
export const RebootBottomSheet = ({ ref, serial, model }: RebootBottomSheetProps) => {
  const clients = useClients({ networkId: useCurrentNetworkId() });
  const { mutateAsync, isPending } = useReboot();
  const reboot = async () => {
    const { success } = await mutateAsync({ serial });
    if (!success) throw new Error(I18n.t('SERVER_ERROR_TEXT'));
  };
  const count = clients.data?.filter(({ recentDeviceSerial }) => recentDeviceSerial === serial).length ?? 0;
  return (
    <ActionSheet ref={ref} title={t('REBOOT')}>
      {(close) => (
        <Reboot
          model={model}
          clientCount={clients.isLoading ? undefined : count}
          isRequested={isPending}
          reboot={reboot}
          onClose={close}
        />
      )}
    </ActionSheet>
  );
};
