/*
 * Exports stories for the form controls of the design package: fields, choices, sliders, switchers
 * and figures. Each draw holds its state through useState and passes value and setter to some of
 * the controls, which can then be operated; the others get constants and show one fixed look.
 * Because of the hooks, draw has to be called while a component renders, and in the same order
 * each time. The focused and errored looks come from the internal variants, which take them as
 * props.
 */
import { Box } from '@korrin/design/Box';
import { Checkbox } from '@korrin/design/Checkbox';
import { Input, InputInternal } from '@korrin/design/Input';
import { Numeral } from '@korrin/design/Numeral';
import { BorderedProductIcon } from '@korrin/design/ProductIcon';
import { RadioButton } from '@korrin/design/RadioButton';
import { SearchBar, SearchBarInternal } from '@korrin/design/SearchBar';
import { Slider } from '@korrin/design/Slider';
import { Toggle } from '@korrin/design/Toggle';
import { ViewSwitcher } from '@korrin/design/ViewSwitcher';
import { useState } from 'react';
import type { Story } from '../story';

/**
 * For fields with a constant value: what is typed is dropped and the value passed in stays the
 * same.
 */
const ignore = () => {};
/**
 * The const assertion lets the choices story derive its state type from this list, so a mode that
 * is not here does not compile.
 */
const modes = ['Bridge mode', 'NAT mode'] as const;

const stories: Story[] = [
  {
    name: 'fields',
    draw: () => {
      const [name, setName] = useState('Café Lumière');
      // Starts as a number, so the state holds numbers: the port field has to hand setPort a
      // number, not the typed text.
      const [port, setPort] = useState(8080);
      return (
        <Box gap="sm">
          <Input label="Name" helperText="Guests see it" value={name} onChangeText={setName} testID="NAME" />
          <Input label="Port" value={port} onChangeText={setPort} testID="PORT" />
          <Input placeholder="Without a label" />
          <InputInternal label="Focused" focused value="Front desk" onChangeText={ignore} />
          <InputInternal label="Errored" focused={false} errored value="Front desk" helperText="Too short" />
          <Input label="Disabled" disabled value="Front desk" />
          <Input label="Several lines" multiline height={90} value="Tables 1 to 12" />
          <SearchBar />
          <SearchBarInternal focused value="Front" onChangeText={ignore} />
          <SearchBar disabled placeholder="Disabled" />
        </Box>
      );
    },
  },
  {
    name: 'choices',
    draw: () => {
      // The type is the union of the two modes, taken from the list. Without it the state would be
      // a plain string and lose its tie to the radio buttons' values.
      const [mode, setMode] = useState<(typeof modes)[number]>('NAT mode');
      // Shared by the first checkbox and the Guest network toggle, so switching one switches the
      // other as well. The remaining boxes and toggles have constant props and no handler.
      const [isOn, setOn] = useState(true);
      return (
        <Box gap="sm">
          {modes.map((value) => (
            <RadioButton key={value} value={value} checkedValue={mode} onValueChange={setMode}>
              {value}
            </RadioButton>
          ))}
          <RadioButton value={1} checkedValue={1} disabled>
            Disabled
          </RadioButton>
          <Box flexDirection="row" flexWrap="wrap" gap="md">
            <Checkbox checked={isOn} onValueChange={setOn}>
              Checked
            </Checkbox>
            <Checkbox>Unchecked</Checkbox>
            <Checkbox indeterminate>Some</Checkbox>
            <Checkbox checked disabled>
              Disabled
            </Checkbox>
            <Checkbox disabled>Disabled</Checkbox>
          </Box>
          <Box flexDirection="row" flexWrap="wrap" gap="md">
            <Toggle checked={isOn} onValueChange={setOn}>
              Guest network
            </Toggle>
            <Toggle checked={false}>Off</Toggle>
            <Toggle checked disabled>
              Disabled
            </Toggle>
            <Toggle disabled>Disabled</Toggle>
          </Box>
        </Box>
      );
    },
  },
  {
    name: 'sliders',
    // With steps of 1 from 0 to 9, the limit has ten positions, and its formatter turns 4 into '4
    // Mb/s'. Power passes no step, so its state may take fractions such as the 0.3 it starts with.
    // The disabled slider allows 10, 20 and 30 and stands at its upper end.
    draw: () => {
      const [limit, setLimit] = useState(4);
      const [power, setPower] = useState(0.3);
      return (
        <Box gap="lg" paddingHorizontal="md">
          <Slider
            testID="LIMIT"
            aria-label="Limit"
            minimumValue={0}
            maximumValue={9}
            step={1}
            value={limit}
            valueFormatter={(value) => `${value} Mb/s`}
            onValueChange={setLimit}
          />
          <Slider
            minimumValue={0}
            maximumValue={1}
            value={power}
            onValueChange={setPower}
            aria-label="Power"
          />
          <Slider minimumValue={10} maximumValue={30} step={10} value={30} disabled aria-label="Disabled" />
        </Box>
      );
    },
  },
  {
    name: 'switchers and figures',
    draw: () => {
      // Has to be one of the options of the first switcher, or that switcher starts with a value
      // that matches none of them. The second switcher doesn't use it: its value is the constant
      // 'list' and it has no onChange.
      const [view, setView] = useState('Week');
      // The figures include one Numeral with units but no value, which shows how a missing number
      // looks beside real ones. Percent gets the fraction 0.456, not 45.6.
      return (
        <Box gap="md">
          <ViewSwitcher options={['Day', 'Week', 'Month']} value={view} onChange={setView} />
          <ViewSwitcher
            options={[
              { value: 'list', icon: 'List' },
              { value: 'map', icon: 'MapPin', label: 'Map' },
            ]}
            value="list"
            addFlexToOptions={false}
          />
          <Box flexDirection="row" gap="lg" alignItems="flex-end">
            <Numeral value={12.4} units="GB" size="n1" />
            <Numeral.Percent value={0.456} />
            <Numeral.Time value={18} units="millisecond" />
            <Numeral units="GB" />
          </Box>
          <Box flexDirection="row" gap="sm">
            <BorderedProductIcon name="network" color="#6250d4" />
            <BorderedProductIcon name="organization" color="#6250d4" />
            <BorderedProductIcon name="network" color="#6250d4" size={64} />
            <BorderedProductIcon name="organization" color="#6250d4" size={64} />
          </Box>
        </Box>
      );
    },
  },
];

export default stories;
