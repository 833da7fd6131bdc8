/*
 * Joins the choice of a host and the ping itself in a native stack of their own. Each route's
 * params have the shape of its screen's props, so the small wrappers only spread `route.params`.
 */
import { useDefaultScreenOptions } from '@korrin/components/screenOptions';
import { CLIENT } from '@korrin/domain/constants';
import { capitalizeFirstLetter } from '@korrin/domain/formatters';
import { I18n } from '@korrin/i18n/translator';
import { createNativeStackNavigator, type NativeStackScreenProps } from '@react-navigation/native-stack';
import PokeDeviceScreen, { type PokeDeviceScreenProps } from './PokeDeviceScreen';
import PokeDeviceSelectionScreen, { type PokeDeviceSelectionScreenProps } from './PokeDeviceSelectionScreen';

/**
 * These keys must match the `name` of each screen below, and `PokeDevice` is also the name that
 * the selection screen navigates to.
 */
type Routes = {
  PokeDeviceSelection: PokeDeviceSelectionScreenProps;
  PokeDevice: PokeDeviceScreenProps;
};

/**
 * Created once at module level, since a new navigator on each render would remount its screens and
 * lose their state.
 */
const Stack = createNativeStackNavigator<Routes>();

const Selection = ({ route }: NativeStackScreenProps<Routes, 'PokeDeviceSelection'>) => (
  <PokeDeviceSelectionScreen {...route.params} />
);
/** The user may pick another host while this screen opens. A ping keeps its first host, so the `key` starts a new one. */
const Poke = ({ route }: NativeStackScreenProps<Routes, 'PokeDevice'>) => (
  <PokeDeviceScreen key={route.params.host.ip} {...route.params} />
);

const PokeDeviceStack = () => (
  <Stack.Navigator screenOptions={useDefaultScreenOptions()}>
    <Stack.Screen
      name="PokeDeviceSelection"
      component={Selection}
      options={{
        title: I18n.t('POKE_DEVICE.CHOOSE.TITLE', { client_word: capitalizeFirstLetter(I18n.t(CLIENT)) }),
      }}
    />
    <Stack.Screen name="PokeDevice" component={Poke} options={{ title: I18n.t('POKE_DEVICE.TITLE') }} />
  </Stack.Navigator>
);

export default PokeDeviceStack;
