import { useNumberText } from '@korrin/components/useNumberText';
import { type PortVlans, textOfVlan, vlanOf } from './portVlans';

/** Returns the props of the text fields for a port's VLAN and voice VLAN. */
export const useVlanTexts = (
  { vlan, voiceVlan }: PortVlans,
  edit: (changes: Pick<PortVlans, 'vlan' | 'voiceVlan'>) => void,
) => ({
  vlanText: useNumberText(textOfVlan(vlan), (text) => edit({ vlan: vlanOf(text) })),
  voiceText: useNumberText(textOfVlan(voiceVlan), (text) => edit({ voiceVlan: vlanOf(text) ?? null })),
});
