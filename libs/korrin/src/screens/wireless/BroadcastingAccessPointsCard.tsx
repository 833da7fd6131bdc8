/*
 * Counts the access points of the site that carry one Wi-Fi network and shows the number in a box
 * that can be pressed. Both the network and the devices come from the store, so the count follows
 * any change there without a request from this card.
 */
import { QuickStatusBox } from '@korrin/components/QuickStatusBox';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { ICON_HEADER_SIZE } from '@korrin/domain/constants';
import { ProductType } from '@korrin/domain/networks';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useAppSelector } from '@korrin/store/hooks';
import { productTypeDevicesSelector } from '@korrin/store/selectors/devices';
import { slimSsidsSelector } from '@korrin/store/selectors/ssids';
import { View } from 'react-native';
import { IconSectionHeader } from './IconSectionHeader';

const t = makeTranslator({ scope: 'HOME.BROADCASTING_AP' });

interface BroadcastingAccessPointsCardProps {
  ssidNumber: number;
  onPress: () => void;
}

/** How many access points broadcast a Wi-Fi network, including those that are offline. */
export const BroadcastingAccessPointsCard = ({ ssidNumber, onPress }: BroadcastingAccessPointsCardProps) => {
  // Undefined if the store has no network with this number; the count below is then 0.
  const ssid = useAppSelector(slimSsidsSelector).find(({ number }) => number === ssidNumber);
  const accessPoints = useAppSelector((state) => productTypeDevicesSelector(state, ProductType.wireless));
  // Access points with this tag broadcast the Wi-Fi network. Further tags, which come from the console, are ignored.
  const tag = ssid?.availabilityTags?.[0];
  // A network that is available everywhere counts every access point, whatever its tags. Otherwise
  // the tag decides: with the tag "lobby" and access points tagged [lobby], [lobby, bar] and [],
  // the count is 2. A network with neither counts none.
  const count = accessPoints.filter(
    ({ tags }) => ssid?.availableOnAllAps || (tag !== undefined && tags?.includes(tag)),
  ).length;
  return (
    <View>
      <IconSectionHeader
        customIcon={<TavrinIcon name="radio-tower" size={ICON_HEADER_SIZE} />}
        header={t('TITLE')}
        subtitle={t('SUBTITLE')}
      />
      <QuickStatusBox
        value={count}
        subText={t(count === 1 ? 'ACCESS_POINT' : 'ACCESS_POINTS')}
        onPress={onPress}
      />
    </View>
  );
};

export default BroadcastingAccessPointsCard;
