import { withQuellonReplacementAdapter } from '@korrin/design/adapter';
import { __TAVRIN_LUMO__ } from '@korrin/platform/build';
import { SwitchPortEditScreen as NewerSwitchPortEditScreen } from './newer/SwitchPortEditScreen';
import { SwitchPortEditScreen } from './SwitchPortEditScreen';
import { SwitchPortSettingsScreen } from './SwitchPortSettingsScreen';

export interface SwitchPortSettingsParams {
  serialNumber: string;
  /** The numbers of the ports, or their ids in the store. */
  portIds: readonly (string | number)[];
  /** `SwitchPortSettingsScreen` calls this after a save, so that the screen before can load its data again. */
  onDismiss?: () => void;
}

/** Edits ports of a switch, with the screen for the app's flavour and layout. */
export const SwitchPortEditWrapper = withQuellonReplacementAdapter<SwitchPortSettingsParams>(
  __TAVRIN_LUMO__ ? SwitchPortSettingsScreen : SwitchPortEditScreen,
  NewerSwitchPortEditScreen,
);

export default SwitchPortEditWrapper;
