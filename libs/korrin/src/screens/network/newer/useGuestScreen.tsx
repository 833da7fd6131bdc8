import { useScreenNavigation } from '@korrin/components/navigation';
import { Button } from '@korrin/design/Button';
import { MODAL_DISMISS_DURATION } from '@korrin/domain/constants';
import { I18n } from '@korrin/i18n/translator';
import { useLayoutEffect } from 'react';

/** Puts Cancel into the header. Gives what leaves the screen once its dialog has closed. */
export const useGuestScreen = (): (() => void) => {
  const navigation = useScreenNavigation();
  useLayoutEffect(() => {
    navigation.setOptions({
      headerLeft: () => <Button.Nav text={I18n.t('CANCEL')} onPress={() => navigation.goBack()} />,
    });
  }, [navigation]);
  return () => {
    setTimeout(() => {
      if (navigation.isFocused()) navigation.goBack();
    }, MODAL_DISMISS_DURATION);
  };
};
