/*
 * Draws every port glyph state for each kind of port, both selected and not, and then the
 * indicators on top of them. The states are read from the colour map, so a state added there
 * appears here without an edit, whereas kinds and indicators are listed by hand.
 */
import { Box } from '@korrin/design/Box';
import { Port } from '@korrin/design/ports/PortGlyph';
import { PortColorMap, type PortState } from '@korrin/design/ports/portColors';
import type { PortIndicator } from '@korrin/design/ports/portIndicators';
import { View } from 'react-native';
import type { Story } from '../story';

const row = { flexDirection: 'row', flexWrap: 'wrap', gap: 8, alignItems: 'flex-end' } as const;
/**
 * `Object.keys` returns plain strings, and this guard narrows them to `PortState`. Checking own
 * keys keeps out inherited names such as "toString".
 */
const isState = (name: string): name is PortState => Object.hasOwn(PortColorMap, name);
const states = Object.keys(PortColorMap).filter(isState);
/**
 * The order matters: the indicator story takes the first three with `slice(0, 3)` and so leaves
 * out "usb".
 */
const kinds = ['ethernet', 'sfp', 'stack', 'usb'] as const;
const indicators: PortIndicator[] = [
  'uplink',
  'passThrough',
  'plug',
  'active',
  'blocking',
  'authenticated',
  'authenticatedDrawing',
  'stacked',
];

const stories: Story[] = [
  {
    name: 'port states',
    // Numbers start at 1 and every second glyph is flipped: index 1 is port 2 and turned over.
    draw: () => (
      <Box gap="sm">
        {kinds.map((kind) =>
          [false, true].map((selected) => (
            <View key={`${kind}${selected}`} style={row}>
              {states.map((state, i) => (
                <Port key={state} {...{ kind, state, selected }} number={`${i + 1}`} flipped={i % 2 === 1} />
              ))}
            </View>
          )),
        )}
      </Box>
    ),
  },
  {
    name: 'port indicators',
    draw: () => (
      <Box gap="sm">
        {kinds.slice(0, 3).map((kind) => (
          <View key={kind} style={row}>
            {indicators.map((indicator) => (
              <Port key={indicator} kind={kind} state="fullSpeed" indicator={indicator} />
            ))}
          </View>
        ))}
        <View style={row}>
          {kinds.map((kind) => (
            <Port key={kind} kind={kind} state="warning" indicator="active" size="sm" number="4" />
          ))}
        </View>
      </Box>
    ),
  },
];

export default stories;
