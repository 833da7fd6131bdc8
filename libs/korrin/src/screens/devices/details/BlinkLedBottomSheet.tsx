/*
 * Asks the cloud to blink the light of a device and shows a matching animation for as long as the
 * blinking lasts. The content sits in a function passed to the sheet, so its state starts afresh
 * with every mount. One request runs on mounting, and the button repeats it. A successful request
 * starts a timer, and when that ends, a hint for troubleshooting appears.
 */
import { useCreateBlinkLED } from '@korrin/api/resources/deviceOperations';
import { ActionSheet } from '@korrin/components/newer/ContentSheet';
import { useTask } from '@korrin/components/useTask';
import type { BottomSheetMethods } from '@korrin/design/BottomSheet';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { Text } from '@korrin/design/Text';
import { makeTranslator } from '@korrin/i18n/scoped';
import { DeviceIllustration } from '@korrin/images/DeviceIllustration';
import { type Ref, useEffect, useEffectEvent, useState } from 'react';
import { whatBlinks } from '../../live-tools/whatBlinks';
import { Pulse } from './Pulse';

const t = makeTranslator({ scope: 'LIVE_TOOLS' });

/** The cloud's default duration, in seconds. */
const BLINK_DURATION = 20;

interface BlinkProps {
  serial: string;
  model: string;
}

/** Mounted while the sheet is open. Makes the light blink at once. */
const Blink = ({ serial, model }: BlinkProps) => {
  const { mutateAsync } = useCreateBlinkLED();
  const [isBlinking, setIsBlinking] = useState(false);
  const [hasBlinked, setHasBlinked] = useState(false);
  // The animation begins after the request has succeeded. If the request fails, the second line
  // isn't reached, so no timer starts and the button stays available for another try.
  const request = useTask(async () => {
    await mutateAsync({ serial });
    setIsBlinking(true);
  });
  const start = () => void request.run();
  // An effect event may be called from an effect without being one of its dependencies. This lets
  // the effect below keep an empty list and run on mounting, although `start` is a new function in
  // every render.
  const startAtOnce = useEffectEvent(start);
  useEffect(() => startAtOnce(), []);
  // Nothing reports the end of the blinking, so it is timed here: 20 times 1000 gives 20,000
  // milliseconds. The cleanup stops the timer if the sheet closes earlier.
  useEffect(() => {
    if (!isBlinking) return undefined;
    const end = setTimeout(() => {
      setIsBlinking(false);
      // Isn't set back by a later run, so the hint stays on show while the light blinks again.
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
        loading={request.isPending}
        disabled={isBlinking}
        onPress={start}
      />
    </Box>
  );
};

interface BlinkLedBottomSheetProps extends BlinkProps {
  ref?: Ref<BottomSheetMethods>;
}

/** Makes the light of a device blink, so that it is found on site. */
export const BlinkLedBottomSheet = ({ ref, ...device }: BlinkLedBottomSheetProps) => (
  <ActionSheet ref={ref} title={t('BLINK_LED_SCREEN.TITLE')}>
    {() => <Blink {...device} />}
  </ActionSheet>
);
