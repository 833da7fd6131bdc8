/*
 * Stacks a caption and its content in a box of fixed width, which becomes touchable only when a
 * press handler is given.
 */
import { KvoText } from '@korrin/components/KvoText';
import { Touchable } from '@korrin/components/Touchable';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

export const CAPTION_BOX_WIDTH = 114;

/**
 * The values are flex directions. The caption is rendered first, so `column` puts it above the
 * content and `column-reverse` puts it below.
 */
export const CaptionLocation = { top: 'column', bottom: 'column-reverse' } as const;
type CaptionLocation = (typeof CaptionLocation)[keyof typeof CaptionLocation];

interface CaptionBoxProps {
  caption?: string;
  children?: ReactNode;
  onPress?: () => void;
  captionLocation?: CaptionLocation;
  screenStyles?: StyleProp<ViewStyle>;
}

/** A figure and what it measures. */
const CaptionBox = ({
  caption,
  children,
  onPress,
  captionLocation = CaptionLocation.top,
  screenStyles,
}: CaptionBoxProps) => {
  // A bare number 0 as the child is falsy and hides the whole box, caption included; the string
  // '0' or an element is shown.
  if (!caption || !children) return null;
  const box = (
    <View
      accessibilityLabel={caption}
      role="group"
      style={[styles.box, { flexDirection: captionLocation }, screenStyles]}
    >
      <KvoText textStyle="label" uppercase>
        {caption}
      </KvoText>
      {children}
    </View>
  );
  return onPress ? (
    <Touchable transparentBackground onPress={onPress}>
      {box}
    </Touchable>
  ) : (
    box
  );
};

const styles = StyleSheet.create({ box: { width: CAPTION_BOX_WIDTH } });

export default CaptionBox;
