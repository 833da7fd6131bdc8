import { Switch, type SwitchProps } from 'react-native';

export type SwitchControlProps = SwitchProps;

/** The phone's own switch. */
export const SwitchControl = (props: SwitchControlProps) => <Switch {...props} />;
