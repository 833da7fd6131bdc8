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

/** A short list of choices at the foot of the screen. It has a route of its own, and closes when the user leaves this route. */
export const KvoActionSheet = ({ data = [], onPress }: KvoActionSheetProps) => {
  const navigation = useNavigation();
  const hasLeft = useRef(false);
  // The sheet also calls this after its route was left. Going back a second time would close the screen below, too.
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
            // The sheet still takes presses while it slides away.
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
