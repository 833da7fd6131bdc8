/*
 * Shows the rounded buttons, the wrapping rows and the header buttons. The lists come from the
 * button types and from the header module's exports, so a new type or header button appears here
 * without an edit. None of the stories is `alone`, so they share one page and one picture.
 */
import * as Header from '@korrin/components/headerButtons';
import { KvoText } from '@korrin/components/KvoText';
import { ButtonType, RoundedButton } from '@korrin/components/RoundedButton';
import { WrappingButtonRow, WrappingRow } from '@korrin/components/WrappingRow';
import { View } from 'react-native';
import type { Story } from '../story';

/**
 * Takes out the two exports that are given props or children by hand below. Whatever remains is
 * drawn without props, so a new export of that module must be a component that can do so, or be
 * taken out here too.
 */
const { HeaderButtonGroup, TextButton, ...headerButtons } = Header;

const stories: Story[] = [
  {
    name: 'rounded buttons',
    // Each type appears three times: normal over the full width, then disabled and loading side by
    // side. `flex: 1` gives those two equal halves.
    draw: () => (
      <View>
        {Object.values(ButtonType).map((type) => (
          <View key={type}>
            <RoundedButton buttonType={type}>{`Add hardware (${type})`}</RoundedButton>
            <View style={{ flexDirection: 'row', gap: 12 }}>
              <RoundedButton buttonType={type} disabled containerStyles={{ flex: 1 }}>
                Disabled
              </RoundedButton>
              <RoundedButton buttonType={type} loading containerStyles={{ flex: 1 }}>
                Loading
              </RoundedButton>
            </View>
          </View>
        ))}
      </View>
    ),
  },
  {
    name: 'button row',
    draw: () => (
      <WrappingButtonRow>
        <RoundedButton buttonType="secondary" screenStyles={{ paddingHorizontal: 16 }}>
          Show me
        </RoundedButton>
        <RoundedButton buttonType="tertiary" screenStyles={{ paddingHorizontal: 16 }}>
          Not now
        </RoundedButton>
      </WrappingButtonRow>
    ),
  },
  {
    name: 'six to a row',
    // Seven items at six to a row leave one over, which shows how a lone item sits in the second
    // row.
    draw: () => (
      <WrappingRow elementsPerRow={6}>
        {['1', '2', '3', '4', '5', '6', '7'].map((port) => (
          <KvoText key={port}>{port}</KvoText>
        ))}
      </WrappingRow>
    ),
  },
  {
    name: 'header buttons',
    // The row wraps, so buttons that don't fit a narrow picture move to the next line. The group
    // at the end repeats two of them to show them joined.
    draw: () => (
      <View style={{ flexDirection: 'row', flexWrap: 'wrap', rowGap: 16, alignItems: 'center' }}>
        {Object.entries(headerButtons).map(([name, Button]) => (
          <Button key={name} />
        ))}
        <TextButton title="Own title" disabled />
        <HeaderButtonGroup>
          <headerButtons.TopologyButton />
          <headerButtons.AddButton />
        </HeaderButtonGroup>
      </View>
    ),
  },
];

export default stories;
