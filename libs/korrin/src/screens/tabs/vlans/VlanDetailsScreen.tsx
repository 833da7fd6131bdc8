/*
 * Reads one VLAN of the current network by the id in the screen's parameters and shows it under a
 * heading with two tabs. The tabs get the record, and a way to switch between them, through a
 * context instead of props. Until there is a record, the waiting view takes the place of the page
 * and is given the query.
 */
import { useVlan } from '@korrin/api/resources/vlans';
import { useNewerNavigation, useScreenParams } from '@korrin/components/navigation';
import { Waiting } from '@korrin/components/newer/Waiting';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { Screen } from '@korrin/design/Screen';
import { TabView, type TabViewMethods } from '@korrin/design/TabView';
import { Heading } from '@korrin/design/Text';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useCurrentNetworkId } from '@korrin/store/session';
import { useLayoutEffect, useRef } from 'react';
import { DetailsTab } from './DetailsTab';
import { SettingsTab } from './SettingsTab';
import { VlanDetailsContext } from './vlanDetails';

const t = makeTranslator({ scope: 'TAB_TITLES' });

/**
 * These elements are made once, when the module loads, and so cannot be given a VLAN. Each tab
 * takes it from the context at the time it renders.
 */
const tabs = {
  details: { title: t('DETAILS'), view: <DetailsTab /> },
  settings: { title: t('SETTINGS'), view: <SettingsTab /> },
};

/** One VLAN of the security gateway: how its addresses are used, and what can be set. */
export const VlanDetailsScreen = () => {
  const { vlanId } = useScreenParams<'Vlan'>();
  const navigation = useNewerNavigation();
  const query = useVlan({ networkId: useCurrentNetworkId(), vlanId });
  const vlan = query.data;
  // Filled once the tab view is mounted. `goToTab` looks it up at the time of the call, so a call
  // before that does nothing.
  const tabView = useRef<TabViewMethods>(null);
  // A layout effect puts the pencil into the header before the screen is painted. It stands above
  // the early return below, because hooks have to run in every render, and so the pencil is there
  // while the VLAN is still being read.
  useLayoutEffect(() => {
    navigation.setOptions({
      headerRight: () => (
        <Button.Icon
          icon="Pencil"
          aria-label={I18n.t('EDIT')}
          onPress={() => navigation.navigate('EditVlan', { vlanId })}
        />
      ),
    });
  }, [navigation, vlanId]);

  if (!vlan) return <Waiting reading={query} />;
  return (
    <VlanDetailsContext value={{ vlan, goToTab: (key) => tabView.current?.goToTab(key) }}>
      <Screen.View>
        <Box paddingHorizontal="md" paddingTop="sm">
          <Heading size="h1">{vlan.name}</Heading>
        </Box>
        <TabView ref={tabView} tabs={tabs} />
      </Screen.View>
    </VlanDetailsContext>
  );
};

export default VlanDetailsScreen;
