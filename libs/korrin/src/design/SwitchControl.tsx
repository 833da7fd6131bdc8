import { Switch, type SwitchProps } from 'react-native';

export type SwitchControlProps = SwitchProps;

/** The phone's own toggle. */
export const SwitchControl = (props: SwitchControlProps) => <Switch {...props} />;
