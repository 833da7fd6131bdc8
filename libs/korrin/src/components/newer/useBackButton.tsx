import { useNetwork } from '@korrin/api/resources/organizations';
import { Button } from '@korrin/design/Button';
import { useCurrentNetworkId } from '@korrin/store/session';
import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect } from 'react';

/** The way back from some settings says what they belong to. */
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

/** For what belongs to the current network. */
export const useNetworkBackButton = (): void => {
  const { data } = useNetwork({ networkId: useCurrentNetworkId() });
  useBackButton(data?.name);
};
