import { platformSelect } from '@korrin/platform/build';
import type { ComponentProps } from 'react';
import { InputAccessoryView } from 'react-native';

const isOnKeyboard = platformSelect({ ios: true, android: false, web: false });

/** Stands above the iOS keyboard while a field bound to its `nativeID` has the focus; draws nothing elsewhere. */
export const KvoInputAccessoryView = (props: ComponentProps<typeof InputAccessoryView>) =>
  isOnKeyboard ? <InputAccessoryView {...props} /> : null;

export default KvoInputAccessoryView;
