/*
 * Shows the current route's name as a heading in the middle of an empty page, in the theme's
 * colours. It must be rendered inside a navigator's screen, since `useRoute` throws elsewhere.
 */
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { useRoute } from '@react-navigation/native';
import { Text, View } from 'react-native';

/** Stands where a screen is still to come, and says which. */
export default function PlainPage() {
  const { name } = useRoute();
  // Colours that the theme lacks stay undefined, so the page still renders.
  const { navigation, text } = useThemeColors();
  return (
    <View
      testID={`plain-page-${name}`}
      style={{
        flex: 1,
        alignItems: 'center',
        justifyContent: 'center',
        backgroundColor: navigation?.backgroundPrimary,
      }}
    >
      <Text
        accessibilityRole="header"
        style={{ fontSize: 22, fontWeight: '600', color: text?.heading?.color }}
      >
        {name}
      </Text>
    </View>
  );
}
