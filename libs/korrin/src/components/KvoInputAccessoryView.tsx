import { platformSelect } from '@korrin/platform/build';
import type { ComponentProps } from 'react';
import { InputAccessoryView } from 'react-native';

const isOnKeyboard = platformSelect({ ios: true, android: false, web: false });

/** Shown above the iOS keyboard for fields whose `inputAccessoryViewID` is this view's `nativeID`. Not drawn elsewhere. */
export const KvoInputAccessoryView = (props: ComponentProps<typeof InputAccessoryView>) =>
  isOnKeyboard ? <InputAccessoryView {...props} /> : null;

export default KvoInputAccessoryView;
