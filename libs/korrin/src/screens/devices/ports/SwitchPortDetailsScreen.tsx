/*
 * Loads a device and one of its switch ports, and shows them in a details tab and a settings tab.
 * The tabs and the sheets get no port through props. They read it from the context, which also
 * gives them functions to change the tab and to open the tag sheets. This component holds the refs
 * behind those functions, and it puts the button for the name sheet in the header. Until both the
 * device and the port have data, `NotThere` takes the place of the whole content.
 */
import { useSwitchPort } from '@korrin/api/resources/switchPorts';
import { useNewerNavigation, useScreenParams } from '@korrin/components/navigation';
import type { BottomSheetMethods } from '@korrin/design/BottomSheet';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { Screen } from '@korrin/design/Screen';
import { TabView, type TabViewMethods } from '@korrin/design/TabView';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useLayoutEffect, useRef } from 'react';
import { NotThere } from '../NotThere';
import { useSiteDevice } from '../useSiteDevice';
import type { PortTab } from './appliancePortDetailsContext';
import { EditSwitchPortBottomSheet } from './EditSwitchPortBottomSheet';
import { SwitchPortDetailsTab } from './SwitchPortDetailsTab';
import { SwitchPortSettingsTab } from './SwitchPortSettingsTab';
import { SwitchPortDetailsContext } from './switchPortDetailsContext';
import { switchPortTitle } from './switchPortTitle';
import { AddTagSwitchPortBottomSheet, DeleteTagSwitchPortBottomSheet } from './TagSwitchPortBottomSheets';

const t = makeTranslator({ scope: 'TAB_TITLES' });

/**
 * The elements are made once, when the module loads, so they can't receive props from the screen
 * and depend on the context instead. With `satisfies`, a tab that is added to `PortTab` but not
 * here is a type error.
 */
const tabs = {
  details: { title: t('DETAILS'), testID: 'DETAILS_TABVIEW_TAB', view: <SwitchPortDetailsTab /> },
  settings: { title: t('SETTINGS'), testID: 'SETTINGS_TABVIEW_TAB', view: <SwitchPortSettingsTab /> },
} satisfies Record<PortTab, object>;

export const SwitchPortDetailsScreen = () => {
  const { serial, portNumber } = useScreenParams<'SwitchPortDetails'>();
  const navigation = useNewerNavigation();
  const devices = useSiteDevice(serial);
  const ports = useSwitchPort(serial, portNumber);
  const device = devices.data;
  const switchPort = ports.data;
  const tabView = useRef<TabViewMethods>(null);
  const nameSheet = useRef<BottomSheetMethods>(null);
  const addTagsSheet = useRef<BottomSheetMethods>(null);
  const deleteTagsSheet = useRef<BottomSheetMethods>(null);

  // The name is undefined until the port is loaded, so the title is first made from the port
  // number alone and changes afterwards.
  const title = switchPortTitle(portNumber, switchPort?.name);
  // A layout effect sets the header before the screen is painted, so an outdated title doesn't
  // flash. It has to stay above the early return, because hooks must run in the same order on each
  // render. The button looks up the sheet when it's pressed, so the effect doesn't depend on the
  // sheet. While the sheet isn't mounted, a press does nothing.
  useLayoutEffect(() => {
    navigation.setOptions({
      title,
      headerRight: () => (
        <Box paddingRight="xs">
          <Button.Icon
            icon="Pencil"
            aria-label={I18n.t('EDIT')}
            onPress={() => nameSheet.current?.present()}
          />
        </Box>
      ),
    });
  }, [navigation, title]);

  // Both readings are passed, since either one can be the reason that there is nothing to show.
  if (!device || !switchPort) return <NotThere reading={[devices, ports]} />;
  return (
    <SwitchPortDetailsContext
      value={{
        device,
        switchPort,
        // The refs are read at the time of the call, because they are still empty while this
        // object is being made.
        goToTab: (tab) => tabView.current?.goToTab(tab),
        openAddTagBottomSheet: () => addTagsSheet.current?.present(),
        openDeletTagBottomSheet: () => deleteTagsSheet.current?.present(),
      }}
    >
      <Screen.View>
        <TabView ref={tabView} tabs={tabs} />
      </Screen.View>
      <EditSwitchPortBottomSheet bottomSheetRef={nameSheet} />
      <AddTagSwitchPortBottomSheet bottomSheetRef={addTagsSheet} />
      <DeleteTagSwitchPortBottomSheet bottomSheetRef={deleteTagsSheet} />
    </SwitchPortDetailsContext>
  );
};

export default SwitchPortDetailsScreen;
