import { Button } from '@korrin/design/Button';
import { deviceName } from '@korrin/domain/deviceModels';
import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect } from 'react';

/** The way back to a device from its settings says which device that is. */
export const useDeviceBackButton = (device: { name?: string | null; serial: string }): void => {
  const navigation = useNavigation();
  const name = deviceName(device, true);
  useLayoutEffect(() => {
    navigation.setOptions({
      headerLeft: () => (
        <Button.Nav leadingIcon="CaretLeft" text={name} onPress={() => navigation.goBack()} />
      ),
    });
  }, [navigation, name]);
};
