/*
 * Shows one switch that is saved as soon as it is turned, with no separate button for saving. The
 * editor takes its stored value from the network in the store, reads the networks through
 * `getSsids`, and writes through `setSsid`. In bridge mode a notice replaces the switch, and
 * before the network is known neither of them appears.
 */
import { ConfigHeader } from '@korrin/components/ConfigHeader';
import { EditorScreen } from '@korrin/components/EditorScreen';
import { KvoText } from '@korrin/components/KvoText';
import { SwitchRow } from '@korrin/components/switchRows';
import { useCloseButton } from '@korrin/components/useCloseButton';
import { useEditor } from '@korrin/components/useEditor';
import { useReading } from '@korrin/components/useReading';
import { useRequiredNetworkId } from '@korrin/components/useRequiredNetworkId';
import { SPACING } from '@korrin/domain/constants';
import { IP_ASSIGNMENT } from '@korrin/domain/ssidHelpers';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { unfilteredSsidsByIdSelector } from '@korrin/store/selectors/ssids';
import { StyleSheet } from 'react-native';

const t = makeTranslator({ scope: 'CLIENT_ISOLATION' });

/** Lets the clients of a Wi-Fi network reach each other, or keeps them apart. */
const ClientIsolationScreen = ({ ssidNumber }: { ssidNumber: number }) => {
  useCloseButton({ side: 'headerLeft' });
  const { getSsids, setSsid } = useActions();
  const networkId = useRequiredNetworkId('ClientIsolation');
  // Undefined until the networks are in the store, so everything below has to allow for that.
  const ssid = useAppSelector(unfilteredSsidsByIdSelector)[ssidNumber];
  // `stored` stays undefined without a network, which keeps "not read yet" apart from "off". A
  // network that lacks the setting counts as off. The last argument of `useReading` tells it
  // whether the network is already there.
  const editor = useEditor({
    stored: ssid && { allowCommunication: ssid.c2cEnabled ?? false },
    reading: useReading(() => getSsids(networkId), networkId, ssid !== undefined),
    // The setting is written as the text "true" or "false", although it is handled as a boolean
    // everywhere else here.
    save: ({ allowCommunication }) =>
      setSsid(networkId, { number: ssidNumber, c2cEnabled: allowCommunication ? 'true' : 'false' }),
  });

  return (
    <EditorScreen editor={editor}>
      <ConfigHeader title={t('TITLE')} description={t('SUBTITLE')} />
      {ssid?.ipAssignmentMode === IP_ASSIGNMENT.BRIDGE && (
        <KvoText screenStyles={styles.text}>{I18n.t('MUST_BE_IN_NAT_ERROR')}</KvoText>
      )}
      {ssid && ssid.ipAssignmentMode !== IP_ASSIGNMENT.BRIDGE && (
        <SwitchRow
          value={editor.draft?.allowCommunication}
          disabled={editor.isSaving}
          subtitle={t('DESCRIPTION')}
          onValueChange={(allowCommunication) => void editor.apply({ allowCommunication })}
        >
          {t('SWITCH')}
        </SwitchRow>
      )}
    </EditorScreen>
  );
};

const styles = StyleSheet.create({ text: { margin: SPACING.default } });

export default ClientIsolationScreen;
