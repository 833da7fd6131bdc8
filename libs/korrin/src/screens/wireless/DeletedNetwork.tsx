import { FullScreenContainerView } from '@korrin/components/containers';
import { NextStepsMessage } from '@korrin/components/NextStepsMessage';
import { I18n } from '@korrin/i18n/translator';
import { useNavigation } from '@react-navigation/native';

/** Shown instead of a Wi-Fi network that was deleted while its page was open. */
export const DeletedNetwork = () => {
  const navigation = useNavigation();
  return (
    <FullScreenContainerView>
      <NextStepsMessage
        message={I18n.t('SSID_DETAILS.GONE')}
        buttonText={I18n.t('CLOSE')}
        onPress={() => navigation.goBack()}
      />
    </FullScreenContainerView>
  );
};
