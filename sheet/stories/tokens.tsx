/*
 * Draws a single picture of the theme's colours: text colours, fills with text on them, and
 * accents in pairs. Token names are built up front as lists, and the component resolves each one
 * against the current theme while rendering, so the picture follows the theme.
 */
import { getColorFromTokenName, useTheme } from '@korrin/design/theme';
import { Text, View } from 'react-native';
import type { Story } from '../story';

/**
 * "base" and "disabled" are complete token names, the others need a final ".base": "strong"
 * becomes `default.text.strong.base`, but "base" becomes `default.text.base`.
 */
const texts = ['strong', 'base', 'medium', 'weak', 'disabled'].map((name) =>
  ['base', 'disabled'].includes(name) ? `default.text.${name}` : `default.text.${name}.base`,
);
/**
 * Each pair names a background and the text colour drawn on it. The three statuses add three pairs
 * each, giving 16 in total. The fill serves as the React key, so it must not occur twice.
 */
const fills: [fill: string, text: string][] = [
  ['interact.bg.base', 'interact.textIn.base'],
  ['interact.bg.hover', 'interact.textIn.hover'],
  ['control.bg.medium.active', 'interact.text.weak.active'],
  ['control.bg.medium.disabled', 'default.text.base'],
  ['default.bg.strong.base', 'default.textIn.base'],
  ['brandAccent.icon.active', 'default.textIn.base'],
  ...['positive', 'warning', 'negative'].flatMap((status): [string, string][] => [
    [`${status}.bg.base`, `${status}.textIn.base`],
    [`${status}.bg.medium.base`, 'default.text.base'],
    [`${status}.bg.strong.base`, 'default.text.base'],
  ]),
  ['info.bg.strong.base', 'default.text.base'],
];
const accents = 'abcdefghijk'.split('');

const Colours = () => {
  const theme = useTheme();
  const color = (name: string) => getColorFromTokenName(name, theme);
  return (
    <View
      style={{
        gap: 8,
        padding: 16,
        borderWidth: 2,
        borderRadius: 12,
        borderColor: color('control.border.weak.base'),
        backgroundColor: color('control.bg.weak.base'),
      }}
    >
      {texts.map((name) => (
        <Text key={name} style={{ color: color(name), fontFamily: 'Inter' }}>
          {name}
        </Text>
      ))}
      {fills.map(([fill, text]) => (
        <View key={fill} style={{ padding: 8, borderRadius: 6, backgroundColor: color(fill) }}>
          <Text style={{ color: color(text), fontFamily: 'Inter', fontWeight: 600 }}>{fill}</Text>
        </View>
      ))}
      <View style={{ flexDirection: 'row', gap: 4 }}>
        {accents.map((letter) => (
          <View key={letter} style={{ flex: 1, gap: 4 }}>
            <View style={{ height: 24, backgroundColor: color(`accent.${letter}.base`) }} />
            <View style={{ height: 24, backgroundColor: color(`accent.${letter}.weak`) }}>
              <Text style={{ color: color('default.text.base'), textAlign: 'center' }}>{letter}</Text>
            </View>
          </View>
        ))}
      </View>
    </View>
  );
};

/**
 * `Colours` is passed itself, not called, because it reads the theme through a hook and must run
 * as a component.
 */
const stories: Story[] = [{ name: 'colours', draw: Colours }];

export default stories;
