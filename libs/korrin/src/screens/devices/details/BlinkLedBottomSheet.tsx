import { useCreateBlinkLED } from '@korrin/api/resources/deviceOperations';
import { ActionSheet } from '@korrin/components/newer/ContentSheet';
import type { BottomSheetMethods } from '@korrin/design/BottomSheet';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { Text } from '@korrin/design/Text';
import { showFailure } from '@korrin/domain/dialogs';
import { makeTranslator } from '@korrin/i18n/scoped';
import { DeviceIllustration } from '@korrin/images/DeviceIllustration';
import { type Ref, useEffect, useEffectEvent, useState } from 'react';
import { whatBlinks } from '../../live-tools/whatBlinks';
import { Pulse } from './Pulse';

const t = makeTranslator({ scope: 'LIVE_TOOLS' });

/** In seconds, as the cloud has it when it isn't told. */
const BLINK_DURATION = 20;

interface BlinkProps {
  model: string;
  isRequested: boolean;
  blink: () => Promise<unknown>;
}

/** Lives while the sheet is open, and blinks as soon as it does. */
const Blink = ({ model, isRequested, blink }: BlinkProps) => {
  const [isBlinking, setIsBlinking] = useState(false);
  const [hasBlinked, setHasBlinked] = useState(false);
  const start = async () => {
    try {
      await blink();
      setIsBlinking(true);
    } catch (failure) {
      await showFailure(failure);
    }
  };
  const startAtOnce = useEffectEvent(start);
  useEffect(() => void startAtOnce(), []);
  useEffect(() => {
    if (!isBlinking) return undefined;
    const end = setTimeout(() => {
      setIsBlinking(false);
      setHasBlinked(true);
    }, BLINK_DURATION * 1000);
    return () => clearTimeout(end);
  }, [isBlinking]);

  return (
    <Box gap="md">
      <Box alignItems="center">
        <Pulse passes={isBlinking ? BLINK_DURATION : 0}>
          <DeviceIllustration model={model} size="medium" />
        </Pulse>
      </Box>
      <Text size="p2" textAlign="center">
        {whatBlinks(model)}
      </Text>
      {hasBlinked && (
        <Text size="p2" color="negative.text.base" textAlign="center">
          {t('BLINK_LED_SCREEN.TROUBLESHOOTING.BLINK_TEXT_VARAz3')}
        </Text>
      )}
      <Button
        kind="secondary"
        text={isBlinking ? t('BLINK_LED_SCREEN.BLINKING') : t('BUTTON.RUN_AGAIN')}
        loading={isRequested}
        disabled={isBlinking}
        onPress={start}
      />
    </Box>
  );
};

interface BlinkLedBottomSheetProps {
  ref?: Ref<BottomSheetMethods>;
  serial: string;
  model: string;
}

/** Makes the light of a device blink, so that it is found on site. */
export const BlinkLedBottomSheet = ({ ref, serial, model }: BlinkLedBottomSheetProps) => {
  const { mutateAsync, isPending } = useCreateBlinkLED();
  return (
    <ActionSheet ref={ref} title={t('BLINK_LED_SCREEN.TITLE')}>
      {() => <Blink model={model} isRequested={isPending} blink={() => mutateAsync({ serial })} />}
    </ActionSheet>
  );
};
