import type { SwitchPort } from '@korrin/api/resources/switchPorts';
import { FullScreenContainerView } from '@korrin/components/containers';
import { DefaultHeader } from '@korrin/components/DefaultHeader';
import { EditableRow } from '@korrin/components/EditableRow';
import { ListRow } from '@korrin/components/ListRow';
import { useScreenNavigation } from '@korrin/components/navigation';
import { NoDataFooter } from '@korrin/components/placeholders';
import { SectionListHeader } from '@korrin/components/SectionListHeader';
import { useEditMode } from '@korrin/components/useEditMode';
import { SPACING } from '@korrin/domain/constants';
import { showActionSheet } from '@korrin/domain/dialogs';
import { removeElementAtIndex } from '@korrin/domain/text';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet } from 'react-native';

const t = makeTranslator({ scope: 'MAC_ALLOW_LIST' });

type MACAllowList = Pick<SwitchPort, 'accessPolicyType' | 'macAllowList'>;

export interface MACAllowListParams {
  macAllowList?: readonly string[];
  /** Whether some ports also let in further clients. These aren't listed, and stay allowed. */
  hasOthers?: boolean;
  /** The ports that the calling screen edits. */
  portIds: readonly string[];
  /** Called at each change of the list. The calling screen saves the list together with its other changes. */
  onSave: (changes: MACAllowList) => void;
}

/** Edits the list of clients that some ports of a switch let in. A port whose list becomes empty lets in all clients. */
const MACAllowListScreen = ({
  macAllowList = [],
  hasOthers = false,
  portIds,
  onSave,
}: MACAllowListParams) => {
  const { navigate } = useScreenNavigation();
  const isEditing = useEditMode();
  const [changed, setChanged] = useState<readonly string[]>();
  const macs = changed ?? macAllowList;
  const handBack = useEffectEvent(() => {
    // If the user only looked at the list, the ports keep their protection, which may be of another kind.
    if (!changed) return;
    onSave(
      changed.length > 0
        ? { accessPolicyType: 'MAC allow list', macAllowList: [...changed] }
        : { accessPolicyType: 'Open', macAllowList: undefined },
    );
  });
  useEffect(() => handBack(), [changed]);

  const onPressSave = (mac: string) =>
    setChanged((last) => {
      const list = last ?? macAllowList;
      return !mac.trim() || list.includes(mac) ? last : [...list, mac];
    });
  const add = () =>
    void showActionSheet(
      [t('SELECT_FROM_DEVICE_LIST'), t('ENTER_MANUALLY')],
      (index) =>
        index === 0
          ? navigate('ClientListModal', {
              title: t('DEVICES_TITLE'),
              showCancelButton: true,
              skipModal: true,
              onPressSave,
            })
          : navigate('DeviceMACAddress', { onPressSave }),
      { title: t('ACTION_SHEET_TITLE') },
    );
  return (
    <FullScreenContainerView withScroll>
      <DefaultHeader
        title={t('HEADER.TITLE')}
        description={
          portIds.length === 1
            ? t('HEADER.DESCRIPTION.SINGLE', { port: portIds[0] })
            : t('HEADER.DESCRIPTION.MANY', { list_of_ports: portIds.join(', ') })
        }
      />
      <SectionListHeader withHorizontalMargin heading={t('TABLE_HEADER')} onPress={add} />
      {macs.map((mac, place) => (
        <EditableRow
          key={mac}
          isEditing={isEditing}
          onDelete={() => setChanged(removeElementAtIndex(macs, place))}
        >
          <ListRow rowStyles={styles.row}>{mac}</ListRow>
        </EditableRow>
      ))}
      <NoDataFooter data={hasOthers ? [] : macs} noDataString={t(hasOthers ? 'OWN_DEVICES' : 'NO_DEVICES')} />
    </FullScreenContainerView>
  );
};

const styles = StyleSheet.create({ row: { paddingHorizontal: SPACING.default } });

export default MACAllowListScreen;
