/*
 * Shows a single switch for location analytics of the current network. The editor combines the
 * stored value from the store, a read of the wireless settings and the function that saves.
 * Turning the switch applies the new value at once, without a separate Save button.
 */
import { EditorScreen } from '@korrin/components/EditorScreen';
import { SwitchRow } from '@korrin/components/switchRows';
import { useEditor } from '@korrin/components/useEditor';
import { useReading } from '@korrin/components/useReading';
import { makeTranslator } from '@korrin/i18n/scoped';
import { notifyNonOptional } from '@korrin/platform/crashReports';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { isLocationAnalyticsEnabled } from '@korrin/store/selectors/preferences';
import { useCurrentNetworkId } from '@korrin/store/session';

const t = makeTranslator({ scope: 'TOGGLE_LOCATION_ANALYTICS' });

/** Turns location analytics on or off. If it's on, the access points count the people who come by. */
const ToggleLocationAnalyticsScreen = () => {
  const { getWirelessSettings, setLocationAnalyticsEnabled } = useActions();
  // A missing network is reported, and the empty string then only keeps the type a string for the
  // calls below.
  const networkId =
    notifyNonOptional("param 'networkId' undefined for ToggleLocationAnalytics", useCurrentNetworkId()) ?? '';
  // The read is tied to networkId. The switch shows the editor's draft, not the store directly,
  // and the draft may be undefined, hence the optional access below.
  const editor = useEditor({
    stored: { isOn: useAppSelector(isLocationAnalyticsEnabled) },
    reading: useReading(() => getWirelessSettings(networkId), networkId),
    save: ({ isOn }) => setLocationAnalyticsEnabled(networkId, isOn),
  });
  return (
    <EditorScreen editor={editor}>
      <SwitchRow
        value={editor.draft?.isOn}
        onValueChange={(isOn) => void editor.apply({ isOn })}
        subtitle={t('TOGGLE_SUBTITLE')}
        context="visitorInfoDetailed"
        testID="YOUR_ACCOUNT.LOCATION_ANALYTICS"
      >
        {t('TOGGLE_TITLE')}
      </SwitchRow>
    </EditorScreen>
  );
};

export default ToggleLocationAnalyticsScreen;
