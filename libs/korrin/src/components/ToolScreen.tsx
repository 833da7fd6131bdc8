/*
 * Puts its children in a scrolling column at most 640 points wide, which is itself centred in a
 * wider window.
 */
import { SPACING } from '@korrin/domain/constants';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { FullScreenContainerView } from './containers';

interface ToolScreenProps {
  children?: ReactNode;
  /**
   * Centres the children across the column. Without it they stretch to its width, which is the
   * default layout.
   */
  centred?: boolean;
}

/** A column that scrolls, and doesn't stretch its buttons over a wide window. */
export const ToolScreen = ({ children, centred = false }: ToolScreenProps) => (
  <FullScreenContainerView withScroll contentContainerStyle={[styles.column, centred && styles.centred]}>
    {children}
  </FullScreenContainerView>
);

const styles = StyleSheet.create({
  column: { width: '100%', maxWidth: 640, alignSelf: 'center', padding: SPACING.default },
  centred: { alignItems: 'center' },
});

export default ToolScreen;
