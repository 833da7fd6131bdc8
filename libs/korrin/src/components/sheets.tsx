import { SPACING } from '@korrin/domain/constants';
import { isString } from '@korrin/domain/guards';
import { __TAVRIN_LUMO__, platformSelect } from '@korrin/platform/build';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { useNavigation } from '@react-navigation/native';
import { type ReactNode, useRef } from 'react';
import { StyleSheet, TouchableOpacity } from 'react-native';
import { KvoBottomSheet } from './KvoBottomSheet';
import { KvoText } from './KvoText';
import useAndroidBackButtonOverride from './useAndroidBackButtonOverride';

interface KvoActionSheetProps {
  data?: readonly ReactNode[];
  onPress?: (index: number) => void;
}

const ITEM_HEIGHT = SPACING.large + 2 * SPACING.medium;
const EXTRA_HEIGHT = platformSelect({ ios: 2 * SPACING.large, android: SPACING.large, web: SPACING.large });

/** A short choice at the foot of the screen, on a route of its own: leaving the route closes it. */
export const KvoActionSheet = ({ data = [], onPress }: KvoActionSheetProps) => {
  const navigation = useNavigation();
  const hasLeft = useRef(false);
  // The sheet also tells that it has closed when its route goes, and must not take the next route with it.
  const leave = () => {
    if (hasLeft.current) return;
    hasLeft.current = true;
    navigation.goBack();
  };
  useAndroidBackButtonOverride(leave);
  return (
    <KvoBottomSheet
      showBackdrop
      showHandleIndicator={false}
      onClose={leave}
      snapPoints={[ITEM_HEIGHT * data.length + EXTRA_HEIGHT]}
    >
      {data.map((item, index) => (
        <TouchableOpacity
          key={index}
          accessibilityRole="button"
          style={styles.item}
          onPress={() => {
            // It slides away for a moment, in which a second press still reaches it.
            if (hasLeft.current) return;
            onPress?.(index);
            leave();
          }}
        >
          {isString(item) ? <KvoText screenStyles={styles.text}>{item}</KvoText> : item}
        </TouchableOpacity>
      ))}
    </KvoBottomSheet>
  );
};

const styles = StyleSheet.create({
  item: { padding: SPACING.medium },
  text: __TAVRIN_LUMO__ ? { color: LEGACY_COLORS.configHeadingColor } : {},
});

export default KvoActionSheet;
