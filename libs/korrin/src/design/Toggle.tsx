/*
 * Draws a switch with an optional label next to it. It holds no state: the caller passes
 * `checked`, and the handlers among the other props go straight to `SwitchControl`.
 */
import type { ReactNode } from 'react';
import type { SwitchProps } from 'react-native';
import { Box } from './Box';
import { useControlName } from './rowTitle';
import { SwitchControl } from './SwitchControl';
import { Text } from './Text';
import { useTheme } from './theme';

export interface ToggleProps extends Omit<SwitchProps, 'value' | 'disabled' | 'children'> {
  checked?: boolean;
  disabled?: boolean;
  children?: ReactNode;
}

export const Toggle = ({ checked = false, disabled = false, children, ...others }: ToggleProps) => {
  // Used only if there is no `aria-label`. An explicit `accessibilityLabel` beats both, as it
  // arrives with the later spread.
  const name = useControlName(children);
  const { control, default: neutral, transparent } = useTheme().color;
  const on = disabled ? control.bg.strong.disabled : control.bg.strong.base;
  const off = disabled ? neutral.bg.strong.disabled : neutral.bg.strong.base;
  // iOS shows `ios_backgroundColor` behind a disabled switch too. It is transparent for one that
  // is disabled and checked, so that the off colour doesn't show through the on colour.
  return (
    <Box flexDirection="row" alignItems="center" gap="2xs">
      <SwitchControl
        // The native toggles of phones only support this older prop, not `aria-label`.
        accessibilityLabel={others['aria-label'] ?? name}
        {...others}
        value={checked}
        disabled={disabled}
        aria-checked={checked}
        trackColor={{ true: on, false: off }}
        thumbColor={control.iconIn.base}
        ios_backgroundColor={disabled && checked ? transparent : off}
      />
      {children ? <Text size="p3">{children}</Text> : null}
    </Box>
  );
};
