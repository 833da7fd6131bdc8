/*
 * Exports two stories for the buttons of the design package: text buttons by kind, then icon and
 * navigation buttons. States such as disabled and loading are plain props of the public buttons,
 * while the pressed look is drawn through the internal variants, which take pressed as a prop and
 * so need no finger on the screen.
 */
import { Box } from '@korrin/design/Box';
import { Button, ButtonInternal, type ButtonKind, IconButtonInternal } from '@korrin/design/Button';
import type { Story } from '../story';

/**
 * The annotation makes a misspelt kind a compile error, but it does not ask for completeness: a
 * kind added to ButtonKind is missing here until someone adds it.
 */
const kinds: readonly ButtonKind[] = [
  'primary',
  'primaryDestructive',
  'secondary',
  'secondaryDestructive',
  'tertiary',
];

const stories: Story[] = [
  {
    name: 'buttons by kind',
    // Gives one row per kind with five buttons, so 25 in all.
    draw: () => (
      <Box gap="sm">
        {kinds.map((kind) => (
          <Box key={kind} flexDirection="row" flexWrap="wrap" alignItems="center" gap="sm">
            <Button kind={kind} text="Save" />
            <ButtonInternal kind={kind} text="Pressed" pressed />
            <Button kind={kind} text="Disabled" disabled />
            <Button kind={kind} text="Loading" loading />
            <Button kind={kind} text="Export" leadingIcon="Export" trailingIcon="CaretRight" />
          </Box>
        ))}
      </Box>
    ),
  },
  {
    name: 'icon and navigation buttons',
    // The last button stands outside both rows, directly in the outer Box, so it has no neighbours
    // to share its width with.
    draw: () => (
      <Box gap="sm">
        <Box flexDirection="row" alignItems="center" gap="sm">
          <Button.Icon icon="Plus" aria-label="Add" />
          <IconButtonInternal icon="Plus" pressed />
          <Button.Icon icon="Trash" color="negative.icon.base" aria-label="Delete" />
          <Button.Icon icon="Gear" disabled aria-label="Settings" />
          <Button.Icon icon="Gear" loading aria-label="Settings" />
        </Box>
        <Box flexDirection="row" alignItems="center" justifyContent="space-between">
          <Button.Nav text="Front desk" leadingIcon="CaretLeft" />
          <Button.Nav text="Save" color="interact.text.base" />
          <Button.Nav text="Save" loading />
        </Box>
        <Button text="As wide as its place" />
      </Box>
    ),
  },
];

export default stories;
