/*
 * Exports stories for the pictures of the design package: pictograms, alert signs, status dots and
 * empty pictures. The pictograms come from the keys of the imported table, so a new entry there
 * shows up without a change here, while the status names are written out in this module.
 */
import { Icon, type IconName } from '@korrin/design/Icon';
import { pictograms } from '@korrin/design/pictograms';
import { Alert, Empty, Status } from '@korrin/design/Status';
import { View } from 'react-native';
import type { Story } from '../story';

/**
 * The const assertion keeps 'row' and 'wrap' as literal types; widened to string they would not
 * fit a View style.
 */
const row = { flexDirection: 'row', flexWrap: 'wrap', gap: 12, alignItems: 'center' } as const;
/**
 * Object.keys gives plain strings, and this type guard narrows them to IconName for the name prop.
 * At run time it drops none of the table's own keys.
 */
const isName = (name: string): name is IconName => Object.hasOwn(pictograms, name);
const alerts = ['negative', 'positive', 'warning', 'informational'] as const;
/**
 * Extends alerts, so a status added there reaches the dots too and has to be valid for both Alert
 * and Status.
 */
const dots = [...alerts, 'neutral', 'disabled'] as const;

const stories: Story[] = [
  {
    name: 'pictograms',
    draw: () => (
      <View style={row}>
        {Object.keys(pictograms)
          .filter(isName)
          .map((name) => (
            <Icon key={name} name={name} />
          ))}
        <Icon name="Check" color="brandAccent.icon.active" size={40} />
        <Icon name="Skeldra" size={40} />
        <Icon name="Lock" size={40} />
      </View>
    ),
  },
  {
    name: 'alerts and status dots',
    // Draws 3 sizes of 4 plain and 4 bordered alerts, then 2 sizes of 6 plain and 6 repeater dots.
    // The same status serves as key in both halves of a row; that is no clash, since each map
    // yields its own array and React compares keys within one array.
    draw: () => (
      <View style={{ gap: 12 }}>
        {[13, 24, 48].map((size) => (
          <View key={size} style={row}>
            {alerts.map((status) => (
              <Alert key={status} status={status} size={size} />
            ))}
            {alerts.map((status) => (
              <Alert key={status} status={status} size={size} bordered />
            ))}
          </View>
        ))}
        {[16, 40].map((size) => (
          <View key={size} style={row}>
            {dots.map((status) => (
              <Status key={status} status={status} size={size} />
            ))}
            {dots.map((status) => (
              <Status key={status} status={status} size={size} repeater />
            ))}
          </View>
        ))}
      </View>
    ),
  },
  {
    name: 'empty pictures',
    draw: () => (
      <View style={row}>
        <Empty status="informational" />
        <Empty status="positive" />
        <Empty status="negative" />
        <Empty status="informational" size={60} />
      </View>
    ),
  },
];

export default stories;
