/*
 * Shows the WPA versions as radio buttons and saves a version as soon as it is selected. The
 * network in the store gives the editor its `stored` mode, and the selected button follows the
 * draft. A selection goes through `editor.apply`, which takes the place of a Save button, and ends
 * in `setSsid`.
 */
import { DefaultHeader } from '@korrin/components/DefaultHeader';
import { EditorScreen } from '@korrin/components/EditorScreen';
import { RadioSelectionRow } from '@korrin/components/RadioSelectionRow';
import { useCloseButton } from '@korrin/components/useCloseButton';
import { useEditor } from '@korrin/components/useEditor';
import { useReading } from '@korrin/components/useReading';
import { WPA_ENCRYPTION_MODE, wpaChanges } from '@korrin/domain/ssidHelpers';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { unfilteredSsidsByIdSelector } from '@korrin/store/selectors/ssids';
import { useCurrentNetworkId } from '@korrin/store/session';

const t = makeTranslator({ scope: 'WPA_SETTINGS' });

/**
 * A function rather than a constant, so that the labels are translated when the screen is drawn
 * and not once when the module loads.
 */
const options = () =>
  (['WPA2', 'WPA2_3', 'WPA3'] as const).map((name) => ({
    value: WPA_ENCRYPTION_MODE[name],
    label: t(`${name}.TITLE`),
    sublabel: t(`${name}.SUBTITLE`),
  }));

/** Selects the WPA version of a Wi-Fi network. Each choice is saved at once. */
export const WPASettings = ({ ssidNumber }: { ssidNumber: number }) => {
  useCloseButton({ side: 'headerLeft' });
  const { getSsids, setSsid } = useActions();
  const networkId = useCurrentNetworkId() ?? '';
  const ssid = useAppSelector(unfilteredSsidsByIdSelector)[ssidNumber];
  // Finding the network in the store isn't enough: an entry without an `encryptionMode` still
  // counts as unknown for the reading below.
  const isKnown = Boolean(ssid?.encryptionMode);
  const editor = useEditor({
    stored: ssid && { mode: ssid.wpaEncryptionMode },
    reading: useReading(() => getSsids(networkId), networkId, isKnown),
    // `wpaChanges` can add settings that depend on the mode, so they travel in the same request.
    // WPA3, for example, also makes `dot11w` required.
    save: ({ mode }) => setSsid(networkId, { number: ssidNumber, ...wpaChanges(mode) }),
  });
  return (
    <EditorScreen editor={editor}>
      <DefaultHeader title={t('TITLE')} description={t('SUBTITLE', { name: ssid?.name })} />
      <RadioSelectionRow
        options={options()}
        selectedValue={editor.draft?.mode}
        onSelect={(mode) => void editor.apply({ mode })}
      />
    </EditorScreen>
  );
};

export default WPASettings;
