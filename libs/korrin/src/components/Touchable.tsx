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
  /** It holds other controls, which a real button element must not. */
  hasControls?: boolean;
  /** For a choice that is switched by pressing the whole of it: whether it is on. */
  isChecked?: boolean;
  /** Android hands the presses to it: a `View`, or a component that passes all its props on. */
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

/** The platform's own kind of pressable box; it is a button to assistive technology unless told otherwise. */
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
