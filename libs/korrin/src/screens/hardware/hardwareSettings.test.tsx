// @vitest-environment jsdom

import { getSkeldraStatus } from '@korrin/store/actions/dnsSecurity';
import { getNetworkDevices } from '@korrin/store/actions/networks';
import { store } from '@korrin/store/store';
import { openScreen } from '@test/openScreen';
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, it } from 'vitest';
import './HardwareSettingsScreen';
import './L3FirewallRulesListScreen';
import './L3FirewallRuleScreen';
import './RadioSettingsListScreen';
import './SkeldraSettingsScreen';
import './StaticIPConfigurationScreen';
