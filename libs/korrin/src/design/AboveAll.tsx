import { platformSelect } from '@korrin/platform/build';
import type { ComponentType, ReactNode } from 'react';
import { FullWindowOverlay } from 'react-native-screens';

interface AboveAllProps {
  /** Keeps screen readers away from what lies below. */
  isModal?: boolean;
  children?: ReactNode;
}

const WindowLayer = ({ isModal = true, children }: AboveAllProps) => (
  <FullWindowOverlay unstable_accessibilityContainerViewIsModal={isModal}>{children}</FullWindowOverlay>
);

const plain = ({ children }: AboveAllProps) => children;

/** Shows its children above everything else on an iPhone, where a modal screen would otherwise cover even the app's sheets. */
export const AboveAll = platformSelect<ComponentType<AboveAllProps>>({
  ios: WindowLayer,
  android: plain,
  web: plain,
});
