/*
 * Draws whole front panels from a layout of port groups and a table of port states. The first
 * panel keeps its selection in state, and the others show a fixed selection, a small mixed layout
 * and an empty one.
 */
import { Box } from '@korrin/design/Box';
import { PortDiagram } from '@korrin/design/ports/PortDiagram';
import { useState } from 'react';
import type { Story } from '../story';

/**
 * Adds up to 24 + 4 + 2 = 30 ports.
 */
const panel = [
  { kind: 'ethernet', ports: 24, rows: 2 },
  { kind: 'sfp', ports: 4, rows: 2 },
  { kind: 'stack', ports: 2, rows: 2 },
] as const;
/**
 * Keyed by port number, and sparse: port 5, for example, has no entry.
 */
const status = {
  1: { state: 'fullSpeed', indicator: 'uplink' },
  2: { state: 'fullSpeed' },
  3: { state: 'reducedSpeed', indicator: 'active' },
  4: { state: 'disabled' },
  6: { state: 'warning' },
  20: { state: 'fullSpeed' },
  25: { state: 'critical' },
} as const;

const stories: Story[] = [
  {
    name: 'front panels',
    draw: () => {
      // Port numbers are strings when selected. Object keys are strings too, so '20' finds the
      // entry written as 20.
      const [port, setPort] = useState('20');
      return (
        <Box gap="md">
          <Box testID="PANEL">
            <PortDiagram
              layout={panel}
              status={status}
              selectedPort={port}
              onSelectPort={setPort}
              scrollToInitialSelection
            />
          </Box>
          <PortDiagram layout={panel} status={status} selectedPort="3" showSelectable />
          <PortDiagram
            layout={[
              { kind: 'ethernet', ports: 5 },
              { kind: 'sfp', ports: 1 },
              { kind: 'usb', ports: 1 },
            ]}
            status={status}
          />
          <PortDiagram layout={[]} />
        </Box>
      );
    },
  },
];

export default stories;
