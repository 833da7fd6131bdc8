import { useSsids } from '@korrin/api/resources/ssids';
import { PickerCard } from '@korrin/design/shared/PickerCard';
import { I18n } from '@korrin/i18n/translator';
import { useAppDispatch } from '@korrin/store/hooks';
import { ALL_SSIDS, setHomeSSID, useCurrentNetworkId, useHomeSSID } from '@korrin/store/session';

/** Chooses the Wi-Fi network whose traffic is shown, here and on the other screens that follow the home SSID. */
export const SSIDPickerCard = () => {
  const dispatch = useAppDispatch();
  const homeSSID = useHomeSSID();
  const { data: ssids = [] } = useSsids({ networkId: useCurrentNetworkId() });
  const enabled = ssids
    .filter((ssid) => ssid.enabled)
    .map(({ name, number }) => ({ label: name, value: number }));
  const options = enabled.length > 1 ? [{ label: 'All SSIDs', value: ALL_SSIDS }, ...enabled] : enabled;
  return (
    <PickerCard
      title={I18n.t('SSID_PICKER_TITLE')}
      emptyTitle={I18n.t('SSID_PICKER_EMPTY')}
      testID="SSID_PICKER_CARD"
      options={options}
      selectedOption={options.find(({ value }) => value === homeSSID)}
      onSelectOption={(ssidNumber) => dispatch(setHomeSSID(ssidNumber))}
    />
  );
};
