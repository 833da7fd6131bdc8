/*
 * Exports stories for the text inputs and the hidden password. The input rows keep what is typed,
 * because TypedRow holds their value in state; the underlined, framed and bare inputs get at most
 * a fixed value and no change handler. The password story has a state of its own that links the
 * button to the text.
 */
import { FormTextInput } from '@korrin/components/FormTextInput';
import { HiddenPWText } from '@korrin/components/HiddenPWText';
import { InputRow } from '@korrin/components/InputRow';
import { ShowHidePasswordButton } from '@korrin/components/inputButtons';
import { KvoTextInput } from '@korrin/components/KvoTextInput';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { UnderlinedTextInput } from '@korrin/components/UnderlinedTextInput';
import { useState } from 'react';
import { View } from 'react-native';
import type { Story } from '../story';

/**
 * Accepts the props of InputRow plus start, which is taken out so that it does not reach InputRow.
 * start counts on the first render only; changing it later does not alter the text. value and
 * onChangeText come after the spread, so they win over props of the same name and the row stays
 * tied to this state.
 */
const TypedRow = ({ start = '', ...props }: { start?: string } & Parameters<typeof InputRow>[0]) => {
  const [value, setValue] = useState(start);
  return <InputRow {...props} value={value} onChangeText={setValue} />;
};

const stories: Story[] = [
  {
    name: 'input rows',
    // The first row has no start and begins with the empty string, so its placeholder has room to
    // show. The message is written as a braced string because \n in a plain JSX attribute would
    // stay a backslash and an n.
    draw: () => (
      <View>
        <TypedRow placeholder="name@example.com">E-mail</TypedRow>
        <TypedRow start="Café Lumière" description="Guests see this name." testID="name">
          Network name
        </TypedRow>
        <TypedRow start="correct horse" secureTextEntry revealable>
          Password
        </TypedRow>
        <TypedRow start="Fixed by the template" editable={false}>
          Address
        </TypedRow>
        <TypedRow start={'Two lines\nof a message'} multiline>
          Message
        </TypedRow>
      </View>
    ),
  },
  {
    name: 'underlined inputs',
    draw: () => (
      <View>
        <UnderlinedTextInput title="Public port" footer="Between 1 and 65535" value="8080" />
        <UnderlinedTextInput title="Local port" footer="This port is taken" value="80" isError />
        <UnderlinedTextInput title="Address" value="10.0.0.5" editable={false} />
        <UnderlinedTextInput
          title="Limit"
          placeholder="0"
          rightAccessory={<TavrinIcon name="chevron-down" size="xs" color="#898A8C" />}
        />
      </View>
    ),
  },
  {
    name: 'framed inputs',
    draw: () => (
      <View>
        <FormTextInput title="Sub-domain" placeholder="my-company" />
        <FormTextInput title="VLAN" value="20" showClearButton />
      </View>
    ),
  },
  {
    name: 'bare input with drop-down',
    draw: () => <KvoTextInput showDropDown placeholder="Choose a network" />,
  },
  {
    name: 'hidden password',
    // The setter is passed directly as onPress, so whatever the button hands over becomes the new
    // isShown. It therefore has to be the new boolean; a press event would be stored as it is and
    // count as true.
    draw: () => {
      const [isShown, setIsShown] = useState(false);
      return (
        <View style={{ flexDirection: 'row', alignItems: 'center', gap: 8 }}>
          <HiddenPWText psk="espresso-2024" showPassword={isShown} />
          <ShowHidePasswordButton onPress={setIsShown} />
        </View>
      );
    },
  },
];

export default stories;
