/*
 * Shows three switches and saves a changed one through a request of its own. The query's answer is
 * turned into a draft that is keyed by switch name, and the rows display this draft. A toggle
 * passes its name and new value to `apply`, and the editor gives the changes to `save`, which
 * finds the matching mutation in `write`.
 */
import {
  useGetWirelessSettings,
  useSetIPv6Bridging,
  useSetMeshing,
  useSetStealthMode,
} from '@korrin/api/resources/ssidPolicies';
import { EditorScreen } from '@korrin/components/EditorScreen';
import { SwitchRow } from '@korrin/components/switchRows';
import { useEditor } from '@korrin/components/useEditor';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useCurrentNetworkId } from '@korrin/store/session';

const t = makeTranslator({ scope: 'WIRELESS_SETTINGS' });

/**
 * Sets the order of the rows and of the requests. Each name is also part of two translation keys,
 * so a new switch needs texts as well as entries in `write` and `stored`.
 */
const SWITCHES = ['STEALTH_MODE', 'MESHING', 'IPV6_BRIDGE_MODE'] as const;

/** Settings for all access points of a site. Each toggle is saved as soon as the user changes it. */
const WirelessSettingsScreen = () => {
  const networkId = useCurrentNetworkId() ?? '';
  const query = useGetWirelessSettings({ networkId });
  const { mutateAsync: setStealthMode } = useSetStealthMode();
  const { mutateAsync: setMeshing } = useSetMeshing();
  const { mutateAsync: setIPv6Bridging } = useSetIPv6Bridging();
  const write = { STEALTH_MODE: setStealthMode, MESHING: setMeshing, IPV6_BRIDGE_MODE: setIPv6Bridging };

  // The cloud stores whether the lights are on, while the switch shows the opposite: `ledLightsOn:
  // true` gives `STEALTH_MODE: false`. The other two values are taken over as they are.
  const editor = useEditor({
    stored: query.data && {
      STEALTH_MODE: !query.data.ledLightsOn,
      MESHING: query.data.meshingEnabled,
      IPV6_BRIDGE_MODE: query.data.ipv6BridgeEnabled,
    },
    reading: query,
    save: async (_, changes) => {
      for (const name of SWITCHES) {
        const isEnabled = changes[name];
        // `false` is a change too, so only `undefined` means untouched. The requests run one after
        // another, and one that fails keeps the later ones from being sent.
        if (isEnabled !== undefined) await write[name]({ networkId, isEnabled });
      }
    },
  });
  const { draft, apply } = editor;
  return (
    <EditorScreen editor={editor}>
      {draft &&
        SWITCHES.map((name) => (
          <SwitchRow
            key={name}
            value={draft[name]}
            onValueChange={(isOn) => void apply({ [name]: isOn })}
            subtitle={t(`TOGGLE_${name}.TOGGLE_SUBTITLE`)}
          >
            {t(`TOGGLE_${name}.TOGGLE_TITLE`)}
          </SwitchRow>
        ))}
    </EditorScreen>
  );
};

export default WirelessSettingsScreen;
