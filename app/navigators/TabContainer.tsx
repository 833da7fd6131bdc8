import { isWeb } from '@korrin/platform/build';
import type { ComponentType } from 'react';
import createBottomSheetStack from '../createBottomSheetStack';
import DefaultTabStack from './DefaultTabStack';
import SideNavBar from './SideNavBar';

const WebTabs = () => (
  <SideNavBar>
    <DefaultTabStack />
  </SideNavBar>
);

/** The tabs with what surrounds them: a rail on the web, a stack that can open an action sheet on phones. */
const TabContainer: ComponentType = isWeb() ? WebTabs : createBottomSheetStack(DefaultTabStack);

export default TabContainer;
