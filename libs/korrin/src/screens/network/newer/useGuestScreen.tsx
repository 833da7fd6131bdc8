import { useScreenNavigation } from '@korrin/components/navigation';
import { Button } from '@korrin/design/Button';
import { MODAL_DISMISS_DURATION } from '@korrin/domain/constants';
import { I18n } from '@korrin/i18n/translator';
import { useLayoutEffect } from 'react';

/** Adds Cancel to the header. Returns a function that closes the screen after its dialog has closed. */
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
