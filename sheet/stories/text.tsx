/*
 * Draws a sample line in each text style whose name lacks "Underline", then one text that is both
 * upper-cased and truncated at 12.
 */
import { KvoText } from '@korrin/components/KvoText';
import { TEXT_STYLES, type TextStyleName } from '@korrin/components/typography';
import { View } from 'react-native';
import type { Story } from '../story';

/**
 * Styles whose names start with "drawer" get a dark backdrop; for others the test yields false,
 * which React Native ignores as a style.
 */
const onDark = /^drawer/;
const names = (Object.keys(TEXT_STYLES) as TextStyleName[]).filter((name) => !/Underline/.test(name));

const stories: Story[] = [
  {
    name: 'text styles',
    draw: () => (
      <View style={{ gap: 6 }}>
        {names.map((name) => (
          <View key={name} style={onDark.test(name) && { backgroundColor: '#353538' }}>
            <KvoText textStyle={name}>{`${name}: Café Lumière 42`}</KvoText>
          </View>
        ))}
      </View>
    ),
  },
  {
    name: 'cut and upper-cased',
    draw: () => (
      <KvoText uppercase truncation={12}>
        A network with a long name
      </KvoText>
    ),
  },
];

export default stories;
