/*
 * Shows a box for each access point and saves which of them broadcast one Wi-Fi network. The draft
 * maps serials to ticks and is derived from the network's settings and the devices' tags. A save
 * first combines the user's changes with the choice that others have made, then writes the tags,
 * and finally updates the network. The last two steps depend on that order.
 */
import { CheckBox } from '@korrin/components/CheckBox';
import { ConfigHeader } from '@korrin/components/ConfigHeader';
import { EditorScreen } from '@korrin/components/EditorScreen';
import { useEditorHeader } from '@korrin/components/editorHeader';
import { ButtonType, RoundedButton } from '@korrin/components/RoundedButton';
import { useEditor } from '@korrin/components/useEditor';
import { useReading } from '@korrin/components/useReading';
import { useRequiredNetworkId } from '@korrin/components/useRequiredNetworkId';
import { SPACING } from '@korrin/domain/constants';
import { isSessionEnd } from '@korrin/domain/failures';
import { ProductType } from '@korrin/domain/networks';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { productTypeDevicesSelector } from '@korrin/store/selectors/devices';
import { StyleSheet } from 'react-native';
import { HardwareListRow } from '../hardware/HardwareListRow';
import { EditableSsidNameHeader } from '../wireless/EditableSsidNameHeader';
import { ALL, type Broadcasters, broadcastersOf, broadcastTag } from '../wireless/newer/broadcasters';
import { useOthersChoice, useTagAccessPoints } from '../wireless/newer/useTagAccessPoints';
import { useHeldSsid } from '../wireless/useHeldSsid';

const t = makeTranslator({ scope: 'SSID_CONFIGURATION.PER_AP_AVAILABILITY' });

/**
 * Passes on the end of a session unchanged, so that callers can still recognise it, and replaces
 * other failures with a general message. Since it returns `never`, a `.catch` with it doesn't
 * widen the type of the awaited result.
 */
const inSimpleWords = (failure: unknown): never => {
  throw isSessionEnd(failure) ? failure : new Error(I18n.t('ERROR_MESSAGE_REQUEST'));
};

/** Selects the access points that broadcast a Wi-Fi network. */
export const AccessPointAvailabilityScreen = ({ ssidNumber }: { ssidNumber: number }) => {
  const { getSsids, loadNodes, setSsid } = useActions();
  const networkId = useRequiredNetworkId('AccessPointAvailabilityScreen');
  const ssid = useHeldSsid(ssidNumber);
  const accessPoints = useAppSelector((state) => productTypeDevicesSelector(state, ProductType.wireless));
  const tagAccessPoints = useTagAccessPoints(ssidNumber);

  const withOthersChoice = useOthersChoice(ssidNumber);

  const save = async (draft: Broadcasters, changes: Partial<Broadcasters>) => {
    // If all boxes are ticked, the tags play no part, so the choice of others isn't fetched. An
    // empty draft counts as ticked too, because `every` is true for an empty list.
    const isEverywhere = Object.values(draft).every(Boolean);
    // Takes `changes` instead of the draft, so that boxes the user hasn't touched follow what
    // others have chosen meanwhile.
    const boxes = isEverywhere ? draft : await withOthersChoice(changes).catch(inSimpleWords);
    // Tested again, because the combined boxes can all be ticked when the draft's aren't. If the
    // draft has A ticked and B not, but a colleague has just ticked B, the network becomes
    // available everywhere.
    const availableOnAllAps = Object.values(boxes).every(Boolean);
    // If all access points broadcast the Wi-Fi network, their tags don't matter.
    if (!availableOnAllAps) await tagAccessPoints(boxes).catch(inSimpleWords);
    // Comes last, so that a failure while tagging leaves the network's earlier setting in force,
    // rather than limiting it to tags that were never written.
    await setSsid(networkId, {
      number: ssidNumber,
      availableOnAllAps,
      availabilityTags: [broadcastTag(ssidNumber)],
    });
  };
  // Makes a list of whatever is stored: a missing value gives [], a single 'indoor' gives
  // ['indoor'], and a list stays as it is.
  const tagged = accessPoints.map(({ serial, tags }) => ({ serial, tags: [tags ?? []].flat() }));
  // Takes out the `ALL` entry, because the tests with `every` would otherwise count it as an
  // access point.
  const { [ALL]: _, ...stored } = ssid ? broadcastersOf(ssid, tagged) : {};
  const editor = useEditor<Broadcasters>({
    stored: ssid && stored,
    reading: useReading(() => Promise.all([getSsids(networkId), loadNodes(networkId)]), networkId),
    // A failed save may have tagged some access points already, so their tags are read again.
    save: (draft, changes) => save(draft, changes).finally(() => loadNodes(networkId).catch(() => {})),
  });
  useEditorHeader(editor, { discardsChanges: true });
  const { draft = {}, edit } = editor;

  const selectAll = () => {
    // Ticks everything unless all boxes are ticked already. With one of three ticked, the first
    // press ticks all three and the next one clears them.
    const isSelected = !Object.values(draft).every(Boolean);
    edit(Object.fromEntries(Object.keys(draft).map((serial) => [serial, isSelected])));
  };
  return (
    <EditorScreen editor={editor}>
      <EditableSsidNameHeader title={ssid?.name} enabled={ssid?.enabled} />
      <ConfigHeader title={t('HEADER.TITLE')} description={t('HEADER.DESCRIPTION')} />
      <RoundedButton
        buttonType={ButtonType.secondary}
        containerStyles={styles.button}
        screenStyles={styles.buttonBody}
        onPress={selectAll}
      >
        {t('SELECT_ALL')}
      </RoundedButton>
      {accessPoints.map(({ id, serial }) => (
        <HardwareListRow
          key={serial}
          deviceId={String(id)}
          showStatusIcon
          isChecked={draft[serial] ?? false}
          rightAccessory={<CheckBox selected={draft[serial]} />}
          onPress={() => edit({ [serial]: !draft[serial] })}
        />
      ))}
    </EditorScreen>
  );
};

const styles = StyleSheet.create({
  button: { alignSelf: 'center', marginBottom: SPACING.default },
  buttonBody: { paddingHorizontal: SPACING.large },
});

export default AccessPointAvailabilityScreen;
