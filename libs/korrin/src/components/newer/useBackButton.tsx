import { useNetwork } from '@korrin/api/resources/organizations';
import { Button } from '@korrin/design/Button';
import { useCurrentNetworkId } from '@korrin/store/session';
import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect } from 'react';

/** Shows a back button with the name of what the settings belong to, such as a device. */
export const useBackButton = (name: string = ''): void => {
  const navigation = useNavigation();
  useLayoutEffect(() => {
    navigation.setOptions({
      headerLeft: () => (
        <Button.Nav leadingIcon="CaretLeft" text={name} onPress={() => navigation.goBack()} />
      ),
    });
  }, [navigation, name]);
};

/** Shows a back button with the name of the current site. */
export const useNetworkBackButton = (): void => {
  const { data } = useNetwork({ networkId: useCurrentNetworkId() });
  useBackButton(data?.name);
};
