/*
 * Exports stories for the icons behind TavrinIcon and for the product line icons. The names come
 * from two imported sources: iconTable, without its hardware entries, and the glyphs in selection.
 * Labelled draws one icon in a fixed square with its name, Icons and SmallIcons go through the
 * filtered table names, and the stories choose sizes and colours. Icon colours are read from the
 * theme during rendering, so the helpers and one of the draw functions call hooks and must run
 * inside a render.
 */
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { useTheme } from '@korrin/design/theme';
import { selection } from '@korrin/images/fonts/selection';
import { iconTable } from '@korrin/images/iconTable';
import { LineProductIcon } from '@korrin/images/LineProductIcon';
import { Text, View } from 'react-native';
import { Defs, LinearGradient, Stop } from 'react-native-svg';
import type { Story } from '../story';

const row = { flexDirection: 'row', flexWrap: 'wrap', gap: 6 } as const;
/**
 * Matches names that end in Online or Offline, with a capital O: 'fooOnline' is hardware, 'online'
 * is not.
 */
const isHardware = (name: string) => /(On|Off)line$/.test(name);
/**
 * Worked out once, when the module loads.
 */
const names = Object.keys(iconTable).filter((name) => !isHardware(name));

/** Icons that are drawn in white, and so need a dark background here. */
const onDark =
  /^(backward|forward|pause|play|failed|cloud|lan|kebab|plane|sphere|full|exit-full|yf-|export|arrow-back)/;

/**
 * The dark background depends on the start of the name, not on the whole of it: 'play' in the
 * pattern also catches a name such as 'playlist'. The pattern has no g flag, so test keeps no
 * position between calls and can be used again for name after name.
 */
const Labelled = ({ name, size, color }: { name: string; size?: number; color?: string }) => {
  const { color: theme } = useTheme();
  return (
    <View style={{ width: 84, alignItems: 'center', gap: 4 }}>
      <View
        style={{
          height: 84,
          width: 84,
          alignItems: 'center',
          justifyContent: 'center',
          backgroundColor: onDark.test(name) ? '#5A6470' : undefined,
        }}
      >
        <TavrinIcon name={name} size={size} color={color} />
      </View>
      <Text style={{ fontSize: 9, color: theme.default.text.base }}>{name}</Text>
    </View>
  );
};

/**
 * Without a size, undefined is passed on and the choice is left to TavrinIcon.
 */
const Icons = ({ size }: { size?: number }) => {
  const { text } = useThemeColors();
  return (
    <View style={row}>
      {names.map((name) => (
        <Labelled key={name} name={name} size={size} color={text.heading.color} />
      ))}
    </View>
  );
};

/**
 * Has no labels and no fixed squares, so the icons sit close together at their own size. In the
 * style array the later entry wins, which turns the gap of 6 from row into 12.
 */
const SmallIcons = ({ size }: { size: number }) => {
  const { text } = useThemeColors();
  return (
    <View style={[row, { gap: 12, alignItems: 'center' }]}>
      {names.map((name) => (
        <View key={name} style={{ backgroundColor: onDark.test(name) ? '#5A6470' : undefined }}>
          <TavrinIcon name={name} size={size} color={text.heading.color} />
        </View>
      ))}
    </View>
  );
};

/**
 * The id comes from the caller and has to be used unchanged, since an SVG shape finds its gradient
 * by that id. The line from x 0 to x 1 at a constant y makes the colours run from left to right.
 */
const rainbow = ({ id }: { id: string }) => (
  <Defs>
    <LinearGradient id={id} x1="0" y1="0" x2="1" y2="0">
      <Stop offset="0" stopColor="#E64C2E" />
      <Stop offset="0.5" stopColor="#67B346" />
      <Stop offset="1" stopColor="#424BF8" />
    </LinearGradient>
  </Defs>
);

const stories: Story[] = [
  { name: 'own icons, large', draw: () => <Icons size={64} /> },
  { name: 'own icons, as they come', draw: () => <Icons /> },
  {
    name: 'own icons, small',
    draw: () => (
      <View style={{ gap: 16 }}>
        <SmallIcons size={24} />
        <SmallIcons size={16} />
      </View>
    ),
  },
  {
    name: 'own glyphs',
    // Goes through the glyphs twice, first large with labels, then small without. The last View
    // lays two icons over each other: the absolute position takes the second out of the layout, so
    // it does not move down below the first.
    draw: () => {
      const { text } = useThemeColors();
      return (
        <View style={row}>
          {selection.icons.map(({ properties: { name } }) => (
            <Labelled key={name} name={name} size={48} color={text.heading.color} />
          ))}
          {selection.icons.map(({ properties: { name } }) => (
            <TavrinIcon key={name} name={name} size="s" color={text.heading.color} />
          ))}
          <View>
            <TavrinIcon name="profile" size="l" color="#424BF8" />
            <TavrinIcon name="vpnAccess" size="l" color="#424BF8" containerStyle={{ position: 'absolute' }} />
          </View>
        </View>
      );
    },
  },
  {
    name: 'product lines',
    // Gives 2 sizes of 5 icons, so 10 in all, with keys such as 'client24' and 'client64'.
    draw: () => (
      <View style={row}>
        {([24, 64] as const).map((size) =>
          (['client', 'accessPoint', 'appliance', 'switch', 'system'] as const).map((name) => (
            <LineProductIcon key={name + size} name={name} size={size} />
          )),
        )}
      </View>
    ),
  },
  {
    name: 'gradients',
    // Only the solidLED icon brings its own gradient through renderGradient; both wifi icons with
    // hasGradient leave it to TavrinIcon, and the last wifi has none, for comparison.
    draw: () => (
      <View style={row}>
        <TavrinIcon name="wifi" size="l" hasGradient />
        <TavrinIcon name="wifi" size="xl" hasGradient />
        <TavrinIcon name="solidLED" size={24} hasGradient renderGradient={rainbow} />
        <TavrinIcon name="blinkingLED" size={24} color="#67B346" />
        <TavrinIcon name="wifi" size="l" />
      </View>
    ),
  },
];

export default stories;
