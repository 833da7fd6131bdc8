/*
 * Shows one client's name, tracking and access for editing. useAccessEditor supplies the client,
 * its stored access and the draft that both access sections share. The save button in the header
 * opens an action sheet, whose question is worded from the draft and whose answer calls exit.save.
 * The name is apart from this: its header saves it directly through updateClient.
 */
import { EditableNameHeader } from '@korrin/components/EditableNameHeader';
import { EditorScreen } from '@korrin/components/EditorScreen';
import { CancelButton, SaveButton } from '@korrin/components/headerButtons';
import { useScreenNavigation } from '@korrin/components/navigation';
import { useEditorExit } from '@korrin/components/useEditorExit';
import { CLIENT } from '@korrin/domain/constants';
import { showActionSheet } from '@korrin/domain/dialogs';
import { I18n } from '@korrin/i18n/translator';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { clientName } from '@korrin/store/selectors/clientDescriptors';
import { timespanState } from '@korrin/store/selectors/preferences';
import { useEffectEvent, useLayoutEffect } from 'react';
import { BlockSection, LimitSection } from './AccessSections';
import { accessQuestion } from './accessQuestion';
import { NoClientData } from './emptyStates';
import { TrackSection, useTracking } from './TrackSection';
import { useAccessEditor } from './useAccessEditor';

/** Edits a client: its name, whether it's tracked, where it's blocked, and its usage limit. */
const BlockClientScreen = ({ id }: { id: string }) => {
  const navigation = useScreenNavigation();
  const { updateClient } = useActions();
  const timespan = useAppSelector(timespanState);
  const access = useAccessEditor(id);
  const { client, stored, editor, ssids, gateway } = access;
  const { draft = {}, canSave } = editor;
  const exit = useEditorExit(editor);
  const tracking = useTracking(client);

  const name = client ? clientName(client) : '';
  const confirm = () => {
    const { answer, title } = accessQuestion(draft, name, { ssids, gateway });
    showActionSheet([answer], exit.save, { title });
  };
  // The header buttons are set again only when canSave or the navigation changes, so a plain
  // closure would keep an old draft. Effect events call the latest version: blocking a second
  // network leaves canSave true and the buttons untouched, yet the question covers both networks.
  const onConfirm = useEffectEvent(confirm);
  const onClose = useEffectEvent(exit.close);
  useLayoutEffect(() => {
    navigation.setOptions({
      headerLeft: () => <CancelButton onPress={() => onClose()} />,
      headerRight: () => <SaveButton disabled={!canSave} onPress={() => onConfirm()} />,
    });
  }, [navigation, canSave]);

  // This return has to follow all the hooks, as React needs the same ones in the same order on
  // every render.
  if (!stored) return <NoClientData timespan={timespan} />;
  // Access and tracking share one pending state, so while either is busy the switches of both are
  // disabled.
  const isPending = editor.isPending || tracking.isPending;
  const section = { access, stored, disabled: isPending };
  return (
    <EditorScreen editor={{ isPending }}>
      <EditableNameHeader
        title={name}
        entity={I18n.t(CLIENT)}
        save={(description) => updateClient({ id, description })}
        testID="CLIENT_NAME"
      />
      {gateway && <TrackSection tracking={tracking} disabled={isPending} />}
      <BlockSection {...section} />
      <LimitSection {...section} />
    </EditorScreen>
  );
};

export default BlockClientScreen;
