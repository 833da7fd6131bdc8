/*
 * Shows where the app currently is, and follows each change of the navigation state.
 */
import { Heading, Text } from '@korrin/design/Text';
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { useDebuggingTools } from './context';

/** Shows the current route and its params. */
export const DebuggingToolsComplexView = () => {
  const { navigationRef } = useDebuggingTools();
  const [route, setRoute] = useState(() => navigationRef?.getCurrentRoute());

  // `addListener` returns the function that unsubscribes, which the effect passes on as its
  // cleanup. Without a ref, there is nothing to subscribe to.
  useEffect(
    () => navigationRef?.addListener('state', () => setRoute(navigationRef.getCurrentRoute())),
    [navigationRef],
  );

  return (
    <View>
      <Heading size="h4">Current Route:</Heading>
      <Text>{`Name: ${route?.name ?? 'Route not found'}`}</Text>
      <Text>{`Params: ${route?.params ? JSON.stringify(route.params) : 'None'}`}</Text>
    </View>
  );
};
