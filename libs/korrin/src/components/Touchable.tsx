import { buttonRole, pressedBySpace } from '@korrin/design/pressKeys';
import { platformSelect } from '@korrin/platform/build';
import type { ReactNode } from 'react';
import {
  TouchableHighlight,
  type TouchableHighlightProps,
  TouchableNativeFeedback,
  TouchableOpacity,
  TouchableWithoutFeedback,
} from 'react-native';

export interface TouchableProps extends TouchableHighlightProps {
  /** iOS: fades the content while pressed, in place of an underlay. */
  transparentBackground?: boolean;
  /** Android: leaves the ripple out. */
  withoutFeedback?: boolean;
  /** The content contains other controls, so the touchable must not be an HTML `button`. */
  hasControls?: boolean;
  /** For a box that works as a checkbox: whether it's checked. */
  isChecked?: boolean;
  /** On Android, this element handles the presses. It must be a `View`, or a component that passes on all its props. */
  children?: ReactNode;
}

const IosTouchable = ({ transparentBackground, withoutFeedback: _, ...props }: TouchableProps) =>
  transparentBackground ? <TouchableOpacity {...props} /> : <TouchableHighlight {...props} />;

const AndroidTouchable = ({ transparentBackground: _, withoutFeedback, ...props }: TouchableProps) =>
  withoutFeedback ? (
    <TouchableWithoutFeedback {...props} />
  ) : (
    <TouchableNativeFeedback {...props} useForeground />
  );

const WebTouchable = ({ transparentBackground: _, withoutFeedback: __, ...props }: TouchableProps) => (
  <TouchableOpacity {...props} />
);

const PlatformTouchable = platformSelect({
  ios: IosTouchable,
  android: AndroidTouchable,
  web: WebTouchable,
});

/** The platform's own kind of pressable box. For screen readers it's a button, or a checkbox if `isChecked` is given. */
export const Touchable = ({ hasControls = false, isChecked, ...props }: TouchableProps) =>
  isChecked === undefined ? (
    <PlatformTouchable {...(hasControls ? buttonRole : { accessibilityRole: 'button' })} {...props} />
  ) : (
    <PlatformTouchable
      {...pressedBySpace(props.disabled ? undefined : props.onPress)}
      accessibilityRole="checkbox"
      accessibilityState={{ checked: isChecked }}
      aria-checked={isChecked}
      {...props}
    />
  );

export default Touchable;
