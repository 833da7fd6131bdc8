/*
 * Exports stories that show device pictures with their names underneath, in three forms: the large
 * drawings straight from the table by model, the same models through DeviceIllustration, and the
 * older set through TavrinIcon. Models and names are read from the imported tables, so these
 * stories follow the tables as they grow.
 */
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { Card } from '@korrin/design/Card';
import { useTheme } from '@korrin/design/theme';
import { DeviceIllustration, DeviceIllustrationSVGsByModel } from '@korrin/images/DeviceIllustration';
import HardwareIllustrations from '@korrin/images/hardware';
import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import type { Story } from '../story';

const row = { flexDirection: 'row', flexWrap: 'wrap', gap: 16, alignItems: 'flex-end' } as const;

/**
 * Calls useTheme, so it has to be used as a component, as below, and not called as a plain
 * function inside a loop.
 */
const Labelled = ({ name, children }: { name: string; children: ReactNode }) => {
  const { color } = useTheme();
  return (
    <View style={{ alignItems: 'center', gap: 6 }}>
      <Card>{children}</Card>
      <Text style={{ fontSize: 10, color: color.default.text.base }}>{name}</Text>
    </View>
  );
};

const stories: Story[] = [
  {
    name: 'large pictures',
    // A model can be in the table without pictures; the check on pictures skips such an entry
    // instead of failing on pictures.perspective. The fixed frame of 250 by 130 gives both views
    // of a model the same room.
    draw: () => (
      <View style={row}>
        {Object.entries(DeviceIllustrationSVGsByModel).map(
          ([model, pictures]) =>
            pictures && (
              <View key={model} style={row}>
                <Labelled name={model}>
                  <View style={{ width: 250, height: 130 }}>{pictures.perspective}</View>
                </Labelled>
                <Labelled name={`${model} profile`}>
                  <View style={{ width: 250, height: 130 }}>{pictures.profile}</View>
                </Labelled>
              </View>
            ),
        )}
      </View>
    ),
  },
  {
    name: 'in their boxes',
    // Draws each model in three sizes. 'QH115-8' is added by hand after the keys of the table and
    // must not be one of them as well, because the model is also the React key and would then
    // occur twice in a row.
    draw: () => (
      <View style={{ gap: 16 }}>
        {(['large', 'medium', 'small'] as const).map((size) => (
          <View key={size} style={row}>
            {[...Object.keys(DeviceIllustrationSVGsByModel), 'QH115-8'].map((model) => (
              <Labelled key={model} name={model}>
                <DeviceIllustration model={model} size={size} />
              </Labelled>
            ))}
          </View>
        ))}
      </View>
    ),
  },
  {
    name: 'older screens',
    draw: () => (
      <View style={row}>
        {Object.keys(HardwareIllustrations).map((name) => (
          <Labelled key={name} name={name}>
            <TavrinIcon name={name} containerStyle={{ width: 68, height: 68 }} />
          </Labelled>
        ))}
      </View>
    ),
  },
];

export default stories;
