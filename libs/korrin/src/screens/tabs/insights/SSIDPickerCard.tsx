import { PickerCard } from '@korrin/design/shared/PickerCard';
import { I18n } from '@korrin/i18n/translator';
import { useAppDispatch } from '@korrin/store/hooks';
import { ALL_SSIDS, setHomeSSID } from '@korrin/store/session';
import { useSsidChoice } from './useSsidChoice';

const all = { label: 'All SSIDs', value: ALL_SSIDS };

/** Lets the user choose the Wi-Fi network whose traffic is shown. The older layout's home screen uses the same choice. */
export const SSIDPickerCard = () => {
  const dispatch = useAppDispatch();
  const { reading, picked } = useSsidChoice();
  const ssids = reading.data?.map(({ name, number }) => ({ label: name, value: number })) ?? [];
  // If the site's only SSID is picked, the user still needs the option to show all SSIDs again.
  const options = ssids.length > 1 || picked ? [all, ...ssids] : ssids;
  return (
    <PickerCard
      title={I18n.t('SSID_PICKER_TITLE')}
      emptyTitle={reading.data && I18n.t('SSID_PICKER_EMPTY')}
      testID="SSID_PICKER_CARD"
      options={options}
      selectedOption={ssids.find(({ value }) => value === picked?.number) ?? all}
      onSelectOption={(ssidNumber) => dispatch(setHomeSSID(ssidNumber))}
    />
  );
};
